/*
 * Checks the date presets of the wallet records and the texts made from a transaction or a
 * withdrawal. The cases override single fields of a complete sample record, so each shows the
 * effect of those fields alone.
 */
import { expect, test } from 'vitest'
import { walletRangeByPreset } from './date-presets'
import { mapWalletRecord } from './wallet-record'
import { withdrawalItem } from './withdrawals'

/**
 * Takes months from 1 and gives local midnight, like the presets, so the tests hold in any time
 * zone.
 */
const day = (year: number, month: number, date: number) => new Date(year, month - 1, date).getTime()

// 31 March is a hard day because February has no 31st. Going back from the first of the month
// still gives 1 to 28 February.
test.each([
  ['today', [day(2026, 3, 31), day(2026, 3, 31)]],
  ['last7', [day(2026, 3, 25), day(2026, 3, 31)]],
  ['last30', [day(2026, 3, 2), day(2026, 3, 31)]],
  ['thisMonth', [day(2026, 3, 1), day(2026, 3, 31)]],
  ['lastMonth', [day(2026, 2, 1), day(2026, 2, 28)]],
  ['all', []],
])('%s on the last day of March', (preset, range) =>
  expect(walletRangeByPreset(preset, new Date(2026, 2, 31, 22, 15).getTime())).toEqual(range))

const transaction = { id: '7', remark: '佣金', amount: '123456', wallet_type: 1, withdraw_status: 0, created_at: 0, balance: '123456789' }
// Any status but 0 makes the key a withdrawal's, and status 1 also changes the label of the
// balance. "12.5" is not a whole number of cents, so it becomes "--" without a sign.
test.each([
  ['an income', {}, { key: 'transaction:7', amount: '+1234.56', statusText: '已到账', balanceLabel: '变动后可提现：', balance: '1,234,567.89', time: '--' }],
  ['a withdrawal under way', { wallet_type: 2, withdraw_status: 1 }, { key: 'withdraw:7', amount: '-1234.56', statusText: '处理中', balanceLabel: '冻结后可提现：' }],
  ['one that failed', { wallet_type: 2, withdraw_status: 4 }, { statusText: '提现失败' }],
  ['a broken amount', { amount: '12.5', balance: '' }, { amount: '--', balance: '--' }],
])('%s in the list', (_name, given, shown) => expect(mapWalletRecord({ ...transaction, ...given })).toMatchObject(shown))

const withdrawal = {
  account_type: 2,
  account: '6222020200001846238',
  amount_deduction: '30050',
  amount_received: '',
  service_fee: '0',
  created_at: 1_766_448_000,
  status: 2,
  type: 1,
  failed_reason: '',
  invoice_type: 0,
  tax_rate: '',
  tax_loss_rate: '',
  tax_loss_amount: '',
  tax_loss_invoice_url: '',
}
// An unknown account type still shows the last four digits, with a general word for the account.
// The time in milliseconds must give the same text as the one in seconds. 30050 cents are shown as
// 300.50, and an empty received amount as 0.00.
test.each([
  [{}, '提现到 6238 的银行卡'],
  [{ account_type: 1, account: 'chen@example.com' }, '提现到 chen 的支付宝账户'],
  [{ account_type: 1, account: '' }, '提现至支付宝账户'],
  [{ account_type: 9 }, '提现到 6238 的账户'],
  [{ created_at: 1_766_448_000_000 }, '提现到 6238 的银行卡'],
])('a withdrawal %o: "%s"', (given, text) => expect(withdrawalItem({ ...withdrawal, ...given })).toMatchObject({
  withdraw_text: text,
  amount_deduction: '300.50',
  amount_received: '0.00',
  created_at: withdrawalItem(withdrawal).created_at,
}))
