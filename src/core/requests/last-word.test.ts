// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { watchTaps } from '@/runtime/taps'
import { untouched } from './last-word'

test('a tap on a control or a typed letter stops a late answer, but not the second half of a double tap, or a tap on a text', () => {
  watchTaps()
  const field = document.body.appendChild(document.createElement('input'))
  const tap = (at: number) => field.dispatchEvent(Object.defineProperty(new MouseEvent('click', { bubbles: true, detail: 1 }), 'timeStamp', { value: at }))
  tap(1000)
  const isLast = untouched()
  // jsdom finds no element at a point, so the first half counts as gone: the second would hit another one.
  document.elementFromPoint = () => null
  tap(1100)
  document.body.appendChild(document.createElement('p')).click()
  expect(isLast()).toBe(true)
  field.dispatchEvent(new Event('input', { bubbles: true }))
  expect(isLast()).toBe(false)
  const isNext = untouched()
  tap(5000)
  expect(isNext()).toBe(false)
})
