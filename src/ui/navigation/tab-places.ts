import type { WatchSource } from 'vue'
import { nextTick, watch } from 'vue'
import { scrollPage, usePage } from '@/runtime/page'

/** Each tab keeps its own scroll position; one that is shown for the first time begins at the page's top. */
export function keepTabPlaces(tab: WatchSource): void {
  const page = usePage()
  const places = new Map<unknown, number>()
  // Runs before the page is drawn again: the old tab still has its place.
  watch(tab, async (next, before) => {
    places.set(before, page.scroller?.scrollTop ?? 0)
    await nextTick()
    scrollPage(page, places.get(next) ?? 0, false)
  })
}
