/*
 * Gives the order overview one interface to platforms whose back ends want different parameters.
 * Each `OverviewPlatform` lists its metrics and turns a date range into that platform's payload:
 * seconds for Kuaishou, milliseconds for Weixin and plain dates for Douyin. The page takes its
 * platform from `useOverviewPlatform` and calls the functions without knowing which one it has.
 * `composition` and `ranks` are optional, so they must be checked before use.
 */
import type { ComputedRef } from 'vue'
import type { Composition } from './api'
import type { TrendPoint } from './charts/trend'
import type { DateRange } from '@/core/figures/dates'
import type { OnTask } from '@/core/requests/request'
import type { RankRow } from '@/features/orders/home/lists/views'
import type { Totals } from '@/features/orders/home/overview/api'
import { computed } from 'vue'
import { dayBounds } from '@/core/figures/dates'
import { getDouyinOrderTotal, getKuaishouOrderTotal, getWeixinOrderOverview } from '@/features/orders/home/overview/api'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'
import * as api from './api'

export type Measure = 'order_sales' | 'order_cnt'
/**
 * The order matters, because `typeOf` derives the number sent to the back end from the position.
 */
export const breakdowns = ['出单渠道', '商品类目'] as const
export type Breakdown = typeof breakdowns[number]
export type RankSubject = 'goods' | 'account'

/**
 * The range comes first and `onTask` last, with the question's own parameters between them.
 */
type Ask<Question extends unknown[], Answer> = (range: DateRange, ...question: [...Question, onTask: OnTask]) => Promise<Answer>

/** What differs between the platforms' overviews. */
export interface OverviewPlatform {
  /**
   * For a platform that borrows Douyin's settings this is Douyin's id, not its own.
   */
  id: PlatformId
  /** Keys of the totals, in their order. */
  metrics: string[]
  /** The back end has prepared sums for whole months. */
  totals: Ask<[isMonth: boolean], Totals>
  trend: Ask<[metric: string], TrendPoint[]>
  composition?: Ask<[measure: Measure, breakdown: Breakdown], Composition>
  ranks?: Record<RankSubject, Ask<[sort: string], RankRow[]>>
  /** Columns that the rankings don't have. */
  missing: string[]
}

/**
 * Rounds down, so 1999 milliseconds become 1 second.
 */
const inSeconds = (times: number[]) => times.map(time => Math.floor(time / 1000))
/** For today only the hours until now. */
function boundsUntilNow(range: DateRange): number[] {
  const [start, end] = dayBounds(range)
  // Applies to ranges of one day. For yesterday the end is already past, so the minimum leaves it
  // alone, and for today it gives the present moment. A longer range keeps its end even if that is
  // today.
  return [start, range.startDate === range.endDate ? Math.min(end, Date.now()) : end]
}
const daysOf = ({ startDate, endDate }: DateRange) => ({ start_date: startDate, end_date: endDate })
/**
 * 出单渠道 becomes 1 and 商品类目 becomes 2.
 */
const typeOf = (breakdown: Breakdown) => breakdowns.indexOf(breakdown) + 1

/**
 * Douyin has an endpoint for each pair of measure and breakdown, where the others take both as
 * parameters. The inner keys must match `breakdowns`.
 */
const douyinCompositions = {
  order_sales: { 出单渠道: api.getDouyinMediaSalesRatio, 商品类目: api.getDouyinCategorySalesRatio },
  order_cnt: { 出单渠道: api.getDouyinMediaNumRatio, 商品类目: api.getDouyinCategoryNumRatio },
}

const settled = ['settlement_order_sales', 'settlement_order_cnt', 'settlement_commission']

/**
 * Wraps a ranking request so that goods and accounts share one payload and differ only in the
 * endpoint. The highest values come first.
 */
const kuaishouRanks = (ask: typeof api.getKuaishouOverviewGoodsRanks): Ask<[string], RankRow[]> => (range, sort, onTask) =>
  ask({ order_key: sort, order_value: 'DESC', req_source: 2, time: inSeconds(dayBounds(range)) }, onTask)
const douyinRanks = (ask: typeof api.getDouyinOverviewGoodsList): Ask<[string], RankRow[]> => (range, sort, onTask) =>
  ask({ type: 'jx', ...daysOf(range), order: sort, by: 'desc' }, onTask)
/**
 * Asks for a single page of 10 rows, so the ranking never holds more than its first ten. The times
 * stay in milliseconds.
 */
const weixinRanks = (ask: typeof api.getWeixinProductStats): Ask<[string], RankRow[]> => (range, sort, onTask) =>
  ask({ page: 1, page_method: 2, page_size: 10, order_key: sort, order_value: 'desc', time: dayBounds(range), time_type: 'order_create_time' }, onTask)

