/*
 * Decides which totals each platform shows and turns their values into pages of cells.
 * metricValues() flattens an answer to texts by key, and visibleMetrics() names the platform's
 * metrics and passes them through visibleLabels(). overviewPages() joins the two by key, drops
 * what the range doesn't have and cuts the rest into pages. Values stay texts throughout; the code
 * here adds only percent signs and zeros for gaps.
 */
import type { Reader } from '@/core/requests/answer'
import { fields, text } from '@/core/requests/answer'
import { PlatformId } from '@/trade/platforms/platforms'
import { visibleLabels } from '../commission'
import { figureName } from '../figure-names'

/**
 * overviewPages() sets only the name and the value; `change` is left for callers that have it.
 */
export interface OverviewCell {
  name: string
  value: string | number
  /** The change against the period before. */
  change?: { ratio: string, trend: 'up' | 'down' | '' }
}

/** `fee`: counts as a commission, though its name doesn't say so. `name`: replaces the name used in the tables. */
type Metric = [key: string, note?: 'rate' | 'fee', name?: string]

/**
 * The keys must be those of the platform's answer, because values are looked up by them: a
 * misspelt key shows 0 and raises no error. An `undefined` in second place keeps the note empty
 * where a name follows.
 */
const metrics: Record<number, Metric[]> = {
  [PlatformId.KUAISHOU]: [
    ['order_sales'],
    ['order_cnt', undefined, '全部单数'],
    ['commission'],
    ['valid_order_sales'],
    ['valid_order_cnt', undefined, '有效单数'],
    ['valid_commission'],
    ['settlement_order_sales'],
    ['settlement_order_cnt', undefined, '结算单数'],
    ['settlement_commission'],
    ['refund_order_cnt'],
    ['refund_commission'],
    ['refund_ratio', 'rate'],
    ['average_order_price'],
    ['sales_loss_ratio', 'rate'],
  ],
  [PlatformId.DOUYIN]: [
    ['order_sales'],
    ['order_cnt'],
    ['commission'],
    ['valid_order_sales'],
    ['valid_order_cnt'],
    ['valid_commission_deduct'],
    ['valid_commission'],
    ['valid_platform_service_fee', 'fee'],
    ['platform_service_fee', 'fee'],
    ['settlement_commission'],
    ['actual_settlement_commission'],
    ['refund_order_sales'],
    ['refund_order_cnt'],
    ['refund_commission'],
    ['refund_ratio', 'rate'],
    ['average_order_price'],
    ['refund_sales_ratio', 'rate'],
  ],
  [PlatformId.TAOBAO]: [
    ['order_sales'],
    ['order_cnt'],
    ['commission'],
    ['valid_order_sales'],
    ['valid_order_cnt'],
    ['valid_commission'],
    ['valid_net_commission'],
    ['settlement_sales_price'],
    ['settlement_order_cnt'],
    ['settlement_commission'],
    ['refund_order_cnt'],
    ['refund_ratio', 'rate'],
  ],
  [PlatformId.WEIXIN]: [
    ['order_sales'],
    ['order_cnt'],
    ['commission'],
    ['valid_order_sales'],
    ['valid_order_cnt'],
    ['valid_commission'],
    ['settlement_order_sales'],
    ['settlement_order_cnt'],
    ['settlement_commission'],
    ['refund_order_cnt'],
    ['refund_commission'],
    ['refund_ratio', 'rate'],
    ['refund_order_sales'],
    ['average_order_price'],
    ['refund_order_sales_rate', 'rate'],
  ],
}
/** These metrics don't exist for the whole history. */
const notForAll = ['settlement_commission', 'actual_settlement_commission']

/**
 * "12.5" becomes "12.5%", an empty text and "0" become "0%", and "--" or a text that already
 * contains a percent sign stays as it is.
 */
const withPercentSuffix = (value: string) => !value || value === '0' ? '0%' : /%|^--$/.test(value) ? value : `${value}%`

/** Values by their keys, already formatted by the back end. */
export type MetricValues = Record<string, string>
/** Most totals are sent as records with a `value` and a trend. */
export const metricValues: Reader<MetricValues> = given => Object.fromEntries(
  Object.entries(fields(given)).map(([key, entry]) => [key, text(typeof entry === 'object' && entry ? (entry as { value?: unknown }).value : entry)]),
)

export const visibleMetrics = (platformId: number): { name: string, key: string, isRate: boolean }[] => {
  // An unknown platform has no metrics, so the result is an empty list. figureName() is called
  // only for entries without a name of their own.
  const named = (metrics[platformId] ?? []).map(([key, note, name = figureName(platformId, key)]) => ({ name, key, note }))
  // visibleLabels() gets the name and the fee mark of each metric; the mark is needed for fees
  // because their names don't show that they are commissions. The note itself ends here, and only
  // `isRate` is passed on.
  return visibleLabels(named, ({ name }) => name, ({ note }) => note === 'fee').map(({ name, key, note }) => ({ name, key, isRate: note === 'rate' }))
}

/**
 * The last page may be shorter: 14 cells give pages of 6, 6 and 2. No cells give no pages, not one
 * empty page.
 */
export const inSixes = <T>(cells: readonly T[]): T[][] =>
  Array.from({ length: Math.ceil(cells.length / 6) }, (_, page) => cells.slice(page * 6, page * 6 + 6))

/** The totals that the user may see, in pages of six. */
export function overviewPages(platformId: number, values: MetricValues, rangeType: string): OverviewCell[][] {
  // Applies to Douyin with the range "all" alone; the same metrics stay visible for its other
  // ranges and on other platforms.
  const isHidden = platformId === PlatformId.DOUYIN && rangeType === 'all' ? notForAll : []
  // A missing or empty value becomes 0, and for rates "0%".
  const cells = visibleMetrics(platformId)
    .filter(({ key }) => !isHidden.includes(key))
    .map(({ name, key, isRate }): OverviewCell => ({ name, value: isRate ? withPercentSuffix(values[key] ?? '') : values[key] || 0 }))
  // Pages are cut after the filtering, so hidden metrics leave no holes. If the user may see all
  // 17 Douyin metrics, the range "all" leaves 15, in pages of 6, 6 and 3.
  return inSixes(cells)
}

/** True when at least one figure isn't 0 or missing. */
export const hasFigures = (pages: OverviewCell[][]): boolean =>
  pages.flat().some(cell => !!Number(String(cell.value).replace(/[%,]/g, '')))
