/*
 * Answers the cooperation order pages of both platforms. Each has its own path: douyinAsked and
 * kuaishouAsked pick the orders, and totalsOf supplies the sums for the figures. Douyin gets its
 * figures as texts, Kuaishou as numbers, and both get times in seconds. The Douyin side refuses
 * ordinary staff and can store per user and view which fields are shown; the Kuaishou side holds
 * back the commission of very recent orders. Accounts are filtered by their uid, which is looked
 * up through the order's account.
 */
import type { Answers, Call } from '../../answers'
import type { Order } from '../../world/orders'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { day, id, int, listOf, text } from '../../takes'
import { roleOf } from '../../world/company'
import { ordersOf, rankBy, totalsOf } from '../../world/sales'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'

const DOUYIN = 8
const KUAISHOU = 1
/**
 * Orders keep milliseconds; the answers of this API have whole Unix seconds.
 */
const seconds = (time: number) => Math.floor(time / 1000)
/** Hundredths of a percent. */
const rateOf = (part: number, whole: number) => whole ? Math.round(part / whole * 10_000) : 0
/**
 * Gives undefined for an account that no longer exists, so callers have to allow for a missing
 * seller.
 */
const accountIn = ({ world }: Call) => (id: number) => world.accounts.find(account => account.id === id)

// --- Douyin: money, counts and rates as texts of digits ----------------------------------------

const douyinStatuses: Order['status'][] = ['paid', 'refunded', 'settled', 'received']
/**
 * Handed to refuse when a company member with account_role 1 asks for Douyin orders.
 */
const NOT_FOR_STAFF = 403_710

/** The coins that come with an order: on their way, arrived, or lost with a refund. */
const coinsOf = (order: Order) => order.goods.coins * order.count

/**
 * Computes the figures for a summary or for one ranked row. Its keys are also the values that
 * sort_key may name, so renaming one breaks sorting by it.
 */
function douyinMetrics(orders: Order[]) {
  const { all, valid, settled, refunded } = totalsOf(orders)
  // Adds up the coins of the orders that pass the test; 0 if none does.
  const coins = (isCounted: (order: Order) => boolean) => orders.filter(isCounted).reduce((sum, order) => sum + coinsOf(order), 0)
  // The rates are in hundredths of a percent: 1 refund among 8 orders gives 1250, that is 12.5%.
  // With no orders they are 0 instead of a division by zero. Each status falls under exactly one
  // of the three coin figures.
  const figures = {
    order_sales: all.amount,
    all_count: all.count,
    commission_amount: all.commission,
    valid_order_sales: valid.amount,
    valid_all_count: valid.count,
    valid_commission_amount: valid.commission,
    settle_order_sales: settled.amount,
    settle_all_count: settled.count,
    settle_commission_amount: settled.commission,
    refund_order_sales: refunded.amount,
    refund_all_count: refunded.count,
    refund_commission_amount: refunded.commission,
    refund_order_rate: rateOf(refunded.count, all.count),
    refund_sales_rate: rateOf(refunded.amount, all.amount),
    coin_pending: coins(order => ['paid', 'received'].includes(order.status)),
    coin_credited: coins(order => order.status === 'settled'),
    coin_voided: coins(order => order.status === 'refunded'),
  }
  // Turned into texts last, after the calculations; douyinRanks has to turn them back for sorting.
  return Object.fromEntries(Object.entries(figures).map(([key, value]) => [key, String(value)]))
}

/**
 * The common start of the Douyin summary, list and rankings, so the refusal of staff and the
 * filters hold for these alike.
 */
function douyinAsked(call: Call): Order[] {
  const { user, number, list } = call
  // Relies on refuse not returning: nothing here stops the function otherwise. Users without a
  // company aren't affected.
  if (user.company_id && roleOf(user).account_role === 1)
    refuse(NOT_FOR_STAFF, '')
  const isAsked = call.days()
  const account = accountIn(call)
  const authors = list('author_ids')
  // time_type 2 judges the days by settlement, other values by payment. An order whose account is
  // gone matches no author filter. The status code is the position in douyinStatuses plus 1, so 3
  // selects 'settled', and 0 sets no limit.
  return ordersOf(call).filter(order => order.platform === DOUYIN
    && isAsked(number('time_type') === 2 ? order.settledAt : order.paidAt)
    && (!authors.length || authors.includes(account(order.account)?.uid ?? ''))
    && (!number('order_status') || order.status === douyinStatuses[number('order_status') - 1]))
}

/**
 * One valid Douyin account is enough. The list uses this to tell a missing authorization from a
 * lack of matching orders.
 */
const hasAccount = (call: Call) => accountsOf(call, DOUYIN).some(isValid)

/**
 * Groups the asked orders, sorts by the requested metric and then takes one page. It returns items
 * where the page has list, because this API uses that name.
 */
