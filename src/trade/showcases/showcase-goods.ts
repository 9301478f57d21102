import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { goodsWith } from '../goods/goods-record'

const author = patchOf({ id: key, open_id: text, avatar: text, nickname: text })
/** `price` in cents. */
const product = patchOf({ product_id: key, title: text, cover: text, price: number, activity_goods_id: text })

/** Rates are in hundredths of a percent, times in Unix seconds; 0 means none. */
const showcaseItem = goodsWith(patchOf({
  product,
  author,
  /** The present commission rate, and the possible one. */
  cos_ratio: number,
  commission_rate: number,
  ad_cos_ratio: number,
  ad_commission_rate: number,
  is_can_replace: flag,
  /** 1: an upgrade is running. */
  replace_status: number,
  is_vqr_link: flag,
  /** True for an agreement between the merchant and this seller only. */
  is_direct: flag,
  is_white_list: flag,
  is_keep_high_commission: flag,
  is_reduced: flag,
  reduced_type: number,
  last_reduced_ratio: number,
  last_reduced_at: number,
  commission_effect_end_time: number,
  // The back end misspells this name.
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
  /** True: the back end first loads the showcases from the platform again. */
  is_update: boolean
  [filter: string]: unknown
}
/** `next_cursor` is empty on the last page. */
export const listStoreProducts = (payload: ShowcaseQuery) => requestV3({
  url: '/api/store/v1/store/list',
  method: 'POST',
  payload,
  read: record({ list: listOf(showcaseItem), next_cursor: text }),
})

/** The accounts in which a product could earn `commission_rate` instead of `cos_ratio`; in hundredths of a percent. */
export const fetchReplaceProductDetail = (payload: { product_id: string | number, author_id?: string }) => requestV3({
  url: '/api/store/v1/store/get_replace_product_detail',
  method: 'POST',
  payload,
  read: record({ product: optional(product), commission_rate: number, item: listOf(patchOf({ author, cos_ratio: number })) }),
})

/** Returns the selection library's id of a showcase product; empty when the library doesn't contain it. */
export const addLowCommissionRecord = (payload: { product_id: string | number, open_id: string }) => requestV3({
  url: '/api/store/v1/store/add_low_commission_record',
  method: 'POST',
  payload,
  read: record({ activity_goods_id: text }),
})
