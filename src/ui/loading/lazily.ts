import type { Component } from 'vue'
import { defineAsyncComponent } from 'vue'
import { startNewerRelease } from '@/core/updates/web-release'

/** For what most visits to a page never need. On a lost network it is fetched again until it comes. */
export const lazily = <Wanted extends Component>(loader: () => Promise<{ default: Wanted }>) => defineAsyncComponent({
  loader,
  delay: 0,
  async onError(_error, retry) {
    if (!await startNewerRelease())
      setTimeout(retry, 2000)
  },
})
