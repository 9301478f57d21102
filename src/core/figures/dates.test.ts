/*
 * Checks the date ranges, chip labels and countdown parts at fixed moments, since their results
 * depend on the current time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { formatDateRangeLabel, formatSecondsTime, getDateRange, padTwo, splitCountdown } from './dates'

beforeEach(() => { vi.useFakeTimers() })
afterEach(() => { vi.useRealTimers() })
/**
 * A time without a zone is read as local time, so the expected days hold wherever the tests run.
 */
const at = (time: string) => vi.setSystemTime(new Date(time))

// The ranges of past days end yesterday: on 10 March, 7d is the 3rd to the 9th. On the 1st, the
// current month would end before it began, so it is that one day.
test.each([
  ['2026-03-10T14:20', 'today', '2026-03-10', '2026-03-10'],
  ['2026-03-10T14:20', '7d', '2026-03-03', '2026-03-09'],
  ['2026-03-10T00:00', '90d', '2025-12-10', '2026-03-09'],
  ['2026-03-01T23:59', 'current_month', '2026-03-01', '2026-03-01'],
  ['2026-03-31T12:00', 'last_month', '2026-02-01', '2026-02-28'],
  ['2027-01-05T12:00', 'last_month', '2026-12-01', '2026-12-31'],
  ['2026-03-10T14:20', 'all', '', ''],
])('at %s the range "%s" is %s to %s', (now, rangeType, startDate, endDate) => {
  at(now)
  expect(getDateRange(rangeType)).toEqual({ rangeType, startDate, endDate })
})

// Ending today moves the whole 7-day window by a day, but only the end of the month. The hour
// range may cross midnight: 6 hours before 03 is 21 on the day before.
test.each([
  ['2026-03-10T14:20', '近7天', false, '2026-03-03', '2026-03-09'],
  ['2026-03-10T14:20', '近7天', true, '2026-03-04', '2026-03-10'],
  ['2026-03-10T14:20', '最近6小时', false, '2026-03-10 08', '2026-03-10 14'],
  ['2026-03-10T03:20', '最近6小时', false, '2026-03-09 21', '2026-03-10 03'],
  ['2026-03-10T14:20', '本月', false, '2026-03-01', '2026-03-09'],
  ['2026-03-10T14:20', '本月', true, '2026-03-01', '2026-03-10'],
  ['2026-03-01T14:20', '本月', false, '2026-03-01', '2026-03-01'],
  ['2027-01-05T14:20', '上月', false, '2026-12-01', '2026-12-31'],
  ['2026-03-10T14:20', '全部', false, '', ''],
])('at %s the chip "%s" (until today: %s) is %s to %s', (now, label, endToday, startTime, endTime) => {
  at(now)
  expect(formatDateRangeLabel(label, endToday)).toEqual({ startTime, endTime })
})

test('times and countdowns', () => {
  const seconds = new Date('2026-03-10T14:20:05').getTime() / 1000
  expect([formatSecondsTime(seconds), formatSecondsTime(seconds, true, 'MM'), formatSecondsTime(seconds, false, '', false, true), formatSecondsTime(0)])
    .toEqual(['2026-03-10 14:20:05', '2026-03-10', '03-10', ''])
  // 90,061 is 86,400 + 3,600 + 60 + 1, one of each unit. 100 days show that the day part may grow
  // beyond two digits.
  expect([splitCountdown(90061), splitCountdown('59'), splitCountdown(8_640_000).D]).toEqual([{ D: '01', H: '01', M: '01', S: '01' }, { D: '00', H: '00', M: '00', S: '59' }, '100'])
  // An empty value gives a single 0, not 00.
  expect(['', 5, '12', 123].map(value => padTwo(value))).toEqual(['0', '05', '12', '123'])
})
