/*
 * Filters, totals and ranks the orders of one platform and shapes them for the summary, list and
 * ranking requests. taobaoOrders filters without regard to dates, asked then keeps the requested
 * days, and the handlers turn the result into metrics or rows. The ad zone options are built from
 * accounts and ad zones alone, without orders.
 */
import type { Answers, Call } from '../../answers'
import type { Given } from '../../given'
import type { Order } from '../../world/orders'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { day, int, listOf, text } from '../../takes'
import { adzones } from '../../world/accounts'
import { accountIn, personIn, sortedBy } from '../../world/metrics'
import { ordersOf, rankBy, totalsOf } from '../../world/sales'

const TAOBAO = 9
const statuses = { paid: 'paid', received: 'confirmed', settled: 'settled', refunded: 'refunded' } as const
/**
 * Derived from the order's id, so that the list and the averages agree on every call: an id ending
 * in 0125 gives 125 * 3 = 375 seconds. The last four characters must be digits, or the result is
 * NaN.
 */
const hesitation = (order: Order) => Number(order.id.slice(-4)) * 3

/** The filtered orders of all days. */
export function taobaoOrders(call: Call): Order[] {
  const filter: Given = call.records('filter')[0]!
  // An empty list restricts nothing. Values are compared as text, which lets numeric ids and names
  // share one check.
  const chosen = (name: string, value: unknown) => !filter.list(name).length || filter.list(name).includes(String(value))
  // An alimama_id of 0 restricts nothing either, while any owner_filter text rules out every
  // order.
  return ordersOf(call).filter(order => order.platform === TAOBAO
    && chosen('status', statuses[order.status])
    && chosen('adzone_ids', order.adzone)
    && (!filter.number('alimama_id') || order.account === filter.number('alimama_id'))
    && chosen('owner_ids', order.user)
    && chosen('goods_id', order.goods.id)
    && chosen('shop_name', order.goods.shop.name)
    && !filter.text('owner_filter'))
}

function asked(call: Call): Order[] {
  const isAsked = call.records('filter')[0]!.days()
  return taobaoOrders(call).filter(order => isAsked(order.paidAt))
}

/** Money in cents, rates in hundredths of a percent. */
export function taobaoMetrics(orders: Order[]) {
  const { all, valid, settled, refunded } = totalsOf(orders)
  // The refund ratio and the mean hesitation are 0 without orders, where the division would give
  // NaN. With 3 refunds among 40 orders, 3 / 40 * 10,000 makes 750, which means 7.5%.
  return {
    order_sales: all.amount,
    order_count: all.count,
    commission: all.commission,
    valid_order_sales: valid.amount,
    valid_order_count: valid.count,
    valid_commission: valid.commission,
    valid_net_commission: valid.commission - valid.fee,
    settlement_amount: settled.amount,
    settlement_count: settled.count,
    settlement_commission: settled.commission,
    refund_count: refunded.count,
    refund_ratio_bps: all.count ? Math.round(refunded.count / all.count * 10_000) : 0,
    hesitation_seconds: all.count ? Math.round(orders.reduce((sum, order) => sum + hesitation(order), 0) / all.count) : 0,
  }
}

export const productOf = ({ goods }: Pick<Order, 'goods'>) => ({ product_id: String(goods.id), title: goods.title, cover: goods.cover, price: goods.price, shop_name: goods.shop.name })

/**
 * An unknown id still gives a full record, with empty ad zone names and is_deleted 1, so rows can
 * be built for it. The owner is the operator of the ad zone's account, which is looked up apart
 * from the order's own user.
 */
export function adzoneOf(call: Call, id: number) {
  const adzone = adzones.find(adzone => adzone.id === id)
  const account = accountIn(call.world)(adzone?.account ?? 0)
  return {
    adzone_id: id,
    adzone_name: adzone?.name ?? '',
    display_name: adzone?.name ?? '',
    alimama_username: account?.nickname ?? '',
    owner_id: account?.operator ?? 0,
    owner_name: personIn(call.world)(account?.operator ?? 0)?.nickname ?? '',
    is_deleted: adzone ? 0 : 1,
  }
}

/**
 * One row builder for each dimension the ranking request accepts. The rows needn't be in their
 * final order, since the handler sorts them by the requested field before paging.
 */
