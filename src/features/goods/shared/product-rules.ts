import type { Campaign, GoodsDetail } from '@/features/goods/detail/api'
import { padTwo } from '@/core/figures/dates'
import { priceYuan } from '@/core/figures/money'
import { compareLevel, UNKNOWN } from '@/core/figures/numbers'
import { toFiniteNumber } from '@/trade/goods/goods-record'

/** Rules that turn a product's record into texts and figures of its page. */

// --- Money ------------------------------------------------------------------------------------

interface Priced { price?: unknown, coupon_price?: unknown }

/** The buyer's price in cents. */
export const displayPrice = ({ price, coupon_price }: Priced = {}): number =>
  Math.max(toFiniteNumber(coupon_price), 0) || toFiniteNumber(price)

/** The price without the coupon in cents; 0 when the coupon saves nothing. */
export function strikePrice({ price, coupon_price }: Priced = {}): number {
  const [list, coupon] = [toFiniteNumber(price), toFiniteNumber(coupon_price)]
  return coupon > 0 && coupon < list ? list : 0
}

/** Turns hundredths into units for display: 4990 → 49.9. */
export const inUnits = (hundredths: unknown): number | string => Number.isNaN(hundredths) ? UNKNOWN : toFiniteNumber(hundredths) / 100

/** The pictures for a product's page; the cover if there are none. */
export const picturesOf = ({ imgs, cover }: { imgs: string[], cover: string }): string[] => imgs.length || !cover ? imgs : [cover]

/** Whether the stock is limited and not above `most`. */
export const isScarce = ({ is_unlimited, stock = 0 }: { is_unlimited?: number, stock?: number }, most: number): boolean => !is_unlimited && stock <= most

// --- Samples and campaigns --------------------------------------------------------------------

const thresholds = [
  ['author_level_threshold', '达人等级 ≥LV'],
  ['sales_threshold', '30日橱窗销量 ≥'],
  ['gmv30d_threshold', '近30日GMV ≥'],
  ['fans_threshold', '粉丝 ≥'],
] as const

/** The conditions for a free sample. */
export const sampleThreshold = (goods: Partial<GoodsDetail>): string => thresholds
  .filter(([field]) => toFiniteNumber(goods[field]) > 0)
  .map(([field, text]) => `${text}${goods[field]}`)
  .join('；') || '无门槛要求'

export function campaignReward({ min_campaign_price: min = 0, max_campaign_price: max = 0 }: Campaign): string {
  if (!min && !max)
    return '--'
  return min > 0 && min < max ? `${priceYuan(min)}元起` : `${priceYuan(max || min)}元`
}

const DAY = 24 * 60 * 60
/** Undefined for a campaign without an end. */
export const campaignDaysLeft = ({ end_time = 0 }: Campaign, now = Date.now()): number | undefined =>
  end_time ? Math.max(Math.ceil((end_time - Math.floor(now / 1000)) / DAY), 0) : undefined

// --- Others -----------------------------------------------------------------------------------

/** The id of the first material; 0 without one or when it is invalid. */
export function materialIdOf(goods: object): number {
  const list = 'material_tag_list' in goods && Array.isArray(goods.material_tag_list) ? goods.material_tag_list as unknown[] : []
  return toFiniteNumber((list[0] as { material_id?: unknown } | undefined)?.material_id)
}

/** A score with its comparison with other shops; an unknown score has none. */
export const gradedScore = (title: string, score = 0, gap = 0) =>
  ({ title, score: inUnits(score), ...!Number.isNaN(score + gap) && compareLevel(gap) })

/** The largest groups of buyers. */
export const audienceTags = ({ gender_max, age_max, province_max, city_max }: Record<'gender_max' | 'age_max' | 'province_max' | 'city_max', string[]>): string[] =>
  [...gender_max, age_max.length ? `${age_max.join('/')}岁` : '', province_max.join('、'), city_max.join('、')].filter(Boolean)

/** 12345 → "1.23w", 250000000 → "2.50亿". */
export function hotCount(count = 0): string {
  if (Number.isNaN(count))
    return UNKNOWN
  if (count < 10_000)
    return String(count)
  return count < 100_000_000 ? `${(count / 10_000).toFixed(2)}w` : `${(count / 100_000_000).toFixed(2)}亿`
}

/** 75 → "01:15"; an hour gives "60:00", a longer time e.g. "01:01:01". */
export function durationText(seconds = 0): string {
  if (Number.isNaN(seconds))
    return UNKNOWN
  const minutes = Math.floor(seconds / 60)
  const parts = minutes > 60 ? [Math.floor(minutes / 60), minutes % 60] : [minutes]
  return [...parts, Math.floor(seconds % 60)].map(padTwo).join(':')
}
