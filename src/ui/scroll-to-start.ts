import type { Page } from '@/runtime/page'
import { scrollPage } from '@/runtime/page'

/**
 * Brings what stands at `place` up to `top` px below the page's upper edge, where a bar sticks.
 * `onlyUp`: whoever has scrolled past sees other goods from their beginning; nobody else is moved.
 */
export function scrollToStart(page: Page, place: HTMLElement | null, top: number, { onlyUp = false } = {}): void {
  if (!place || !page.scroller)
    return
  const distance = place.getBoundingClientRect().top - page.scroller.getBoundingClientRect().top - top
  // At once: the goods change at the same time, and that would stop a smooth way there.
  if (!onlyUp || distance < 0)
    scrollPage(page, Math.ceil(page.scroller.scrollTop + distance), false)
}
