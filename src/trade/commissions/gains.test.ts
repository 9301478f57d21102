/*
 * Checks the gain of an order and its three text forms, mostly at the limits where the result
 * changes.
 */
import { expect, test } from 'vitest'
import { commissionDiff, commissionDiffMicros, formatMicros, formatMicrosBadge, formatMicrosWan } from './gains'

const gain = (price: unknown, commission_rate: unknown, cos_ratio: unknown) => ({ product: { price }, commission_rate, cos_ratio }) as Parameters<typeof commissionDiff>[0]

test('commission gains', () => {
  // 9900 × (2000 − 1000) is 9,900,000; 9.5 × 3 isn't a whole number and gives 0.
  expect([gain(9900, 2000, 1000), gain(9900, 1000, 2000), gain(0, 2000, 1000), gain(9900, -1, 0), gain(9900, '', 0), gain(9.5, 3, 0)].map(commissionDiff))
    .toEqual([9_900_000, 0, 0, 0, 0, 0])
  // 20 × 1000 is 20,000 and is shown for ten orders; 5 × 1000 is below 10,000 and is multiplied by
  // 1000.
  expect([gain(9900, 2000, 1000), gain(20, 1000, 0), gain(5, 1000, 0), gain(5, 0, 0)].map(commissionDiffMicros)).toEqual([9_900_000, 200_000, 5_000_000, 0])
})

test.each([
  // yuan, formatMicros, formatMicrosWan, formatMicrosBadge
  [0, '', '', ''],
  [-1, '', '', ''],
  [0.004999, '0', '0', '99+'],
  [5, '5', '5', '99+'],
  [100, '100', '100', '100'],
  [10_000, '10000', '10000', '10000'],
  [12_345, '12345', '1.2w', '1.2w'],
])('a gain of %d yuan', (yuan, ...texts) => {
  expect([formatMicros, formatMicrosWan, formatMicrosBadge].map(format => format(yuan * 1_000_000))).toEqual(texts)
})
