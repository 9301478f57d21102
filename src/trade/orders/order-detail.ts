import type { Read } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import { fields, key, listOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

/** The subject whose orders are shown. */
export type OrderDetailSubject = 'goods' | 'account' | 'shop' | 'user' | 'group'
/** Also contains the page's filters and dates. */
export interface OrderDetailQuery { type: 'jx', join_field: OrderDetailSubject, [filter: string]: unknown }

const question = <T>(name: string, read: (value: unknown) => T) => (payload: OrderDetailQuery, onTask?: OnTask) =>
  requestV2({ url: `/zevo/api/v1/order_detail/${name}`, payload, read }, onTask)

const metric = record({ value: text, label: text, ratio: text, trend: text })

/** True for a list of rows, such as a trend that is sent together with the totals. */
const isRows = (entry: unknown) => Array.isArray(entry) && entry.length > 0

/**
 * Totals by metric: `order_sales`, `order_cnt`, `commission` and others. A metric may be a record or a plain value, and
 * may be empty.
 */
export const readOrderTotals = (given: unknown): Record<string, Read<typeof metric>> => Object.fromEntries(Object.entries(fields(given))
  .filter(([, entry]) => !isRows(entry))
  .map(([name, entry]) => [name, metric(typeof entry === 'object' ? entry : { value: entry })]))

const share = record({ total: key, list: listOf(record({ title: text, order_sales: text, ratio: text })) })

export const getOrderDetailTotal = question('get_order_total', readOrderTotals)

/** One metric over time; `detail` contains the rows of the table below the chart. */
export const getOrderDetailTrend = question('get_trend_list', record({
  trend: listOf(record({ time: text, value: text })),
  detail: listOf(value => value as Record<string, string | number>),
}))

/** The sales by the source of the orders. */
export const getOrderMediaSalesRatio = question('get_media_sales_ratio', share)
export const getOrderCategorySalesRatio = question('get_category_sales_ratio', share)
