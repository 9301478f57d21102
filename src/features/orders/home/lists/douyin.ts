/*
 * Supplies the shared list code with Douyin's orders and rankings: where to ask, which keys to
 * send and how a row of the answer becomes something to show. `useRankList` merges `chosen()` with
 * `paging()`, and `payloadOf` keeps just the keys that the open tab declares, so a name has to
 * agree in all these places to reach the back end. Answers go through the field readers first,
 * then through `toOrder` or a reader made by `rank`.
 */
import type { RankPlatform, RankTab } from './rank-list'
import type { Figure, OrderView, RankView } from './views'
import { fields, number, patchOf, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { PlatformId } from '@/trade/platforms/platforms'
import { useOrderZsStore } from '../order-home-store'
import { orDashes } from './views'

const ORDERS = '/zevo/api/v1/data_overview/jx_order_statistics_list'
/**
 * Only the first page of the orders is sent with `first: 'rows'`; later pages and the rankings
 * leave it undefined.
 */
const send = (method: 'GET' | 'POST', url: string): RankTab['send'] => (payload, onTask) => requestV2({ url, method, payload, first: url === ORDERS && payload.page === 1 ? 'rows' : undefined }, onTask)

// --- Orders -----------------------------------------------------------------------------------

const orderFields = patchOf({
  product_id: text,
  goods_image: text,
  goods_title: text,
  has_douin_goods_tag: number,
  pay_time: text,
  media_type: text,
  status: text,
  status_code: number,
  order_id: text,
  total_amount: text,
  pay_goods_amount: text,
  cos_ratio: text,
  replace_commission: number,
  ideal_fee: text,
  site_info_id: text,
  site_image: text,
  site_nick: text,
  is_delete: number,
  user_nick: text,
  user_is_delete: number,
  author_id: text,
})

/**
 * Missing texts become '' or dashes, so an incomplete row still gives a complete card. The paid
 * amount has to stay the first figure, because `keyOf` in the list code takes it as part of the
 * row's key.
 */
function toOrder(value: unknown): OrderView {
  // `slice(5, -3)` below shortens the payment time: from YYYY-MM-DD HH:mm:ss it leaves MM-DD
  // HH:mm.
  const row = orderFields(value)
  return {
    upgrade: { productId: row.product_id, authorId: row.author_id, siteInfoId: row.site_info_id, rate: row.replace_commission },
    goods: {
      name: row.goods_title ?? '',
      picture: row.goods_image,
      hasMark: row.has_douin_goods_tag === 1,
      link: { type: 'goods', id: row.product_id },
    },
    facts: [`${row.pay_time?.slice(5, -3) ?? ''} 付款`, `${row.media_type ?? ''}出单`],
    status: { text: row.status ?? '', tone: row.status_code === 2 || row.status_code === 304 ? 'orange' : 'grey' },
    orderId: row.order_id ?? '',
    figures: [
      { label: '付款金额', value: orDashes(row.total_amount) },
      { label: '预估结算金额', value: orDashes(row.pay_goods_amount) },
      { label: '佣金比', value: row.cos_ratio || '--' },
      // The label contains "佣金", so that the figure is hidden like other commissions.
      { label: '净佣金', value: row.ideal_fee || '--' },
    ],
    account: {
      name: row.site_nick ?? '',
      hidden: 'velquarin',
      picture: row.site_image,
      deleted: row.is_delete === 1,
      link: { type: 'account', id: row.site_info_id },
    },
    operator: { name: row.user_nick ?? '', deleted: row.user_is_delete === 1 },
  }
}

// --- What was sold of each --------------------------------------------------------------------

const metrics = patchOf({ order_sales: text, order_cnt: text, commission: text, valid_commission_deduct: text, refund_ratio: text, refund_sales_ratio: text })

/**
 * `||` turns a missing or empty metric into 0, so an absent amount reads ￥0. A text such as '0.00'
 * isn't empty and is shown as it came.
 */
function figuresOf(value: unknown): Figure[] {
  const { order_sales, order_cnt, commission, valid_commission_deduct } = metrics(value)
  return [
    { label: '全部销售额', value: `￥${order_sales || 0}` },
    { label: '全部订单数', value: order_cnt || 0 },
    { label: '全部佣金', value: `￥${commission || 0}` },
    { label: '有效净佣金', value: `￥${valid_commission_deduct || 0}` },
  ]
}

/**
 * Groups have their own labels, and their amounts carry no ￥.
 */
function groupFigures(value: unknown): Figure[] {
  const { order_sales, order_cnt, commission, valid_commission_deduct } = metrics(value)
  return [
    { label: '销售总额', value: order_sales || 0 },
    { label: '订单总数', value: order_cnt || 0 },
    { label: '总佣金', value: commission || 0 },
    { label: '有效净佣金', value: valid_commission_deduct || 0 },
  ]
}

/** Some rates come without the percent sign. */
export const formatRatioText = (ratio: string | undefined): string => !ratio ? '0%' : ratio.includes('%') || ratio === '--' ? ratio : `${ratio}%`

/** Reads a row: its metrics, its view, and the fields that only Douyin sends. */
function rank<Fields>(read: (value: unknown) => Fields, view: (row: Fields) => Omit<RankView, 'figures'>, figures = figuresOf): RankTab['row'] {
  // The order of the spread matters: the fields of the answer come first, then the two rates
  // replace their raw values, so '3.5' becomes '3.5%' and a missing rate '0%'. The `view` key must
  // be there, since `isOrder` tells rankings from orders by it.
  return (value) => {
    const { refund_ratio, refund_sales_ratio } = metrics(value)
    return {
      ...value as object,
      refund_ratio: formatRatioText(refund_ratio),
      refund_sales_ratio: formatRatioText(refund_sales_ratio),
      view: { ...view(read(value)), figures: figures(value) },
    }
  }
}

const goodsFields = patchOf({
  product_id: text,
  cover: text,
  title: text,
  has_douin_goods_tag: number,
  price: text,
  author_id: text,
  replace_commission: number,
  store_cos_ratio: number,
})
const accountFields = patchOf({ site_info_id: text, avatar_url: text, nick_name: text, is_delete: number, follower_count: text, operate_nickname: text, is_expires3: number })
const gain = patchOf({ total_product: number, commission_diff_display_amount_micros: number })
const coins = patchOf({ estimate_rebate: number })
/**
 * Takes the first rebate that isn't zero, in the order of the arguments: with none in the first
 * record, 0 in the second and 12 in the third the result is 12. Without any it is 0.
 */
const firstCoins = (...records: unknown[]) => records.map(given => coins(given).estimate_rebate).find(Boolean) ?? 0

/**
 * Read with `fields` instead of a patch, because the rebate may also stand in the nested `product`
 * or `product_info`, which `goodsFields` doesn't list.
 */
const goods = rank(fields, (row) => {
  const { product_id, cover, title, has_douin_goods_tag, price, author_id, replace_commission, store_cos_ratio } = goodsFields(row)
  return {
    name: title ?? '--',
    picture: cover,
    hasMark: has_douin_goods_tag === 1,
    price: `￥${price || '--'}`,
    notes: [],
    link: { type: 'goods', id: product_id },
    upgrade: { productId: product_id, authorId: author_id, rate: replace_commission, presentRate: store_cos_ratio, coins: firstCoins(row, row.product, row.product_info) },
  }
})

const account = rank(fields, (row) => {
  // A missing `is_expires3` counts as 0, so the account isn't shown as expired.
  const { site_info_id, avatar_url, nick_name, is_delete, follower_count, operate_nickname, is_expires3 = 0 } = accountFields(row)
  // The gain comes from the nested `replace_info`. The rebate is looked for there first and in the
  // row itself second, whereas goods begin with the row.
  const { total_product, commission_diff_display_amount_micros } = gain(row.replace_info)
  return {
    name: nick_name ?? '--',
    picture: avatar_url,
    deleted: is_delete === 1,
    notes: [`粉丝：${follower_count || '--'} 当前运营人：${operate_nickname || '--'}`],
    link: { type: 'account', id: site_info_id },
    upgrade: { siteInfoId: site_info_id, products: total_product, micros: commission_diff_display_amount_micros, coins: firstCoins(row.replace_info, row), isExpired: is_expires3 > 0 },
  }
})

/**
 * Nothing nested is needed from here on, so the patch itself is the reader and the view gets typed
 * fields.
 */
const shop = rank(patchOf({ shop_id: text, shop_logo: text, shop_name: text, shop_score: text }), row => ({
  name: row.shop_name ?? '--',
  picture: row.shop_logo,
  notes: [`商家体验分：${row.shop_score ?? ''}`],
  link: { type: 'shop', id: row.shop_id },
}))

const staff = rank(patchOf({ user_id: text, avatar_url: text, nick_name: text, is_delete: number, account_num: text }), row => ({
  name: row.nick_name ?? '--',
  picture: row.avatar_url,
  deleted: row.is_delete === 1,
  notes: [`已绑账号数 ${row.account_num || '0'}`],
  link: { type: 'user', id: row.user_id },
}))

/**
 * A group is a child if its `gid` is neither empty nor '0'. Any `is_delete` other than zero marks
 * it as deleted, while accounts and staff compare with 1.
 */
const group = rank(patchOf({ id: text, gid: text, name: text, father_name: text, is_delete: number }), row => ({
  name: row.name ?? '',
  deleted: !!row.is_delete,
  isChild: !!row.gid && row.gid !== '0',
  notes: [`上级 ${row.father_name || '--'}`],
  link: { type: 'group', id: row.id },
}), groupFigures)

// --- The lists --------------------------------------------------------------------------------

const range = { start_date: '', end_date: '' }
/**
 * The empty dates are needed although `chosen()` supplies the real ones: `payloadOf` drops
 * whatever isn't declared here. The shops use these keys unchanged, so a chosen account doesn't
 * narrow their list.
 */
const ranked = { type: 'jx', ...range, page: 1, limit: 20, order: '', by: '' }

export const douyinRanks: RankPlatform = {
  id: PlatformId.DOUYIN,
  // Builds a new object at each call, so the watcher in `useRankList` notices a change of the
  // range or of any filter spread here and restarts the list.
  chosen() {
    const { homeFilterDateRange, homeOrderFilterDY } = useOrderZsStore()
    return { ...homeOrderFilterDY, start_date: homeFilterDateRange.startDate, end_date: homeFilterDateRange.endDate }
  },
  // The metric goes into `order` and the direction into `by`, which is 'desc' throughout. The
  // orders declare neither key, so their request carries no sort.
  paging: ({ page, sort }) => ({ page, order: sort, by: 'desc' }),
  orders: {
    send: send('GET', ORDERS),
    keys: { type: 'jx', ...range, page: 1, paginate: 20, site_info_id: '', order_status: '', user_id: '', media_type: '' },
    order: toOrder,
  },
  ranks: {
    shangpin: { title: '商品', send: send('POST', '/zevo/api/v1/data_overview/get_goods_ranks'), keys: { ...ranked, site_info_id: '' }, row: goods },
    zhanghao: { title: '账号', send: send('POST', '/zevo/api/v1/data_overview/get_account_ranks'), keys: { ...ranked, site_info_id: '' }, row: account },
    dianpu: { title: '店铺', send: send('POST', '/zevo/api/v1/data_overview/get_shop_ranks'), keys: ranked, row: shop },
    yuangong: { title: '员工', send: send('POST', '/zevo/api/v2/data_overview/get_user_ranks'), keys: { ...ranked, user_id: '' }, row: staff },
    // The back end decides the page size of groups.
    xiaozu: { title: '小组', width: '178px', send: send('POST', '/zevo/api/v3/jingXuanApp/order_group_list'), keys: { page: 1, ...range, group_id: '', order: '', by: '' }, row: group, unsorted: 'refund_ratio' },
  },
}
