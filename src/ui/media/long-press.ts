import type { ObjectDirective } from 'vue'

/** In ms; slightly shorter than the phone's own long press, which ends the touch with a menu. */
const LONG = 450
/** How far a finger may move during a long press, in px. */
const REST = 10

/**
 * Lifting the finger would click on whatever the long press has opened. Clicks by assistive tools have no `detail`, so
 * they still work.
 */
function ignoreLift() {
  const ignore = (click: MouseEvent) => {
    if (!click.detail)
      return
    click.preventDefault()
    click.stopImmediatePropagation()
  }
  addEventListener('click', ignore, true)
  addEventListener('pointerdown', () => removeEventListener('click', ignore, true), { capture: true, once: true })
}

/**
 * `v-long-press="report"`: reports a long press on a picture, without replacing the phone's menu. iPhones don't report
 * that menu to the page, so the press is timed; on other phones the menu's event may come first.
 */
export const vLongPress: ObjectDirective<HTMLElement, () => unknown> = {
  mounted(element, { value: report }) {
    let timer: ReturnType<typeof setTimeout> | undefined
    let start = { x: 0, y: 0 }
    let isTold = false
    const stop = () => clearTimeout(timer)

    element.addEventListener('pointerdown', ({ clientX: x, clientY: y }) => {
      stop()
      start = { x, y }
      isTold = false
      timer = setTimeout(() => {
        isTold = true
        ignoreLift()
        report()
      }, LONG)
    })
    element.addEventListener('pointermove', ({ clientX: x, clientY: y }) => Math.hypot(x - start.x, y - start.y) > REST && stop())
    for (const end of ['pointerup', 'pointercancel', 'pointerleave'])
      element.addEventListener(end, stop)
    element.addEventListener('contextmenu', () => {
      stop()
      if (!isTold)
        report()
      isTold = false
    })
  },
}
