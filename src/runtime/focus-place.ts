import type { ShallowRef } from 'vue'
import { nextTick, watch } from 'vue'

/** Focusing one of these opens the phone's keyboard, so the focus doesn't return to them. */
const FIELDS = 'textarea, [contenteditable], input:not([type=checkbox]):not([type=radio]):not([type=range])'

/** Returns false when the element is disabled, hidden or removed. */
function focus(target: HTMLElement): boolean {
  target.focus({ preventScroll: true })
  return document.activeElement === target
}

function focusStart(part: HTMLElement, title?: string): void {
  const headings = title === undefined ? [] : [...part.querySelectorAll<HTMLElement>('h1, h2, h3')]
  for (const start of [...headings.filter(({ textContent }) => textContent?.trim()), part]) {
    start.tabIndex = -1
    if (start === part && title)
      part.setAttribute('aria-label', title)
    if (focus(start))
      return
  }
}

/** The first page has the focus anyway; setting it would cost an extra layout. */
let isStart = true

/**
 * Keeps the focus in a page or dialog. When it can be reached again, the last used control gets the focus, or the
 * nearest usable one before it. A new dialog gets it as a whole, a new page at its first heading; without a heading,
 * the page is labelled with its title.
 */
export function useFocusPlace(part: Readonly<ShallowRef<HTMLElement | null>>, isReachable: () => boolean, title?: () => string) {
  let last: HTMLElement | undefined
  /** Keeps the position even when the control is removed. */
  let place: Range | undefined

  function focusAgain(part: HTMLElement): boolean {
    if (!last || !part.contains(place!.startContainer))
      return false
    if (!last.matches(FIELDS) && focus(last))
      return true
    const before = [...part.querySelectorAll<HTMLElement>('button, a')].filter(control => place!.comparePoint(control, 0) < 0)
    return before.reverse().some(focus)
  }

  watch(() => isReachable() && part.value, async () => {
    if (isStart) {
      isStart = false
      return
    }
    // Wait until the part is rendered.
    await nextTick()
    const reached = isReachable() && part.value
    // The content may have focused a control by itself.
    if (reached && (!last || document.activeElement !== last) && !focusAgain(reached))
      focusStart(reached, title?.())
  })

  /** The listener for the part's `focusin` event. */
  return ({ target }: FocusEvent): void => {
    // The user has tapped an empty area.
    if (target === part.value)
      return
    last = target as HTMLElement
    place = document.createRange()
    place.selectNode(last)
  }
}
