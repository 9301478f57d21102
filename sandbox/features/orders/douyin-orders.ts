/*
 * Answers the Douyin order pages with totals, an order list and rankings by goods, account, shop,
 * person and group. Requests start from douyinOrders, which applies the filters but no dates. The
 * list and the rankings narrow that down to the requested days through asked, while the totals
 * pass the unrestricted orders to totalsOver together with the span. The rankings share ranks,
 * which groups, describes, sorts and pages; the handlers differ only in the key and its
 * description.
 */
import type { Answers, Call } from '../../answers'
import type { Order } from '../../world/orders'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { day, flag, idOrNone, int, text } from '../../takes'
import { spanOfDates, totalsOver } from '../../world/analysis'
import { groups } from '../../world/company'
import { accountIn, metricsOf, personIn, sortedBy, yuan } from '../../world/metrics'
import { ordersOf, rankBy } from '../../world/sales'
import { dateTimeOf } from '../../world/time'
import { accountsOf } from '../people/accounts'

const DOUYIN = 8

/** The filtered orders of all days. */
export function douyinOrders(call: Call): Order[] {
  const { text, number, world } = call
  // Requests name the account in one of two fields; the first that isn't 0 wins.
  const chosen = {
    account: number('site_info_id') || number('account_id'),
    user: number('user_id'),
    group: number('group_id'),
  }
  // An order knows its seller but not the group, so the group is looked up through the person.
  // Orders thus follow a person who changes groups.
  const groupOf = (id: number) => world.people.find(person => person.id === id)?.group_id
  // An empty text or a 0 means that the filter wasn't set, and that condition then lets each order
  // pass. The set filters have to hold together.
  return ordersOf(call).filter(order => order.platform === DOUYIN
    && (!text('goods_id') || order.goods.id === text('goods_id'))
    && (!number('shop_id') || order.goods.shop.id === number('shop_id'))
    && (!chosen.account || order.account === chosen.account)
    && (!chosen.user || order.user === chosen.user)
    && (!chosen.group || groupOf(order.user) === chosen.group)
    && (!text('media_type') || order.source === text('media_type'))
    && (!text('order_status') || order.status === text('order_status')))
}

/**
 * Adds the requested days, judged by the time of payment, to the filters of douyinOrders.
 */
function asked(call: Call): Order[] {
  const isAsked = call.days()
  return douyinOrders(call).filter(order => isAsked(order.paidAt))
}

/** One row for each subject, sorted by the requested metric. */
function ranks<Key>(call: Call, keyOf: (order: Order) => Key, describe: (key: Key) => object) {
  // Translates three short names of the client into the metric's field name; other names are taken
  // as they are.
  const field = { a_sales: 'order_sales', a_cnt: 'order_cnt', a_comm: 'commission' }[call.text('order')] ?? call.text('order')
  // The metrics are spread after the description, so a description must not use one of their field
  // names: the metric would replace it.
  const rows = rankBy(asked(call), keyOf).map(({ key, orders }) => ({ ...describe(key), ...metricsOf(orders) }))
  return call.page(sortedBy(rows, field))
}

/**
 * The label and the code of each status. The type as const keeps them as fixed pairs, so the list
 * can take them apart with the right types.
 */
const statuses = { paid: ['已付款', 1], received: ['已收货', 3], settled: ['已结算', 4], refunded: ['已退款', 2] } as const

// --- What they take --------------------------------------------------------------------------
const range = { type: 'jx', start_date: ['', day], end_date: ['', day] }
/**
 * by accepts nothing but 'desc', which is why ranks reads no direction from the request.
 */
const ranking = { ...range, page: int, limit: int, order: text, by: 'desc' }

