/*
 * Checks the two steps of reading a number field: cleaning what is typed, then applying the limits
 * of the unit. The second step gets the output of the first.
 */
import { expect, test } from 'vitest'
import { cleanDecimal, limits, settleDecimal } from './calculations'

test.each<[string, keyof typeof limits, string, string]>([
  ['1.2.3', '元', '12.3', '12.3'],
  ['12.345', '%', '12.3', '12.3'],
  ['150', '%', '150', '100.0'],
  ['0.5元', '%', '0.5', '1.0'],
  ['0', '元', '0', '0.01'],
  ['１，２３４。５', '元', '1234.5', '1234.5'],
  ['12.', '元', '12.', '12'],
  ['007', '元', '007', '007'],
  ['.', '元', '.', ''],
])('"%s" in a field for %s reads "%s", and "%s" once left', (typed, unit, cleaned, settled) => {
  expect(cleanDecimal(typed, limits[unit].decimals)).toBe(cleaned)
  expect(settleDecimal(cleaned, limits[unit])).toBe(settled)
})

test('typed numbers may have thousands separators', () => {
  // Feeds one key at a time, so the comma after "12" is already gone when "3" arrives.
  expect([...'12,345.67'].reduce((field, key) => cleanDecimal(field + key, 2), '')).toBe('12345.67')
})