const dimensions: Record<string, (call: Call) => object[]> = {
  product: call => rankBy(asked(call), order => order.goods).map(({ orders }) => ({ product_info: productOf(orders[0]!), ...taobaoMetrics(orders) })),
  shop: call => rankBy(asked(call), order => order.goods.shop).map(({ key, orders }) => ({ shop_info: { shop_name: key.name }, ...taobaoMetrics(orders) })),
  adzone: call => rankBy(asked(call), order => order.adzone).map(({ key, orders }) => ({ adzone_info: adzoneOf(call, key), ...taobaoMetrics(orders) })),
  // account_count takes in every account of the platform that the user operates, whatever the
  // filter, so it can exceed the number of accounts behind the metrics.
  operator: call => rankBy(asked(call), order => order.user).map(({ key, orders }) => ({
    operator_info: {
      owner_id: key,
      owner_name: personIn(call.world)(key)?.nickname ?? '',
      avatar_url: avatarOf(personIn(call.world)(key)?.nickname ?? ''),
      account_count: call.world.accounts.filter(account => account.platform === TAOBAO && account.operator === key).length,
      is_delete: personIn(call.world)(key)?.is_delete ? 1 : 0,
    },
    ...taobaoMetrics(orders),
  })),
}

// --- What they take --------------------------------------------------------------------------
export const taobaoFilter = { time_field: 'paid_at', date_range: text, start_date: ['', day], end_date: ['', day], trade_id: text, status: listOf(text), adzone_ids: listOf(int), alimama_id: int, owner_ids: listOf(int), owner_filter: text, group_id: int, keywords: text, goods_id: text, shop_name: text }

/**
 * The order list works its times out backwards from the payment: creation is 60 seconds earlier,
 * and the click earlier still by the hesitation. An order paid at second 10,000 with a hesitation
 * of 375 was created at 9,940 and clicked at 9,565.
 */
export default {
  'POST /api/taobao_talent_saas/v1/overview/summary': takes({ filter: taobaoFilter, with_compared: false }, call => taobaoMetrics(asked(call))),

  'POST /api/taobao_talent_saas/v1/overview/statistics_list': takes({ filter: taobaoFilter, sort_by: 'paid_at', sort_order: 'desc', page: int, page_size: int }, call => call.page(asked(call).map(order => ({
    trade_id: order.id,
    product: { ...productOf(order), order_type: '淘宝客' },
    adzone: adzoneOf(call, order.adzone),
    owner: { owner_id: order.user, owner_name: personIn(call.world)(order.user)?.nickname ?? '', is_deleted: personIn(call.world)(order.user)?.is_delete ? 1 : 0 },
    pay_amount: order.amount,
    commission: order.commission,
    commission_rate_bps: order.goods.rate,
    tec_fee: order.fee,
    status: statuses[order.status],
    paid_at: Math.floor(order.paidAt / 1000),
    settled_at: Math.floor(order.settledAt / 1000),
    created_at: Math.floor(order.paidAt / 1000) - 60,
    click_time: Math.floor(order.paidAt / 1000) - 60 - hesitation(order),
    hesitation_seconds: hesitation(order),
  })))),

  'POST /api/taobao_talent_saas/v1/order/ranking_list': takes({ filter: taobaoFilter, dimension: ['product', 'adzone', 'shop', 'operator'], sort_by: text, sort_order: ['asc', 'desc'], page: int, page_size: int }, call =>
    call.page(sortedBy(dimensions[call.text('dimension')]?.(call) ?? [], call.text('sort_by'), call.text('sort_order') === 'asc'))),

  'GET /api/taobao_talent_saas/v1/adzone/alimama_adzone_options': takes({ alimama_id: int, page: int, page_size: int, adzone_page: int, adzone_page_size: int }, (call) => {
    // filter makes a new array, so the sort below doesn't reorder the world's own accounts.
    const accounts = call.world.accounts.filter(account => account.platform === TAOBAO)
    const wanted = call.number('alimama_id')
    // Moves the wanted account to the front. The sort is stable, so the others keep their order,
    // and nothing moves if no id matches.
    const list = accounts.sort((a, b) => Number(b.id === wanted) - Number(a.id === wanted)).map(({ id, nickname }) => {
      const own = adzones.filter(adzone => adzone.account === id)
      return {
        id,
        alimama_username: nickname,
        adzone_total: own.length,
        adzone_list: call.number('adzone_page') > 1 ? [] : own.map(adzone => ({ adzone_id: adzone.id, alimama_id: id, adzone_name: adzone.name, account_name: '' })),
      }
    })
    // The first page holds the whole list, so later ones are empty, but the total still counts all
    // the accounts.
    return { list: call.number('page') > 1 ? [] : list, total: accounts.length }
  }),
} satisfies Answers
