import type { Withdrawal } from '../api'
import { formatUnixSeconds } from '@/core/figures/dates'
import { formatCentsText } from '@/core/figures/money'
import { accountTail } from '../sides'

export const FAILED = 3
export const COMPANY = 2

const accountKinds: Record<number, string> = { 1: '支付宝账户', 2: '银行卡', 3: '微信账户' }
export const invoiceNames: Record<number, string> = { 1: '增值税专用发票', 2: '增值税普通发票' }

/** The name of each status in the list and on the detail page. */
export const statusNames: Record<number, { list: string, detail: string }> = {
  1: { list: '提现中', detail: '审核中' },
  2: { list: '提现成功', detail: '提现成功' },
  [FAILED]: { list: '提现失败', detail: '提现失败' },
}

export const yuanOf = (cents: string): string => formatCentsText(cents || '0', false)

function payeeText({ account, account_type }: Withdrawal): string {
  const kind = accountKinds[account_type] ?? '账户'
  return account ? `提现到 ${accountTail(account)} 的${kind}` : `提现至${kind}`
}

/** A withdrawal as the pages show it: with amounts in yuan, and the time as a text. */
export const withdrawalItem = (withdrawal: Withdrawal) => ({
  ...withdrawal,
  withdraw_text: payeeText(withdrawal),
  amount_deduction: yuanOf(withdrawal.amount_deduction),
  amount_received: yuanOf(withdrawal.amount_received),
  transaction_fee: yuanOf(withdrawal.service_fee),
  // The back end sends seconds or milliseconds.
  created_at: formatUnixSeconds(withdrawal.created_at > 9_999_999_999 ? withdrawal.created_at / 1000 : withdrawal.created_at),
})
export type WithdrawalItem = ReturnType<typeof withdrawalItem>

/** The event with which the list sends a withdrawal to its detail page. */
export interface WithdrawalEvents { sendInfoData: { data: WithdrawalItem } }
