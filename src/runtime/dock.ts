import type { InjectionKey } from 'vue'
import type { Page } from './page'
import { inject, onScopeDispose, shallowRef } from 'vue'

/** The position of an item in the dock, in px from the dock's upper edge. */
interface Spot {
  top: number
  isLeft: boolean
  isFolded: boolean
}

export interface DockThing {
  element: HTMLElement
  /** The item with the lowest rank is at the bottom, nearest to the thumb. */
  rank: number
  /** A notice across the full width, at the page's foot. */
  isWide: boolean
  /** Its text has just changed, so it may cover other content for a moment. */
  isTelling: boolean
  /** The position to which the user has dragged it. */
  wish?: { top: number, isLeft: boolean }
  /** True while a finger is on it. No item moves then: the tap would hit the content below. */
  isHeld?: () => boolean
  /** Called with the item's position, or without one when there is no space. */
  settle: (spot?: Spot) => void
}

type Dock = ReturnType<typeof useDock>
export const dockKey: InjectionKey<Dock> = Symbol('dock')

/** The dock of the page that the calling component belongs to. */
export function usePageDock(): Dock {
  const dock = inject(dockKey)
  if (!dock)
    throw new Error('usePageDock() needs a component inside a page')
  return dock
}

/** The distance between two items, and the step between two positions that are tried, in px. */
const GAP = 8
const STEP = 8
/** The page counts as resting when nothing in it has scrolled for this time, in ms. */
const REST = 400
/** Changes within this time, in ms, cause one new layout. */
const PATIENCE = 200

/** The largest share of a control that may be covered: permanently, and for a moment. */
const MOST_HIDDEN = 1 / 10
const MOST_HIDDEN_BY_NEWS = 1 / 3

const CONTROLS = 'button, a, input, textarea, select, label, [role=button], [role=tab], [role=checkbox], [role=radio], [role=switch]'
const PICTURES = 'img, svg, svg *, canvas, video, iframe'

const hasText = (element: Element) => [...element.childNodes].some(node => node.nodeType === Node.TEXT_NODE && node.textContent?.trim())

/** The share of a control that another element covers. */
function hiddenShare(thing: DOMRect, above: DOMRect): number {
  const width = Math.min(thing.right, above.right) - Math.max(thing.left, above.left)
  const height = Math.min(thing.bottom, above.bottom) - Math.max(thing.top, above.top)
  return Math.max(width, 0) * Math.max(height, 0) / (thing.width * thing.height)
}

/** Points inside a box, close enough together to find every control in it. */
function* pointsOf({ left, top, width, height }: Pick<DOMRect, 'left' | 'top' | 'width' | 'height'>): Generator<[x: number, y: number]> {
  const columns = Math.ceil(width / 16)
  const rows = Math.ceil(height / 14)
  for (let column = 0; column <= columns; column++) {
    for (let row = 0; row <= rows; row++)
      yield [left + 1 + (width - 2) * column / columns, top + 1 + (height - 2) * row / rows]
  }
}

/**
 * Places all floating items in one column at the edge, clear of each other, the header, the foot and the page's
 * buttons. An item folds to its sign while the page scrolls and where it would cover content, unless its text has just
 * changed.
 */
