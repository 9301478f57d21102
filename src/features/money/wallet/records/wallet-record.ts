import type { WalletTransaction } from '../api'
import { formatUnixSeconds } from '@/core/figures/dates'
import { formatCentsText } from '@/core/figures/money'

const INCOME = 1
const signs: Record<number, string> = { [INCOME]: '+', 2: '-' }
/** By the status of the withdrawal; 0 for records that are no withdrawals. */
const statusTexts = ['已到账', '处理中', '提现成功', '提现失败', '提现失败']

/** A record of the wallet as the list shows it. */
export function mapWalletRecord({ id, remark, amount, wallet_type, withdraw_status: status, created_at, balance }: WalletTransaction) {
  const yuan = formatCentsText(amount, false)
  return {
    key: `${status ? 'withdraw' : 'transaction'}:${id}`,
    title: remark,
    amount: yuan === '--' ? yuan : `${signs[wallet_type] ?? ''}${yuan}`,
    income: wallet_type === INCOME,
    time: formatUnixSeconds(created_at) || '--',
    status,
    statusText: statusTexts[status] ?? '',
    balanceLabel: status === 1 ? '冻结后可提现：' : '变动后可提现：',
    balance: formatCentsText(balance),
  }
}
export type WalletRecord = ReturnType<typeof mapWalletRecord>
