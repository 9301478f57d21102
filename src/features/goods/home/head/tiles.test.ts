/*
 * Checks which tiles are shown and where they lead. The first test gives `arrangeTiles` a mixed
 * list; the two tables compare each platform's `tileLink` with the exact address expected,
 * including the source parameters that are added.
 */
import type { Tile } from './tiles'
import { expect, test } from 'vitest'
import { PlatformId } from '@/trade/platforms/platforms'
import { tileLink as douyinLink } from '../douyin/tiles'
import { tileLink as kuaishouLink } from '../kuaishou/tiles'
import { arrangeTiles } from './tiles'

test('there is room for three large and four small tiles; those of other platforms and disabled large ones are left out', () => {
  // Large tiles by default; `more` comes last, so it can override `sort` or add a status or
  // platform.
  const main = (id: number, sort: number, more: Tile = {}): Tile => ({ id, sort, resource_type: 1, ...more })
  const tiles: Tile[] = [
    main(1, 50),
    main(2, 30),
    main(3, 0, { tile_position: 40 }),
    main(5, 20),
    main(4, 20),
    main(6, 1, { resource_status: 2 }),
    main(7, 1, { platform: 1 }),
    ...[9, 8, 12, 11, 10].map(id => ({ id, resource_type: 2, resource_status: 2, platform: 8, sort: id })),
  ]
  const { main: large, sub } = arrangeTiles(tiles, PlatformId.DOUYIN)
  // Tile 3 has `sort` 0, so its `tile_position` 40 counts. The order is 5, 4, 2, 3, 1, of which
  // three fit; 5 stays before 4 because sorting keeps the given order of equal values.
  expect(large.map(({ id }) => id)).toEqual([5, 4, 2])
  // Status 2 doesn't hide small tiles. Of the five, 12 comes last and is cut off.
  expect(sub.map(({ id }) => id)).toEqual([8, 9, 10, 11])
})

// A parameter that the link already has is kept, and an empty link stays empty. A theme without a
// link gets an address built from its id, while a pallet's link gets no source at all.
test.each<[string, Tile, string]>([
  ['a page', { id: 7, data_type: 4, jump_path: '/a/main' }, '/a/main?source_type=tile&source_tile_content_id=7'],
  ['a link that names its source', { id: 7, data_type: 4, jump_path: '/a/main?source_type=ad' }, '/a/main?source_type=ad&source_tile_content_id=7'],
  ['a page without a link', { id: 7, data_type: 4 }, ''],
  ['a theme', { config_tile_id: 7, data_type: 1, data_id: 55 }, '/subpackages/packageForActivity/theme-detail/main?id=55&source_type=tile&source_tile_content_id=7'],
  ['a theme with a link', { id: 7, data_type: 1, target_id: 55, jump_path: '/b/main' }, '/b/main?source_type=tile&source_tile_content_id=7'],
  ['a pallet', { id: 7, data_type: 2, jump_path: '/c/main?id=1' }, '/c/main?id=1'],
])('on Douyin %s is opened by its link', (_, tile, link) => {
  expect(douyinLink(tile)).toBe(link)
})

// Without a `target_id` the last tile's link is left as it is, without source parameters.
test.each<[string, Tile, string]>([
  ['a choice of goods', { id: 5, data_type: 1, target_id: 8 }, '/subpackages/packageForKsZevo/focus-detail/main?id=8&source_type=tile&source_tile_content_id=5'],
  ['a page with a query', { id: 5, data_type: 4, jump_path: '/a/main?b=1' }, '/a/main?b=1&source_type=tile&source_tile_content_id=5'],
  ['a choice that is none', { id: 5, data_type: 1, jump_path: '/a/main' }, '/a/main'],
])('on Kuaishou %s is opened by its link', (_, tile, link) => {
  expect(kuaishouLink(tile)).toBe(link)
})