export function useDock(page: Page, isReachable: () => boolean) {
  const things = new Set<DockThing>()
  const isMoving = shallowRef(false)
  /** The space to keep free at the page's end, in px. */
  const room = shallowRef(0)

  const inPage = (x: number, y: number) => document.elementsFromPoint(x, y).find(element => page.scroller!.contains(element))

  /** The free part of the screen, between everything that the page has fixed to its upper and lower edge. */
  function freePart(screen: DOMRect): { top: number, bottom: number } {
    const { top, bottom, left, width, height } = page.scroller!.getBoundingClientRect()
    const end = (from: number, way: 1 | -1): number => {
      for (let bar = inPage(left + width / 2, from + way); bar && bar !== page.scroller; bar = bar.parentElement!) {
        if (!['fixed', 'sticky'].includes(getComputedStyle(bar).position))
          continue
        const box = bar.getBoundingClientRect()
        const next = way > 0 ? box.bottom : box.top
        return box.height < height / 2 && (next - from) * way > 0 ? end(next, way) : from
      }
      return from
    }
    return { top: Math.max(end(top, 1), screen.top), bottom: Math.min(end(bottom, -1), screen.bottom) }
  }

  /**
   * True when `box` hides more than `most` of a control. A large row can still be tapped beside a sign, a button can't.
   */
  function coversControl(box: DOMRect, most = MOST_HIDDEN): boolean {
    return [...pointsOf(box)].some(([x, y]) => {
      const control = inPage(x, y)?.closest(CONTROLS)
      return control && page.scroller!.contains(control) && hiddenShare(control.getBoundingClientRect(), box) > most
    })
  }
  function coversAnything(box: DOMRect): boolean {
    return [...pointsOf(box)].some(([x, y]) => {
      const element = inPage(x, y)
      return element && (element.matches(PICTURES) || hasText(element) || page.scroller!.contains(element.closest(CONTROLS)))
    })
  }

  let waiting: ReturnType<typeof setTimeout> | undefined
  /** Starts no new timer while one is running, so that constant changes can't delay it. */
  function refresh() {
    waiting ??= setTimeout(() => {
      waiting = undefined
      if (!isMoving.value)
        arrange()
    }, PATIENCE)
  }
  const changes = new MutationObserver(refresh)
  const sizes = new ResizeObserver(refresh)
  function stop() {
    changes.disconnect()
    sizes.disconnect()
  }

  function arrange() {
    if (!things.size || !page.scroller || !isReachable())
      return
    if ([...things].some(({ isHeld }) => isHeld?.()))
      return refresh()
    changes.observe(page.scroller, { subtree: true, childList: true, attributeFilter: ['class'] })
    sizes.observe(page.scroller)
    const screen = document.querySelector(`#page-dock-${page.id}`)!.getBoundingClientRect()
    const free = freePart(screen)
    const foot = free.bottom
    const taken: DOMRect[] = []
    const isFree = (box: DOMRect) => box.top >= free.top + GAP && box.bottom <= free.bottom - GAP
      && !taken.some(other => box.left < other.right && other.left < box.right && box.top < other.bottom + GAP && other.top < box.bottom + GAP)

    // Dragged items choose first, so that they stay near where they were dropped.
    const inTurn = [...things].sort((a, b) => Number(b.isWide) - Number(a.isWide) || Number(!!b.wish) - Number(!!a.wish) || a.rank - b.rank)
    for (const { element, isWide, isTelling, wish, settle } of inTurn) {
      if (isWide) {
        free.bottom -= element.offsetHeight + GAP
        settle({ top: free.bottom - screen.top, isLeft: false, isFolded: false })
        continue
      }
      const wasFolded = element.classList.contains('folded')
      element.classList.remove('folded')
      const { width, height } = element.getBoundingClientRect()
      element.classList.add('folded')
      const { width: signWidth } = element.getBoundingClientRect()
      element.classList.toggle('folded', wasFolded)

      const isLeft = wish?.isLeft ?? false
      const boxAt = (top: number, width: number) => new DOMRect(isLeft ? screen.left : screen.right - width, top, width, height)
      const lowest = free.bottom - GAP - height
      const highest = free.top + GAP
      const start = Math.max(highest, Math.min(wish ? screen.top + wish.top : lowest, lowest))
      const places = [start]
      for (let way = STEP; start - way >= highest || start + way <= lowest; way += STEP)
        places.push(...[start - way, start + way].filter(top => top >= highest && top <= lowest))
      const open = places.filter(top => isFree(boxAt(top, signWidth)))
      const unfolds = (top: number) => {
        const box = boxAt(top, width)
        return isFree(box) && !(isTelling ? coversControl(box, MOST_HIDDEN_BY_NEWS) : coversAnything(box))
      }
      const top = (isTelling ? open.find(unfolds) : undefined) ?? open.find(top => !coversControl(boxAt(top, signWidth))) ?? open[0]
      if (top === undefined) {
        settle()
        continue
      }
      const isFolded = !unfolds(top)
      taken.push(boxAt(top, isFolded ? signWidth : width))
      settle({ top: top - screen.top, isLeft, isFolded })
    }
    room.value = foot - free.bottom
  }

  let resting: ReturnType<typeof setTimeout> | undefined
  /** Called when the page, or a list in it, scrolls. */
  function scrolled(event: Event) {
    if (!things.size || !(event.target instanceof Element) || event.target.scrollHeight <= event.target.clientHeight)
      return
    isMoving.value = true
    clearTimeout(resting)
    resting = setTimeout(() => {
      isMoving.value = false
      arrange()
    }, REST)
  }

  onScopeDispose(() => {
    stop()
    clearTimeout(waiting)
    clearTimeout(resting)
  })

  /** Called when a finger leaves an item. The layout waits, as the click comes a moment later. */
  function released() {
    clearTimeout(waiting)
    waiting = undefined
    refresh()
  }

  return {
    isMoving,
    room,
    refresh,
    released,
    scrolled,
    add(thing: DockThing): () => void {
      things.add(thing)
      sizes.observe(thing.element)
      refresh()
      return () => {
        things.delete(thing)
        sizes.unobserve(thing.element)
        if (!things.size) {
          stop()
          room.value = 0
        }
        refresh()
      }
    },
  }
}
