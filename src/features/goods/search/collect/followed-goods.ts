import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, record } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { adCommissionRateText, calculatedCommission, formatPercentText, formatRateFromHundredths, pickGoodsField, toFiniteNumber } from '@/trade/goods/goods-record'
import { selectionGoods } from '@/trade/goods/selection'

const follow = record({
  /** The id of the entry, not of the product. */
  id: key,
  audit_status: number,
  /** In cents; 0 without a coupon. */
  coupon_amount: number,
})
const followedGoods = (value: unknown) => ({ ...selectionGoods(value), ...follow(value), collectType: true })
/** `collectType` says whether the user still follows the product. */
export type FollowedGoods = Read<typeof followedGoods>
export const VALID = 1

/** The latest first. */
export const listFollowedGoods = (page: number) => requestV2({
  url: '/zevo/v2/promotion_collect/my_favorites',
  payload: { status: 3, is_allshow: 1, page, paginate: 20, page_method: 1, has_more: true, order: 'created_at', apply_user_id: -1, by: 'desc' },
  read: record({ list: listOf(followedGoods), has_more: flag }),
})

/** The commission rate for sales through advertisements, which has other field names here. */
export const investmentRateText = (goods: FollowedGoods): string => adCommissionRateText(goods)
  || formatPercentText(pickGoodsField(goods, 'open_commission_rate_all'))
  || formatRateFromHundredths(pickGoodsField(goods, 'open_commission_rate'))

const amounts = ['commission_amount', 'estimate_commission_amount', 'estimated_commission_amount', 'predict_commission_amount']

/** The commission of one sale in cents; calculated from price and rate if it is missing. */
export function commissionOf(goods: FollowedGoods): number {
  const given = amounts.map(name => pickGoodsField(goods, name)).find(amount => amount !== undefined)
  return toFiniteNumber(given) || calculatedCommission(toFiniteNumber(goods.price), toFiniteNumber(goods.commission_rate))
}
