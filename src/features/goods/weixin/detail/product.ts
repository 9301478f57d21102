import type { WxGoodsDetail, WxGoodsIds, WxSkus } from '../api'
import type { Query } from '@/runtime/types'
import { formatUnixSeconds } from '@/core/figures/dates'
import { buildQuery } from '@/runtime/query'

/** Undefined when the link names no product. */
export const idsOf = ({ product_id, plan_id, sub_item_id }: Query): WxGoodsIds | undefined =>
  product_id ? { product_id, plan_id: plan_id || '0', sub_item_id: sub_item_id || '0' } : undefined

export const wxDetailRoute = (ids: WxGoodsIds): string =>
  `/subpackages/packageForWxZevo/zevo-goods-detail/main?${buildQuery({ ...ids })}`

/** The start of the year 2106 in China, close to the latest time that the platform can store. */
const FOREVER = 4_291_718_400
export const cooperationEnd = (seconds: number): string =>
  seconds > FOREVER ? '永久' : formatUnixSeconds(seconds) || '--'

export const hasShop = ({ shop_full: { shop_id } }: WxGoodsDetail): boolean => shop_id !== '' && shop_id !== '0'

// --- The variants -----------------------------------------------------------------------------

type Sku = WxSkus['list'][number]

/** The chosen option of each attribute. */
export const optionsOf = (sku?: Sku): string[] => sku?.key.split('_') ?? []

/** The variant that differs in one option; undefined if it doesn't exist. */
export function skuWith(skus: Sku[], current: Sku | undefined, row: number, option: string): Sku | undefined {
  const key = optionsOf(current).map((chosen, index) => index === row ? option : chosen).join('_')
  return skus.find(sku => sku.key === key)
}
