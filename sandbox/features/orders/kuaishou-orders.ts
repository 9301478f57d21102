/*
 * Answers the Kuaishou order pages with totals, statuses, accounts, an order list and rankings. As
 * a common base, kuaishouOrders filters the orders without looking at dates; asked then limits
 * them to the requested seconds for the list and the rankings, while the totals hand the undated
 * orders and their span to totalsOver. The rankings go through ranks and put the subject into a
 * nested object such as account_info or product_info, with the metrics beside it. Two versions of
 * a path can share one handler and differ only in the fields they take.
 */
import type { Answers, Call } from '../../answers'
import type { Order } from '../../world/orders'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { anything, flag, id, int, listOf, text, words } from '../../takes'
import { spanOfTimes, totalsOver } from '../../world/analysis'
import { accountIn, metricsOf, percent, personIn, sortedBy, yuan } from '../../world/metrics'
import { ordersOf, rankBy } from '../../world/sales'
import { dateTimeOf } from '../../world/time'
import { accountsOf, isValid } from '../people/accounts'

const KUAISHOU = 1
/** Kuaishou's own codes. */
const statuses = { paid: [30, '已付款'], received: [50, '已收货'], settled: [70, '已结算'], refunded: [60, '已失效'] } as const

/** The filtered orders of all days. */
export function kuaishouOrders(call: Call): Order[] {
  // An absent or empty list sets no limit. Request values are texts, so the order's value is
  // turned into one before the comparison.
  const chosen = (name: string, value: unknown) => !call.list(name).length || call.list(name).includes(String(value))
  // Requests use either the plural or the singular name of a filter; the unused one is empty and
  // lets the order pass. The status is compared by Kuaishou's code, so 30 finds the paid orders.
  return ordersOf(call).filter(order => order.platform === KUAISHOU
    && chosen('account_ids', order.account) && chosen('account_id', order.account)
    && chosen('user_ids', order.user) && chosen('user_id', order.user)
    && chosen('product_id', order.goods.id)
    && chosen('shop_id', order.goods.shop.id)
    && chosen('order_status', statuses[order.status][0]))
}

/** The filtered orders that were paid between the two requested Unix seconds. */
function asked(call: Call): Order[] {
  // The request has seconds and the orders have milliseconds. Without times the range is 0 to
  // Infinity.
  const [start = 0, end = Infinity] = call.list('time').map(seconds => Number(seconds) * 1000)
  // The end means that whole second, hence the 999: with an end of 100 s, an order paid at 100,999
  // ms still counts.
  return kuaishouOrders(call).filter(order => order.paidAt >= start && order.paidAt <= end + 999)
}

/**
 * Groups the asked orders by key, joins description and metrics, and sorts before paging, so that
 * page one holds the top of the whole ranking. Without an order_key it sorts by sales.
 */
const ranks = <Key>(call: Call, keyOf: (order: Order) => Key, describe: (key: Key) => object) =>
  call.page(sortedBy(rankBy(asked(call), keyOf).map(({ key, orders }) => ({ ...describe(key), ...metricsOf(orders) })), call.text('order_key') || 'order_sales'))

/**
 * Describes an account for rows of orders and rankings. If the account is gone, the record still
 * has its fields, with empty names, 0 followers and is_delete 1, so old orders remain listable.
 */
export function accountRecord(call: Call, id: number) {
  const account = accountIn(call.world)(id)
  return {
    account_id: id,
    kuaishou_nickname: account?.nickname ?? '',
    avatar_url: avatarOf(account?.nickname ?? ''),
    follower_count: account?.followers ?? 0,
    user_nick_name: personIn(call.world)(account?.operator ?? 0)?.nickname ?? '',
    is_delete: account ? 0 : 1,
  }
}

const accountRanks = (call: Call) => ranks(call, order => order.account, id => ({ account_info: accountRecord(call, id) }))
/**
 * own_account_num counts just the Kuaishou accounts the person operates. A person marked as
 * deleted keeps a row with is_delete 1.
 */
const personRanks = (call: Call) => ranks(call, order => order.user, id => ({
  user_info: {
    user_id: id,
    user_nick_name: personIn(call.world)(id)?.nickname,
    user_avatar_url: avatarOf(personIn(call.world)(id)?.nickname ?? ''),
    own_account_num: call.world.accounts.filter(account => account.platform === KUAISHOU && account.operator === id).length,
    is_delete: personIn(call.world)(id)?.is_delete ? 1 : 0,
  },
}))

