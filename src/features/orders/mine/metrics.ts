import { formatCentsText } from '@/core/figures/money'

type Kind = 'money' | 'count' | 'ratio'

/** Douyin's figures, in the order in which cards, tables and their configuration show them. */
export const cooperationMetrics: readonly { key: string, name: string, kind: Kind }[] = [
  { key: 'order_sales', name: '全部销售额', kind: 'money' },
  { key: 'all_count', name: '全部单数', kind: 'count' },
  { key: 'commission_amount', name: '全部佣金', kind: 'money' },
  { key: 'valid_order_sales', name: '有效销售额', kind: 'money' },
  { key: 'valid_all_count', name: '有效单数', kind: 'count' },
  { key: 'valid_commission_amount', name: '有效佣金', kind: 'money' },
  { key: 'settle_order_sales', name: '结算销售额', kind: 'money' },
  { key: 'settle_all_count', name: '结算单数', kind: 'count' },
  { key: 'settle_commission_amount', name: '结算佣金', kind: 'money' },
  { key: 'refund_order_sales', name: '退款销售额', kind: 'money' },
  { key: 'refund_all_count', name: '退款单数', kind: 'count' },
  { key: 'refund_commission_amount', name: '退款佣金', kind: 'money' },
  { key: 'refund_order_rate', name: '退单率', kind: 'ratio' },
  { key: 'refund_sales_rate', name: '退款率', kind: 'ratio' },
  { key: 'coin_pending', name: '预估待入账金币', kind: 'count' },
  { key: 'coin_credited', name: '已入账金币', kind: 'count' },
  { key: 'coin_voided', name: '已作废金币', kind: 'count' },
]

export type MetricValues = Record<string, unknown>

/** "007" → "7"; "--" if it isn't a whole number. */
export function integerText(value: unknown): string {
  const digits = String(value ?? 0)
  return /^\d+$/.test(digits) ? digits.replace(/^0+(?=\d)/, '') : '--'
}

/** Cents as yuan, and hundredths of a percent as percent: 1234 → "12.34". */
export const hundredthsText = (value: unknown): string => formatCentsText(String(value ?? 0), false)

/** Each figure as the screen shows it, by its key; "--" when there are none. */
export function metricTexts(values: MetricValues | undefined): Record<string, string> {
  const write: Record<Kind, (value: unknown) => string> = {
    money: hundredthsText,
    count: integerText,
    ratio: value => `${hundredthsText(value)}%`,
  }
  return Object.fromEntries(cooperationMetrics.map(({ key, kind }) => [key, values ? write[kind](values[key]) : '--']))
}

/** "￥" before amounts only. */
export const withCurrency = (amount: string): string => /^\d/.test(amount) ? `￥${amount}` : amount
