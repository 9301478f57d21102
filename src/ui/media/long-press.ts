import type { ObjectDirective } from 'vue'

/** ms; just before the phone shows its own menu, which ends the touch. */
const LONG = 450
/** px that a resting finger may move. */
const REST = 10

/** Lifting the finger would tap whatever the press has opened under it. Clicks of assistive tools have no `detail`. */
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
 * `v-long-press="report"`: hears of a long press on a picture and leaves the phone's menu alone. iPhones tell no page of
 * that menu, so the time counts; elsewhere the menu itself may come first.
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
