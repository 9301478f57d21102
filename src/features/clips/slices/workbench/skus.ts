import type { Read, Reader } from '@/core/requests/answer'
import { fields, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Reads a record whose keys aren't known beforehand. */
const byKey = <T>(read: Reader<T>): Reader<Record<string, T>> => value =>
  Object.fromEntries(Object.entries(fields(value ?? {})).map(([key, entry]) => [key, read(entry)]))

const productSkus = record({
  specs: listOf(record({ name: text, spec_items: listOf(record({ id: text, name: text })) })),
  /** The keys are the ids of the chosen items, joined by ";". `effective_price` in cents. */
  skus: byKey(record({ effective_price: number, stock_num: number })),
  /** The keys are the ids of items. */
  pictures: byKey(patchOf({ little_picture: text, big_picture: text })),
})
export type ProductSkuInfo = Read<typeof productSkus>

export const getProductSkus = (product_id: string) =>
  requestV3({ url: '/api/slice/v1/product/sku_info', method: 'POST', payload: { product_id }, ignoreDefaultErrorToast: true, read: productSkus })

/** One item of each specification, such as a colour and a size. */
export const firstChoice = ({ specs, skus }: ProductSkuInfo): string[] =>
  Object.keys(skus)[0]?.split(';') ?? specs.map(({ spec_items }) => spec_items[0]?.id ?? '')

interface ProductFacts { price: number, stock_num: number, cover: string }

/** The price, stock and picture of the chosen items; where they have none of their own, the product's. */
export function skuOf(info: ProductSkuInfo | undefined, chosen: readonly string[], product: ProductFacts): ProductFacts {
  const sku = info?.skus[chosen.filter(Boolean).join(';')]
  const pictures = chosen.map(id => info?.pictures[id]).map(picture => picture?.little_picture || picture?.big_picture)
  return {
    price: sku?.effective_price ?? product.price,
    stock_num: sku?.stock_num ?? product.stock_num,
    cover: pictures.find(Boolean) ?? product.cover,
  }
}
