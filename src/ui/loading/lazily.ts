import type { Component } from 'vue'
import { defineAsyncComponent } from 'vue'
import { startNewerRelease } from '@/core/updates/web-release'

/** Identifies the tapped control by its text, or else by its look, so that the same control in another row counts as the same. */
function signOf({ target }: Event): string {
  const control = target instanceof Element ? target.closest('button, a') : undefined
  return control ? control.textContent.trim() || control.className : ''
}

let lastTapped: string | undefined
// Tests import the routes, and with them this file, outside a browser.
globalThis.addEventListener?.('click', (event) => { lastTapped = signOf(event) || lastTapped }, true)

const nextTap = () => new Promise<string>((resolve) => {
  addEventListener('click', event => resolve(signOf(event)), { capture: true, once: true })
})

/**
 * Loads a component when it is first shown. Without a network it tries again every 2 seconds. If only a newer release has
 * it, and the user declines to reload, they are asked again when they tap the same control.
 */
export const lazily = <Wanted extends Component>(loader: () => Promise<{ default: Wanted }>) => defineAsyncComponent({
  loader,
  delay: 0,
  async onError(_error, retry) {
    const tapped = lastTapped
    if (await startNewerRelease()) {
      while (await nextTap() !== tapped);
    }
    else {
      await new Promise(resolve => setTimeout(resolve, 2000))
    }
    retry()
  },
})
