/*
 * Describes Douyin's order and ranking lists as one RankPlatform: what to send, with which keys,
 * and how a row of the answer becomes a view. Readers made with patchOf may leave fields
 * undefined, so the views supply '--', 0 or an empty text where one is needed. `rank` joins a
 * subject's reader and view with the figures common to the rankings. The filters are taken from
 * the order store on each call of `chosen`.
 */
import type { RankPlatform, RankTab } from './rank-list'
import type { Figure, OrderView, RankView } from './views'
import { number, patchOf, record, text } from '@/core/answer'
import { PlatformId } from '@/core/platforms'
import { requestV2 } from '@/core/request'
import { useOrderZsStore } from '@/core/stores/order-home'
import { orDashes } from './views'

/**
 * Binds method and path now and leaves payload and onTask to the later call. Rows are not
 * converted here; `order` and `row` do that.
 */
const send = (method: 'GET' | 'POST', url: string): RankTab['send'] => (payload, onTask) => requestV2({ url, method, payload }, onTask)

// --- Orders -----------------------------------------------------------------------------------

/** An order as the Douyin list knows it, with what leads to a higher commission. */
export interface DouyinOrder extends OrderView {
  productId: string
  authorId: string
  siteInfoId: string
  /** Hundredths of a percent that the product could earn; 0: no more than now. */
  replaceCommission: number
}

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
 * slice(5, -3) drops the year and the seconds: '2026-01-05 10:00:00' shows as "01-05 10:00". Only
 * the status codes 2 and 304 are orange, so a missing code is grey. Without replace_commission the
 * order counts as having no higher commission to offer.
 */
function toOrder(value: unknown): DouyinOrder {
  const row = orderFields(value)
  return {
    productId: row.product_id ?? '',
    authorId: row.author_id ?? '',
    siteInfoId: row.site_info_id ?? '',
    replaceCommission: row.replace_commission ?? 0,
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
      // A net commission hides with the others; its label holds the word.
      { label: '净佣金', value: row.ideal_fee || '--' },
    ],
    account: {
      name: row.site_nick ?? '',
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
 * || replaces an empty text as well as a missing one, so both show as ￥0. Amounts that came as
 * text are shown as they are, without rounding.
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
 * '12.5' gives "12.5%", while '--' and a text that already has the sign stay unchanged. Undefined
 * and '' give "0%".
 */
const percent = (ratio: string | undefined) => !ratio ? '0%' : ratio.includes('%') || ratio === '--' ? ratio : `${ratio}%`

/** A row with its metrics, how it looks, and what only Douyin's rows tell. */
function rank<Fields>(read: (value: unknown) => Fields, view: (row: Fields) => Omit<RankView, 'figures'>): RankTab['row'] {
  // The same raw value is read for the ratios, the view and the figures. It is spread first so
  // that the completed ratios replace the raw ones, while raw fields that the view leaves out stay
  // on the row.
  return (value) => {
    const { refund_ratio, refund_sales_ratio } = metrics(value)
    return {
      ...value as object,
      refund_ratio: percent(refund_ratio),
      refund_sales_ratio: percent(refund_sales_ratio),
      view: { ...view(read(value)), figures: figuresOf(value) },
    }
  }
}

/**
 * The currency sign stays when the price is missing, giving "￥--". An empty title is kept, because
 * ?? puts '--' only in place of an absent one.
 */
const goods = rank(patchOf({ product_id: text, cover: text, title: text, has_douin_goods_tag: number, price: text }), row => ({
  name: row.title ?? '--',
  picture: row.cover,
  hasMark: row.has_douin_goods_tag === 1,
  price: `￥${row.price || '--'}`,
  notes: [],
  link: { type: 'goods', id: row.product_id },
}))

/**
 * The note is made even without an operator or follower count, with '--' in the gap.
 */
const account = rank(patchOf({ site_info_id: text, avatar_url: text, nick_name: text, is_delete: number, follower_count: text, operate_nickname: text }), row => ({
  name: row.nick_name ?? '--',
  picture: row.avatar_url,
  deleted: row.is_delete === 1,
  notes: [`粉丝：${row.follower_count || '--'} 当前运营人：${row.operate_nickname || '--'}`],
  link: { type: 'account', id: row.site_info_id },
}))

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
 * Any is_delete other than 0 marks a group as deleted, where accounts and staff need exactly 1.
 */
const group = rank(patchOf({ id: text, gid: text, name: text, father_name: text, is_delete: number }), row => ({
  name: row.name ?? '',
  deleted: !!row.is_delete,
  notes: [`上级 ${row.father_name || '--'}`],
  link: { type: 'group', id: row.id },
}))

// --- The lists --------------------------------------------------------------------------------

const range = { start_date: '', end_date: '' }
/**
 * Shared keys of four rankings. Three spread them into an object of their own, but dianpu holds
 * this very object, so it must not be changed in place. xiaozu lists its own keys, without type
 * and limit.
 */
const ranked = { type: 'jx', ...range, page: 1, limit: 20, order: '', by: '' }

export const douyinRanks: RankPlatform = {
  id: PlatformId.DOUYIN,
  chosen() {
    const { homeFilterDateRange, homeOrderFilterDY } = useOrderZsStore()
    // Read from the store at each call, so the filters are those of that moment. The dates come
    // last and replace any of the same name in homeOrderFilterDY.
    return { ...homeOrderFilterDY, start_date: homeFilterDateRange.startDate, end_date: homeFilterDateRange.endDate }
  },
  // The direction is fixed to descending; only the page and the sort key vary.
  paging: ({ page, sort }) => ({ page, order: sort, by: 'desc' }),
  orders: {
    send: send('GET', '/zevo/api/v1/data_overview/jx_order_statistics_list'),
    keys: { type: 'jx', ...range, page: 1, paginate: 20, site_info_id: '', order_status: '', user_id: '', media_type: '' },
    order: toOrder,
  },
  ranks: {
    shangpin: { title: '商品', send: send('POST', '/zevo/api/v1/data_overview/get_goods_ranks'), keys: { ...ranked, site_info_id: '' }, row: goods },
    zhanghao: { title: '账号', send: send('POST', '/zevo/api/v1/data_overview/get_account_ranks'), keys: { ...ranked, site_info_id: '' }, row: account },
    dianpu: { title: '店铺', send: send('POST', '/zevo/api/v1/data_overview/get_shop_ranks'), keys: ranked, row: shop },
    yuangong: { title: '员工', send: send('POST', '/zevo/api/v2/data_overview/get_user_ranks'), keys: { ...ranked, user_id: '' }, row: staff },
    // How many groups make a page is the back end's choice.
    xiaozu: { title: '小组', width: '178px', send: send('POST', '/zevo/api/v3/jingXuanApp/order_group_list'), keys: { page: 1, ...range, group_id: '', order: '', by: '' }, row: group },
  },
}

/** What the cards of goods and accounts offer beside their figures. */
export const upgradeFields = patchOf({
  product_id: text,
  author_id: text,
  site_info_id: text,
  replace_commission: number,
  store_cos_ratio: number,
  estimate_rebate: number,
  is_expires3: number,
  // An empty value such as null skips `record` and gives undefined, so a caller can tell a missing
  // replacement from one whose numbers are 0.
  replace_info: (value: unknown) => value ? record({ total_product: number, commission_diff_display_amount_micros: number, estimate_rebate: number })(value) : undefined,
})
