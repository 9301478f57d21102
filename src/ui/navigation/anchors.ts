import { computed, onMounted, onScopeDispose, onUpdated, shallowRef } from 'vue'
import { onPageScroll, scrollPage, usePage } from '@/runtime/page'

/** A part counts as reached this early, in px. */
const AHEAD = 100

/**
 * The parts of a page that its tabs lead to: every element with `data-anchor`. `line` is the height at which a part
 * counts as reached, in px from the page's upper edge.
 */
export function useAnchors(line: () => number) {
  const page = usePage()
  const names = shallowRef('')
  const current = shallowRef(0)
  /** After a tap, that tab stays marked until the user scrolls, even if the page is too short to reach its part. */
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
  // Parts that load late move the others, and may be new.
  const heights = new ResizeObserver(look)
  onMounted(() => [...page.scroller?.children ?? []].forEach(child => heights.observe(child)))
  onScopeDispose(() => {
    heights.disconnect()
    for (const event of ['touchmove', 'wheel'])
      page.scroller?.removeEventListener(event, letGo)
  })
  onUpdated(look)
  onPageScroll(look)

  return {
    tabs: computed(() => names.value.split(',').filter(Boolean).map(label => ({ label }))),
    current,
    goTo(index: number) {
      // By its name, because other parts may have come since the tabs were drawn.
      const part = parts().find(({ dataset }) => dataset.anchor === names.value.split(',')[index])
      current.value = index
      isChosen = true
      for (const event of ['touchmove', 'wheel'])
        page.scroller?.addEventListener(event, letGo, { passive: true })
      if (part)
        scrollPage(page, part.getBoundingClientRect().top + (page.scroller?.scrollTop ?? 0) - line())
    },
  }
}
