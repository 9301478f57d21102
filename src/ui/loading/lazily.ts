import type { Component } from 'vue'
import { defineAsyncComponent } from 'vue'
import { startNewerRelease } from '@/core/updates/web-release'

/** Loads a component when it is first shown. Without a network it tries again every 2 seconds. */
export const lazily = <Wanted extends Component>(loader: () => Promise<{ default: Wanted }>) => defineAsyncComponent({
  loader,
  delay: 0,
  async onError(_error, retry) {
    if (!await startNewerRelease())
      setTimeout(retry, 2000)
  },
})