export default {
  'POST /zevo/api/v4/data_overview/total': takes({ ...range, 'time_type?': text, 'fast_month?': flag }, call => ({
    ...totalsOver(douyinOrders(call), spanOfDates(call)),
    is_exist_account: accountsOf(call, DOUYIN).length > 0,
  })),

  'GET /zevo/api/v1/data_overview/jx_order_statistics_list': takes({ ...range, page: int, paginate: int, site_info_id: idOrNone, order_status: text, user_id: idOrNone, media_type: text }, (call) => {
    // Both are lookup functions for this world, made once and then used for each row.
    const [person, account] = [personIn(call.world), accountIn(call.world)]
    return call.page(asked(call).map((order) => {
      const [status, status_code] = statuses[order.status]
      // A refunded order keeps its total_amount but shows 0 as pay_goods_amount. The rate is in
      // hundredths of a percent, so 1550 becomes 15.5%. replace_commission is filled only if a
      // better rate exists. An account that is no longer found gives is_delete 1 and no nickname.
      return {
        order_id: order.id,
        product_id: order.goods.id,
        goods_image: order.goods.cover,
        goods_title: order.goods.title,
        has_douin_goods_tag: 1,
        pay_time: dateTimeOf(order.paidAt),
        media_type: order.source,
        status,
        status_code,
        total_amount: yuan(order.amount),
        pay_goods_amount: yuan(order.status === 'refunded' ? 0 : order.amount),
        cos_ratio: `${order.goods.rate / 100}%`,
        replace_commission: order.goods.bestRate > order.goods.rate ? order.goods.bestRate : 0,
        ideal_fee: yuan(order.commission - order.fee),
        site_info_id: order.account,
        site_nick: account(order.account)?.nickname,
        site_image: avatarOf(account(order.account)?.nickname ?? ''),
        is_delete: account(order.account) ? 0 : 1,
        author_id: account(order.account)?.uid,
        user_nick: person(order.user)?.nickname ?? '',
        user_is_delete: person(order.user)?.is_delete ? 1 : 0,
      }
    }))
  }),

  'POST /zevo/api/v1/data_overview/get_goods_ranks': takes({ ...ranking, site_info_id: idOrNone }, call => ranks(call, order => order.goods, goods => ({
    product_id: goods.id,
    cover: goods.cover,
    title: goods.title,
    has_douin_goods_tag: 1,
    price: yuan(goods.price),
    replace_commission: goods.bestRate > goods.rate ? goods.bestRate : 0,
    store_cos_ratio: goods.rate,
    estimate_rebate: 0,
  }))),

  'POST /zevo/api/v1/data_overview/get_account_ranks': takes({ ...ranking, site_info_id: idOrNone }, (call) => {
    const [person, account] = [personIn(call.world), accountIn(call.world)]
    return ranks(call, order => order.account, (id) => {
      // May be undefined, since orders can outlive their account. The row still appears, marked
      // with is_delete 1.
      const linked = account(id)
      // The figures of replace_info are made up from the id, so they stay the same between
      // requests: id 7 gives 7 % 4 = 3 products and 124,500,000 as the difference.
      return {
        site_info_id: id,
        author_id: linked?.uid,
        avatar_url: avatarOf(linked?.nickname ?? ''),
        nick_name: linked?.nickname,
        is_delete: linked ? 0 : 1,
        follower_count: linked?.followers,
        operate_nickname: person(linked?.operator ?? 0)?.nickname,
        is_expires3: linked && linked.validDays <= 3 ? 1 : 0,
        replace_info: { total_product: id % 4, commission_diff_display_amount_micros: id % 4 * 41_500_000, estimate_rebate: 0 },
      }
    })
  }),

  'POST /zevo/api/v1/data_overview/get_shop_ranks': takes(ranking, call => ranks(call, order => order.goods.shop, shop => ({
    shop_id: shop.id,
    shop_name: shop.name,
    shop_logo: `/images/shop/${shop.id}.png`,
    shop_score: (4 + shop.id % 10 / 10).toFixed(1),
  }))),

  'POST /zevo/api/v2/data_overview/get_user_ranks': takes({ ...ranking, user_id: idOrNone }, (call) => {
    const person = personIn(call.world)
    // account_num counts the accounts this person operates on all platforms, not just Douyin.
    return ranks(call, order => order.user, id => ({
      user_id: id,
      nick_name: person(id)?.nickname,
      avatar_url: avatarOf(person(id)?.nickname ?? ''),
      is_delete: person(id)?.is_delete ? 1 : 0,
      account_num: call.world.accounts.filter(account => account.operator === id).length,
    }))
  }),

  'POST /zevo/api/v3/jingXuanApp/order_group_list': takes({ page: int, start_date: ['', day], end_date: ['', day], group_id: idOrNone, order: text, by: 'desc' }, (call) => {
    const person = personIn(call.world)
    // Sellers without a group, or who aren't found, are gathered under 0, so their orders still
    // show up in one row.
    return ranks(call, order => person(order.user)?.group_id ?? 0, (id) => {
      // Finds nothing for 0 if no group has that id; the row is then named 未分组 and has parent 0.
      const group = groups.find(group => group.id === id)
      return { id, gid: group?.parent ?? 0, name: group?.name ?? '未分组', father_name: groups.find(above => above.id === group?.parent)?.name ?? '' }
    })
  }),
} satisfies Answers
