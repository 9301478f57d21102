/*
 * Checks the keyword limit and the wording of relative times as plain functions, with the clock
 * held still.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { cutKeyword, keywordOf } from './keyword'
import { formatRelativeTime } from './relative-time'

test.each([
  ['letters', 'a'.repeat(25), 'a'.repeat(20)],
  ['flags', '🇨🇳'.repeat(21), '🇨🇳'.repeat(20)],
  ['letters with an accent', 'e\u0301'.repeat(21), 'e\u0301'.repeat(20)],
  ['emojis with a skin tone', '👍🏽'.repeat(21), '👍🏽'.repeat(20)],
  ['emojis joined to one', '👨‍👩‍👧'.repeat(21), '👨‍👩‍👧'.repeat(20)],
])('20 characters can be typed: %s', (_what, typed, kept) => expect(cutKeyword(typed)).toBe(kept))

test.each([['  剪辑 ', '剪辑'], [' # ', ''], ['   ', ''], ['#剪辑', '#剪辑']])('"%s" searches for "%s"', (typed, keyword) =>
  expect(keywordOf(typed)).toBe(keyword))

// Months count from 0 in `Date`, so this is noon on 20 May 2026, local time.
beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 4, 20, 12) }))
afterEach(() => vi.useRealTimers())

const at = (...time: [number, number, number, number?, number?]) => new Date(...time).getTime()
// The rows are built before `beforeEach` sets the clock, so they need fixed dates. 12:01 on 19 May
// is 23 hours 59 minutes ago and still counts in hours; 08:00 that day is 28 hours ago and becomes
// "昨天".
test.each([
  ['', ''],
  ['0', ''],
  [String(at(2026, 4, 20, 11, 59) + 30_000), '刚刚'],
  [String(at(2026, 4, 20, 13)), '刚刚'],
  [String(at(2026, 4, 20, 11, 1) / 1000), '59分钟前'],
  [String(at(2026, 4, 19, 12, 1)), '23小时前'],
  ['2026-05-19 08:00:00', '昨天'],
  ['2026-05-18 23:00:00', '05-18'],
  ['2025-12-31 23:00:00', '2025-12-31'],
  ['很久以前', '很久以前'],
])('a post of "%s" was written "%s"', (sent, said) => expect(formatRelativeTime(sent)).toBe(said))
