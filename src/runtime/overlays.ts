import type { Page } from './page'
import { shallowReactive } from 'vue'
import { holdPage } from './page'

export interface Overlay {
  /** None: it stands above all pages. */
  page?: Page
  /** The back key asks it to go; it may refuse by staying open. */
  dismiss: () => void
}

const open = shallowReactive<Overlay[]>([])
let level = 0

/** Tells the back key of an overlay that has opened, and holds its page still. */
export function addOverlay(overlay: Overlay): { level: number, remove: () => void } {
  open.push(overlay)
  const release = overlay.page && holdPage(overlay.page)
  return {
    /** The one opened last stands on top. */
    level: ++level,
    remove() {
      open.splice(open.indexOf(overlay), 1)
      release?.()
    },
  }
}

/**
 * The one on top of what can be seen: it alone can be reached, and the back key and Escape close it. What belongs to no
 * page lies above what does, whichever opened last.
 */
export const topOverlay = (front?: Page): Overlay | undefined =>
  open.findLast(({ page }) => !page) ?? open.findLast(({ page }) => page === front)

/** While something stands over it, a page can't be reached by keyboard either. */
export const isCovered = (page: Page): boolean => open.some(overlay => !overlay.page || overlay.page === page)
