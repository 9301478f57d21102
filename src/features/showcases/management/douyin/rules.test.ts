/*
 * Checks the rules for links, filters, amounts and risks as plain functions, without mounting a
 * page.
 */
import { expect, test } from 'vitest'
import { productFields } from './filters'
import { earnedText, gainText, riskOf } from './products/product'
import { linkedView } from './view'

test.each([
  [{ tab: '4' }, { tab: 4, risk: '' }],
  [{ tab: '3' }, { tab: 0, risk: 'reduced' }],
  [{ tab: '1', commission_reduce: 'true' }, { tab: 1, risk: 'willReduce' }],
  [{ tab: '7' }, undefined],
  [{ tab: '1.5' }, undefined],
])('a link with %j shows %j', (options, view) => {
  expect(linkedView(options)).toEqual(view)
})

test('only active filters are sent', () => {
  expect(productFields({ orderStatus: 'no_order', directionalType: '' })).toEqual({ has_order_30d: false })
})

// The second row gains 0.5% of 9.90 yuan, 0.0495: under 1 yuan but at least 0.01, so it is given
// for ten orders, rounded to 0.5.
test.each([
  [9900, 1000, 3000, '19.8'],
  [990, 1000, 1050, '0.5/十单'],
  [990, 1000, 1000, ''],
])('a price of %i from %i to %i earns "%s" more', (price, cos_ratio, commission_rate, text) => {
  expect(gainText({ product: { price }, cos_ratio, commission_rate } as never)).toBe(text)
})

test.each([['007', '0.07'], ['120', '1.2'], ['0', ''], ['12a', ''], [-5, '']])('%s cents read "%s"', (cents, text) => {
  expect(earnedText(cents)).toBe(text)
})

// The rows follow the precedence: an announced reduction beats `is_reduced`. With now at 1000, an
// end at 900 has passed and still counts as expiring, while 0 means no end.
test.each([
  [{ is_reduced: true }, ['a-1'], 'willReduce'],
  [{ is_reduced: true }, [], 'reduced'],
  [{ commission_effect_end_time: 900 }, [], 'expire'],
  [{ commission_effect_end_time: 0 }, [], undefined],
])('%j, announced %j: %s', (facts, announced, risk) => {
  const item = { product: { product_id: '1' }, author: { id: 'a' }, ...facts }
  expect(riskOf(item as never, '', new Set(announced), 1000)).toBe(risk)
})
