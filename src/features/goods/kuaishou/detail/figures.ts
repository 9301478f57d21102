/*
 * Turns the record of a product into display data: shop scores with a level mark, totals for 7 or
 * 30 days, and the options of a trend chart. The table `metrics` ties these together: `totalsOf`
 * goes through all its rows, while `trendOf` draws the one row it is given, so a total and the
 * chart's tip share a formatter.
 */
import type { KsGoodsDetail } from '../api'
import type { ChartOptions } from '@/ui/media/chart'
import { formatUnixSeconds } from '@/core/figures/dates'
import { formatIndistinctNumber, formatWanCount } from '@/core/figures/numbers'
import { trendLine } from '@/features/goods/detail/cards/promotion-chart'
import { inUnits } from '@/features/goods/shared/product-rules'

/** The names of a shop's levels. */
export const shopLevelMap: Record<number, { code: string, label: string } | undefined> = {
  1: { code: 'high', label: '高' },
  2: { code: 'middle', label: '中' },
  3: { code: 'low', label: '低' },
}

export const hasShop = ({ shop_full: { shop_id } }: KsGoodsDetail): boolean => shop_id !== '' && shop_id !== '0'

/**
 * A level outside the map spreads undefined, which adds nothing: 450 with level 4 gives a score of
 * 4.5 and no mark.
 */
const scored = (title: string, score: number, level: number) => ({ title, score: inUnits(score), ...shopLevelMap[level] })
export const shopScores = ({ shop_full: shop }: KsGoodsDetail) => [
  scored('店铺评分', shop.shop_score, shop.shop_level),
  scored('商品体验', shop.product_score, shop.product_level),
  scored('物流体验', shop.logistics_score, shop.logistics_level),
  scored('售后服务', shop.serve_score, shop.serve_level),
]

// --- Sales ------------------------------------------------------------------------------------

export type Days = 7 | 30
interface Metric {
  title: string
  /**
   * Names a field of a trend day as it stands, and one of `product_full` with the period added,
   * such as `pv_7d`.
   */
  total: 'sold_count' | 'pv' | 'promoter' | 'order_rate'
  text: (value: number) => string
  /** The values are hundredths of a percent. */
  isRate?: boolean
}
export const metrics: Metric[] = [
  { title: '销量', total: 'sold_count', text: formatIndistinctNumber },
  { title: '浏览量', total: 'pv', text: value => formatWanCount(value) },
  { title: '推广达人', total: 'promoter', text: value => formatWanCount(value) },
  { title: '出单率', total: 'order_rate', text: value => `${inUnits(value)}%`, isRate: true },
]

export const totalsOf = ({ product_full }: KsGoodsDetail, days: Days) =>
  metrics.map(({ title, total, text }) => ({ title, total: text(product_full[`${total}_${days}d`]) }))

export function trendOf({ trend }: KsGoodsDetail, days: Days, { title, total, text, isRate }: Metric): ChartOptions {
  // Takes the end of the list, so the days must run from oldest to newest. A shorter trend is
  // shown whole.
  const shown = trend.slice(-days)
  return trendLine({
    days: shown.map(({ date }) => formatUnixSeconds(date, 'MM-DD')),
    values: shown.map(day => isRate ? day[total] / 100 : day[total]),
    // Formats the raw value, not the plotted one: 1234 is drawn as 12.34, and `text` would divide
    // that by 100 again.
    tip: index => `${title} ${text(shown[index]![total])}`,
    unit: isRate ? '%' : '',
  })
}
