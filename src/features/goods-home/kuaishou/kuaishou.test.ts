/*
 * Checks the rules behind the Kuaishou goods page by calling its functions directly, without
 * opening a page. The tables hold inputs and expected results, so a changed rule shows up as one
 * failing row. Some cases use the real sort options and filters from `./feed` and therefore also
 * depend on their order and flags.
 */
import type { KsFocusTile } from './tiles'
import { expect, test } from 'vitest'
import { ksCopyActionText } from '@/core/kuaishou-goods'
import { kuaishouFilterMap, sample, screenList } from './feed'
import { filterValues, nextOrder } from './filters'
import { pickItems } from './shelf-task'
import { arrangeTiles, tileLink } from './tiles'

// Another option starts anew: the price upwards, the others downwards. A second tap turns the
// direction round only where the option has `sort`; `published_at` stays at `desc`.
test.each([
  // tapped, in force, then
  ['price', 'sold_count_7d', 'desc', 'price', 'asc'],
  ['price', 'price', 'asc', 'price', 'desc'],
  ['price', 'price', 'desc', 'price', 'asc'],
  ['commission_rate', 'price', 'asc', 'commission_rate', 'desc'],
  ['published_at', 'price', 'asc', 'published_at', 'desc'],
  ['published_at', 'published_at', 'desc', 'published_at', 'desc'],
])('a tap on %s while %s %s is in force', (tapped, key, direction, orderKey, orderBy) => {
  expect(nextOrder(screenList.find(({ type }) => type === tapped)!, key, direction)).toEqual({ orderKey, orderBy })
})

test('bounds go out in hundredths; what is none is empty', () => {
  // The map is shared by whoever imports it, so the values are typed into a copy.
  const [price, rate, sales] = structuredClone(kuaishouFilterMap)
  // Narrows the union type for the lines below, and fails plainly if the filters change their
  // order.
  if (price?.type !== 'input' || rate?.type !== 'input' || sales?.type !== 'select')
    throw new Error('other filters')
  price.data[0]!.value = '12.5'
  price.data[1]!.value = '0'
  rate.data[0]!.value = '16.1'
  // `x` gives NaN, which ends as an empty text just like the bound 0 above.
  rate.data[1]!.value = 'x'
  sales.value = '10000'
  expect(filterValues([price, rate, sales]))
    .toEqual({ price_low: 1250, price_up: '', commission_rate_low: 1610, commission_rate_up: '', sold_count_7d: '10000' })
})

test('a sample keeps the order, has its size and can hold any row', () => {
  const rows = Array.from({ length: 50 }, (_, index) => index)
  // With 20 of 50 rows drawn evenly, a given row is missing from all 200 samples with a chance of
  // 0.6 to the power of 200, so the check for all 50 doesn't fail by luck.
  const samples = Array.from({ length: 200 }, () => sample(rows, 20))
  // The first place has no row before it to be compared with.
  expect(samples.every(taken => taken.length === 20 && taken.every((row, place) => !place || row > taken[place - 1]!))).toBe(true)
  expect(new Set(samples.flat()).size).toBe(50)
  expect(sample([1, 2, 3], 20)).toEqual([1, 2, 3])
})

// The same type gives different texts: without a promotion 3 copies the 口令 and 1 the ID, with one
// it is the other way round. One promotion's id is a text on purpose.
test.each([
  [0, 3, '复制口令'],
  [7, 1, '复制口令'],
  [0, 5, '复制口令'],
  [0, 1, '复制ID'],
  ['7', 3, '复制ID'],
])('goods after the promotion %s, of type %i: %s', (pre_activity_id, activity_type, text) => {
  expect(ksCopyActionText({ pre_activity_id, activity_type })).toBe(text)
})

test('every product goes to every account, product by product', () => {
  const items = pickItems([{ product_id: 'a' }, { product_id: 'b' }], [{ kuaishou_uid: '1' }, { kuaishou_uid: '2' }])
  expect(items.map(({ product_id, kuaishou_uid }) => `${product_id}${kuaishou_uid}`)).toEqual(['a1', 'a2', 'b1', 'b2'])
})

test('there is room for three large tiles and four small ones of Kuaishou', () => {
  const tile = (id: number, resource_type: number, more: KsFocusTile = {}): KsFocusTile => ({ id, resource_type, ...more })
  // Tile 2 is off and 4 belongs to another platform. The rest are ordered 5 (0), 3 (2), 6 (3), 1
  // (9), so 1 finds no room. Small tiles stay despite status 2, and equal ones keep their order.
  const { main, sub } = arrangeTiles([
    tile(1, 1, { sort: 9 }),
    tile(2, 1, { resource_status: 2 }),
    tile(3, 1, { tile_position: 2, platform: 1 }),
    tile(4, 1, { sort: 1, platform: 8 }),
    tile(5, 1),
    tile(6, 1, { sort: 3 }),
    ...[10, 11, 12, 13, 14, 15].map(id => tile(id, 2, { resource_status: 2 })),
  ])
  expect([main, sub].map(tiles => tiles.map(({ id }) => id))).toEqual([[5, 3, 6], [10, 11, 12, 13]])
})

// The last row has no `target_id`, so its own path is used and no source is added.
test.each<[KsFocusTile, string]>([
  [{ data_type: 1, target_id: 8 }, '/subpackages/packageForKsZevo/focus-detail/main?id=8&source_type=tile&source_tile_content_id=5'],
  [{ data_type: 4, jump_path: '/a/main' }, '/a/main?source_type=tile&source_tile_content_id=5'],
  [{ data_type: 4, jump_path: '/a/main?b=1' }, '/a/main?b=1&source_type=tile&source_tile_content_id=5'],
  [{ data_type: 4 }, ''],
  [{ data_type: 1, jump_path: '/a/main' }, '/a/main'],
])('a tile with %o leads to "%s"', (tile, link) => {
  expect(tileLink({ id: 5, ...tile })).toBe(link)
})
