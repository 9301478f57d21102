import type { Page } from './page'
import { frontPage } from './navigation'

/** In ms and px: the second half of a double tap. */
const SOON = 300
const NEAR = 24

let control: Element | null = null
let last: { at: number, x: number, y: number, page?: Page } | undefined

/** The second of two quick taps isn't meant for the page that the first one has just opened under the finger. */
function isEcho({ timeStamp, detail, clientX, clientY }: MouseEvent): boolean {
  const before = last
  last = { at: timeStamp, x: clientX, y: clientY, page: frontPage() }
  // A key, or an assistive tool, taps nowhere in particular.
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
    // Known for as long as the tap is being dealt with.
    setTimeout(() => { control = null })
  }, true)
}

/** Shows at the control that is being tapped that its work is under way, until the returned function is called. */
export function markTapped(): () => void {
  const tapped = control
  tapped?.setAttribute('data-busy', '')
  return () => tapped?.removeAttribute('data-busy')
}
