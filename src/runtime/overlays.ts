import type { Page } from './page'
import { shallowReactive } from 'vue'
import { holdPage } from './page'

export interface Overlay {
  /** Without a page, the overlay is above all pages. */
  page?: Page
  /** Called by the back key; the overlay may decide to stay open. */
  dismiss: () => void
}

const open = shallowReactive<Overlay[]>([])
let level = 0

/** Registers an open overlay for the back key, and stops its page from scrolling. */
export function addOverlay(overlay: Overlay): { level: number, remove: () => void } {
  open.push(overlay)
  const release = overlay.page && holdPage(overlay.page)
  return {
    /** The overlay that was opened last is on top. */
    level: ++level,
    remove() {
      open.splice(open.indexOf(overlay), 1)
      release?.()
    },
  }
}

/**
 * The top overlay: only this one can be used, and the back key and Escape close it. Overlays without a page are above
 * all others.
 */
export const topOverlay = (front?: Page): Overlay | undefined =>
  open.findLast(({ page }) => !page) ?? open.findLast(({ page }) => page === front)

/** True while an overlay covers the page; then the keyboard can't reach it either. */
export const isCovered = (page: Page): boolean => open.some(overlay => !overlay.page || overlay.page === page)
