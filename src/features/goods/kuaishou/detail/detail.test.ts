/*
 * Checks how the text of a QR code becomes a product's ids, and how integer figures become the
 * totals, trend values and scores on display. The figure tests share one `goods` object that holds
 * only part of the record, hence its cast.
 */
import type { KsGoodsDetail } from '../api'
import { expect, test } from 'vitest'
import { decodeBase36Id, idsOf } from './arrival'
import { metrics, shopScores, totalsOf, trendOf } from './figures'

// `zZ` is 35 × 36 + 35 = 1295, so case doesn't matter. The two long codes lie on either side of
// the largest safe integer; above it a number could silently become another id.
test.each([
  ['0', '0'],
  ['10', '36'],
  ['zZ', '1295'],
  ['2gosa7pa2gv', '9007199254740991'],
  ['2gosa7pa2gw', ''],
  ['1-2', ''],
  ['', ''],
])('the id %s of a QR code is %s', (code, id) => {
  expect(decodeBase36Id(code)).toBe(id)
})

test.each([
  ['as it is', '1;a;b;0'],
  ['encoded', '1%3Ba%3Bb%3B0'],
  ['encoded twice', '1%253Ba%253Bb%253B0'],
])('a QR code\'s text %s names a product', (_, scene) => {
  expect(idsOf({ scene })).toEqual({ activity_id: '10', product_id: '11', pre_activity_id: '0' })
})

// Besides a wrong count or version, one bad id spoils the whole code. Malformed percent signs must
// end in undefined too, not in an exception.
test.each(['1;a;b', '1;a;b;0;0', '2;a;b;0', '1;;b;0', '1;a;ä;0', '1;a;b;%E0%A4%A', '%'])('the QR code\'s text %s names no product', (scene) => {
  expect(idsOf({ scene })).toBeUndefined()
})

test('without a QR code missing ids are 0', () => {
  expect(idsOf({ product_id: '7', pre_activity_id: '' })).toEqual({ activity_id: '0', product_id: '7', pre_activity_id: '0' })
})

const day = (sold_count: number) => ({ date: 1_700_000_000, sold_count, pv: 0, promoter: 0, order_rate: 1234 })
const goods = {
  product_full: { sold_count_7d: 1234, pv_7d: 12_345, promoter_7d: 0, order_rate_7d: 1234 },
  shop_full: { shop_score: 480, shop_level: 1, product_score: 450, product_level: 4 },
  trend: Array.from({ length: 40 }, (_, index) => day(index)),
} as KsGoodsDetail

test('figures are rounded in the same way as on the screen', () => {
  expect(totalsOf(goods, 7).map(({ total }) => total)).toEqual(['1200+', '1.23w', '0', '12.34%'])
})

test('the trend shows the last days, or as many as there are', () => {
  const valuesOf = (trend: KsGoodsDetail['trend'], days: 7 | 30, metric = 0) =>
    (trendOf({ ...goods, trend }, days, metrics[metric]!).series as { data: number[] }[])[0]!.data
  // The 40 days sell 0 to 39, so the last 30 begin at 10.
  expect(valuesOf(goods.trend, 30)).toEqual(Array.from({ length: 30 }, (_, index) => index + 10))
  expect(valuesOf(goods.trend.slice(0, 5), 7)).toEqual([0, 1, 2, 3, 4])
  expect(valuesOf([day(1)], 7, 3)).toEqual([12.34])
})

test('an unknown level has no mark', () => {
  // Level 4 has no entry, so neither `code` nor `label` appears.
  expect(shopScores(goods).slice(0, 2)).toEqual([{ title: '店铺评分', score: 4.8, code: 'high', label: '高' }, { title: '商品体验', score: 4.5 }])
})
