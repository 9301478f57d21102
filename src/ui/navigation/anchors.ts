import { computed, onMounted, onScopeDispose, onUpdated, shallowRef } from 'vue'
import { onPageScroll, scrollPage, usePage } from '@/runtime/page'

/** A part counts as reached this many px early. */
const AHEAD = 100

/**
 * The parts of a page, for tabs that lead to them: whatever carries `data-anchor`, for as long as it stands there.
 * `line` is where a part begins to be read, in px from the page's upper edge.
 */
export function useAnchors(line: () => number) {
  const page = usePage()
  const names = shallowRef('')
  const current = shallowRef(0)
  /** The chosen tab stays marked until the user scrolls, even if the page is too short to reach its part. */
  let isChosen = false
  const parts = () => [...page.scroller?.querySelectorAll<HTMLElement>('[data-anchor]') ?? []].filter(({ offsetHeight }) => offsetHeight)

  function look() {
    const found = parts()
    names.value = found.map(({ dataset }) => dataset.anchor).join()
    if (isChosen && current.value < found.length)
      return
    const { scrollTop = 0, clientHeight = 0, scrollHeight = 0 } = page.scroller ?? {}
    const isAtEnd = scrollTop > 0 && scrollTop + clientHeight >= scrollHeight - 1
    const reached = isAtEnd ? found.length : found.filter(part => part.getBoundingClientRect().top < line() + AHEAD).length
    current.value = Math.max(reached - 1, 0)
  }
  const letGo = () => { isChosen = false }
  onMounted(look)
  onScopeDispose(() => {
    for (const event of ['touchmove', 'wheel'])
      page.scroller?.removeEventListener(event, letGo)
  })
  onUpdated(look)
  onPageScroll(look)

  return {
    tabs: computed(() => names.value.split(',').filter(Boolean).map(label => ({ label }))),
    current,
    goTo(index: number) {
      const part = parts()[index]
      current.value = index
      isChosen = true
      for (const event of ['touchmove', 'wheel'])
        page.scroller?.addEventListener(event, letGo, { passive: true })
      if (part)
        scrollPage(page, part.getBoundingClientRect().top + (page.scroller?.scrollTop ?? 0) - line())
    },
  }
}
