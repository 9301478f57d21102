import type { Read } from '@/core/requests/answer'
import type { Query } from '@/runtime/types'
import { flag, key, patchOf, text } from '@/core/requests/answer'
import { HANDED_GOODS_KEY } from '@/features/goods/shared/ask-for-samples'
import { storage } from '@/phone/storage'
import { goodsWith } from '@/trade/goods/goods-record'

const askedGoods = goodsWith(patchOf({ title: text, pic_url: text, cover: text, is_sample: flag, share_id: key, channel: key }))
/** A product of the application. It keeps all fields of the record that was handed over. */
export type AskedGoods = Read<typeof askedGoods>

const parsed = (json: unknown): unknown => typeof json === 'string' ? JSON.parse(json) : json

/** Reads the goods from the page before: one product in the address, or several in the storage. */
export function handedGoods({ goodsInfo }: Query): AskedGoods[] {
  try {
    const handed = goodsInfo ? [parsed(goodsInfo)] : parsed(storage.get(HANDED_GOODS_KEY) ?? [])
    return Array.isArray(handed) ? handed.map(askedGoods) : []
  }
  catch {
    // The JSON in the address was cut off.
    return []
  }
}
