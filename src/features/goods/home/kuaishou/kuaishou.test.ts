/*
 * Checks the rules behind the Kuaishou goods list without a page or a back end: the next order
 * after a tap, the bounds sent for typed filters, the text of the copy action and the pairing of
 * products with accounts. The price cases also run through the Douyin filter, which uses other
 * units and another mark for a missing bound.
 */
import { expect, test } from 'vitest'
import { pickItems } from '@/features/goods/shared/add/shelf-task'
import { filterFields } from '@/features/goods/shared/filters/douyin-filter'
import { filterValues, nextOrder } from '@/features/goods/shared/filters/filters'
import { ksCopyActionText } from '../../kuaishou/kuaishou-goods'
import { kuaishouFilterMap, screenList } from './feed'

// A tap on the price order in force flips its direction. A newly tapped order starts with its own:
// price with asc, commission_rate with desc. published_at stays desc even when tapped again.
test.each([
  // tapped, order before, order after
  ['price', 'sold_count_7d', 'desc', 'price', 'asc'],
  ['price', 'price', 'asc', 'price', 'desc'],
  ['price', 'price', 'desc', 'price', 'asc'],
  ['commission_rate', 'price', 'asc', 'commission_rate', 'desc'],
  ['published_at', 'price', 'asc', 'published_at', 'desc'],
  ['published_at', 'published_at', 'desc', 'published_at', 'desc'],
])('a tap on %s while %s %s is in force', (tapped, key, direction, orderKey, orderBy) => {
  expect(nextOrder(screenList.find(({ type }) => type === tapped)!, key, direction)).toEqual({ orderKey, orderBy })
})

// 16.1 * 100 isn't exact in floating point, so the result has to be rounded to give 1610. Both '0'
// and 'x' count as missing, a chosen value such as '10000' passes through as text, and fields
// absent from the draft still appear, empty.
test('bounds are sent in hundredths; missing ones are empty', () => {
  const draft = { price_low: '12.5', price_up: '0', commission_rate_low: '16.1', commission_rate_up: 'x', sold_count_7d: '10000' }
  expect(filterValues(kuaishouFilterMap, draft)).toEqual({
    price_low: 1250,
    price_up: '',
    commission_rate_low: 1610,
    commission_rate_up: '',
    sold_count_7d: '10000',
    promoter_7d: '',
    pv_7d: '',
    order_rate_7d: '',
  })
})

// Bounds typed the wrong way round are swapped, so 100 to 10 is sent as 1000 to 10000 for
// Kuaishou. They must be compared as numbers: as text, '9' sorts after '10' and a correct pair
// would be swapped. A single bound stays on its side.
test.each([
  // typed, for Kuaishou, for Douyin
  ['100', '10', [1000, 10000], ['10', '100']],
  ['9', '10', [900, 1000], ['9', '10']],
  ['100', '', [10000, ''], ['100', '-1']],
  ['', '10', ['', 1000], ['-1', '10']],
])('a price from "%s" to "%s" is narrowed to %j and %j', (low, high, kuaishou, douyin) => {
  const { price_low, price_up } = filterValues(kuaishouFilterMap, { price_low: low, price_up: high })
  const { price_min, price_max } = filterFields({ typed: { price_min: low, price_max: high }, chosen: {}, guarantees: [] })
  expect([[price_low, price_up], [price_min, price_max]]).toEqual([kuaishou, douyin])
})

// The last row passes the id as text: '7' with type 3 gives the ID text, where the number 0 with
// the same type gives the command text.
test.each([
  [0, 3, '复制口令'],
  [7, 1, '复制口令'],
  [0, 5, '复制口令'],
  [0, 1, '复制ID'],
  ['7', 3, '复制ID'],
])('goods after the promotion %s, of type %i: %s', (pre_activity_id, activity_type, text) => {
  expect(ksCopyActionText({ pre_activity_id, activity_type })).toBe(text)
})

test('every product goes to every account, sorted by product', () => {
  const items = pickItems([{ product_id: 'a' }, { product_id: 'b' }], [{ kuaishou_uid: '1' }, { kuaishou_uid: '2' }])
  expect(items.map(({ product_id, kuaishou_uid }) => `${product_id}${kuaishou_uid}`)).toEqual(['a1', 'a2', 'b1', 'b2'])
})
