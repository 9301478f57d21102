/*
 * Fetches the totals of the orders and describes how they are presented. The record reads the
 * answer and gives the type whose keys are the only names a figure may use. Each figure brings its
 * own function for turning the number into text, so whoever shows it needs no knowledge of units.
 * The explanations are separate texts that aren't tied to the figures by key.
 */
import type { Period } from './income-filter'
import type { Read } from '@/core/requests/answer'
import { shortYuan } from '@/core/figures/money'
import { formatCount, UNKNOWN } from '@/core/figures/numbers'
import { number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const totals = record({
  pay_goods_amount: number,
  all_order_num: number,
  estimated_all_amount: number,
  valid_pay_goods_amount: number,
  valid_order_num: number,
  valid_estimated_all_amount: number,
  refund_order_num: number,
  refund_rate: number,
  refund_pay_goods_amount: number,
  real_all_amount: number,
  enter_account_amount: number,
})
/** Amounts in cents. */
export type SliceOrderTotals = Read<typeof totals>

/**
 * Without a period both bounds are sent as empty strings, unlike in queryOf, where they are
 * undefined.
 */
export const getSliceOrderTotals = (period?: Period) => requestV3({
  url: '/api/slice/v1/order/list_total',
  payload: { pay_success_time_start: period?.[0] ?? '', pay_success_time_end: period?.[1] ?? '' },
  read: totals,
})

const count = (value: number) => String(formatCount(value))
/**
 * The rate is written as it comes, so 5 gives "5%"; NaN is shown as unknown.
 */
const percent = (value: number) => Number.isNaN(value) ? UNKNOWN : `${value}%`

/**
 * The outer list holds the pages, with six figures on the first and five on the second; their
 * order here is the order in the data.
 */
export const figurePages: { label: string, name: keyof SliceOrderTotals, write: (value: number) => string }[][] = [
  [
    { label: '总销售额', name: 'pay_goods_amount', write: shortYuan },
    { label: '订单数', name: 'all_order_num', write: count },
    { label: '预估总收入', name: 'estimated_all_amount', write: shortYuan },
    { label: '有效销售额', name: 'valid_pay_goods_amount', write: shortYuan },
    { label: '有效单数', name: 'valid_order_num', write: count },
    { label: '有效总收入', name: 'valid_estimated_all_amount', write: shortYuan },
  ],
  [
    { label: '退款单数', name: 'refund_order_num', write: count },
    { label: '退款率', name: 'refund_rate', write: percent },
    { label: '退款销售额', name: 'refund_pay_goods_amount', write: shortYuan },
    { label: '结算总收入', name: 'real_all_amount', write: shortYuan },
    { label: '入账金额', name: 'enter_account_amount', write: shortYuan },
  ],
]

/**
 * The first two pairs concern the data as a whole, the others single figures.
 */
export const explanations = [
  ['数据来源', '绑定velquarinmcn期间的新增订单'],
  ['时间说明', '近 7/30/60/90 天：均不含今天，本月：含今天'],
  ['总销售额', '所有订单预估计佣金额之和'],
  ['订单数', '所有状态的订单总数'],
  ['预估总收入', '所有订单的达人预估总收入之和'],
  ['有效销售额', '除退款成功的订单外，所有订单的预估计佣金额之和'],
  ['有效单数', '除退款订单外，所有状态的订单总数'],
  ['有效总收入', '除退款订单外，所有订单的达人预估总收入之和'],
  ['结算总收入', '除退款订单外，所有订单的达人结算总收入之和'],
  ['入账金额', '入账所有订单的达人入账金额之和'],
  ['退款销售额', '退款成功订单的预估计佣金额之和'],
  ['退款单数', '退款订单总数'],
  ['退单率', '退款订单数 / 全部订单数'],
] as const
