/*
 * Pins down the helpers behind the download list: how speeds, sizes and durations are worded,
 * which picture address belongs to a video, how a clip is named, and how a task follows the bytes
 * it receives. The helpers are called directly with fixed values, without a store or a network.
 * Only the last test keeps state between calls: it feeds one task through `follow` several times
 * and passes its own clock.
 */
import { expect, test } from 'vitest'
import { durationText, formatLiveTime } from '../materials/slices'
import { clipName, createTask, follow, sizeText, speedText, thumbnailOf } from './tasks'

// 1023 and 1024 lie on either side of the step to KB. 1,048,576 / 1024 is exactly 1024, no longer
// below the limit for KB, so it reads as MB.
test.each([
  [0, '0 B/s'],
  [1023, '1023 B/s'],
  [1024, '1.0 KB/s'],
  [1_048_576, '1.0 MB/s'],
])('%d bytes in a second read %s', (rate, text) => expect(speedText(rate)).toBe(text))

// 2048 / 1024 gives "2.0" from `toFixed(1)`, and turning that back into a number drops the zero:
// 2M.
test.each([[0, '0M'], [1536, '1.5M'], [2048, '2M'], [51_200, '50M']])('%d KB read %s', (kb, text) => expect(sizeText(kb)).toBe(text))

test.each([[0, '0秒'], [59, '59秒'], [61, '1分1秒'], [120, '2分0秒']])('%d seconds read %s', (seconds, text) => expect(durationText(seconds)).toBe(text))
test('spaces can be put around the units', () => expect([59, 61].map(seconds => durationText(seconds, ' '))).toEqual(['59 秒', '1 分 1 秒']))

// The snapshot time is `v_start` plus one, so 5 gives t_6; "soon" is no number and counts as 0,
// which gives t_1. The old query, `sign` included, is dropped.
test.each([
  ['', ''],
  ['https://v/a.mp4', 'https://v/a.mp4?x-oss-process=video/snapshot,t_1,w_100,format_jpg'],
  ['https://v/a.mp4?v_start=5&sign=x', 'https://v/a.mp4?x-oss-process=video/snapshot,t_6,w_100,format_jpg'],
  ['https://v/a.mp4?v_start=soon', 'https://v/a.mp4?x-oss-process=video/snapshot,t_1,w_100,format_jpg'],
])('the picture out of "%s" is taken after its beginning', (video, picture) => expect(thumbnailOf(video)).toBe(picture))

test('a clip is named after its live stream and stretch, in local time', () => {
  // A date written without a zone is read as local time, and `clipName` formats in local time too,
  // so the expected name doesn't depend on the machine's zone.
  const at = (text: string) => new Date(text).getTime() / 1000
  const stretch = { author_id: '1', live_id: '2', product_id: '', live_time: at('2024-05-01 20:00:00'), time_start: at('2024-05-01 20:05:09'), time_end: at('2024-05-01 20:06:00') }
  expect(clipName(stretch)).toBe('20240501_200509_200600')
  expect(formatLiveTime(stretch.live_time)).toBe('2024/05/01 20:00 周三')
})

test('between two measurements only the progress changes, not the speed', () => {
  // `lastTime: 0` replaces the default of `Date.now()`, so that the times 1000, 1200 and 1300
  // below count from zero.
  const task = createTask({ id: 'a', name: 'a', state: '下载中', lastTime: 0 })
  follow(task, 2048, 8192, 1000)
  expect(task).toMatchObject({ progress: 25, speed: '2.0 KB/s', lastBytes: 2048 })
  // Only 200 ms after the last measurement, less than the half second that `follow` waits for:
  // 4096 / 8192 moves the progress to 50, while the speed and `lastBytes` stay.
  follow(task, 4096, 8192, 1200)
  expect(task).toMatchObject({ progress: 50, speed: '2.0 KB/s', lastBytes: 2048 })
  // The server doesn't send the size.
  follow(task, 4096, 0, 1300)
  expect(task.progress).toBe(0)
})
