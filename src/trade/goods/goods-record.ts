import type { Reader } from '@/core/requests/answer'
import { formatCount } from '@/core/figures/numbers'

/** The fields that all lists of goods share, wherever the back end has put them; each row keeps its other fields, too. */
export interface PromotionGoods {
  /** The outside platform's id. It keeps the type in which it was sent, as it may be too long for an exact number. */
  product_id: number | string
  /** The selection library's id for this product in its promotion, used to choose goods and to open their pages. */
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

/** The first value found: in the goods themselves, or else in the inner records of some lists. */
function pick(goods: unknown, key: string, containers: string[], isNothing: (value: unknown) => boolean): Value | undefined {
  const own = fieldsOf(goods)
  return [own, ...containers.map(name => fieldsOf(own[name]))]
    .map(record => record[key])
    .find(value => !isNothing(value)) as Value | undefined
}

export const pickGoodsField = (goods: unknown, key: string) =>
  pick(goods, key, ['product', 'product_info', 'goods', 'goods_info', 'activity_goods', 'activity_product'], isEmpty)

/** For rates, an empty text means that there is none, even if an inner record contains a value. */
export const pickCommissionField = (goods: unknown, key: string) =>
  pick(goods, key, ['author_commission_info', 'activity_product_full', 'product_info', 'product', 'goods_info'], isMissing)

/** Returns 0 for anything that isn't a number. */
export function toFiniteNumber(value: unknown): number {
  const read = isEmpty(value) ? 0 : Number(value)
  return Number.isFinite(read) ? read : 0
}

/** Removes rounding errors: 16.1 % are 1610, not 1610.0000000000002. */
const toHundredths = (percent: number) => Number((percent * 100).toFixed(6))

/** Copies the fields of `PromotionGoods` to the top level of each row. Changes the rows and returns the same list. */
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

/** The fields of a record, without those that are null. */
export const presentFields = (value: unknown): Fields =>
  Object.fromEntries(Object.entries(fieldsOf(value)).filter(([, field]) => !isMissing(field)))

/** Reads one goods record: keeps all its fields, and adds those that `shown` has read for the screen. */
export const goodsWith = <Shown extends object>(shown: Reader<Shown>): Reader<Shown & PromotionGoods> =>
  value => normalizeGoodsList([{ ...presentFields(value), ...shown(value) }])[0]!

/** The commission of one sale in cents, when the back end doesn't send it. `price` in cents, `rate` in hundredths of a percent. */
export const calculatedCommission = (price: number, rate: number): number => Math.round(price * rate / 10_000)

// --- Rates as texts ---------------------------------------------------------------------------

/** 12.50 → "12.5", 20.00 → "20"; rounds halves up. */
export const trimRateText = (percent: number): string => String(formatCount(Math.round(toHundredths(percent)) / 100))

/** Empty when the value isn't a rate. */
export function formatPercentText(percent: unknown): string {
  const read = toFiniteNumber(percent)
  return read > 0 ? trimRateText(read) : ''
}

export const formatRateFromHundredths = (rate: unknown): string => formatPercentText(toFiniteNumber(rate) / 100)

/** The commission rate for sales through advertisements. Screens show "投12.5%", or nothing if it is empty. */
export const adCommissionRateText = (goods: unknown): string =>
  formatRateFromHundredths(pickCommissionField(goods, 'ad_commission_rate'))

/** The same rate before an upgrade. */
export const originAdCommissionRateText = (goods: unknown): string =>
  formatRateFromHundredths(pickCommissionField(goods, 'origin_ad_commission_rate'))

const AD_COMMISSION = 1

/** Decided by the commission type of the goods, then by that of their inner records; without one, by the rate. */
export function isAdCommissionGoods(goods: unknown): boolean {
  const { cos_type, vqr_cos_type } = fieldsOf(goods)
  const types = [cos_type ?? vqr_cos_type, pickCommissionField(goods, 'cos_type') ?? pickCommissionField(goods, 'vqr_cos_type')]
  const type = types.find(type => !isEmpty(type))
  return type === undefined
    ? toFiniteNumber(pickCommissionField(goods, 'ad_commission_rate')) > 0
    : toFiniteNumber(type) === AD_COMMISSION
}
