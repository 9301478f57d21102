// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { guarded } from '@/core/requests/guarded'
import { watchTaps } from './taps'

// The listener and its memory of the last tap serve all tests here, so each test taps at least 100
// px from the previous one's place.
watchTaps()
const addButton = () => document.body.appendChild(document.createElement('button'))
const [button, other] = [addButton(), addButton()]
/** The element under the finger. */
let top = button
// jsdom has no layout, so `top` answers what is under the finger.
document.elementFromPoint = () => top
const tap = (at = {}) => top.dispatchEvent(new MouseEvent('click', { detail: 1, clientX: 100, clientY: 100, bubbles: true, cancelable: true, ...at }))

test('the second half of a double tap does nothing to an element that has just appeared there', () => {
  const heard = vi.fn()
  button.onclick = other.onclick = heard
  tap()
  tap()
  expect(heard, 'on the same control').toHaveBeenCalledTimes(2)
  top = other
  // Both taps are dropped: `button` was hit first and is no longer there, and a dropped tap keeps
  // that first hit for comparison.
  tap()
  tap()
  expect(heard, 'on another one, and once more').toHaveBeenCalledTimes(2)
  tap({ clientX: 200 })
  expect(heard, 'elsewhere').toHaveBeenCalledTimes(3)
  top = button
  tap({ clientX: 200, detail: 0 })
  expect(heard, 'by a key').toHaveBeenCalledTimes(4)
})

test('every quick tap turns the wheel, although another option is under the finger by then', () => {
  const wheel = document.body.appendChild(document.createElement('div'))
  wheel.setAttribute('role', 'listbox')
  const turned = vi.fn()
  const options = Array.from({ length: 3 }, () => {
    const option = wheel.appendChild(document.createElement('button'))
    option.setAttribute('role', 'option')
    option.onclick = turned
    return option
  })
  // The loop assigns the shared `top`. The remembered hit is the listbox, which contains the next
  // option too, so no tap is dropped.
  for (top of options)
    tap({ clientX: 400 })
  expect(turned).toHaveBeenCalledTimes(3)
  top = button
})

test('a double tap counts once, even if the answer comes quickly; the tapped control shows that it is busy', async () => {
  let answer = () => {}
  const sent = vi.fn(() => new Promise<void>(resolve => answer = resolve))
  const send = guarded(sent)
  button.onclick = () => void send()
  tap({ clientX: 300 })
  expect(button.hasAttribute('data-busy')).toBe(true)
  answer()
  await expect.poll(() => button.hasAttribute('data-busy')).toBe(false)
  // The control is no longer busy; the tap is dropped because the first one, under 300 ms ago,
  // started an action.
  tap({ clientX: 300 })
  expect(sent).toHaveBeenCalledOnce()
  // With `detail` 0 the double-tap check is skipped.
  tap({ clientX: 300, detail: 0 })
  expect(sent).toHaveBeenCalledTimes(2)
  answer()
})
