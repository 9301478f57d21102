/*
 * Filters the orders of one platform and answers the overview, the order list and the rankings by
 * product, account, user and shop. weixinOrders applies the id, state and channel filters, and
 * asked adds the requested time span; the list and the rankings build on asked. The overview
 * instead hands the orders of all days to totalsOver, together with the span to total.
 */
import type { Answers, Call } from '../../answers'
import type { Order } from '../../world/orders'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { anything, flag, id, int, listOf, text } from '../../takes'
import { spanOfTimes, totalsOver } from '../../world/analysis'
import { accountIn, metricsOf, percent, personIn, sortedBy, yuan } from '../../world/metrics'
import { ordersOf, rankBy } from '../../world/sales'

const WEIXIN = 10
/** The state of an order, and of its commission. */
const statuses = { paid: [2, 1], received: [5, 1], settled: [5, 2], refunded: [9, 3] } as const
const channels = { 短视频: 1, 直播: 2, 橱窗: 3 }

/** The filtered orders of all days. */
export function weixinOrders(call: Call): Order[] {
  // An empty list restricts nothing, so the plural and the singular names of an id can both be
  // checked below, whichever of them a request fills.
  const chosen = (name: string, value: unknown) => !call.list(name).length || call.list(name).includes(String(value))
  // Order state 5 covers received and settled orders alike; only the commission state tells them
  // apart, 1 for received and 2 for settled. Asking for 5 together with 2 thus leaves just the
  // settled ones.
  return ordersOf(call).filter(order => order.platform === WEIXIN
    && chosen('account_ids', order.account) && chosen('account_id', order.account)
    && chosen('user_ids', order.user) && chosen('user_id', order.user)
    && chosen('spu_id', order.goods.id)
    && chosen('shop_id', order.goods.shop.id)
    && chosen('order_status', statuses[order.status][0])
    && chosen('commission_order_status', statuses[order.status][1])
    && chosen('channel_type', channels[order.source]))
}

/** The filtered orders that were created between the two requested times, in ms. */
function asked(call: Call): Order[] {
  // Without times the bounds are 0 and Infinity, so the span leaves nothing out. Both ends are
  // inclusive.
  const [start = 0, end = Infinity] = call.list('time').map(Number)
  return weixinOrders(call).filter(order => order.paidAt >= start && order.paidAt <= end)
}

/**
 * Groups the asked orders by a key and turns each group into a row of its description and metrics.
 * Sorting has to come before paging, or each page would only be sorted within itself. An empty
 * order_key falls back to order_sales.
 */
const ranks = <Key>(call: Call, keyOf: (order: Order) => Key, describe: (key: Key) => object) =>
  call.page(sortedBy(rankBy(asked(call), keyOf).map(({ key, orders }) => ({ ...describe(key), ...metricsOf(orders) })), call.text('order_key') || 'order_sales'))

// --- What they take --------------------------------------------------------------------------
const page = { page_method: 1, cursor: text, page_size: int, time: listOf(int) }
const ranking = { ...page, time_type: 'order_create_time', order_key: text, order_value: 'desc' }
/** The order detail sends all of these, whatever the ranking. */
const subject = { 'account_ids?': listOf(id), 'user_ids?': listOf(id), 'spu_id?': text, 'shop_id?': text }

/**
 * In the product and account rankings, page_method comes after the spread of ranking and so
 * replaces its fixed 1, which lets them take 1 or 2. The user and shop rankings keep the 1.
 */
export default {
  'POST /api/weixin_talent_saas/v1/order/get_overview': takes({ req_source: [1, 2], time: listOf(int), 'fast_month?': flag }, call => totalsOver(weixinOrders(call), spanOfTimes(call, 1))),

  'POST /api/weixin_talent_saas/v1/order/get_order_list': takes({ ...page, account_ids: listOf(id), user_ids: listOf(id), order_status: listOf(anything), commission_order_status: listOf(anything), 'channel_type?': anything, order_id: text }, call => call.page(asked(call).map((order) => {
    const [order_status, commission_order_status] = statuses[order.status]
    const account = accountIn(call.world)(order.account)
    // The two lookups differ when they find nothing: a missing account is reported as deleted, but
    // a person only if found and marked is_delete.
    const person = personIn(call.world)(order.user)
    return {
      order_id: order.id,
      order_create_time: Math.floor(order.paidAt / 1000),
      channel_type: channels[order.source],
      order_status,
      commission_order_status,
      actual_payment: yuan(order.amount),
      ratio: percent(order.goods.rate, 10_000),
      expect_settlement: yuan(order.commission),
      actual_settlement: yuan(order.commission),
      invalid_settlement: yuan(order.commission),
      product_info: { spu_id: order.goods.id, title: order.goods.title, cover: order.goods.cover },
      account_info: { account_id: String(order.account), avatar: '', nickname: account?.nickname ?? '', is_deleted: !account },
      user_info: { user_name: person?.nickname ?? '', avatar: '', is_deleted: !!person?.is_delete },
    }
  }))),
  'POST /api/weixin_talent_saas/v1/order/get_product_list': takes({ ...ranking, ...subject, page_method: [1, 2], 'page?': int, 'cursor?': text }, call => ranks(call, order => order.goods, goods =>
    ({ product_info: { spu_id: goods.id, title: goods.title, thumb_img: goods.cover } }))),
  'POST /api/weixin_talent_saas/v1/order/get_account_list': takes({ ...ranking, ...subject, page_method: [1, 2], 'page?': int, 'cursor?': text }, call => ranks(call, order => order.account, (id) => {
    // If the account isn't found, its valid days count as 0, so auth_status is 2 and is_delete is
    // 1, while the remark and nick_name stay undefined. The row itself remains, so its metrics
    // aren't lost from the ranking.
    const account = accountIn(call.world)(id)
    return {
      account_info: {
        account_id: String(id),
        head_img: '',
        remark: account?.remark,
        nick_name: account?.nickname,
        user_nick_name: personIn(call.world)(account?.operator ?? 0)?.nickname,
        auth_status: (account?.validDays ?? 0) > 0 ? 1 : 2,
        is_delete: account ? 0 : 1,
      },
    }
  })),
  'POST /api/weixin_talent_saas/v1/order/get_user_list': takes({ ...ranking, ...subject }, call => ranks(call, order => order.user, id => ({
    user_info: {
      user_id: String(id),
      user_nick_name: personIn(call.world)(id)?.nickname,
      user_avatar_url: avatarOf(personIn(call.world)(id)?.nickname ?? ''),
      bind_account_num: call.world.accounts.filter(account => account.platform === WEIXIN && account.operator === id).length,
    },
  }))),
  'POST /api/weixin_talent_saas/v1/order/get_shop_list': takes(ranking, call => ranks(call, order => order.goods.shop, shop =>
    ({ shop_info: { shop_id: shop.id, shop_name: shop.name, shop_image: '' } }))),
} satisfies Answers
