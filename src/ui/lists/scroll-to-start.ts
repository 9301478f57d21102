import type { Page } from '@/runtime/page'
import { nextTick } from 'vue'
import { scrollPage } from '@/runtime/page'
import { firstElements } from './row-chunks'

/** Brings what stands at `place` up to `top` px below the page's upper edge, where a bar sticks. */
export function scrollToStart(page: Page, place: HTMLElement | null, top: number): void {
  if (!place || !page.scroller)
    return
  const distance = place.getBoundingClientRect().top - page.scroller.getBoundingClientRect().top - top
  // At once: the goods may change at the same time, and that would stop a smooth way there.
  scrollPage(page, Math.ceil(page.scroller.scrollTop + distance), false)
}

/** A page's body is held still while a sheet is open, but remains what scrolls. */
const isScroller = (element: Element) =>
  element.scrollHeight > element.clientHeight && (element.matches('.page-body') || /auto|scroll/.test(getComputedStyle(element).overflowY))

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

/** Until the next two frames are drawn, no browser moves the page by itself as its rows change. */
function holdScroller(scroller: HTMLElement): void {
  scroller.style.overflowAnchor = 'none'
  requestAnimationFrame(() => requestAnimationFrame(() => { scroller.style.overflowAnchor = '' }))
}

interface DrawnRow { element: Element, /** In the list. */ place: number }

const drawnRows = (list: HTMLElement): DrawnRow[] => [...list.querySelectorAll<HTMLElement>('.row-chunk')].flatMap(chunk =>
  firstElements(chunk).flatMap((element, place) => element ? { element, place: Number(chunk.dataset.start) + place } : []))

const topOf = ({ element }: DrawnRow) => element.getBoundingClientRect().top

/** The rows that the user has scrolled to, the first one first; none at the top of the page. */
export function rowsInSight(list: HTMLElement | null): DrawnRow[] {
  return list && scrollerOf(list)?.scrollTop
    ? drawnRows(list).filter(row => row.element.getBoundingClientRect().bottom > 0 && topOf(row) < innerHeight)
    : []
}

/**
 * Call it right before rows change: the first row in sight that is still there stays in its place. `keyOf` tells the rows
 * apart, as one that moves to another chunk is drawn anew; browsers would lose it.
 */
export function keepRowsInPlace(list: HTMLElement | null, keyOf: (place: number) => string | number): void {
  const inSight = rowsInSight(list).map(row => ({ key: keyOf(row.place), top: topOf(row) }))
  const scroller = scrollerOf(list)
  if (!list || !scroller || !inSight.length)
    return
  holdScroller(scroller)
  // The rows change once this call is over.
  queueMicrotask(() => void nextTick(() => {
    const now = new Map(drawnRows(list).map(row => [keyOf(row.place), row]))
    const stays = inSight.find(({ key }) => now.has(key))
    if (stays)
      scroller.scrollTop += topOf(now.get(stays.key)!) - stays.top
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
  holdScroller(scroller)
  scroller.scrollTop -= passed
  return scroller.clientHeight - bars
}
