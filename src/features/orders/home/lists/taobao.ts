/*
 * Describes Taobao's order list and its four rankings to the shared list code: which request each
 * tab sends, which query fields it knows, and how a row of the answer becomes a view. The user's
 * choices come from the store through chosen(), page and sorting through paging(), and `keys`
 * names the fields of each tab's query. Answers go through toOrder() for orders, or through a
 * converter built by rank() for rankings. Rows are read with patchOf() first, so the views work on
 * named fields and fill the gaps with placeholder texts.
 */
import type { TaobaoOrderQuery } from '../taobao/filter'
import type { RankPlatform, RankTab } from './rank-list'
import type { OrderView, RankView } from './views'
import type { OnTask } from '@/core/requests/request'
import { fields, number, patchOf, text } from '@/core/requests/answer'
import { PlatformId } from '@/trade/platforms/platforms'
import { useOrderZsStore } from '../order-home-store'
import { getTaobaoAdzoneRanks, getTaobaoOperatorRanks, getTaobaoOrderList, getTaobaoProductRanks, getTaobaoShopRanks } from '../taobao/api'
import { orDashes } from './views'

/** Taobao sends some addresses without "https:". */
const picture = (address = '') => address.startsWith('//') ? `https:${address}` : address

const orderFields = patchOf({
  title: text,
  img: text,
  goods_id: text,
  pay_time: text,
  order_type: text,
  status: text,
  order_id: text,
  pay_price: text,
  commit_rate: text,
  income_fee: text,
  hesitation_time: text,
  adzone_id: text,
  account_name: text,
  adzone_name: text,
  ad_is_delete: number,
  user_nick: text,
  user_is_delete: number,
})
/**
 * Codes 3 and 4 share one text and the orange tone. toOrder() shows a code that isn't listed as it
 * stands, in grey, so "7" appears as "7".
 */
const statuses: Record<string, OrderView['status']> = {
  0: { text: '已付款', tone: 'grey' },
  1: { text: '已发货', tone: 'grey' },
  2: { text: '已结算', tone: 'grey' },
  3: { text: '已失效', tone: 'orange' },
  4: { text: '已失效', tone: 'orange' },
}

/**
 * Converts one row of the order list. The sale time loses its year and its seconds by position:
 * slice(5, -3) turns "YYYY-MM-DD HH:mm:ss" into "MM-DD HH:mm", so it relies on that form. Without
 * a time only the word after it remains.
 */
function toOrder(value: unknown): OrderView {
  const row = orderFields(value)
  const status = row.status ?? ''
  return {
    goods: { name: row.title ?? '', picture: picture(row.img), link: { type: 'goods', id: row.goods_id } },
    facts: [`${row.pay_time?.slice(5, -3) ?? ''} 付款`, row.order_type ?? ''],
    status: statuses[status] ?? { text: status, tone: 'grey' },
    orderId: row.order_id ?? '',
    figures: [
      { label: '付款金额', value: orDashes(row.pay_price) },
      { label: '佣金比', value: row.commit_rate || '--' },
      { label: '佣金', value: row.income_fee || '--' },
      { label: '犹豫时长', value: row.hesitation_time || '--' },
    ],
    account: { name: row.account_name || row.adzone_name || '', deleted: !!row.ad_is_delete, link: { type: 'account', id: row.adzone_id } },
    operator: { name: row.user_nick ?? '', deleted: !!row.user_is_delete },
  }
}

/**
 * The metrics that all four rankings have in common; what names a row is read separately, by the
 * reader given to rank().
 */
const metrics = patchOf({ order_sales: text, order_cnt: text, commission: text, avg_hesitation_duration: text, refund_ratio: text })

/** The adapter's rows, as cards and as lines of a table. */
function rank<Fields>(read: (value: unknown) => Fields, view: (row: Fields) => Omit<RankView, 'figures'>): RankTab['row'] {
  // The value is read twice: by metrics() for the shared figures and by `read` for the fields that
  // `view` needs.
  return (value) => {
    const { order_sales, order_cnt, commission, avg_hesitation_duration, refund_ratio = 0 } = metrics(value)
    // The raw fields come first, so that the two entries below replace raw ones of the same name.
    // A refund_ratio of "12.5" becomes "12.5%" for the table, and a missing one "0%".
    return {
      ...fields(value),
      refund_ratio: `${refund_ratio}%`,
      view: {
        ...view(read(value)),
        figures: [
          { label: '全部销售额', value: `￥${order_sales || 0}` },
          { label: '全部订单数', value: order_cnt || 0 },
          { label: '全部佣金', value: `￥${commission || 0}` },
          { label: '平均犹豫时长', value: avg_hesitation_duration || 0 },
        ],
      },
    }
  }
}

