import { computed, onMounted, onUpdated, shallowRef } from 'vue'
import { onPageScroll, scrollPage, usePage } from '@/runtime/page'

/** A part counts as reached this much before it is. */
const AHEAD = 100

/**
 * The parts of a page, for tabs that lead to them: whatever carries `data-anchor`, for as long as it stands there.
 * `line` is where a part begins to be read, in px from the page's upper edge.
 */
export function useAnchors(line: () => number) {
  const page = usePage()
  const names = shallowRef('')
  const current = shallowRef(0)
  const parts = () => [...page.scroller?.querySelectorAll<HTMLElement>('[data-anchor]') ?? []].filter(({ offsetHeight }) => offsetHeight)

  function look() {
    const found = parts()
    names.value = found.map(({ dataset }) => dataset.anchor).join()
    current.value = Math.max(found.filter(part => part.getBoundingClientRect().top < line() + AHEAD).length - 1, 0)
  }
  onMounted(look)
  onUpdated(look)
  onPageScroll(look)

  return {
    tabs: computed(() => names.value.split(',').filter(Boolean).map(label => ({ label }))),
    current,
    goTo(index: number) {
      const part = parts()[index]
      if (part)
        scrollPage(page, part.getBoundingClientRect().top + (page.scroller?.scrollTop ?? 0) - line())
    },
  }
}
