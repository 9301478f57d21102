/*
 * Checks how typed or pasted text is read, cut and named, with wide characters, emoji and paths as
 * the hard cases.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { cutText, getFileExtension, isMobilePhone, makeUniqueId, phoneDigits, randomHanzi, typedBound } from './text'

afterEach(() => vi.restoreAllMocks())

test.each([
  ['13800138000', true],
  ['19912345678', true],
  ['12800138000', false],
  ['1380013800', false],
  ['138001380000', false],
  ['+8613800138000', false],
  ['', false],
])('%s is a mobile number: %s', (text, expected) => {
  expect(isMobilePhone(text)).toBe(expected)
})

test.each(['138 0000 0001', '＋８６ １３８０００００００１', '+86 138-0000-0001', '008613800000001', '13800000001'])('the digits of %s', (text) => {
  expect(phoneDigits(text)).toBe('13800000001')
})

// In "12,5元" one digit follows the comma and then no other, so it is a decimal point. In "12, 345"
// a space follows, so the comma is dropped, and the space after it.
test.each([['¥ 10', '10'], ['￥1,000', '1000'], ['１２。５元', '12.5'], ['12,5元', '12.5'], ['12, 345', '12345'], ['20%', '20'], ['cheap', 'cheap'], ['', '']])('the bound "%s" is %s', (typed, bound) => {
  expect(typedBound(typed)).toBe(bound)
})

// The emoji takes two UTF-16 units: a cut at 3 leaves its first half, which is removed.
test.each([['好吃😀', 3, '好吃'], ['好吃😀', 4, '好吃😀'], ['好吃', 1, '好']])('%s is cut at %d to %s', (text, longest, cut) => {
  expect(cutText(text, longest)).toBe(cut)
})

test.each([
  ['photo.of.me.JPG', 'JPG'],
  ['a.b/c', ''],
  ['C:\\a.b\\c', ''],
  ['files/a.b/c.mp4', 'mp4'],
  ['ends.', ''],
  ['none', ''],
])('the extension of %s is "%s"', (name, extension) => {
  expect(getFileExtension(name)).toBe(extension)
})

// The two chances reach both ends of each range: 100 + floor(899.9991) is 999, never 1000.
test.each([[0, '100', '一'], [0.999_999, '999', '龥']])('the smallest and the largest random value: %d', (chance, number, character) => {
  vi.spyOn(Math, 'random').mockReturnValue(chance)
  expect(makeUniqueId('photo')).toMatch(new RegExp(`^photo-\\d{13}-${number}$`))
  expect(randomHanzi()).toBe(character)
})
