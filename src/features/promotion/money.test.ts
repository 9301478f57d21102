/*
 * Checks that digits count as cents, leading zeros included, and that signs, fractions and missing
 * values become "0.00".
 */
import { expect, test } from 'vitest'
import { formatFenText, isPositiveFen } from './money'

test.each([['5', '0.05', true], [100, '1.00', true], ['012', '0.12', true], ['000', '0.00', false], ['-1', '0.00', false], [12.5, '0.00', false], [undefined, '0.00', false]])('%j cents are %s yuan', (fen, yuan, isPositive) => {
  expect([formatFenText(fen), isPositiveFen(fen)]).toEqual([yuan, isPositive])
})
