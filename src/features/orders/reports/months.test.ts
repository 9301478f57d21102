/*
 * Checks the helpers of the month and week reports against fixed dates and texts. Expected moments
 * come from `beijing`, which writes the offset +08:00 into the date, so they are the same on a
 * machine in another time zone.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { isDayNamed } from './month-charts'
import { formatMonthReportCents, monthRangeLabel } from './month-formats'
import { monthStartText } from './month-report-loader'
import { monthShareInfo } from './month-share'
import { reportMonths, weekStart } from './months'

const beijing = (date: string) => Date.parse(`${date}T00:00:00+08:00`) / 1000

test.each([
  ['2026-03-31', ['2026-03', '2026-02', '2026-01']],
  ['2026-01-01', ['2026-01']],
  ['2025-12-31', []],
])('on %s there are reports of %j', (today, months) => {
  expect(reportMonths(dayjs(today)).map(({ value }) => value)).toEqual(months)
})

// In the second row a January report has a week that starts in December, so the year before is
// taken. In the third the report's month is December itself and the year stays.
test.each([
  ['2026年03月', '03月02日-03月08日', '2026-03-02'],
  ['2027年01月', '12月28日-01月03日', '2026-12-28'],
  ['2026年12月', '12月28日-01月03日', '2026-12-28'],
])('the week of %s, %s, begins on %s', (week_date, week_time, day) => {
  expect(weekStart({ week_date, week_time })).toBe(beijing(day))
})

test('cents of the month', () => {
  expect(['5', '0', '-120', '1234567', ''].map(formatMonthReportCents)).toEqual(['0.05', '0.00', '-1.20', '12,345.67', '--'])
})

test('a month begins in Beijing', () => {
  expect([monthRangeLabel(beijing('2026-03-01')), monthRangeLabel(String(beijing('2026-02-01')))]).toEqual(['03.01 - 03.31', '02.01 - 02.28'])
  for (const day of ['2026-03-01', '2026-03-17'])
    expect(monthStartText(beijing(day))).toBe(String(beijing('2026-03-01')))
  // `start` is in Unix seconds, newest month first.
  expect(reportMonths(dayjs('2026-02-10')).map(({ start }) => start)).toEqual([beijing('2026-02-01'), beijing('2026-01-01')])
})

// Of 28 days, 21 is named since 21 < 25, and 27 because it is the last.
test.each([
  [31, [0, 7, 14, 21, 30]],
  [28, [0, 7, 14, 21, 27]],
])('of %d days the chart names %j', (days, named) => {
  expect(Array.from({ length: days }, (_, index) => index).filter(index => isDayNamed(index, days))).toEqual(named)
})

// Eleven characters still fit; of twelve, the first eleven remain, followed by three dots.
test('a long account name is cut on the poster', () => {
  const nameOf = (account_name: string) =>
    monthShareInfo({ month_date: '', all_order_sales: 0, valid_order_cnt: 0, valid_commission: 0, svalid_commission_rate: '', account_name }, 1).account_name
  expect([nameOf('一二三四五六七八九十一'), nameOf('一二三四五六七八九十一二')]).toEqual(['一二三四五六七八九十一', '一二三四五六七八九十一...'])
})
