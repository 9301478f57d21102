/*
 * Checks the two steps behind a sales curve: spreading the known values over the last 30 days, and
 * drawing values as a path that stays within its height.
 */
import { expect, test } from 'vitest'
import { salesByDay, trendPath } from '@/features/goods/shared/sales-trend'

const today = new Date(2026, 2, 9, 23, 30)
const bare = (...sales: number[]) => sales.map(sales => ({ date: '', sales }))
const zeros = (count: number) => Array.from({ length: count }, () => 0)

// The last of the 30 places is today, 9 March, and the first is 8 February. Of two values for one
// day the later wins: 5, not 6.
test.each([
  ['nothing', [], zeros(30)],
  ['a few values', bare(1, 2, 3), [...zeros(27), 1, 2, 3]],
  ['too many values', bare(...Array.from({ length: 45 }, (_, day) => day)), Array.from({ length: 30 }, (_, day) => day + 15)],
  ['only yesterday', [{ date: '2026-03-08', sales: 7 }], [...zeros(28), 7, 0]],
  ['a day twice, and one too old', [
    { date: '2026-02-07', sales: 9 },
    { date: '2026-02-08', sales: 4 },
    { date: '2026-03-09', sales: 1 },
    { date: '2026-03-09', sales: 5 },
  ], [4, ...zeros(28), 5]],
])('sales by day from %s', (_, trend, expected) => {
  expect(salesByDay(trend, today)).toEqual(expected)
})

test('the curve runs from the lowest to the highest value and never beyond; equal values make a flat line', () => {
  // Collects the heights of the control points too, since these could push the curve beyond its
  // range.
  const heights = (values: number[]) => trendPath(values).match(/[\d.]+ [\d.]+/g)!.map(pair => Number(pair.split(' ')[1]))
  expect(trendPath([5, 5])).toBe('M0 14C11.33 14 56.67 14 68 14')
  const jagged = heights([0, 100, 0, 0, 60, 100, 20])
  expect([Math.min(...jagged), Math.max(...jagged)]).toEqual([3, 25])
})
