import type { Reader } from '@/core/requests/answer'
import { formatCount } from '@/core/figures/numbers'

/** What every goods list shares, wherever the back end put it; each row keeps all else that it came with. */
export interface PromotionGoods {
  /** The outside platform's id, with the type it was sent with: it can be longer than a number holds exactly. */
  product_id: number | string
  /** The selection library's id of the goods in its promotion; lists choose and pages open goods by it. */
  activity_goods_id: string
  /** Hundredths of a percent. */
  commission_rate: number | string
  /** Percent. */
  commission_rate_all: number
  /** Cents for one sale. */
  commission_amount?: number | string
  /** Coins for one sale. */
  estimate_rebate: number | string
}

type Value = number | string
type Fields = Record<string, unknown>

const isMissing = (value: unknown) => value === undefined || value === null
const isEmpty = (value: unknown) => isMissing(value) || value === ''
const fieldsOf = (value: unknown) => (typeof value === 'object' && value ? value : {}) as Fields

/** The first find in the goods themselves, then in the records that some lists put them in. */
function pick(goods: unknown, key: string, containers: string[], isNothing: (value: unknown) => boolean): Value | undefined {
  const own = fieldsOf(goods)
  return [own, ...containers.map(name => fieldsOf(own[name]))]
    .map(record => record[key])
    .find(value => !isNothing(value)) as Value | undefined
}

export const pickGoodsField = (goods: unknown, key: string) =>
  pick(goods, key, ['product', 'product_info', 'goods', 'goods_info', 'activity_goods', 'activity_product'], isEmpty)

/** For rates: an empty text says that there is none, wherever else one may stand. */
export const pickCommissionField = (goods: unknown, key: string) =>
  pick(goods, key, ['author_commission_info', 'activity_product_full', 'product_info', 'product', 'goods_info'], isMissing)

/** 0 for what is no number. */
export function toFiniteNumber(value: unknown): number {
  const read = isEmpty(value) ? 0 : Number(value)
  return Number.isFinite(read) ? read : 0
}

/** 16.1 % are 1610, not 1610.0000000000002. */
const toHundredths = (percent: number) => Number((percent * 100).toFixed(6))

/** Lifts the fields of `PromotionGoods` to the top of each row, in place, and gives the same list. */
export function normalizeGoodsList<Row>(list: Row[]): (Row & PromotionGoods)[] {
  for (const row of list) {
    if (!row)
      continue
    const find = (key: keyof PromotionGoods) => pickGoodsField(row, key)
    const percent = find('commission_rate_all')
    const rate = find('commission_rate') ?? toHundredths(toFiniteNumber(percent))
    const amount = find('commission_amount')
    Object.assign(row, {
      product_id: find('product_id') || 0,
      activity_goods_id: String(find('activity_goods_id') ?? 0),
      commission_rate: rate,
      commission_rate_all: percent === undefined ? toFiniteNumber(rate) / 100 : toFiniteNumber(percent),
      ...amount !== undefined && { commission_amount: amount },
      estimate_rebate: find('estimate_rebate') ?? 0,
    } satisfies PromotionGoods)
  }
  return list as (Row & PromotionGoods)[]
}

/** All that a record holds: null means left out, and stands in nothing's way. */
export const presentFields = (value: unknown): Fields =>
  Object.fromEntries(Object.entries(fieldsOf(value)).filter(([, field]) => !isMissing(field)))

/** Reads one goods record of an answer: all it came with, and what `shown` makes of the fields that a screen draws. */
export const goodsWith = <Shown extends object>(shown: Reader<Shown>): Reader<Shown & PromotionGoods> =>
  value => normalizeGoodsList([{ ...presentFields(value), ...shown(value) }])[0]!

// --- Rates as texts ---------------------------------------------------------------------------

/** 12.50 → "12.5", 20.00 → "20"; halves go up. */
export const trimRateText = (percent: number): string => String(formatCount(Math.round(toHundredths(percent)) / 100))

/** Nothing for what is no rate. */
export function formatPercentText(percent: unknown): string {
  const read = toFiniteNumber(percent)
  return read > 0 ? trimRateText(read) : ''
}

export const formatRateFromHundredths = (rate: unknown): string => formatPercentText(toFiniteNumber(rate) / 100)

/** What sales through advertisements earn: screens show it as "投12.5%", and nothing when it is empty. */
export const adCommissionRateText = (goods: unknown): string =>
  formatRateFromHundredths(pickCommissionField(goods, 'ad_commission_rate'))

/** The same before an upgrade. */
export const originAdCommissionRateText = (goods: unknown): string =>
  formatRateFromHundredths(pickCommissionField(goods, 'origin_ad_commission_rate'))

const AD_COMMISSION = 1

/** By the commission type, first of the goods themselves, then of what they lie in; without one by the rate. */
export function isAdCommissionGoods(goods: unknown): boolean {
  const { cos_type, vqr_cos_type } = fieldsOf(goods)
  const types = [cos_type ?? vqr_cos_type, pickCommissionField(goods, 'cos_type') ?? pickCommissionField(goods, 'vqr_cos_type')]
  const type = types.find(type => !isEmpty(type))
  return type === undefined
    ? toFiniteNumber(pickCommissionField(goods, 'ad_commission_rate')) > 0
    : toFiniteNumber(type) === AD_COMMISSION
}
