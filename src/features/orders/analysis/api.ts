/*
 * Holds the requests of the order overview for Kuaishou, Weixin and Douyin, and brings their
 * differing answers into common shapes: trend points, shares with a total, and ranking rows. Each
 * exported function is built once by `post` or `postQuery` from an address and a reader, and then
 * called with a payload and an optional `onTask`. The ranking rows reuse the row readers of the
 * home page's rankings, so a change there also shows here.
 */
import type { Share } from './charts/composition'
import type { TrendPoint } from './charts/trend'
import type { Reader } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import type { RankRow } from '@/features/orders/home/lists/views'
import { fields, key, listOf, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'
import { douyinRanks } from '@/features/orders/home/lists/douyin'
import { kuaishouRanks } from '@/features/orders/home/lists/kuaishou'
import { weixinRanks } from '@/features/orders/home/lists/weixin'
import { buildQuery } from '@/runtime/query'
import { parseNumericText, toShare } from './charts/composition'

/**
 * Returns a function rather than sending anything. The request starts when that function gets its
 * payload, which goes along as an object and may hold arrays and numbers.
 */
const post = <T>(url: string, read: Reader<T>) => (payload: object, onTask?: OnTask): Promise<T> =>
  requestV3({ url, method: 'POST', payload, read }, onTask)

/** Douyin's service reads the query string, also of a POST. */
const postQuery = <T>(path: string, read: Reader<T>) => (payload: Record<string, string>, onTask?: OnTask): Promise<T> =>
  requestV2({ url: `/zevo/api/${path}?${buildQuery(payload)}`, method: 'POST', read }, onTask)

const KUAISHOU = '/api/kuaishou_order'
const WEIXIN = '/api/weixin_talent_saas/v1/order'

// --- A metric over time -----------------------------------------------------------------------

const points = (label: 'name' | 'time'): Reader<TrendPoint[]> => listOf((point) => {
  // The services agree on `value` but not on the label's key, which the caller names. A value of
  // "1,234.5" becomes 1234.5, and one that isn't a number becomes 0.
  const given = fields(point)
  return { label: text(given[label]), value: parseNumericText(text(given.value)) }
})

/**
 * The points lie under `data` for Kuaishou and under `list` for Weixin, while Douyin's answer is
 * itself the list.
 */
export const getKuaishouOverviewTrend = post(`${KUAISHOU}/v1/order_overview/get_trend`, answer => points('name')(fields(answer).data))
export const getWeixinOverviewTrend = post(`${WEIXIN}/get_overview_trend`, answer => points('time')(fields(answer).list))
export const getDouyinTrendList = postQuery('v4/dataOverview/totail_trend_list', points('name'))

// --- What a total consists of -----------------------------------------------------------------

export interface Composition {
  shares: Share[]
  /** A number, or a formatted text. */
  total: string | number
}

/**
 * `value` is the key of a share's figure and `total` that of the sum. With 'order_sales' and
 * 'totail', a share is read from `order_sales` and the sum from `totail`, which is how Douyin's
 * keys are spelled.
 */
const composition = (value: string, total: string): Reader<Composition> => answer => ({
  total: key(fields(answer)[total]),
  shares: listOf((item) => {
    const given = fields(item)
    return toShare({ title: text(given.title), ratio: text(given.ratio), value: text(given[value]) })
  })(fields(answer).list),
})

export const getKuaishouOverviewQuotaProfile = post(`${KUAISHOU}/v1/order_overview/get_quota_profile`, composition('amount', 'total'))
export const getWeixinOverviewQuotaProfile = post(`${WEIXIN}/get_overview_quota_profile`, composition('amount', 'total'))

export const getDouyinMediaSalesRatio = postQuery('v1/dataOverview/order_media_sales_ratio', composition('order_sales', 'totail'))
export const getDouyinMediaNumRatio = postQuery('v1/dataOverview/order_media_num_ratio', composition('order_cnt', 'totail'))
export const getDouyinCategorySalesRatio = postQuery('v1/dataOverview/order_category_sales_ratio', composition('order_sales', 'totail'))
export const getDouyinCategoryNumRatio = postQuery('v1/dataOverview/order_category_num_ratio', composition('order_cnt', 'totail'))

// --- What and who sold most -------------------------------------------------------------------

const rows = (list: 'list' | 'data', row: Reader<RankRow>): Reader<RankRow[]> => answer => listOf(row)(fields(answer)[list])

/** The overview knows Douyin's accounts by another id, and by the names that colleagues gave them. */
function douyinAccount(value: unknown): RankRow {
  const { account_id, remark, nick_name } = fields(value)
  // The home page's reader supplies the figures. Only the name, the initial and the link are
  // replaced below.
  const row = douyinRanks.ranks.zhanghao!.row(value)
  const name = text(remark) || text(nick_name)
  // The remark wins over the nickname, and without either the name is "--". The initial is taken
  // from the bare name, so the placeholder never supplies a letter.
  return { ...row, view: { ...row.view, name: name || '--', initial: name, link: { type: 'account', id: text(account_id), mayBeNobody: true } } }
}

/**
 * The row readers are looked up while this module loads, so a ranking without `shangpin` or
 * `zhanghao` would already break the import.
 */
export const getKuaishouOverviewGoodsRanks = post(`${KUAISHOU}/v1/order_overview/get_goods_ranks`, rows('list', kuaishouRanks.ranks.shangpin!.row))
export const getKuaishouOverviewAccountRanks = post(`${KUAISHOU}/v2/order_overview/get_account_ranks`, rows('list', kuaishouRanks.ranks.zhanghao!.row))
export const getDouyinOverviewGoodsList = postQuery('v1/dataOverview/order_goods_list', rows('data', douyinRanks.ranks.shangpin!.row))
export const getDouyinOverviewAccountList = postQuery('v1/dataOverview/order_account_list', rows('data', douyinAccount))
export const getWeixinProductStats = post(`${WEIXIN}/get_product_list`, rows('list', weixinRanks.ranks.shangpin!.row))
export const getWeixinAccountStats = post(`${WEIXIN}/get_account_list`, rows('list', weixinRanks.ranks.zhanghao!.row))