// --- What they take --------------------------------------------------------------------------
const rows = { page_method: 1, cursor: text, page_size: int, time_type: 'pay_time', time: listOf(int) }
/**
 * order_value accepts only 'desc', so ranks needs no direction.
 */
const ranking = { ...rows, order_key: text, order_value: 'desc' }
/** The order detail sends all of these, whatever the ranking. */
const subject = { 'account_ids?': listOf(int), 'product_id?': text, 'user_ids?': listOf(int), 'shop_id?': text }

/**
 * Where a handler spreads subject and then names 'account_ids?' again, the later entry wins and
 * replaces the check for that field.
 */
export default {
  'POST /api/kuaishou_order/v1/order_overview/get_total': takes({ req_source: [1, 2], time: listOf(int), 'fast_month?': flag }, call => ({
    ...totalsOver(kuaishouOrders(call), spanOfTimes(call, 1000)),
    is_exist_account: accountsOf(call, KUAISHOU).length > 0,
  })),
  'GET /api/kuaishou_order/v1/common/get_order_status': () => ({ list: Object.values(statuses).map(([value, label]) => ({ value, label })) }),
  'GET /api/kuaishou_account/v1/account/simple_list': takes({ page_method: 2, page: int, page_size: int, word_type: '', word_q: words }, (call) => {
    // Searches the nickname and the uid joined together, so one word can match either. An empty
    // word matches each account.
    const found = accountsOf(call, KUAISHOU).filter(({ nickname, uid }) => (nickname + uid).includes(call.text('word_q')))
    return call.page(found.map(account => ({
      id: account.id,
      kuaishou_uid: account.uid,
      nickname: '',
      kuaishou_nickname: account.nickname,
      avatar_url: avatarOf(account.nickname),
      follower_count: account.followers,
      auth_status: isValid(account) ? 1 : 2,
    })))
  }),

  'POST /api/kuaishou_order/v1/order/get_stat_list': takes({ ...rows, account_ids: listOf(id), order_status: listOf(anything), user_ids: listOf(id) }, call => call.page(asked(call).map((order) => {
    const [order_status, order_status_msg] = statuses[order.status]
    // Kuaishou computes the figures of new orders only after some time.
    const isPending = Date.now() - order.paidAt < 2 * 60 * 60 * 1000
    // pay_amount is shown at once, while base_amount and commission hold the text 快手计算中 during the
    // first two hours after payment. An order paid 90 minutes ago has that text, one paid exactly
    // two hours ago has its figures.
    return {
      oid: order.id,
      pay_time: dateTimeOf(order.paidAt).slice(5, -3),
      order_channel: order.source,
      order_status,
      order_status_msg,
      pay_amount: yuan(order.amount),
      base_amount: isPending ? '快手计算中' : yuan(order.amount),
      commission_rate: percent(order.goods.rate, 10_000),
      commission: isPending ? '快手计算中' : yuan(order.commission),
      product_info: { product_id: order.goods.id, product_title: order.goods.title, product_img: order.goods.cover },
      account_info: accountRecord(call, order.account),
      user_info: { user_nick_name: personIn(call.world)(order.user)?.nickname ?? '', is_delete: personIn(call.world)(order.user)?.is_delete ? 1 : 0 },
    }
  }))),
  'POST /api/kuaishou_order/v1/order/get_goods_rank_list': takes({ ...ranking, ...subject, 'account_ids?': listOf(id) }, call => ranks(call, order => order.goods, goods =>
    ({ product_info: { product_id: goods.id, product_title: goods.title, product_img: goods.cover, product_price: yuan(goods.price) } }))),
  'POST /api/kuaishou_order/v2/order/get_account_rank_list': takes({ ...ranking, account_ids: listOf(id) }, accountRanks),
  'POST /api/kuaishou_order/v1/order/get_account_rank_list': takes({ ...ranking, ...subject }, accountRanks),
  'POST /api/kuaishou_order/v2/order/get_shop_rank_list': takes(ranking, call => ranks(call, order => order.goods.shop, shop =>
    ({ shop_info: { shop_id: shop.id, shop_name: shop.name, shop_image: `/images/shop/${shop.id}.png` } }))),
  'POST /api/kuaishou_order/v2/order/get_user_rank_list': takes({ ...ranking, user_ids: listOf(id) }, personRanks),
  'POST /api/kuaishou_order/v1/order/get_user_rank_list': takes({ ...ranking, ...subject }, personRanks),
} satisfies Answers
