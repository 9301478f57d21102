import type { Page } from './page'
import { frontPage } from './navigation'

/** Two taps within this time (ms) and distance (px) are a double tap. */
const SOON = 300
const NEAR = 24

let control: Element | null = null
let last: { at: number, x: number, y: number, page?: Page } | undefined

/** True for the second half of a double tap whose first half has opened another page. */
function isEcho({ timeStamp, detail, clientX, clientY }: MouseEvent): boolean {
  const before = last
  last = { at: timeStamp, x: clientX, y: clientY, page: frontPage() }
  // `detail` is 0 for clicks by keyboard or assistive tools.
  return !!before && detail > 0 && before.page !== last.page
    && timeStamp - before.at < SOON && Math.hypot(clientX - before.x, clientY - before.y) < NEAR
}

export function watchTaps(): void {
  addEventListener('click', (event) => {
    if (isEcho(event)) {
      event.preventDefault()
      event.stopImmediatePropagation()
      return
    }
    control = event.target instanceof Element ? event.target.closest('button, a, label, [role]') : null
    // Kept until the click handlers have run.
    setTimeout(() => { control = null })
  }, true)
}

/** Marks the tapped control as busy until the returned function is called. */
export function markTapped(): () => void {
  const tapped = control
  tapped?.setAttribute('data-busy', '')
  return () => tapped?.removeAttribute('data-busy')
}
