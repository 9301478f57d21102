import type { Call } from '../answers'
import type { Order } from './orders'
import { metricsOf, percent, yuan } from './metrics'
import { rankBy } from './sales'
import { dateOf, dateTimeOf, DAY, midnightOf } from './time'

/** A period in ms: its first moment, and the first one after it. */
export type Span = [start: number, end: number]
export const always: Span = [-Infinity, Infinity]

/** Kuaishou sends seconds, WeChat milliseconds. */
export function spanOfTimes(call: Call, unit: 1000 | 1): Span {
  const [start, end] = call.list('time').map(time => Number(time) * unit)
  return start && end ? [start, end + unit] : always
}
export function spanOfDates({ text }: Pick<Call, 'text'>): Span {
  const [start, end] = ['start_date', 'end_date'].map(name => Date.parse(`${text(name)}T00:00:00+08:00`)) as [number, number]
  return Number.isNaN(start + end) ? always : [start, end + DAY]
}

export const within = (orders: Order[], [start, end]: Span): Order[] => orders.filter(({ paidAt }) => paidAt >= start && paidAt < end)

/** The same number of days right before. If the last day isn't over, both periods end at the same time of day. */
export function before([start, end]: Span): Span {
  const days = Math.ceil((end - start) / DAY) * DAY
  return [start - days, Math.min(end, Date.now()) - days]
}

/** The change against the period before, in percent, and whether it is a rise (1), a fall (2) or neither (3). */
export function changeOf(now: unknown, earlier: unknown) {
  const [value, base] = [now, earlier].map(given => Number.parseFloat(String(given))) as [number, number]
  const change = base ? (value - base) / base * 100 : 0
  return { ratio: base ? `${Math.abs(change).toFixed(1)}%` : '-', trend: change > 0 ? '1' : change < 0 ? '2' : '3' }
}

/** The figures of a period, each with its change. The whole history has no period before it. */
export function totalsOver(orders: Order[], span: Span) {
  const earlier: Record<string, unknown> = span === always ? {} : metricsOf(within(orders, before(span)))
  return Object.fromEntries(Object.entries(metricsOf(within(orders, span))).map(([key, value]) =>
    [key, { value: String(value), ...span !== always && changeOf(value, earlier[key]) }]))
}

/** Divides a single day into steps of `step` ms, and longer periods into days. */
export function slotsOf(orders: Order[], [start, end]: Span, step = DAY / 24): { time: string, orders: Order[] }[] {
  const isOneDay = end - start <= DAY
  const size = isOneDay ? step : DAY
  const first = midnightOf(start)
  const count = Number.isFinite(end - start) ? Math.max(Math.ceil((end - first) / size), 0) : 0
  return Array.from({ length: count }, (_, place) => {
    const from = first + place * size
    return { time: isOneDay ? dateTimeOf(from).slice(11, 16) : dateOf(from), orders: within(orders, [from, from + size]) }
  })
}

/** The shares of sources or categories, by sales or by the number of orders. */
export function sharesOf(orders: Order[], kind: 'source' | 'category', field: 'order_sales' | 'order_cnt' = 'order_sales') {
  const sizeOf = (part: Order[]) => field === 'order_cnt' ? part.length : part.reduce((sum, order) => sum + order.amount, 0)
  const textOf = (size: number) => field === 'order_cnt' ? String(size) : yuan(size)
  const total = sizeOf(orders)
  const parts = rankBy(orders, order => kind === 'source' ? order.source : order.goods.category.name)
  return {
    total: textOf(total),
    list: parts.map(({ key, orders }) => ({ title: key, amount: textOf(sizeOf(orders)), ratio: percent(sizeOf(orders), total) })),
  }
}