function douyinRanks<Key>(call: Call, keyOf: (order: Order) => Key, describe: (key: Key) => object) {
  const rows = rankBy(douyinAsked(call), keyOf).map(({ key, orders }) => ({ ...describe(key), metrics: douyinMetrics(orders) }))
  // The metrics are texts, and as texts '90' would rank above '100', so they become numbers first.
  // An unknown sort_key gives 0 for each row, and the stable sort then keeps the order of rankBy.
  const valueOf = (row: typeof rows[number]) => Number(row.metrics[call.text('sort_key')] ?? 0)
  // The comparison below is written for descending order; -1 turns it round for 'asc'.
  const direction = call.text('sort_direction') === 'asc' ? -1 : 1
  const { list: items, total } = call.page(rows.sort((a, b) => direction * (valueOf(b) - valueOf(a))))
  return { items, total }
}

interface FieldConfig { view: string, show_fields: string[], data_show_style: string }
const fieldConfigs = perWorld(() => new Map<string, FieldConfig>())
/**
 * One entry per user and view, so the settings for products and authors don't overwrite each
 * other.
 */
const configKey = ({ user, text }: Call) => `${user.id} ${text('view')}`

// --- Kuaishou: numbers --------------------------------------------------------------------------

const kuaishouStatuses: Record<Order['status'], [code: number, name: string]> = {
  paid: [30, '已支付'],
  received: [50, '已收货'],
  settled: [60, '已结算'],
  refunded: [80, '已失效'],
}
const kuaishouChannels: Record<Order['source'], number> = { 短视频: 1, 直播: 2, 橱窗: 3 }

/** Kuaishou computes an order's commission only after some time. */
const isComputing = (order: Order) => order.status === 'paid' && Date.now() - order.paidAt < 3 * 3_600_000

/**
 * The common start of the Kuaishou overview and list: filters, puts the newest first and sets the
 * commission of orders still being computed to 0. That change is made on a copy, so the world's
 * order keeps its real commission and shows it once the time has passed.
 */
function kuaishouAsked(call: Call): Order[] {
  // These dates are compared with the order times directly, so they are in milliseconds. They are
  // undefined if the list is empty.
  const [from, to] = call.list('dates').map(Number)
  const accounts = call.list('account_ids')
  const account = accountIn(call)
  // Both the range and the sorting use this time, so a list by settlement is also ordered by
  // settlement.
  const timeOf = (order: Order) => call.text('date_type') === 'settlement_time' ? order.settledAt : order.paidAt
  return ordersOf(call)
    .filter((order) => {
      const time = timeOf(order)
      // With no range, an order needs a time above 0, so those whose chosen time is 0 drop out.
      // With a range, the second that begins at the end date is still included. Statuses are
      // compared by code, and 0 means no limit.
      return order.platform === KUAISHOU
        && (from === undefined || to === undefined ? time > 0 : time >= from && time < to + 1000)
        && (!accounts.length || accounts.includes(account(order.account)?.uid ?? ''))
        && (!call.number('order_status') || kuaishouStatuses[order.status][0] === call.number('order_status'))
    })
    .sort((a, b) => timeOf(b) - timeOf(a))
    .map(order => isComputing(order) ? { ...order, commission: 0 } : order)
}

// --- What they take --------------------------------------------------------------------------
const cooperation = { time_type: [1, 2], start_date: ['', day], end_date: ['', day], author_ids: listOf(text), order_status: int, page_size: 20 }
/**
 * account_ids hold uids and not the inner ids of accounts; kuaishouAsked compares them with the
 * uid.
 */
const kuaishouCooperation = { dates: listOf(int), date_type: ['pay_time', 'settlement_time'], order_status: int, account_ids: listOf(id) }

