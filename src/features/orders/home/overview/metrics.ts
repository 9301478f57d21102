import type { Reader } from '@/core/requests/answer'
import { fields, text } from '@/core/requests/answer'
import { PlatformId } from '@/trade/platforms/platforms'
import { visibleLabels } from '../commission'

export interface OverviewCell {
  name: string
  value: string | number
  /** Against the time before. */
  change?: { ratio: string, trend: 'up' | 'down' | '' }
}

/** Label and key; `fee`: belongs to the commissions though it doesn't say so. */
type Metric = [name: string, key: string, note?: 'rate' | 'fee']

const metrics: Record<number, Metric[]> = {
  [PlatformId.KUAISHOU]: [
    ['全部销售额', 'order_sales'],
    ['全部单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['有效销售额', 'valid_order_sales'],
    ['有效单数', 'valid_order_cnt'],
    ['有效佣金', 'valid_commission'],
    ['结算销售额', 'settlement_order_sales'],
    ['结算单数', 'settlement_order_cnt'],
    ['结算佣金', 'settlement_commission'],
    ['失效订单数', 'refund_order_cnt'],
    ['失效佣金', 'refund_commission'],
    ['订单失效率', 'refund_ratio', 'rate'],
    ['客单价', 'average_order_price'],
    ['销售额失效率', 'sales_loss_ratio', 'rate'],
  ],
  [PlatformId.DOUYIN]: [
    ['全部销售额', 'order_sales'],
    ['全部单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['有效销售额', 'valid_order_sales'],
    ['有效单数', 'valid_order_cnt'],
    ['有效净佣金', 'valid_commission_deduct'],
    ['有效佣金', 'valid_commission'],
    ['有效技术服务费', 'valid_platform_service_fee', 'fee'],
    ['全部技术服务费', 'platform_service_fee', 'fee'],
    ['已结算佣金', 'settlement_commission'],
    ['实际结算佣金', 'actual_settlement_commission'],
    ['退款销售额', 'refund_order_sales'],
    ['退款单数', 'refund_order_cnt'],
    ['退款佣金', 'refund_commission'],
    ['退单率', 'refund_ratio', 'rate'],
    ['客单价', 'average_order_price'],
    ['退款率', 'refund_sales_ratio', 'rate'],
  ],
  [PlatformId.TAOBAO]: [
    ['全部销售额', 'order_sales'],
    ['全部单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['有效销售额', 'valid_order_sales'],
    ['有效单数', 'valid_order_cnt'],
    ['有效佣金', 'valid_commission'],
    ['有效净佣金', 'valid_net_commission'],
    ['结算销售额', 'settlement_sales_price'],
    ['结算单数', 'settlement_order_cnt'],
    ['结算佣金', 'settlement_commission'],
    ['失效单数', 'refund_order_cnt'],
    ['失效率', 'refund_ratio', 'rate'],
  ],
  [PlatformId.WEIXIN]: [
    ['全部销售额', 'order_sales'],
    ['全部订单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['有效销售额', 'valid_order_sales'],
    ['有效订单数', 'valid_order_cnt'],
    ['有效佣金', 'valid_commission'],
    ['结算销售额', 'settlement_order_sales'],
    ['结算订单数', 'settlement_order_cnt'],
    ['结算佣金', 'settlement_commission'],
    ['失效订单数', 'refund_order_cnt'],
    ['失效佣金', 'refund_commission'],
    ['订单失效率', 'refund_ratio', 'rate'],
    ['失效销售额', 'refund_order_sales'],
    ['客单价', 'average_order_price'],
    ['销售额失效率', 'refund_order_sales_rate', 'rate'],
  ],
}
/** They don't exist for the whole history. */
const notForAll = ['settlement_commission', 'actual_settlement_commission']

const withPercentSuffix = (value: string) => !value || value === '0' ? '0%' : /%|^--$/.test(value) ? value : `${value}%`

/** Values by their keys, already formatted by the back end. */
export type MetricValues = Record<string, string>
/** Most totals come as records with a `value` beside their trend. */
export const metricValues: Reader<MetricValues> = given => Object.fromEntries(
  Object.entries(fields(given)).map(([key, entry]) => [key, text(typeof entry === 'object' && entry ? (entry as { value?: unknown }).value : entry)]),
)

export const visibleMetrics = (platformId: number): Metric[] =>
  visibleLabels(metrics[platformId] ?? [], ([name]) => name, ([, , note]) => note === 'fee')

export const inSixes = <T>(cells: readonly T[]): T[][] =>
  Array.from({ length: Math.ceil(cells.length / 6) }, (_, page) => cells.slice(page * 6, page * 6 + 6))

/** What this person sees of the totals, in pages of six. */
export function overviewPages(platformId: number, values: MetricValues, rangeType: string): OverviewCell[][] {
  const isHidden = platformId === PlatformId.DOUYIN && rangeType === 'all' ? notForAll : []
  const cells = visibleMetrics(platformId)
    .filter(([, key]) => !isHidden.includes(key))
    .map(([name, key, note]): OverviewCell => ({ name, value: note === 'rate' ? withPercentSuffix(values[key] ?? '') : values[key] || 0 }))
  return inSixes(cells)
}

/** At least one figure is something. */
export const hasFigures = (pages: OverviewCell[][]): boolean =>
  pages.flat().some(cell => !!Number(String(cell.value).replace(/[%,]/g, '')))
