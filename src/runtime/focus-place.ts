import type { ShallowRef } from 'vue'
import { nextTick, watch } from 'vue'

/** A field that gets the focus brings up the phone's keyboard. */
const FIELDS = 'textarea, [contenteditable], input:not([type=checkbox]):not([type=radio]):not([type=range])'

/** Fails where it is disabled, out of sight or gone. */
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

/** The first page of a run has it by itself; giving it would lay the page out once more before anybody sees it. */
let isStart = true

/**
 * The place of the focus in a part of the screen: a page, or a dialog over it. While something covers the part, the focus
 * is there; then it comes back to the control that had it last, or to the one before if that has gone or is disabled.
 * A new dialog has it as a whole, a new page at its first heading; one without any is called by its title.
 */
export function useFocusPlace(part: Readonly<ShallowRef<HTMLElement | null>>, isReachable: () => boolean, title?: () => string) {
  let last: HTMLElement | undefined
  /** Stays where the control was, whatever becomes of that. */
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
    // Until then the part isn't drawn.
    await nextTick()
    const reached = isReachable() && part.value
    // What is in it may have taken the focus by itself.
    if (reached && (!last || document.activeElement !== last) && !focusAgain(reached))
      focusStart(reached, title?.())
  })

  /** For the part's `focusin`. */
  return ({ target }: FocusEvent): void => {
    // A tap beside all controls.
    if (target === part.value)
      return
    last = target as HTMLElement
    place = document.createRange()
    place.selectNode(last)
  }
}
