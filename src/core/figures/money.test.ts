/*
 * Runs each amount through the yuan formats side by side, so a row shows where they differ.
 */
import { expect, test } from 'vitest'
import { fixedYuan, formatCentsText, formatSignedCentsText, priceYuan, shortYuan } from './money'

test.each([
  [1990, '19.90', '19.90', '19.9'],
  [1900, '19.00', '19', '19'],
  ['5', '0.05', '0.05', '0.05'],
  [-1250, '-12.50', '-12.50', '-12.5'],
  [undefined, '0.00', '0', '0'],
  [Number.NaN, '--', '--', '--'],
])('%j cents as a sum, as a price and in the short form', (cents, fixed, price, short) => {
  expect([fixedYuan(cents), priceYuan(cents), shortYuan(cents)]).toEqual([fixed, price, short])
})

// The 20-digit row exceeds what a number holds exactly, so converting the text would change its
// last digits. "5" is padded to "005", then split into "0" and "05". The number 100 gives "--"
// because the type is tested first.
test.each([
  ['0', '0.00', '0.00', '0.00'],
  ['5', '0.05', '0.05', '+0.05'],
  ['012', '0.12', '0.12', '+0.12'],
  ['100000', '1,000.00', '1000.00', '+1,000.00'],
  ['90071992547409931234', '900,719,925,474,099,312.34', '900719925474099312.34', '+900,719,925,474,099,312.34'],
  ['', '--', '--', '--'],
  ['-100', '--', '--', '--'],
  ['12.5', '--', '--', '--'],
  [100, '--', '--', '--'],
])('the digits %j', (cents, grouped, plain, signed) => {
  expect([formatCentsText(cents), formatCentsText(cents, false), formatSignedCentsText(cents)]).toEqual([grouped, plain, signed])
})
