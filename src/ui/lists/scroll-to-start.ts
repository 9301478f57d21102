import type { Page } from '@/runtime/page'
import { nextTick } from 'vue'
import { scrollPage } from '@/runtime/page'
import { firstElements } from './row-chunks'

/** Scrolls until `place` is `top` px below the page's upper edge, right under a sticky bar. */
export function scrollToStart(page: Page, place: HTMLElement | null, top: number): void {
  if (!place || !page.scroller)
    return
  const distance = place.getBoundingClientRect().top - page.scroller.getBoundingClientRect().top - top
  // Not smoothly, because a change of the rows would interrupt a smooth scroll.
  scrollPage(page, Math.ceil(page.scroller.scrollTop + distance), false)
}

/** While a sheet is open, the page's body can't be scrolled by the user, but it is still the scroller. */
const isScroller = (element: Element) =>
  element.scrollHeight > element.clientHeight && (element.matches('.page-body') || /auto|scroll/.test(getComputedStyle(element).overflowY))

/** The height of the sticky bars above `place`, in px from the scroller's top. */
function barsAbove(place: HTMLElement, scroller: Element): number {
  let reach = 0
  for (let part: Element | null = place; part && part !== scroller; part = part.parentElement) {
    for (let before = part.previousElementSibling; before; before = before.previousElementSibling) {
      const { position, top } = getComputedStyle(before)
      const end = position === 'sticky' || position === 'fixed' ? Number.parseFloat(top) + (before as HTMLElement).offsetHeight : 0
      // A fixed element further down is a foot, or covers the whole page.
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

const afterTwoFrames = (action: () => void) => requestAnimationFrame(() => requestAnimationFrame(action))

/** For two frames, stops the browser from adjusting the scroll position when rows change. */
function holdScroller(scroller: HTMLElement): void {
  scroller.style.overflowAnchor = 'none'
  afterTwoFrames(() => { scroller.style.overflowAnchor = '' })
}

/**
 * Gives a row's chunk and the one above it their real heights. One that was never in sight may be so low that the page
 * can't be scrolled to the row, or that it pushes the row down as soon as it comes into sight.
 */
function drawChunksAt(row: Element): void {
  const chunk = row.closest('.row-chunk')!
  const drawn = [chunk, chunk.previousElementSibling].filter(part => part instanceof HTMLElement)
  // Contained as before, or the rows' margins would collapse.
  drawn.forEach(({ style }) => Object.assign(style, { contentVisibility: 'visible', contain: 'content' }))
  afterTwoFrames(() => drawn.forEach(({ style }) => Object.assign(style, { contentVisibility: '', contain: '' })))
}

interface DrawnRow { element: Element, /** In the list. */ place: number }

const drawnRows = (list: HTMLElement): DrawnRow[] => [...list.querySelectorAll<HTMLElement>('.row-chunk')].flatMap(chunk =>
  firstElements(chunk).flatMap((element, place) => element ? { element, place: Number(chunk.dataset.start) + place } : []))

const topOf = ({ element }: DrawnRow) => element.getBoundingClientRect().top

/** The visible rows in order; none when the list is at its top. */
export function rowsInSight(list: HTMLElement | null): DrawnRow[] {
  return list && scrollerOf(list)?.scrollTop
    ? drawnRows(list).filter(row => row.element.getBoundingClientRect().bottom > 0 && topOf(row) < innerHeight)
    : []
}

/**
 * Call it right before the rows change: the first visible row that remains keeps its position on the screen. Rows are
 * compared by `keyOf`, as a row that moves to another chunk gets a new element, which browsers can't follow.
 */
export function keepRowsInPlace(list: HTMLElement | null, keyOf: (place: number) => string | number): void {
  const inSight = rowsInSight(list).map(row => ({ key: keyOf(row.place), top: topOf(row) }))
  const scroller = scrollerOf(list)
  if (!list || !scroller || !inSight.length)
    return
  holdScroller(scroller)
  // The rows change right after this call.
  queueMicrotask(() => void nextTick(() => {
    const now = new Map(drawnRows(list).map(row => [keyOf(row.place), row]))
    const remaining = inSight.filter(({ key }) => now.has(key))
    const start = scroller.getBoundingClientRect().top + barsAbove(list, scroller)
    // The first ones may be hidden behind sticky bars.
    const stays = remaining.find(({ top }) => top >= start) ?? remaining[0]
    if (!stays)
      return
    const row = now.get(stays.key)!
    drawChunksAt(row.element)
    scroller.scrollTop += topOf(row) - stays.top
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
  // Browsers round the scroll position, so a list at its start may lie a fraction of a pixel lower.
  if (passed <= -1 || !scroller.scrollTop)
    return 0
  holdScroller(scroller)
  scroller.scrollTop -= Math.max(passed, 0)
  return scroller.clientHeight - bars
}
