/*
 * Feeds the readers missing, formatted and unreadable values to fix which become defaults, which
 * become NaN and which throw. Single readers come first, then `record` and `listOf` built from
 * them, where it matters how far one bad value spreads.
 */
import { expect, test } from 'vitest'
import { amount, key, listOf, neededRecord, neededText, number, orNone, record, text } from './answer'

test.each([
  [undefined, 0],
  ['12', 12],
  ['', 0],
  ['1,234.5', 1234.5],
  ['1.2w+', 12_000],
  ['1.13w', 11_300],
  ['35%', 35],
  ['--', Number.NaN],
])('the figure %j is read as %d', (given, read) => {
  // `toBe` compares with `Object.is`, so NaN matches NaN.
  expect(number(given)).toBe(read)
})

test('an unreadable number fails, and so does an amount to pay that isn\'t a plain number', () => {
  expect(() => number('soon')).toThrow()
  expect(() => number({})).toThrow()
  expect([amount('9900'), amount(undefined)]).toEqual([9900, 0])
  // `number` reads this as NaN, but an amount must not be unknown.
  expect(() => amount('--')).toThrow()
  expect(() => amount('1.2w')).toThrow()
})

test('missing records read as empty; one unreadable row doesn\'t remove the others', () => {
  const goods = record({ id: neededText, sales: number, shop: record({ name: text }) })
  expect(goods({ id: 7, shop: null })).toEqual({ id: '7', sales: 0, shop: { name: '' } })
  expect(listOf(goods)([{ id: 'a' }, { sales: 3 }, { id: 'b' }]).map(({ id }) => id)).toEqual(['a', 'b'])
  expect([listOf(goods)(null), listOf(goods)('')]).toEqual([[], []])
  // The same row was dropped above; with no readable row left, its error is thrown instead of
  // returning an empty list.
  expect(() => listOf(goods)([{ sales: 3 }])).toThrow()
})

test('an id of 0 means that there is none', () => {
  // "0012" counts as 12, not 0, so it passes through with its zeros.
  expect([0, '0', '', null, undefined, 7, '0012'].map(orNone(key))).toEqual(['', '', '', '', '', 7, '0012'])
})

test('a required record may be empty, but not missing', () => {
  expect(neededRecord({})).toEqual({})
  for (const nothing of [undefined, null, '', 0, true])
    expect(() => neededRecord(nothing)).toThrow()
})