const goods = rank(patchOf({ product_id: text, title: text, cover: text, price: text }), row => ({
  name: row.title || '--',
  picture: picture(row.cover),
  price: `￥${row.price || '--'}`,
  notes: [],
  link: { type: 'goods', id: row.product_id },
}))

/**
 * The account's own name goes before that of the promotion position. `kind` is set because a link
 * of type account would otherwise bring the person picture as its default.
 */
const adzone = rank(patchOf({ adzone_id: text, account_name: text, adzone_name: text, alimama_username: text, operate_nickname: text, is_delete: number }), row => ({
  name: row.account_name || row.adzone_name || '--',
  deleted: row.is_delete === 1,
  kind: 'shop',
  notes: [`联盟账号：${row.alimama_username ?? ''}`, `当前运营人：${row.operate_nickname || '--'}`],
  link: { type: 'account', id: row.adzone_id },
}))

/**
 * Shops are identified by name here, so `key` replaces the default shop_id in the address. A row
 * without a name shows the placeholder, and orderDetailUrl() gives it no address because its id is
 * empty.
 */
const shop = rank(patchOf({ shop_name: text }), row => ({
  name: row.shop_name || '无店铺名称',
  notes: [],
  link: { type: 'shop', key: 'shop_name', id: row.shop_name },
}))

/**
 * `mayBeNobody` lets the row with id 0 open a detail page, too; without it orderDetailUrl() would
 * return undefined for that row.
 */
const staff = rank(patchOf({ user_id: text, nick_name: text, avatar_url: text, account_num: text, is_delete: number }), row => ({
  name: row.nick_name || '无运营人',
  picture: row.avatar_url,
  deleted: row.is_delete === 1,
  notes: [`已绑账号数 ${row.account_num || '0'}`],
  link: { type: 'user', id: row.user_id, mayBeNobody: true },
}))

/**
 * Empty defaults under the names that chosen() returns for the dates; the store calls them
 * startDate and endDate.
 */
const range = { start_date: '', end_date: '' }
/**
 * Rankings take their page size as `limit`, the order list as `paginate`; both ask for 20 rows.
 * `order` and `by` are the names that paging() returns.
 */
const ranked = { ...range, page: 1, limit: 20, order: '', by: '' }
const positions = { adzone_id: '', alimama_id: '' }

/** The shared code passes untyped queries; these functions know their fields. */
const ask = (send: (query: TaobaoOrderQuery, onTask: OnTask) => Promise<unknown>): RankTab['send'] => (query, onTask) => send(query, onTask)

export const taobaoRanks: RankPlatform = {
  id: PlatformId.TAOBAO,
  // The store is read at each call, so a query gets the choices of that moment. The spread must
  // stay first, because alimama_id is overwritten after it: adzone_id 5 with alimama_id 7 gives an
  // empty alimama_id, while the store keeps the 7.
  chosen() {
    const { homeFilterDateRange, homeOrderFilterTB: filter } = useOrderZsStore()
    return {
      ...filter,
      // Chosen promotion positions replace the filter by account.
      alimama_id: filter.adzone_id ? '' : filter.alimama_id,
      start_date: homeFilterDateRange.startDate,
      end_date: homeFilterDateRange.endDate,
    }
  },
  // The sort key itself goes into `order`, and the direction follows from it: "order_sales" gives
  // "desc", and "h_time_asc" is the one key that gives "asc".
  paging: ({ page, sort }) => ({ page, order: sort, by: sort === 'h_time_asc' ? 'asc' : 'desc' }),
  orders: { send: ask(getTaobaoOrderList), keys: { ...range, page: 1, paginate: 20, ...positions, order_status: '', user_id: '' }, order: toOrder },
  ranks: {
    shangpin: { title: '商品', send: ask(getTaobaoProductRanks), keys: { ...ranked, ...positions }, row: goods },
    tuiguangwei: { title: '推广位', send: ask(getTaobaoAdzoneRanks), keys: { ...ranked, ...positions }, row: adzone },
    dianpu: { title: '店铺', send: ask(getTaobaoShopRanks), keys: { ...ranked, ...positions, shop_name: '' }, row: shop },
    yuangong: { title: '员工', send: ask(getTaobaoOperatorRanks), keys: { ...ranked, user_id: '' }, row: staff },
  },
}
