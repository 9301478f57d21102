// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { guarded } from '@/core/requests/guarded'
import { watchTaps } from './taps'

const front = vi.hoisted(() => ({ page: 'first' }))
vi.mock('./navigation', () => ({ frontPage: () => front.page }))

watchTaps()
const button = document.body.appendChild(document.createElement('button'))
const tap = (at = {}) => button.dispatchEvent(new MouseEvent('click', { detail: 1, clientX: 100, clientY: 100, bubbles: true, cancelable: true, ...at }))

test('the second of two quick taps doesn\'t fall on the page that the first one has opened', () => {
  const heard = vi.fn()
  button.onclick = heard
  tap()
  tap()
  expect(heard, 'on the same page').toHaveBeenCalledTimes(2)
  front.page = 'second'
  tap()
  expect(heard, 'where another page has opened').toHaveBeenCalledTimes(2)
  front.page = 'third'
  tap({ clientX: 200 })
  expect(heard, 'elsewhere on it').toHaveBeenCalledTimes(3)
  front.page = 'fourth'
  tap({ detail: 0 })
  expect(heard, 'by a key').toHaveBeenCalledTimes(4)
})

test('what was tapped shows that it was heard, until the answer is there', async () => {
  let answer = () => {}
  const send = guarded(() => new Promise<void>(resolve => answer = resolve))
  button.onclick = () => void send()
  tap({ clientX: 300 })
  expect(button.hasAttribute('data-busy')).toBe(true)
  answer()
  await expect.poll(() => button.hasAttribute('data-busy')).toBe(false)
})
