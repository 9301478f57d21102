import type { Page } from '@/runtime/page'
import { scrollPage } from '@/runtime/page'

/** Brings what stands at `place` up to `top` px below the page's upper edge, where a bar sticks. */
export function scrollToStart(page: Page, place: HTMLElement | null, top: number): void {
  if (!place || !page.scroller)
    return
  const distance = place.getBoundingClientRect().top - page.scroller.getBoundingClientRect().top - top
  // At once: the goods may change at the same time, and that would stop a smooth way there.
  scrollPage(page, Math.ceil(page.scroller.scrollTop + distance), false)
}

const isScroller = (element: Element) =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY)

/** How far the bars that stay above `place` reach down into its scroller, in px. */
function barsAbove(place: HTMLElement, scroller: Element): number {
  let reach = 0
  for (let part: Element | null = place; part && part !== scroller; part = part.parentElement) {
    for (let before = part.previousElementSibling; before; before = before.previousElementSibling) {
      const { position, top } = getComputedStyle(before)
      const end = position === 'sticky' || position === 'fixed' ? Number.parseFloat(top) + (before as HTMLElement).offsetHeight : 0
      // What is fixed lower down is a foot, or covers all.
      if (end < scroller.clientHeight / 2)
        reach = Math.max(reach, end)
    }
  }
  return reach
}

/**
 * If the user has scrolled past the start of `place`, scrolls back to it, right below the sticky bars. Returns the free
 * height below them, in px; 0 if nothing was scrolled.
 */
export function returnToStart(place: HTMLElement | null): number {
  let scroller = place?.parentElement
  while (scroller && !isScroller(scroller))
    scroller = scroller.parentElement
  if (!place || !scroller)
    return 0
  const bars = barsAbove(place, scroller)
  const passed = scroller.getBoundingClientRect().top + bars - place.getBoundingClientRect().top
  if (passed < 0)
    return 0
  scroller.scrollTop -= passed
  return scroller.clientHeight - bars
}
