/*
 * Pins how income dates are cut into days, preset ranges, months and calendar cells, all by
 * Beijing time. The presets and months are compared with ranges built by `beijingDayRange`, so the
 * tests check which days are chosen, not how a range is encoded. Where the current day matters, it
 * is passed in as a fixed date.
 */
import { describe, expect, test } from 'vitest'
import { beijingDate, beijingDayStart } from '@/core/figures/beijing'
import { beijingDayRange, incomeRangeByPreset } from './beijing'
import { calendarOf, incomeMonths } from './months'

test('days end at midnight in Beijing', () => {
  // Beijing is eight hours ahead of UTC, so 16:00 UTC is already midnight of the next day there.
  expect(beijingDate(Date.parse('2025-05-10T15:59:59Z'))).toBe('2025-05-10')
  expect(beijingDate(Date.parse('2025-05-10T16:00:00Z'))).toBe('2025-05-11')
})

// Leaving out today shifts `last7` back a day instead of shortening it: on 10 May it runs from 3
// to 9 May, still seven days. `today` and `lastMonth` ignore the flag. The leap year checks the
// day count: 29 days of February plus 1 March make 30.
test.each([
  ['today', true, '2025-05-10', '2025-05-10', '2025-05-10'],
  ['last7', false, '2025-05-10', '2025-05-04', '2025-05-10'],
  ['last7', true, '2025-05-10', '2025-05-03', '2025-05-09'],
  ['last30', false, '2024-03-01', '2024-02-01', '2024-03-01'],
  ['thisMonth', true, '2025-05-10', '2025-05-01', '2025-05-09'],
  ['lastMonth', true, '2025-01-15', '2024-12-01', '2024-12-31'],
])('%s (without today: %s) on %s is %s to %s', (type, excludeToday, today, first, last) => {
  expect(incomeRangeByPreset({ type, custom: [] }, excludeToday, today)).toEqual(beijingDayRange(first, last))
})

describe('the months since the first income', () => {
  const first = beijingDayStart('2024-11-20')
  // Months come newest first, and none is listed before the month of the first income. The last
  // case has a range whose end lies before its start, which must give an empty list.
  test.each([
    ['all time', [], '2025-02-10', ['2025-02', '2025-01', '2024-12', '2024-11']],
    ['a range over two months', beijingDayRange('2025-04-27', '2025-05-03'), '2025-05-03', ['2025-05', '2025-04']],
    ['before the first income', beijingDayRange('2024-10-01', '2024-10-31'), '2025-02-10', []],
    ['this month on its first day, without today', beijingDayRange('2025-02-01', '2025-01-31'), '2025-02-01', []],
  ] as const)('%s', (_, range, today, keys) => {
    expect(incomeMonths(first, [...range] as [], today).map(({ key }) => key)).toEqual(keys)
  })

  test('a month reaches no further than the range', () => {
    const [may, april] = incomeMonths(first, beijingDayRange('2025-04-27', '2025-05-03'), '2025-05-03')
    expect(may).toMatchObject({ label: '2025年5月', time: beijingDayRange('2025-05-01', '2025-05-03') })
    expect(april?.time).toEqual(beijingDayRange('2025-04-27', '2025-04-30'))
  })

  test('there are none without income', () => expect(incomeMonths(0, [])).toEqual([]))
})

test('a calendar starts at the right weekday and enables only the days in the range', () => {
  // A first income at 1 ms after the epoch keeps that limit out of the way, so only the range and
  // today restrict the days.
  const [month] = incomeMonths(1, beijingDayRange('2025-01-02', '2025-01-31'), '2025-01-10')
  const { column, days } = calendarOf(month!, [{ date: '2025-01-01', income: '5' }, { date: '2025-01-02', income: '7' }], '2025-01-10')
  // 1 January 2025 is a Wednesday, the fourth column when Sunday is the first.
  expect([column, days.length]).toEqual([4, 31])
  expect(days.filter(({ enabled }) => enabled).map(({ date }) => date.slice(8))).toEqual(['02', '03', '04', '05', '06', '07', '08', '09', '10'])
  // The income of 1 January is dropped because that day is outside the range. 3 January is enabled
  // but has no record, so it stays undefined too.
  expect(days.slice(0, 3).map(({ income }) => income)).toEqual([undefined, '7', undefined])
})
