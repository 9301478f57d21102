/*
 * Checks how goods rows of different shapes get their shared fields, how rates become texts, and
 * how goods that earn by advertisements are recognised. The tables pair the fields as sent with
 * the expected result, so a new shape needs only a new line.
 */
import { expect, test } from 'vitest'
import { listOf, number, patchOf, text } from '@/core/requests/answer'
import { adCommissionRateText, formatPercentText, formatRateFromHundredths, goodsWith, isAdCommissionGoods, normalizeGoodsList } from './goods-record'

/**
 * What a row without any of the fields gets. `commission_amount` isn't here, because it is added
 * only when an amount was found.
 */
const nothing = { product_id: 0, activity_goods_id: '0', commission_rate: 0, commission_rate_all: 0, estimate_rebate: 0 }

test.each([
  ['nothing at all', {}, nothing],
  ['an empty text counts as nothing', { product_id: '', product: { product_id: 7 } }, { product_id: 7 }],
  ['a 0 at the top stays', { product_id: 0, product: { product_id: 7 } }, { product_id: 0 }],
  ['a long id stays a text', { product_info: { product_id: '3612345678901234567' } }, { product_id: '3612345678901234567' }],
  ['nested', { product_info: { activity_goods_id: 55, commission_rate: 800 } }, { activity_goods_id: '55', commission_rate: 800, commission_rate_all: 8 }],
  ['product goes before product_info', { product_info: { estimate_rebate: 1 }, product: { estimate_rebate: 2 } }, { estimate_rebate: 2 }],
  ['only the percent', { commission_rate_all: 16.1 }, { commission_rate: 1610, commission_rate_all: 16.1 }],
  ['only the rate, as a text', { commission_rate: '1250' }, { commission_rate: '1250', commission_rate_all: 12.5 }],
  ['an amount', { goods: { commission_amount: 300 } }, { commission_amount: 300 }],
])('goods fields are found at any level: %s', (_, sent, expected) => {
  // The rows are cloned because normalizing changes them, and `sent` is still needed for the
  // comparison.
  const once = normalizeGoodsList([structuredClone(sent)])
  expect(once[0]).toMatchObject({ ...sent, ...expected })
  // A second pass must change nothing, as the values copied to the top level are then found first.
  expect(normalizeGoodsList(structuredClone(once))).toEqual(once)
})

test('rows are changed in place, empty ones stay', () => {
  const rows = [null, { product_id: 3 }]
  expect(normalizeGoodsList(rows)).toBe(rows)
  expect(rows).toEqual([null, { ...nothing, product_id: 3 }])
})

test('a row keeps all its fields, and those that a screen shows have types', () => {
  // The field read for the screen replaces the raw one, so the text "1990" becomes a number, while
  // `share_id` passes through unread.
  const read = goodsWith(value => ({ price: number((value as { price?: string }).price), title: text('x') }))
  expect(read({ price: '1990', share_id: 9, product: { product_id: 5 } })).toMatchObject({ price: 1990, title: 'x', share_id: 9, product_id: 5 })
})

test('a list that is null counts as missing', () => {
  // A default in destructuring applies only to undefined, so a null must not reach the row.
  const { labels = [] } = goodsWith(patchOf({ labels: listOf(text) }))({ labels: null, product_id: 5 })
  expect(labels).toEqual([])
})

test('rates formatted as texts', () => {
  // 0.3 hundredths is above zero and so gives a text, but it rounds to "0"; a rate of exactly 0
  // gives an empty text.
  expect([1250, '2000', 1, 0.3, 0, -5, '', undefined, 'abc'].map(formatRateFromHundredths))
    .toEqual(['12.5', '20', '0.01', '0', '', '', '', '', ''])
  expect([12.5, 0.125, 10.235, 0].map(formatPercentText)).toEqual(['12.5', '0.13', '10.24', ''])
})

test('the rate for advertised sales: an empty text at the top level means that there is none', () => {
  const nested = { product: { ad_commission_rate: 300 }, product_info: { ad_commission_rate: 500 } }
  // `product_info` is searched before `product`, hence 5 and not 3. A null at the top lets the
  // search go on.
  expect([nested, { ...nested, ad_commission_rate: '' }, { ...nested, ad_commission_rate: null }, undefined].map(adCommissionRateText))
    .toEqual(['5', '', '5', ''])
})

// A type that is present decides, even a 0 against a rate of 300. An empty `cos_type` isn't
// missing, so it hides `vqr_cos_type` and the inner type, and the rate alone decides.
test.each([
  [{ cos_type: 0, ad_commission_rate: 300 }, false],
  [{ cos_type: '1' }, true],
  [{ vqr_cos_type: 1 }, true],
  [{ product: { cos_type: 1 } }, true],
  [{ cos_type: '', vqr_cos_type: 1, product: { cos_type: 1 } }, false],
  [{ cos_type: '', ad_commission_rate: 300 }, true],
  [undefined, false],
])('%o earns by advertisements: %s', (goods, expected) => {
  expect(isAdCommissionGoods(goods)).toBe(expected)
})