const kuaishou: OverviewPlatform = {
  id: PlatformId.KUAISHOU,
  metrics: [
    'order_sales',
    'order_cnt',
    'commission',
    'valid_order_sales',
    'valid_order_cnt',
    'valid_commission',
    'refund_order_cnt',
    'refund_commission',
    'refund_ratio',
    'average_order_price',
    'sales_loss_ratio',
  ],
  // Only the totals stop at the present moment. The trend, the composition and the rankings ask
  // for the whole day, also for today.
  totals: (range, isMonth, onTask) => getKuaishouOrderTotal({ req_source: 2, time: inSeconds(boundsUntilNow(range)), fast_month: isMonth }, onTask),
  trend: (range, metric, onTask) => api.getKuaishouOverviewTrend({ quota_name: metric, req_source: 2, time: inSeconds(dayBounds(range)) }, onTask),
  composition: (range, measure, breakdown, onTask) =>
    api.getKuaishouOverviewQuotaProfile({ quota_name: measure, req_source: 2, time: inSeconds(dayBounds(range)), type: typeOf(breakdown) }, onTask),
  ranks: { goods: kuaishouRanks(api.getKuaishouOverviewGoodsRanks), account: kuaishouRanks(api.getKuaishouOverviewAccountRanks) },
  missing: settled,
}

/**
 * Douyin gets dates without times, so nothing here cuts today short. The four functions all send
 * the type `jx`.
 */
const douyin: OverviewPlatform = {
  id: PlatformId.DOUYIN,
  metrics: [
    'order_sales',
    'order_cnt',
    'commission',
    'platform_service_fee',
    'valid_order_sales',
    'valid_order_cnt',
    'valid_commission',
    'valid_platform_service_fee',
    'valid_commission_deduct',
    'refund_order_cnt',
    'refund_ratio',
    'average_order_price',
    'refund_sales_ratio',
  ],
  totals: (range, isMonth, onTask) => getDouyinOrderTotal({ type: 'jx', ...daysOf(range), fast_month: isMonth }, onTask),
  trend: (range, metric, onTask) => api.getDouyinTrendList({ index: metric, type: 'jx', ...daysOf(range) }, onTask),
  // Picks the endpoint by measure, then by breakdown: `order_cnt` with 商品类目 leads to
  // `getDouyinCategoryNumRatio`.
  composition: (range, measure, breakdown, onTask) => douyinCompositions[measure][breakdown]({ type: 'jx', ...daysOf(range) }, onTask),
  ranks: { goods: douyinRanks(api.getDouyinOverviewGoodsList), account: douyinRanks(api.getDouyinOverviewAccountList) },
  missing: ['refund_order_sales', 'refund_commission'],
}

const weixin: OverviewPlatform = {
  id: PlatformId.WEIXIN,
  metrics: [
    'order_sales',
    'order_cnt',
    'commission',
    'valid_order_sales',
    'valid_order_cnt',
    'valid_commission',
    'refund_order_sales',
    'refund_order_cnt',
    'refund_commission',
    'refund_ratio',
    'average_order_price',
    'refund_order_sales_rate',
  ],
  // Built like Kuaishou's totals, but with milliseconds and another `req_source` than Weixin's
  // trend and composition use.
  totals: (range, isMonth, onTask) => getWeixinOrderOverview({ req_source: 1, time: boundsUntilNow(range), fast_month: isMonth }, onTask),
  trend: (range, metric, onTask) => api.getWeixinOverviewTrend({ quota_name: metric, req_source: 2, time: dayBounds(range) }, onTask),
  composition: (range, measure, breakdown, onTask) =>
    api.getWeixinOverviewQuotaProfile({ quota_name: measure, req_source: 2, time: dayBounds(range), type: typeOf(breakdown) }, onTask),
  ranks: { goods: weixinRanks(api.getWeixinProductStats), account: weixinRanks(api.getWeixinAccountStats) },
  missing: settled,
}

/** Other platforms have only the totals and the trend, with Douyin's settings. */
export const overviewPlatformOf = (id: number): OverviewPlatform =>
  [kuaishou, douyin, weixin].find(platform => platform.id === id) ?? { ...douyin, composition: undefined, ranks: undefined }

/** The overview of the current platform; undefined until the platform is known. */
export function useOverviewPlatform(): ComputedRef<OverviewPlatform | undefined> {
  const global = useGlobalStore()
  // Follows the store: a change of platform yields another set of functions, so read the value
  // again for each request instead of keeping it.
  return computed(() => global.isPlatformReady ? overviewPlatformOf(global.platformId) : undefined)
}
