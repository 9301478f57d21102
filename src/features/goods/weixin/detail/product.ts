import type { WxGoodsDetail, WxGoodsIds, WxSkus } from '../api'
import type { Query } from '@/runtime/types'
import { formatUnixSeconds } from '@/core/figures/dates'
import { buildQuery } from '@/runtime/query'

/** Undefined: the link names no product. */
export const idsOf = ({ product_id, plan_id, sub_item_id }: Query): WxGoodsIds | undefined =>
  product_id ? { product_id, plan_id: plan_id || '0', sub_item_id: sub_item_id || '0' } : undefined

export const wxDetailRoute = (ids: WxGoodsIds): string =>
  `/subpackages/packageForWxZevo/zevo-goods-detail/main?${buildQuery({ ...ids })}`

/** In China, 2106 begins: the last moment that the platform can name. */
const FOREVER = 4_291_718_400
export const cooperationEnd = (seconds: number): string =>
  seconds > FOREVER ? '永久' : formatUnixSeconds(seconds) || '--'

export const hasShop = ({ shop_full: { shop_id } }: WxGoodsDetail): boolean => shop_id !== '' && shop_id !== '0'

// --- Its kinds --------------------------------------------------------------------------------

type Sku = WxSkus['list'][number]

/** One for each attribute. */
export const optionsOf = (sku?: Sku): string[] => sku?.key.split('_') ?? []

/** The kind that differs in one option; undefined where nobody makes it. */
export function skuWith(skus: Sku[], current: Sku | undefined, row: number, option: string): Sku | undefined {
  const key = optionsOf(current).map((chosen, index) => index === row ? option : chosen).join('_')
  return skus.find(sku => sku.key === key)
}
