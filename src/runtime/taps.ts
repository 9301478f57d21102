/** Two taps within this time (ms) and distance (px) are a double tap. */
const SOON = 300
const NEAR = 24
/** A closed dialog has gone after this time, in ms. */
const CLOSING = 400

interface Tap {
  at: number
  x: number
  y: number
  /** The tapped control or element; for a wheel or list, the whole list, as its options move. */
  hit?: Element
  /** True when the tap has started an action that sends data. */
  isDeed: boolean
}

let control: Element | undefined
let last: Tap | undefined
let tappedAt = 0

/** The time of the user's last tap, on the clock of `performance.now()`. */
export const lastTapAt = (): number => tappedAt

let touches = 0
let pageTouches = 0

/** The number of taps on controls and of inputs so far. The dropped half of a double tap and scrolling don't count. */
export const countTouches = (): number => touches

/**
 * The number of taps on controls, without those that have closed a dialog: it may have opened by itself, before the user has
 * begun to use the page.
 */
export const countPageTouches = (): number => pageTouches

/** For a tap that does something although it hits no control. */
export const countTouch = (): void => void touches++

const CONTROLS = ['button', 'a', 'label', 'input', 'textarea', 'select', 'summary', ...['button', 'link', 'checkbox', 'radio', 'tab', 'switch', 'option', 'textbox'].map(role => `[role=${role}]`)].join()

/** True while the click handlers of a control run: whatever starts now was requested by the user. */
export const isTapHandled = (): boolean => !!control

const isStillThere = ({ x, y, hit }: Tap) => !!hit?.contains(document.elementFromPoint(x, y))

/**
 * True for the second half of a double tap that could do harm: the first half has started an action, or the element that
 * it hit has gone and another one is under the finger. A third tap is treated like the second.
 */
function isEcho(next: Tap): boolean {
  const before = last
  const isDouble = !!before && next.at - before.at < SOON && Math.hypot(next.x - before.x, next.y - before.y) < NEAR
  const isDropped = isDouble && (before.isDeed || !isStillThere(before))
  last = isDropped ? { ...before, at: next.at } : next
  return isDropped
}

export function watchTaps(): void {
  addEventListener('click', (event) => {
    const { target, timeStamp: at, clientX: x, clientY: y } = event
    const element = target instanceof Element ? target : undefined
    const tapped = element?.closest('button, a, label, [role]') ?? undefined
    // `detail` is 0 for clicks by keyboard or assistive tools.
    if (event.detail > 0 && isEcho({ at, x, y, hit: element?.closest('[role=listbox]') ?? tapped ?? element, isDeed: false })) {
      event.preventDefault()
      event.stopImmediatePropagation()
      return
    }
    control = tapped
    tappedAt = performance.now()
    // An impatient tap on a control that is still working changes nothing.
    if (element?.closest(CONTROLS) && !tapped?.hasAttribute('data-busy')) {
      countTouch()
      const dialog = element.closest('[role=dialog]')
      if (dialog)
        setTimeout(() => { pageTouches += Number(dialog.isConnected) }, CLOSING)
      else
        pageTouches++
    }
    // Kept until the click handlers have run.
    setTimeout(() => { control = undefined })
  }, true)
  addEventListener('input', countTouch, true)
}

/** Marks the tapped control as busy until the returned function is called. The second half of a double tap then does nothing. */
export function markTapped(): () => void {
  const tapped = control
  if (tapped && last)
    last.isDeed = true
  tapped?.setAttribute('data-busy', '')
  return () => tapped?.removeAttribute('data-busy')
}
