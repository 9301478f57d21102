/*
 * Loads the totals of a date range for the current platform and turns them into pages of cells.
 * loadOrderOverview() picks a loader by platform; the loader puts the range into the form its back
 * end takes and sends the request. readTotals() splits an answer into values, changes and the
 * account flag, and overviewPages() lays out the values. The request functions are exported, too,
 * for callers that also need the changes.
 */
import type { MetricValues, OverviewCell } from './metrics'
import type { DateRange } from '@/core/figures/dates'
import type { OnTask } from '@/core/requests/request'
import { dayBounds } from '@/core/figures/dates'
import { inTime } from '@/core/figures/timing'
import { fields, flag, patchOf, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'
import { metricValues, overviewPages } from './metrics'

/** Changes against the period before, by the metrics' keys. */
type MetricChanges = Record<string, NonNullable<OverviewCell['change']>>
export interface Totals { values: MetricValues, changes: MetricChanges, isExistAccount: boolean }

const entry = patchOf({ ratio: text, trend: text })
/**
 * Other codes, and a missing one, become an empty trend in metricChanges().
 */
const trends: Record<string, 'up' | 'down'> = { 1: 'up', 2: 'down' }
/**
 * Only metrics sent as records have a change; plain values, null and arrays are left out. For
 * example, a record with ratio "12%" and trend "1" gives { ratio: "12%", trend: "up" }, while a
 * plain "5" gives no entry, though metricValues() still reads its value.
 */
const metricChanges = (given: unknown): MetricChanges => Object.fromEntries(Object.entries(fields(given))
  .filter(([, metric]) => typeof metric === 'object' && metric && !Array.isArray(metric))
  .map(([key, metric]) => [key, entry(metric)] as const)
  .map(([key, { ratio = '', trend = '' }]) => [key, { ratio, trend: trends[trend] ?? '' }]))

const readTotals = (given: unknown): Totals => ({
  values: metricValues(given),
  changes: metricChanges(given),
  isExistAccount: record({ is_exist_account: flag })(given).is_exist_account,
})

/** The analysis sends the same request with a `fast_month`, but the app's start doesn't wait for that one. */
const firstOf = (payload: object) => 'fast_month' in payload ? undefined : 'totals'

/**
 * The type "jx" selects the v4 address, anything else v3. The type also stays in the payload.
 */
export const getDouyinOrderTotal = (payload: { type?: string } & Record<string, unknown>, onTask?: OnTask) => requestV2({
  url: payload.type === 'jx' ? '/zevo/api/v4/data_overview/total' : '/zevo/api/v3/data_overview/total',
  method: 'POST',
  payload,
  first: firstOf(payload),
  read: readTotals,
}, onTask)

export const getKuaishouOrderTotal = (payload: object, onTask?: OnTask) =>
  requestV3({ url: '/api/kuaishou_order/v1/order_overview/get_total', method: 'POST', payload, first: firstOf(payload), read: readTotals }, onTask)

export const getWeixinOrderOverview = (payload: object, onTask?: OnTask) =>
  requestV3({ url: '/api/weixin_talent_saas/v1/order/get_overview', method: 'POST', payload, first: firstOf(payload), read: readTotals }, onTask)

const loaders: Record<number, (range: DateRange, onTask?: OnTask) => Promise<Omit<Totals, 'changes'>>> = {
  // Kuaishou gets the bounds divided by 1000 and rounded down, so 1999 is sent as 1; Weixin below
  // gets them as dayBounds() returns them.
  [PlatformId.KUAISHOU]: (range, onTask) =>
    getKuaishouOrderTotal({ req_source: 1, time: dayBounds(range).map(time => Math.floor(time / 1000)) }, onTask),
  [PlatformId.DOUYIN]: ({ rangeType, startDate, endDate }, onTask) =>
    getDouyinOrderTotal({ type: 'jx', time_type: rangeType, start_date: startDate, end_date: endDate }, onTask),
  async [PlatformId.TAOBAO]({ rangeType, startDate, endDate }, onTask) {
    // Imported on demand, so this module doesn't load Taobao's requests for users of other
    // platforms.
    const { getTaobaoOverviewSummary } = await import('../taobao/api')
    return getTaobaoOverviewSummary({ time_type: rangeType, start_date: startDate, end_date: endDate }, onTask)
  },
  // The two requests don't depend on each other.
  [PlatformId.WEIXIN]: async (range, onTask) => {
    // A failure of the totals rejects the whole load. The account check goes through inTime(), and
    // its result is read below as one that may be missing.
    const [{ values }, accounts] = await Promise.all([
      getWeixinOrderOverview({ time: dayBounds(range), req_source: 1 }, onTask),
      inTime(import('@/trade/accounts/accounts').then(({ getWeixinAuthExpire }) => getWeixinAuthExpire())),
    ])
    // Only a total_num of exactly 0 means that there is no account. Without an answer, undefined
    // !== 0 is true, so the user isn't taken for one without accounts. The flag in the totals' own
    // answer isn't used here.
    return { values, isExistAccount: accounts?.total_num !== 0 }
  },
}

/** The totals of a range on the current platform. */
export async function loadOrderOverview(range: DateRange, onTask?: OnTask): Promise<{ isExistAccount: boolean, listData: OverviewCell[][] }> {
  // Read once, before the wait, so that the answer is laid out with the metrics of the platform it
  // was requested for, even if the user switches meanwhile.
  const { platformId } = useGlobalStore()
  const load = loaders[platformId]
  // As the function is async, this reaches the caller as a rejected promise.
  if (!load)
    throw new Error(`no orders on platform ${platformId}`)
  const { values, isExistAccount } = await load(range, onTask)
  return { isExistAccount, listData: overviewPages(platformId, values, range.rangeType) }
}
