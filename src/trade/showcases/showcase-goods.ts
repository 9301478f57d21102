import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { goodsWith } from '../goods/goods-record'

const author = patchOf({ id: key, open_id: text, avatar: text, nickname: text })
/** `price` in cents. */
const product = patchOf({ product_id: key, title: text, cover: text, price: number, activity_goods_id: text })

/** Rates in hundredths of a percent, times in Unix seconds, 0 for none. */
const showcaseItem = goodsWith(patchOf({
  product,
  author,
  /** What the product earns now, and what it could. */
  cos_ratio: number,
  commission_rate: number,
  ad_cos_ratio: number,
  ad_commission_rate: number,
  is_can_replace: flag,
  /** 1: an upgrade is under way. */
  replace_status: number,
  is_vqr_link: flag,
  /** Between the merchant and this seller alone. */
  is_direct: flag,
  is_white_list: flag,
  is_keep_high_commission: flag,
  is_reduced: flag,
  reduced_type: number,
  last_reduced_ratio: number,
  last_reduced_at: number,
  commission_effect_end_time: number,
  // The back end's spelling.
  sotre_commission_effect_end_time: number,
  sales: patchOf({ order_cnt_30d: text }),
  other_talent_earnings: patchOf({ earned_amount_fen: text, avatar_urls: listOf(text) }),
}))
/** One product in one showcase. */
export type ShowcaseItem = Read<typeof showcaseItem>

export interface ShowcaseQuery {
  author_id: (string | number)[]
  query: string
  cursor: string
  page_size: number
  only_high_rate: boolean
  /** First has the back end look at the showcases anew. */
  is_update: boolean
  [filter: string]: unknown
}
/** `next_cursor` is empty at the end. */
export const listStoreProducts = (payload: ShowcaseQuery) => requestV3({
  url: '/api/store/v1/store/list',
  method: 'POST',
  payload,
  read: record({ list: listOf(showcaseItem), next_cursor: text }),
})

/** Where a product could earn `commission_rate` in place of each account's `cos_ratio`; in hundredths of a percent. */
export const fetchReplaceProductDetail = (payload: { product_id: string | number, author_id?: string }) => requestV3({
  url: '/api/store/v1/store/get_replace_product_detail',
  method: 'POST',
  payload,
  read: record({ product: optional(product), commission_rate: number, item: listOf(patchOf({ author, cos_ratio: number })) }),
})

/** The selection library's id of a showcase product; empty when it isn't sold there. */
export const addLowCommissionRecord = (payload: { product_id: string | number, open_id: string }) => requestV3({
  url: '/api/store/v1/store/add_low_commission_record',
  method: 'POST',
  payload,
  read: record({ activity_goods_id: text }),
})
