/*
 * Checks the options of the date wheels, their first positions and what a turn does to the other
 * wheels. Dates are written as text: `at` makes the times for bounds and values, `date` the parts
 * that the functions take and return. Most cases lie at a bound or at the end of a month, where a
 * column is cut short.
 */
import type { DateBounds, PickedDate } from './date-columns'
import { expect, test } from 'vitest'
import { dateColumns, presetDate, turnedDate } from './date-columns'

/**
 * Without an offset the text is read as local time, as `partsOf` reads it back, so the day is the
 * same in every time zone.
 */
const at = (text: string) => new Date(`${text}T12:00`).getTime()
const bounds: DateBounds = { minDate: at('2025-10-15'), maxDate: at('2026-03-20') }
/**
 * Without `minDate` the years begin with 2015.
 */
const open: DateBounds = { maxDate: at('2026-03-20') }
const ends = (column: number[]) => [column[0], column.at(-1), column.length]
/**
 * A missing day becomes 0, which `dateColumns` doesn't look at.
 */
const date = (text: string): PickedDate => {
  const [year = 0, month = 0, day = 0] = text.split('-').map(Number)
  return { year, month, day }
}

// Each column is given as first, last and length: from October 15 to 31 there are 17 days.
test.each<[string, DateBounds, object]>([
  ['2025-10', bounds, { years: [2025, 2026, 2], months: [10, 12, 3], days: [15, 31, 17] }],
  ['2026-1', bounds, { years: [2025, 2026, 2], months: [1, 3, 3], days: [1, 31, 31] }],
  ['2026-3', bounds, { years: [2025, 2026, 2], months: [1, 3, 3], days: [1, 20, 20] }],
  ['2024-2', open, { years: [2015, 2026, 12], months: [1, 12, 12], days: [1, 29, 29] }],
  ['2026-3', { minDate: at('2026-03-05'), maxDate: at('2026-03-20') }, { years: [2026, 2026, 1], months: [3, 3, 1], days: [5, 20, 16] }],
])('the wheels at %s', (picked, limits, columns) => {
  const { years, months, days } = dateColumns(date(picked), limits)
  expect({ years: ends(years), months: ends(months), days: ends(days) }).toEqual(columns)
})

// In 2012-02-10 the year becomes 2025, which has no February before its bound, so October is
// taken; the 10th is then too early and becomes the 15th.
test.each<[string, string | undefined, DateBounds, string]>([
  ['a day within', '2025-11-30', bounds, '2025-11-30'],
  ['a year too early keeps the month where there is one', '2012-11-30', bounds, '2025-11-30'],
  ['… else begins with the first', '2012-02-10', bounds, '2025-10-15'],
  ['nothing', undefined, open, '2015-1-1'],
])('preset with %s', (_name, value, limits, expected) => {
  expect(presetDate(value ? at(value) : undefined, limits)).toEqual(date(expected))
})

// Another year resets the month but keeps the day if it fits: July 31 becomes January 31.
test.each<[string, string, DateBounds, string]>([
  ['2024-7-31', '2023-7-31', open, '2023-1-31'],
  ['2026-2-10', '2025-2-10', bounds, '2025-10-15'],
  ['2024-1-31', '2024-2-31', open, '2024-2-29'],
  ['2026-2-28', '2026-3-28', bounds, '2026-3-20'],
])('from %s turned to %s', (from, to, limits, expected) => {
  expect(turnedDate(date(from), date(to), limits)).toEqual(date(expected))
})
