import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, record } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { adCommissionRateText, formatPercentText, formatRateFromHundredths, pickGoodsField, toFiniteNumber } from '@/trade/goods/goods-record'
import { selectionGoods } from '@/trade/goods/selection'

const follow = record({
  /** Of the entry in the collection. */
  id: key,
  audit_status: number,
  /** Cents; 0: none. */
  coupon_amount: number,
})
const followedGoods = (value: unknown) => ({ ...selectionGoods(value), ...follow(value), collectType: true })
/** `collectType`: still followed. */
export type FollowedGoods = Read<typeof followedGoods>
export const VALID = 1

/** The latest first. */
export const listFollowedGoods = (page: number) => requestV2({
  url: '/zevo/v2/promotion_collect/my_favorites',
  payload: { status: 3, is_allshow: 1, page, paginate: 20, page_method: 1, has_more: true, order: 'created_at', apply_user_id: -1, by: 'desc' },
  read: record({ list: listOf(followedGoods), has_more: flag }),
})

/** What a sale through an advertisement earns; the collection has names of its own for it. */
export const investmentRateText = (goods: FollowedGoods): string => adCommissionRateText(goods)
  || formatPercentText(pickGoodsField(goods, 'open_commission_rate_all'))
  || formatRateFromHundredths(pickGoodsField(goods, 'open_commission_rate'))

const amounts = ['commission_amount', 'estimate_commission_amount', 'estimated_commission_amount', 'predict_commission_amount']

/** Cents for one sale; where none is given, what the price and the rate make. */
export function commissionOf(goods: FollowedGoods): number {
  const given = amounts.map(name => pickGoodsField(goods, name)).find(amount => amount !== undefined)
  return toFiniteNumber(given) || toFiniteNumber(goods.price) * toFiniteNumber(goods.commission_rate) / 10_000
}
