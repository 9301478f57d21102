/*
 * Holds the three ways of writing cents against one table. The 20-digit row would lose digits if
 * the text ever passed through a number, and the number 100 is refused because only texts are
 * accepted.
 */
import { expect, test } from 'vitest'
import { formatCentsText, formatSignedCentsText } from './cents'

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
])('%j cents', (cents, grouped, plain, signed) => {
  expect([formatCentsText(cents), formatCentsText(cents, false), formatSignedCentsText(cents)]).toEqual([grouped, plain, signed])
})
