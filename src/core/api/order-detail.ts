import type { OnTask } from '../request'
import { listOf, record, text } from '../answer'
import { requestV2 } from '../request'

/** Whose orders are looked into. */
export type OrderDetailSubject = 'goods' | 'account' | 'shop' | 'user' | 'group'
/** With the filter and date fields of the page. */
export interface OrderDetailQuery { type: 'jx', join_field: OrderDetailSubject, [filter: string]: unknown }

const question = <T>(name: string, read: (value: unknown) => T) => (payload: OrderDetailQuery, onTask?: OnTask) =>
  requestV2({ url: `/zevo/api/v1/order_detail/${name}`, payload, read }, onTask)

const metric = record({ value: text, label: text, ratio: text, trend: text })
const share = record({ total: text, list: listOf(record({ title: text, order_sales: text, ratio: text })) })

/** The figures by metric: `order_sales`, `order_cnt`, `commission` … */
export const getOrderDetailTotal = question('get_order_total', (value): Record<string, ReturnType<typeof metric>> =>
  Object.fromEntries(Object.entries(value ?? {}).filter(([, entry]) => typeof entry === 'object').map(([name, entry]) => [name, metric(entry)])))

/** One metric over time; `detail` holds the rows of the table below it. */
export const getOrderDetailTrend = question('get_trend_list', record({
  trend: listOf(record({ time: text, value: text })),
  detail: listOf(value => value as Record<string, string | number>),
}))

/** By where the orders came from. */
export const getOrderMediaSalesRatio = question('get_media_sales_ratio', share)
export const getOrderCategorySalesRatio = question('get_category_sales_ratio', share)
