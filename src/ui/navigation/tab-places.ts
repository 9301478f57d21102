import type { WatchSource } from 'vue'
import { nextTick, watch } from 'vue'
import { scrollPage, usePage } from '@/runtime/page'

/** Keeps the scroll position of each tab. A tab that is shown for the first time starts at the page's top. */
export function keepTabPlaces(tab: WatchSource): void {
  const page = usePage()
  const places = new Map<unknown, number>()
  // Runs before the page is rendered again, while the old tab's position can still be read.
  watch(tab, async (next, before) => {
    places.set(before, page.scroller?.scrollTop ?? 0)
    await nextTick()
    scrollPage(page, places.get(next) ?? 0, false)
  })
}
