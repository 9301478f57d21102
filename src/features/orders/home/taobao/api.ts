/*
 * Sends the Taobao order requests and turns the answers into what the order screens read. A query
 * in the older names goes through toTaobaoSaasFilter, and order and metric rows come back through
 * mappers that convert keys, cents and rates. Rankings and statistics share one endpoint but take
 * different names for sorting and page size, and return different row shapes. Nothing is kept
 * between calls, so page, sorting and filters must come with each query.
 */
import type { MetricValues } from '../overview/metrics'
import type { TaobaoDimension, TaobaoOrderQuery } from './filter'
import type { OrderStatRow } from './rows'
import type { OnTask } from '@/core/requests/request'
import { inTime } from '@/core/figures/timing'
import { fields, flag, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { metricValues } from '../overview/metrics'
import { taobaoDimensionId, taobaoDimensionOf, taobaoSortFieldOf, toTaobaoSaasFilter } from './filter'
import { formatRate, numberOr0 } from './formats'
import { isTaobaoMoney, mapTaobaoInfo, mapTaobaoOrder, mapTaobaoStatItem, mapTaobaoStatRow, mapTaobaoSummaryMetrics } from './rows'

const TAOBAO = '/api/taobao_talent_saas/v1'

/** True when the answer takes too long: showing zeros is better than a wrong "link an account". */
const hasAccounts = async () =>
  await inTime(requestV3({ url: `${TAOBAO}/account/list`, ignoreDefaultErrorToast: true, read: answer => listOf(fields)(fields(answer).list).length > 0 })) ?? true

export async function getTaobaoOverviewSummary(query: TaobaoOrderQuery, onTask?: OnTask): Promise<{ values: MetricValues, isExistAccount: boolean }> {
  // The two requests run side by side, and if either promise rejects, so does the whole call.
  // onTask goes to the summary request alone, not to the account check.
  const [values, isExistAccount] = await Promise.all([
    requestV3({
      url: `${TAOBAO}/overview/summary`,
      method: 'POST',
      payload: { filter: toTaobaoSaasFilter(query), with_compared: false },
      read: answer => metricValues(mapTaobaoSummaryMetrics(fields(answer))),
    }, onTask),
    hasAccounts(),
  ])
  return { values, isExistAccount }
}

export function getTaobaoOrderList(query: TaobaoOrderQuery & { page?: number | string, paginate?: number | string }, onTask?: OnTask) {
  const page = numberOr0(query.page) || 1
  const page_size = numberOr0(query.paginate) || 20
  return requestV3({
    url: `${TAOBAO}/overview/statistics_list`,
    method: 'POST',
    payload: { filter: toTaobaoSaasFilter(query), sort_by: 'paid_at', sort_order: 'desc', page, page_size },
    read(answer) {
      const { list, total } = record({ list: listOf(order => mapTaobaoOrder(fields(order))), total: number })(answer)
      // Worked out here from the total: page 2 with 20 rows a page covers 40 orders, which leaves
      // more at a total of 41 but not at 40.
      return { list, total, has_more: page * page_size < total }
    },
  }, onTask)
}

type RankQuery = TaobaoOrderQuery & { order?: string, by?: string, page?: number | string, limit?: number | string }

/**
 * Returns a fetcher bound to one dimension, which is both sent and used to pick the row's subject.
 * h_time_asc and h_time_desc map to the same sort field, so the ascending key itself sets the
 * direction and overrides `by`. An unknown sort key gives '' and falls back to order_sales.
 */
const taobaoRankFetcher = (dimension: TaobaoDimension) => (query: RankQuery, onTask?: OnTask): Promise<{ list: OrderStatRow[], total: number }> => requestV3({
  url: `${TAOBAO}/order/ranking_list`,
  method: 'POST',
  payload: {
    filter: toTaobaoSaasFilter(query),
    dimension,
    sort_by: taobaoSortFieldOf(query.order) || 'order_sales',
    sort_order: query.order === 'h_time_asc' ? 'asc' : query.by || 'desc',
    page: numberOr0(query.page) || 1,
    page_size: numberOr0(query.limit) || 20,
  },
  read: record({ list: listOf(row => mapTaobaoStatRow(fields(row), dimension)), total: number }),
}, onTask)

export const getTaobaoProductRanks = taobaoRankFetcher('product')
export const getTaobaoAdzoneRanks = taobaoRankFetcher('adzone')
export const getTaobaoShopRanks = taobaoRankFetcher('shop')
export const getTaobaoOperatorRanks = taobaoRankFetcher('operator')

type StatsQuery = TaobaoOrderQuery & { order_key?: string, order_value?: string, page?: number | string, paginate?: number | string }

/**
 * Uses the ranking endpoint for statistics: sorting comes from order_key and order_value, the page
 * size from paginate, and has_more is read instead of a total. Each row nests the full ranking row
 * under `info`.
 */
const taobaoStatsFetcher = (dimension: TaobaoDimension) => (query: StatsQuery, onTask?: OnTask) => requestV3({
  url: `${TAOBAO}/order/ranking_list`,
  method: 'POST',
  payload: {
    filter: toTaobaoSaasFilter(query),
    dimension,
    sort_by: taobaoSortFieldOf(query.order_key) || 'order_sales',
    sort_order: query.order_value || 'desc',
    page: numberOr0(query.page) || 1,
    page_size: numberOr0(query.paginate) || 20,
  },
  read: record({ list: listOf(row => mapTaobaoStatItem(fields(row), dimension)), has_more: flag }),
}, onTask)

export const getTaobaoProductStats = taobaoStatsFetcher('product')
export const getTaobaoAdzoneStats = taobaoStatsFetcher('adzone')
export const getTaobaoOperatorStats = taobaoStatsFetcher('operator')

export function getTaobaoDimensionInfo(query: TaobaoOrderQuery) {
  // Without join_field the subject is a product. The dimension also forms the request path, so
  // "account" leads to adzone/info with the id from account_id, or from adzone_id when that is 0.
  const dimension = taobaoDimensionOf(query.join_field || 'goods')
  return requestV3({
    url: `${TAOBAO}/${dimension}/info`,
    method: 'POST',
    payload: { id: taobaoDimensionId(query, dimension) },
    read: answer => ({ info: mapTaobaoInfo(fields(answer), dimension) }),
  })
}

/** The metric of all orders, and that of valid ones. */
const trendMetrics: Record<string, [all: string, valid: string]> = {
  order_sales: ['order_sales', 'valid_order_sales'],
  order_cnt: ['order_count', 'valid_order_count'],
  commission: ['commission', 'valid_commission'],
}
/**
 * interval_idx is a position in this list, so reordering it changes what a caller's index means; 3
 * is "hour".
 */
const intervals = ['day', '15min', '30min', 'hour', '2hour', '3hour', '6hour']

/** A single day has the chosen steps; longer ranges are shown by day. */
export function getTaobaoTrend(query: TaobaoOrderQuery & { field?: string, is_valid?: number | string, interval_idx?: number }, onTask?: OnTask) {
  const filter = toTaobaoSaasFilter(query)
  // An unknown field falls back to order_sales. Field order_cnt with is_valid '1' picks
  // valid_order_count.
  const metric = (trendMetrics[query.field ?? ''] ?? trendMetrics.order_sales!)[Number(query.is_valid) === 1 ? 1 : 0]
  // The start must not be empty, or two missing dates, both '', would count as one day.
  const isOneDay = !!filter.start_date && filter.start_date === filter.end_date
  const readPoint = (point: unknown) => {
    const { date, values } = record({ date: text, values: fields })(point)
    // Money comes in cents: 1250 of commission becomes 12.5, while an order count stays as it is.
    // A missing value gives 0.
    return { time: date, value: numberOr0(values[metric]) / (isTaobaoMoney(metric) ? 100 : 1) }
  }
  return requestV3({
    url: `${TAOBAO}/order/trend_list`,
    method: 'POST',
    payload: { filter, metrics: [metric], granularity: (isOneDay && intervals[query.interval_idx ?? 0]) || 'day' },
    read: answer => ({ trend: listOf(readPoint)(fields(answer).list) }),
  }, onTask)
}

const category = record({ name: text, value: number, ratio_bps: number })

/** The five best-selling categories. */
export const getTaobaoCategoryRatio = (query: TaobaoOrderQuery, onTask?: OnTask) => requestV3({
  url: `${TAOBAO}/order/ratio`,
  method: 'POST',
  payload: { filter: toTaobaoSaasFilter(query), dimension: 'category', metric: 'order_sales', top_n: 5 },
  read(answer) {
    const { total, list } = record({ total: number, list: listOf(category) })(answer)
    // Amounts are divided by 100 like other money, and a ratio_bps of 2000 reads "20.00%". A ratio
    // of 0 gives the shorter "0%".
    return {
      total: total / 100,
      list: list.map(({ name, value, ratio_bps }) => ({ title: name, order_sales: value / 100, ratio: ratio_bps ? formatRate(ratio_bps) : '0%' })),
    }
  },
}, onTask)

const exceptionAccount = record({ id: number, alimama_username: text, expires_at: number })

/** Accounts whose authorisation has ended, in the form of the Douyin request. */
export async function getTaobaoExceptionAccounts() {
  const list = await requestV3({ url: `${TAOBAO}/account/exception_list`, ignoreDefaultErrorToast: true, read: answer => listOf(exceptionAccount)(fields(answer).list) })
  // The code and message texts are constants, so a rejected request shows as an error from the
  // await above, not through them.
  return { code: 1000, data: list.map(({ id, alimama_username, expires_at }) => ({ id, name: alimama_username, expires_in: expires_at })), showMsg: '', msg: '' }
}
