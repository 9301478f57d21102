import type { Page } from '@/runtime/page'
import { nextTick } from 'vue'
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

function scrollerOf(place: HTMLElement | null): HTMLElement | undefined {
  let scroller = place?.parentElement
  while (scroller && !isScroller(scroller))
    scroller = scroller.parentElement
  return scroller ?? undefined
}

/** Call it right before rows change: those in sight stay where they are. Other browsers than Safari do so by themselves. */
export function keepRowsInPlace(list: HTMLElement | null): void {
  const scroller = scrollerOf(list)
  if (!list || !scroller?.scrollTop || CSS.supports('overflow-anchor', 'auto'))
    return
  const placeOf = (row: Element) => row.getBoundingClientRect()
  const inSight = [...list.querySelectorAll('.row-chunk > *')]
    .map(row => ({ row, ...placeOf(row).toJSON() as DOMRect }))
    .filter(({ top, bottom }) => top > 0 && bottom < innerHeight)
  // The rows change once this call is over.
  queueMicrotask(() => void nextTick(() => {
    const stays = inSight.find(({ row }) => row.isConnected)
    if (stays)
      scroller.scrollTop += placeOf(stays.row).top - stays.top
  }))
}

/**
 * If the user has scrolled past the start of `place`, scrolls back to it, right below the sticky bars. Returns the free
 * height below them, in px; 0 if nothing was scrolled.
 */
export function returnToStart(place: HTMLElement | null): number {
  const scroller = scrollerOf(place)
  if (!place || !scroller)
    return 0
  const bars = barsAbove(place, scroller)
  const passed = scroller.getBoundingClientRect().top + bars - place.getBoundingClientRect().top
  if (passed < 0)
    return 0
  scroller.scrollTop -= passed
  return scroller.clientHeight - bars
}