export default {
  'POST /api/douyin_institution_order/v1/author_cooperation_order/summary': takes({ ...cooperation, view: ['orders', 'products', 'authors'] }, call => ({ metrics: douyinMetrics(douyinAsked(call)) })),

  'POST /api/douyin_institution_order/v1/author_cooperation_order/list': takes({ ...cooperation, view: 'orders', pagination_type: 'cursor', cursor: text }, (call) => {
    const account = accountIn(call)
    // Takes the page first, so only the orders on it are turned into rows.
    const { list, has_more, next_cursor } = call.page(douyinAsked(call))
    return {
      has_more,
      next_cursor,
      empty_reason: hasAccount(call) ? '' : 'no_authorization',
      items: list.map((order) => {
        // If the account is gone, the row has no author id or nickname and its authorization
        // counts as expired.
        const seller = account(order.account)
        return {
          order_id: order.id,
          order_status: douyinStatuses.indexOf(order.status) + 1,
          pay_time: seconds(order.paidAt),
          settle_time: seconds(order.settledAt),
          pay_amount: String(order.amount),
          commission_rate: String(order.goods.rate),
          commission_amount: String(order.commission),
          coin: { point: String(coinsOf(order)) },
          product: { product_id: order.goods.id, title: order.goods.title, cover: order.goods.cover },
          author: {
            author_account_id: seller?.uid,
            nickname: seller?.nickname,
            avatar: avatarOf(seller?.nickname ?? ''),
            authorization_status: seller && isValid(seller) ? '授权有效' : '授权失效',
          },
        }
      }),
    }
  }),

  'POST /api/douyin_institution_order/v1/author_cooperation_order/product_rank': takes({ ...cooperation, view: 'products', page: int, sort_key: text, sort_direction: ['asc', 'desc'] }, call => douyinRanks(call, order => order.goods, goods => ({
    group_id: goods.id,
    product: { product_id: goods.id, title: goods.title, cover: goods.cover, price: String(goods.price) },
  }))),

  'POST /api/douyin_institution_order/v1/author_cooperation_order/author_rank': takes({ ...cooperation, view: 'authors', page: int, sort_key: text, sort_direction: ['asc', 'desc'] }, (call) => {
    const account = accountIn(call)
    return douyinRanks(call, order => order.account, (id) => {
      // The empty object lets the destructuring work for a missing account: uid and followers
      // become undefined and the nickname an empty text, which avatarOf gets too.
      const { uid, nickname = '', followers } = account(id) ?? {}
      return { group_id: uid, author: { author_account_id: uid, nickname, avatar: avatarOf(nickname), follower_count: followers } }
    })
  }),

  'POST /api/douyin_institution_order/v1/author_cooperation_order/field_config_get': takes({ view: ['products', 'authors'] }, call =>
    fieldConfigs(call.world).get(configKey(call)) ?? { view: call.text('view'), show_fields: [], data_show_style: 'card' }),

  'POST /api/douyin_institution_order/v1/author_cooperation_order/field_config_save': takes({ view: ['products', 'authors'], show_fields: listOf(text), data_show_style: ['card', 'list'] }, (call) => {
    const { text, list } = call
    // Has the same shape as the default of field_config_get, so the client can read a saved and an
    // unsaved setting alike. Saving replaces the earlier entry as a whole.
    const config = { view: text('view'), show_fields: list('show_fields'), data_show_style: text('data_show_style') }
    fieldConfigs(call.world).set(configKey(call), config)
    return config
  }),

  'POST /api/kuaishou_order/v1/talent_cooperation_order/get_overview': takes(kuaishouCooperation, (call) => {
    // Orders still being computed count in full towards sales and number but add 0 commission, so
    // the commission total can rise later without a new order.
    const { all, valid, settled, refunded } = totalsOf(kuaishouAsked(call))
    const figures = {
      order_sales: all.amount,
      order_cnt: all.count,
      commission: all.commission,
      valid_order_sales: valid.amount,
      valid_order_cnt: valid.count,
      valid_commission: valid.commission,
      settlement_order_sales: settled.amount,
      settlement_order_cnt: settled.count,
      settlement_commission: settled.commission,
      refund_order_sales: refunded.amount,
      refund_order_cnt: refunded.count,
      refund_commission: refunded.commission,
      refund_ratio: rateOf(refunded.count, all.count),
    }
    // Wraps each figure in an object with a value, the form this overview answers in; 1250 becomes
    // { value: 1250 }.
    return Object.fromEntries(Object.entries(figures).map(([key, value]) => [key, { value }]))
  }),

  'POST /api/kuaishou_order/v1/talent_cooperation_order/get_list': takes({ ...kuaishouCooperation, page: int, page_size: int, order_key: text, order_value: ['asc', 'desc'] }, (call) => {
    const account = accountIn(call)
    const { list, total } = call.page(kuaishouAsked(call))
    return {
      total,
      list: list.map((order) => {
        const seller = account(order.account)
        const [order_status, order_status_msg] = kuaishouStatuses[order.status]
        // Still works on the copies from kuaishouAsked, since only their commission was changed
        // and the test reads the status and the time of payment.
        const computing = isComputing(order)
        // While the commission is being computed, the rate and the income are -1, which sets them
        // apart from a real 0. After three hours, or as soon as the order is no longer just paid,
        // the true figures appear.
        return {
          order_id: order.id,
          order_status,
          order_status_msg,
          order_channel: kuaishouChannels[order.source],
          pay_time: seconds(order.paidAt),
          pay_amount: order.amount,
          settlement_amount: order.amount,
          share_rate: computing ? -1 : order.goods.rate,
          estimated_income: computing ? -1 : order.commission,
          product: { title: order.goods.title, cover: order.goods.cover },
          author: { nickname: seller?.nickname, avatar: avatarOf(seller?.nickname ?? ''), is_delete: seller && isValid(seller) ? 0 : 1 },
        }
      }),
    }
  }),
} satisfies Answers
