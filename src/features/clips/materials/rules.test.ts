/*
 * Checks the formatters for material figures with tables of inputs and expected texts, mostly at
 * values where the unit or the wording changes.
 */
import { expect, test } from 'vitest'
import { clockText, isVideo, publishLabel, salesRange, sizeText, totalText, videoLength } from './rules'

// The hours are Math.round(-subtime / 3600): 1800 gives -0.5, which rounds to -0 and still counts
// as just published, while 1801 rounds to -1 and shows nothing.
test.each([
  [3600, ''],
  [1800, '刚刚发布'],
  [1801, ''],
  [-1000, '刚刚发布'],
  [-3600, '1 小时前发布'],
  [-24 * 3600, '24 小时前发布'],
  [-25 * 3600, '12-23 发布'],
])('a material that opens in %i s shows "%s"', (subtime, label) => {
  expect(publishLabel(subtime, '12-23')).toBe(label)
})

test.each([
  [clockText, 7322, '02:02:02'],
  [clockText, 100 * 3600, '100:00:00'],
  [totalText, 9999, '9999'],
  [totalText, Number.NaN, '--'],
  [totalText, 1_234_567.89, '123.5w+'],
  [sizeText, 1024, '1024 B'],
  [sizeText, 1025, '1 KB'],
  [sizeText, 1536, '2 KB'],
  [sizeText, 3 * 1024 * 1024, '3 M'],
  [videoLength, -1, '00:00'],
  [videoLength, 75, '01:15'],
  [videoLength, 3725, '01:02:05'],
  [videoLength, 90_000, '01:00:00'],
])('%o writes %d as "%s"', (write, value, text) => {
  expect(write(value)).toBe(text)
})

// 15000 is 1.5 w and 25000 is 2.5 w, so both go up.
test('sales are rounded, halves up', () => {
  expect(salesRange({ sale_low: 0, sale_high: 9999 })).toBe('0 ~ 9999')
  expect(salesRange({ sale_low: 15_000, sale_high: 25_000 })).toBe('2w ~ 3w')
})

test('videos are recognised by the extension in their address', () => {
  expect(['a/1.MP4', 'a/1?name=x.mp4', 'a/mp4.jpg'].map(isVideo)).toEqual([true, true, false])
})
