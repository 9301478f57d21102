/*
 * Checks the way of an amount from the typed text through the cleaned field to whole cents, and
 * then the limits that may refuse it. The same cleaning is tested on pasted text and key by key,
 * because a half-typed number can look different from a finished one.
 */
import { expect, test } from 'vitest'
import { amountError, centsOf, limitInputAmount, monthError, typedAmount } from './amounts'

// "12." must keep its point, or no decimals could be typed after it. 0.29 and 4.35 are here
// because multiplying them by 100 gives slightly less than 29 and 435.
test.each([
  ['12.345', '12.34', 1234],
  ['12.', '12.', 1200],
  ['.5', '', 0],
  ['1.1', '1.1', 110],
  ['0.29', '0.29', 29],
  ['4.35', '4.35', 435],
  ['1234567.89', '1234567.89', 123_456_789],
  ['23,372.22', '23372.22', 2_337_222],
  [' ￥1 234.50元', '1234.50', 123_450],
  ['100,50', '100.50', 10_050],
  ['1,234,567,8', '1234567.8', 123_456_780],
  ['100。5', '100.5', 10_050],
  ['￥１，２３４．５', '1234.5', 123_450],
  ['abc', '', 0],
])('%s is typed as "%s", %i cents', (typed, shown, cents) => {
  expect([limitInputAmount(typed), centsOf(limitInputAmount(typed))]).toEqual([shown, cents])
})

test.each([
  ['12,345.67', '12345.67'],
  ['１，２３４，５６７。８９', '1234567.89'],
  ['12．5', '12.5'],
])('%s, typed key by key, is %s', (keys, shown) => {
  // Each key is added to the field as already cleaned, so a comma must not turn into a decimal
  // point before the digits after it arrive.
  expect([...keys].reduce((field, key) => limitInputAmount(field + key), '')).toBe(shown)
})

test('the whole balance, filled in as an amount, is exact to the cent', () => {
  for (const cents of [123_450, 1, 29, 435, 999_999_999])
    expect(centsOf(typedAmount(cents))).toBe(cents)
})

const limits = { balance: 100_000, min: 1000, max: 50_050 }
// The bounds themselves are allowed. 100001 cents exceeds both the balance and the maximum, and
// the balance is reported first.
test.each([
  [999, '最低提现10元'],
  [1000, ''],
  [100_001, '余额不足'],
  [50_051, '单次最高可提现500.5元'],
])('%i cents: "%s"', (cents, error) => expect(amountError(cents, limits)).toBe(error))

// 500000 − 480000 leaves 20000 cents, which may be used up exactly. When more than the limit is
// withdrawn, the rest is shown as 0.00, not as a negative amount.
test.each([
  [30_000, 500_000, 480_000, '您本月提现金额已达上限,还剩¥200.00可提现'],
  [20_000, 500_000, 480_000, ''],
  [1, 500_000, 600_000, '您本月提现金额已达上限,还剩¥0.00可提现'],
  [1, 0, 0, '您本月提现金额已达上限,还剩¥0.00可提现'],
])('%i cents with a limit of %i and %i already withdrawn: "%s"', (cents, limit, withdrawn, error) =>
  expect(monthError(cents, limit, withdrawn)).toBe(error))
