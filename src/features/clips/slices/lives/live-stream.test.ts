/*
 * Checks how raw rows become times and texts. Apart from `unixSecondsOf`, the functions are tested
 * through `liveStream`, so the varying field names are covered together with the wording.
 */
import { expect, test } from 'vitest'
import { anchorText, lengthText, liveStream, startText, unixSecondsOf } from './live-stream'

// Counts above 9,999,999,999 are taken for milliseconds and rounded down to seconds. Dates without
// a zone are local, hence `new Date`; the one ending in Z is UTC.
test.each([
  ['', 0],
  ['1714564800', 1_714_564_800],
  ['1714564800999', 1_714_564_800],
  ['2024-05-01 20:00:00', new Date(2024, 4, 1, 20).getTime() / 1000],
  ['2024/05/01 20:00', new Date(2024, 4, 1, 20).getTime() / 1000],
  ['2024-05-01T12:00:00Z', Date.UTC(2024, 4, 1, 12) / 1000],
  ['soon', 0],
])('"%s" is %d in Unix seconds', (value, seconds) => expect(unixSecondsOf(value)).toBe(seconds))

// The back end's own words win over a duration of 5. Without either, 1300 - 1000 = 300 seconds
// gives 5分, while a negative span counts as unknown.
test.each<[object, string]>([
  [{ duration: 3700 }, '1小时1分'],
  [{ live_duration: '61' }, '1分'],
  [{ duration: 59 }, '59秒'],
  [{ duration_text: '约两小时', duration: 5 }, '约两小时'],
  [{ start_time: 1000, end_time: 1300 }, '5分'],
  [{ start_time: 1300, end_time: 1000 }, '--'],
  [{ live_status: 2 }, '直播中'],
  [{}, '--'],
])('%o lasted %s', (row, length) => expect(lengthText(liveStream(row))).toBe(length))

test('a live stream shows its time and its streamer, if they are known', () => {
  expect(startText(liveStream({ live_time: '2024-05-01 20:00:00' }))).toBe('2024/05/01  20:00  周三')
  expect(startText(liveStream({}))).toBe('--')
  expect(anchorText(liveStream({ nick_name: '厨房', live_intro: '夜宵专场' }), '')).toBe('厨房夜宵专场')
  expect(anchorText(liveStream({ nickname: '厨房', room_desc: '厨房的夜宵' }), '')).toBe('厨房的夜宵')
  expect(anchorText(liveStream({}), '主播')).toBe('主播')
})
