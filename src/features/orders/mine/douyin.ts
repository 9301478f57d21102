/*
 * Turns the page's filters into Douyin queries, and the answers into totals and order rows of the
 * shape shared by all platforms. Both loaders build their query in the same way, so an invalid
 * account stops either before anything is sent. They differ on failure: the orders turn a
 * forbidden answer into an empty list with its reason, while the totals pass each failure on.
 */
import type { DouyinQuery } from './api'
import type { CooperationFilters, CooperationOrder, CooperationPlatform, CooperationView, EmptyReason } from './cooperation'
import type { OrderView } from '@/features/orders/home/lists/views'
import { seesCommission } from '@/features/orders/home/commission'
import { PlatformId } from '@/trade/platforms/platforms'
import { fetchDouyinOrders, fetchDouyinSummary } from './api'
import { beijingDates, beijingMinute } from './beijing'
import { InvalidAccount, isForbidden } from './failures'
import { cooperationMetrics, hundredthsText, metricTexts, withCurrency } from './metrics'

/**
 * The days are worked out at each call, so 今天 moves on at midnight in Beijing. On 2026-03-10, 近7天
 * runs from 2026-03-03 to 2026-03-09, without the current day.
 */
export function douyinQuery({ date, time_type, order_status, accounts }: CooperationFilters, view: CooperationView): DouyinQuery {
  const author_ids = [...new Set(accounts.map(({ id }) => id))]
  // Refuses an empty id, "0" and leading zeros. No accounts at all pass, and the list is then sent
  // empty.
  if (!author_ids.every(id => /^[1-9]\d*$/.test(id)))
    throw new InvalidAccount('存在无效的账号ID')
  const { startTime, endTime } = beijingDates(date)
  return {
    time_type: time_type === 'settle_time' ? 2 : 1,
    start_date: startTime,
    end_date: endTime,
    author_ids,
    order_status,
    page_size: 20,
    view,
  }
}

const REFUNDED = 2
const statuses: Record<number, OrderView['status']> = {
  1: { text: '已支付', tone: 'blue' },
  [REFUNDED]: { text: '订单退款', tone: 'grey' },
  3: { text: '已结算', tone: 'green' },
  4: { text: '已收货', tone: 'purple' },
}

type Answer = Awaited<ReturnType<typeof fetchDouyinOrders>>

/**
 * An account counts as expired unless its status is exactly 授权有效, so also when the author is
 * missing. An unknown order status gives an empty grey label. Refunded orders have all their
 * figures muted.
 */
export function douyinOrder({ product, author, order_status, ...order }: Answer['items'][number]): CooperationOrder {
  const isVoid = order_status === REFUNDED
  const figures = [
    { label: '付款金额（元）', value: withCurrency(hundredthsText(order.pay_amount)) },
    { label: '佣金比', value: `${hundredthsText(order.commission_rate)}%` },
    ...seesCommission() ? [{ label: '可赚', value: withCurrency(hundredthsText(order.commission_amount)) }] : [],
  ]
  return {
    id: order.order_id,
    isVoid,
    isExpired: author?.authorization_status !== '授权有效',
    coins: order.coin?.point ?? 0,
    order: {
      goods: { name: product?.title || '无商品名称', picture: product?.cover, link: { type: 'goods', id: undefined } },
      facts: [`${beijingMinute(order.pay_time)}付款`],
      status: statuses[order_status] ?? { text: '', tone: 'grey' },
      orderId: '',
      figures: figures.map(figure => ({ ...figure, muted: isVoid })),
      account: { name: author?.nickname || '--', picture: author?.avatar, link: { type: 'account', id: undefined } },
    },
  }
}

/** Users without the right to see orders are told so; it isn't shown as a failure. */
export const emptyWhenForbidden = (failure: unknown): EmptyReason => {
  if (isForbidden(failure))
    return 'forbidden'
  // Other failures go on to the caller; as an empty list they would look like an account without
  // orders.
  throw failure
}

export const readEmptyReason = (reason: string): EmptyReason => reason === 'no_authorization' ? reason : ''

export const douyin: CooperationPlatform = {
  id: PlatformId.DOUYIN,
  dates: ['今天', '昨天', '近7天', '近30天', '本月', '上月', '近60天', '近90天'],
  statuses: [
    { id: 0, name: '全部' },
    { id: 1, name: '已支付' },
    { id: 4, name: '已收货' },
    { id: 3, name: '已结算' },
    { id: REFUNDED, name: '退款/退货' },
  ],
  totals: cooperationMetrics.map(({ name }) => name),

  async loadTotals(filters, view) {
    const { metrics = {} } = await fetchDouyinSummary(douyinQuery(filters, view))
    const texts = metricTexts(metrics)
    // Follows the same array as `totals`, so names and values keep one order.
    return cooperationMetrics.map(({ key, name }) => ({ name, value: texts[key]! }))
  },

  async loadOrders(filters, { cursor }) {
    try {
      const { items, has_more, next_cursor, empty_reason } = await fetchDouyinOrders(douyinQuery(filters, 'orders'), cursor)
      // The next cursor counts only while there is more; an empty one ends the list.
      return { list: items.map(douyinOrder), next_cursor: has_more ? next_cursor : '', emptyReason: readEmptyReason(empty_reason) }
    }
    catch (failure) {
      return { list: [], next_cursor: '', emptyReason: emptyWhenForbidden(failure) }
    }
  },
}
