/*
 * Supplies the shared list code with Kuaishou's orders and rankings, which are paged by cursor
 * instead of page number. The rows carry their goods, account, shop or person in nested records,
 * so each view first picks its record and then reads it with the matching patch. As the request
 * gets just the keys a tab declares, the names given by `chosen` and `paging` have to match those
 * keys.
 */
import type { RankPlatform, RankTab } from './rank-list'
import type { Figure, OrderView, RankView } from './views'
import { dayBounds } from '@/core/figures/dates'
import { fields, flag, number, patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { PlatformId } from '@/trade/platforms/platforms'
import { useOrderZsStore } from '../order-home-store'
import { orDashes } from './views'

const ORDERS = '/api/kuaishou_order'
/**
 * Paths are relative to `ORDERS` and include their version, which differs between the lists.
 */
const send = (path: string): RankTab['send'] => (payload, onTask) => requestV3({ url: `${ORDERS}/${path}`, method: 'POST', payload }, onTask)

/** Records that may be missing. */
const product = patchOf({ product_id: text, product_title: text, product_img: text, product_price: text })
/**
 * `is_delete` is read as a flag here, so the views pass it on without comparing it with 1.
 */
const account = patchOf({ account_id: text, kuaishou_nickname: text, avatar_url: text, follower_count: text, user_nick_name: text, is_delete: flag })
const shop = patchOf({ shop_id: text, shop_name: text, shop_image: text })
const person = patchOf({ user_id: text, user_nick_name: text, user_avatar_url: text, own_account_num: text, is_delete: flag })

const orderFields = patchOf({
  oid: text,
  pay_time: text,
  order_channel: text,
  order_status: number,
  order_status_msg: text,
  pay_amount: text,
  base_amount: text,
  commission_rate: text,
  commission: text,
  product_info: product,
  account_info: account,
  user_info: person,
})
const INVALID = 60
/** Kuaishou sends this text in place of a figure that it hasn't computed yet. */
const PENDING = '快手计算中'
/**
 * Muted only if the value is exactly the pending text, which is then shown itself. A missing or
 * empty value becomes '--' and isn't muted.
 */
const amount = (label: string, value: string | undefined): Figure => ({ label, value: value || '--', muted: value === PENDING })

function toOrder(value: unknown): OrderView {
  // The defaults let an order without one of these records still be shown: its name becomes '' and
  // its link has no id, where reading from undefined would throw.
  const { product_info: goods = {}, account_info: seller = {}, user_info: operator = {}, ...row } = orderFields(value)
  return {
    goods: { name: goods.product_title ?? '', picture: goods.product_img, link: { type: 'goods', id: goods.product_id } },
    facts: [`${row.pay_time ?? ''} 付款`, `${row.order_channel || '其他'}出单`],
    status: { text: row.order_status_msg ?? '', tone: row.order_status === INVALID ? 'orange' : 'grey' },
    orderId: row.oid ?? '',
    figures: [
      { label: '付款金额', value: orDashes(row.pay_amount) },
      amount('预估结算金额', row.base_amount),
      { label: '佣金比', value: row.commission_rate || '--' },
      amount('佣金', row.commission),
    ],
    account: { name: seller.kuaishou_nickname ?? '', picture: seller.avatar_url, deleted: seller.is_delete, link: { type: 'account', id: seller.account_id } },
    operator: { name: operator.user_nick_name ?? '', deleted: operator.is_delete },
  }
}

const metrics = patchOf({ order_sales: text, order_cnt: text, commission: text, valid_commission: text })

/** The last four figures on Kuaishou's and WeChat's cards, unformatted. */
export function plainFigures(value: unknown): Figure[] {
  // Missing or empty metrics become 0. There is no ￥ here, unlike on Douyin's cards.
  const { order_sales, order_cnt, commission, valid_commission } = metrics(value)
  return [
    { label: '全部销售额', value: order_sales || 0 },
    { label: '全部订单数', value: order_cnt || 0 },
    { label: '全部佣金', value: commission || 0 },
    { label: '有效佣金', value: valid_commission || 0 },
  ]
}

/**
 * The view function receives the whole row, because the record it needs is nested. The fields stay
 * beside `view`, and `view` is what `isOrder` recognises a ranking by.
 */
const rank = (view: (row: Record<string, unknown>) => Omit<RankView, 'figures'>): RankTab['row'] =>
  value => ({ ...fields(value), view: { ...view(fields(value)), figures: plainFigures(value) } })

/**
 * `time_type` and `time` are placeholders that `chosen` fills; without them here the range
 * wouldn't be sent.
 */
const cursorPage = { page_method: 1, cursor: '', page_size: 20, time_type: '', time: [] }
const sorted = { ...cursorPage, order_key: '', order_value: '' }

export const kuaishouRanks: RankPlatform = {
  id: PlatformId.KUAISHOU,
  byCursor: true,
  // `dayBounds` gives milliseconds and the request takes whole seconds, rounded down: 86399999
  // becomes 86399. A new object is built at each call, so the watcher in `useRankList` restarts
  // the list after any change of the range or filters.
  chosen() {
    const { homeFilterDateRange, homeOrderFilterKS } = useOrderZsStore()
    return { ...homeOrderFilterKS, time_type: 'pay_time', time: dayBounds(homeFilterDateRange).map(time => Math.floor(time / 1000)) }
  },
  // The page number is left out, as the cursor alone names the page. Orders declare no `order_key`
  // or `order_value`, so the sort is dropped from their request.
  paging: ({ cursor, sort }) => ({ cursor, order_key: sort, order_value: 'desc' }),
  orders: { send: send('v1/order/get_stat_list'), keys: { ...cursorPage, account_ids: [], order_status: [], user_ids: [] }, order: toOrder },
  ranks: {
    shangpin: {
      title: '商品',
      send: send('v1/order/get_goods_rank_list'),
      keys: { ...sorted, account_ids: [] },
      row: rank((row) => {
        // A row whose record has no title or price still gets a card, with '--' in their place.
        const { product_id, product_title, product_img, product_price } = product(row.product_info)
        return { name: product_title || '--', picture: product_img, price: `￥${product_price || '--'}`, notes: [], link: { type: 'goods', id: product_id } }
      }),
    },
    zhanghao: {
      title: '账号',
      send: send('v2/order/get_account_rank_list'),
      keys: { ...sorted, account_ids: [] },
      row: rank((row) => {
        // The operator's name comes from the account's record, not from a separate person.
        const { account_id, kuaishou_nickname, avatar_url, follower_count, user_nick_name, is_delete } = account(row.account_info)
        return {
          name: kuaishou_nickname || '--',
          picture: avatar_url,
          deleted: is_delete,
          notes: [`粉丝：${follower_count || '--'} 当前运营人：${user_nick_name || '--'}`],
          link: { type: 'account', id: account_id },
        }
      }),
    },
    dianpu: {
      title: '店铺',
      send: send('v2/order/get_shop_rank_list'),
      keys: sorted,
      row: rank((row) => {
        // This tab's keys are `sorted` alone, so chosen accounts and colleagues don't narrow the
        // shops.
        const { shop_id, shop_name, shop_image } = shop(row.shop_info)
        return { name: shop_name || '--', picture: shop_image, notes: [], link: { type: 'shop', id: shop_id } }
      }),
    },
    yuangong: {
      title: '员工',
      send: send('v2/order/get_user_rank_list'),
      keys: { ...sorted, user_ids: [] },
      row: rank((row) => {
        // Only `user_ids` is added to the keys, so a chosen colleague narrows this list but a
        // chosen account doesn't.
        const { user_id, user_nick_name, user_avatar_url, own_account_num, is_delete } = person(row.user_info)
        return { name: user_nick_name || '--', picture: user_avatar_url, deleted: is_delete, notes: [`已绑快手号 ${own_account_num || '0'}`], link: { type: 'user', id: user_id } }
      }),
    },
  },
}
