/*
 * Compares the count and amount formats at the values where they part: around ten thousand, at
 * rounding halves, and for empty or unreadable input.
 */
import { expect, test } from 'vitest'
import { compareLevel, formatAmountText, formatIndistinctNumber, formatNumberWithSeparator, formatThousands, formatWan, formatWanCount, formatWanShort, formatWanString, truncate2Decimals } from './numbers'

// `toEqual` tells 980 from "980", so the columns also fix which formats return a number below ten
// thousand.
test.each<[unknown, string | number, string, string | number, string]>([
  // value, formatWan, formatWanString, formatWanShort, formatNumberWithSeparator
  [980, 980, '980', 980, '980.00'],
  [9999, 9999, '9999', 9999, '9,999.00'],
  [10_000, '1.00w', '1.00w', '1.0w', '10,000.00'],
  [12_345, '1.23w', '1.23w', '1.2w', '12,345.00'],
  [15_600, '1.56w', '1.56w', '1.6w', '15,600.00'],
])('%d as counts', (value, wan, wanString, wanShort, separated) => {
  const count = value as number
  expect([formatWan(count), formatWanString(count), formatWanShort(count), formatNumberWithSeparator(count)]).toEqual([wan, wanString, wanShort, separated])
})

test('counts given as a minimum', () => {
  expect([9999, 10_000, 15_000, 123_456, 11_250].map(count => formatWanCount(count))).toEqual(['9999', '1w', '1.5w', '12.35w', '1.13w'])
  // Below a thousand the step is 10, so 999 is cut to 990; from there to 9999 it is 100, so 1234
  // gives 1200.
  expect([-3, 0, 9, 10, 999, 1234, 9999, 10_000, 15_500, 19_999, '', 'abc'].map(count => formatIndistinctNumber(count)))
    .toEqual(['0', '0', '0+', '10+', '990+', '1200+', '9900+', '1w+', '1.6w+', '2w+', '0', 'abc'])
})

test('amounts', () => {
  // 1.005 * 100 is slightly below 100.5 in binary. Reading "1.005e2" gives exactly 100.5, which
  // rounds to 101 and so to "1.01".
  expect([999.999, 1.005, -1234.5, 0, 'x', null, undefined].map(value => formatNumberWithSeparator(value)))
    .toEqual(['1,000.00', '1.01', '-1,234.50', '0.00', '--', '--', '--'])
  expect(formatNumberWithSeparator(1234567, 0)).toBe('1,234,567')
  expect([1234567.891, -1234, 0].map(value => formatThousands(value))).toEqual(['1,234,567.891', '-1,234', '0'])
  // `map` also passes the index. That is harmless here, but `formatNumberWithSeparator` would take
  // it as `decimals`, hence the arrow function above.
  expect([0, 1234.5, '1,234.567', 999_999, 1_000_000, 12_345_678.9, -5, 'x'].map(formatAmountText))
    .toEqual(['0', '1,234.5', '1,234.57', '999,999', '100.00w', '1,234.57w', '-5', '--'])
  expect([1.239, 1.2, '0.999', 5].map(truncate2Decimals)).toEqual([1.23, 1.2, 0.99, 5])
  expect([formatWanString(null), compareLevel(0).label, compareLevel(-1).label, compareLevel(2).label]).toEqual([null, '中', '低', '高'])
})
