// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { getTracker } from '@/core/analytics/tracker'
import { appendListTypeParam, normalizeGoodsListType, trackAccountSelectionSubmit, trackGoodsCardClick, trackViewGoodsDetail } from './goods'

/**
 * The spy lasts for the whole file, so its calls are cleared before each test; otherwise the check
 * for exactly one event would fail from the second row on.
 */
const track = vi.spyOn(getTracker(), 'track').mockReturnValue()
beforeEach(() => { track.mockClear() })

test('a product\'s page receives the type of the list in which it was found', () => {
  // The comparison is case-sensitive, so "Rank" is as unknown as an empty text.
  expect(['rank', 'Rank', '', undefined].map(normalizeGoodsListType)).toEqual(['rank', '', '', ''])
  expect(appendListTypeParam('/detail?activity_goods_id=4', 'rank')).toBe('/detail?activity_goods_id=4&source_list_type=rank')
  expect(appendListTypeParam('/detail', 'selection_library')).toBe('/detail?source_list_type=selection_library')
  expect(appendListTypeParam('/detail', 'other')).toBe('/detail')
})

// The first two rows show that 0 is a valid `goods_id` and that `product_id` is used only when
// `goods_id` is missing. "3" is read as a number, while place 0 leaves `position` out.
test.each<[string, () => void, object]>([
  ['goods_id 0 is an id', () => trackViewGoodsDetail({ goods_id: 0, product_id: 5 }), { goods_id: '0', source_list_type: '', target_platform: '' }],
  ['without it the product\'s', () => trackViewGoodsDetail({ product_id: 5 }, { sourceListType: 'rank', targetPlatform: 'douyin' }), { goods_id: '5', source_list_type: 'rank', target_platform: 'douyin' }],
  ['a place in the list', () => trackGoodsCardClick(null, { position: '3' }), { goods_id: '', list_type: '', list_id: '', position: 3, target_platform: '' }],
  ['no place', () => trackGoodsCardClick(null, { position: 0 }), { goods_id: '', list_type: '', list_id: '', target_platform: '' }],
  ['accounts', () => trackAccountSelectionSubmit(2, { targetPlatform: 'weixin' }), { scene: '', account_count: 2, valid_account_count: 0, target_platform: 'weixin-video' }],
])('%s', (_, act, expected) => {
  act()
  // Comparing the whole list also proves that each call sends a single event.
  expect(track.mock.calls.map(([, properties]) => properties)).toEqual([expected])
})
