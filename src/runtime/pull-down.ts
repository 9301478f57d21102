/*
 * Turns a downward drag that begins at the top of a page into a refresh. The handlers share the
 * finger's starting point and the pulled distance; `height` follows that distance, or stays at
 * `full` while the page refreshes.
 */
import type { Page } from './page'
import { computed, shallowRef } from 'vue'
import { refreshPage } from './page'

const full = 56

/** Follows the finger when the user pulls the page down from its top. */
export function usePullDown(page: Page) {
  const pulled = shallowRef(0)
  let start: number | undefined
  /** Enabled by the route's style or by `onPullDownRefresh`. */
  const canRefresh = () => page.style.enablePullDownRefresh || page.hooks.pullDown.size > 0

  const touch = {
    touchstart(event: TouchEvent) {
      const atTop = page.scroller?.scrollTop === 0
      // Left undefined, `start` makes `touchmove` ignore the whole gesture.
      start = canRefresh() && atTop && !page.holds && !page.refreshing ? event.touches[0]?.clientY : undefined
    },
    touchmove(event: TouchEvent) {
      const finger = event.touches[0]?.clientY
      if (start === undefined || finger === undefined)
        return
      // Half the finger's way, at most 84: a drag of 112 px gives 56, just enough.
      pulled.value = Math.min(Math.max(finger - start, 0) / 2, full * 1.5)
      if (pulled.value && event.cancelable)
        event.preventDefault()
    },
    touchend() {
      if (pulled.value >= full)
        void refreshPage(page)
      start = undefined
      pulled.value = 0
    },
    touchcancel() {
      start = undefined
      pulled.value = 0
    },
  }

  return { touch, height: computed(() => page.refreshing ? full : pulled.value) }
}
