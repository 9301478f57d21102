// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { getTracker } from '@/core/analytics/tracker'
import { trackTileClick } from '@/features/goods/home/head/tile-clicks'
import { toolFailReason, trackToolFinish, trackToolSubmit } from '@/features/tools/shared/tool-tracking'
import { trackAdClick, trackAdClose, trackGoldenNavClick } from '@/trade/analytics/ads'
import { trackClickSearchResult, trackSubmitSearch } from '@/trade/analytics/search'

/**
 * The real `track` doesn't run. The spy sees the calls only because the tested functions get this
 * same tracker object.
 */
const track = vi.spyOn(getTracker(), 'track').mockReturnValue()
// Forgets the calls of the row before, since each row is compared with the whole list of calls.
beforeEach(() => { track.mockClear() })

/**
 * The page id of 0 counts as missing: the click on this ad is expected to carry 9, from the nested
 * page.
 */
const ad = { ad_item_id: '5', url: '/u', config_page_id: 0, config_page: { id: 9, title: '榜单', path: '/p' } }

// The third entry is the expected event with its properties, or `undefined` where nothing may be
// tracked. The search rows show the limits: 150 characters are trimmed and cut to 100, a count of
// 0 is kept, and a count of -1 becomes `undefined`.
test.each<[string, () => void, [string, object] | undefined]>([
  ['a tile with an empty id', () => trackTileClick({ id: 0, config_tile_id: '57', data_title: '好物' }, '/p'), ['click_tile', { config_tile_id: 57, content_name: '好物', jump_path: '/p', target_id: 0 }]],
  ['an ad', () => trackAdClick(ad, { adId: 13 }), ['click_ad_item', { ad_id: 13, ad_item_id: 5, config_page_id: 9, page_id: '/u', content_name: '榜单', jump_path: '/p' }]],
  ['an ad closed that has no id', () => trackAdClose({}), undefined],
  ['a menu of a platform without a key', () => trackGoldenNavClick({ title: '查权重' }, { platformId: 13, menuKey: 'm' }), ['click_ad_item', { page_id: 'golden', target_platform: '', content_name: '查权重', menu_key: 'm' }]],
  ['a search for nothing', () => trackSubmitSearch({ query: '  ' }), undefined],
  ['a long search without a hit', () => trackSubmitSearch({ query: ` ${'字'.repeat(150)}`, resultCount: 0 }), ['submit_search', { search_query: '字'.repeat(100), search_type: '', result_count: 0 }]],
  ['a search with a count that is none', () => trackSubmitSearch({ query: 'a', resultCount: -1 }), ['submit_search', { result_count: undefined }]],
  ['a hit without a place', () => trackClickSearchResult({ query: 'a', goodsId: 7, position: 0 }), ['click_search_result', { goods_id: '7', position: undefined }]],
])('%s', (_, act, expected) => {
  act()
  // Properties that aren't listed may differ, but the number of calls must match, so an empty list
  // proves that nothing was tracked.
  expect(track.mock.calls).toMatchObject(expected ? [expected] : [])
})

test('the time of tool tasks is measured for each tool', () => {
  vi.useFakeTimers()
  trackToolSubmit('text_detect', 'text')
  vi.advanceTimersByTime(100)
  // The second tool starts while the first still runs and must not reset its start: the first
  // takes 100 + 50 = 150 ms, the second 50 ms.
  trackToolSubmit('roi_calc', 'form')
  vi.advanceTimersByTime(50)
  trackToolFinish('text_detect', { inputType: 'text', result: 'success' })
  trackToolFinish('roi_calc', { inputType: 'form', result: 'fail', failReason: 'timeout' })
  // Finishing again without a new submit gives a duration of 0, because the first finish has used
  // up the start time.
  trackToolFinish('roi_calc', { inputType: 'form', result: 'success' })
  // The real clock returns before the check, so a failed expectation can't leave the fake one to
  // later tests.
  vi.useRealTimers()
  // The first two calls are the submits; the three after them are the finishes.
  expect(track.mock.calls.slice(2).map(([, properties]) => properties)).toMatchObject([
    { tool_type: 'text_detect', duration_ms: 150, fail_reason: '' },
    { tool_type: 'roi_calc', duration_ms: 50, fail_reason: 'timeout' },
    { tool_type: 'roi_calc', duration_ms: 0 },
  ])
})

// A reason in `data` comes before the message beside it, and a number becomes text. An error
// without a reason gives its own message, and nothing at all gives an empty text.
test.each([
  [{ data: { reason: 'CONTENT_USAGE_LIMIT', message: 'x' } }, 'CONTENT_USAGE_LIMIT'],
  [{ data: { reason: 12 } }, '12'],
  [{ data: null, errMsg: '' }, ''],
  [new Error('offline'), 'offline'],
  [undefined, ''],
])('a task failed with %j: "%s"', (error, reason) => expect(toolFailReason(error)).toBe(reason))
