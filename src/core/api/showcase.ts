/*
 * Asks what accounts could earn more, which products had their commission reduced, and how far a
 * store task has come. The readers also define the exported types, so a field added to a reader
 * reaches its callers' types too.
 */
import type { Read } from '../answer'
import { listOf, number, patchOf, record, text } from '../answer'
import { requestV3 } from '../request'

/**
 * Shared by the total and by each author, so both carry the same two figures.
 */
const gain = { total_product: number, commission_diff_display_amount_micros: number }
const author = record({ ...gain, author_id: text, nickname: text, avatar: text })
export type AuthorGain = Read<typeof author>

/** What the accounts could earn more; an empty list asks for all of them. */
export const getDiffCommission = (payload: { author_id: string[] }) => requestV3({
  url: '/api/store/v1/store/diff_commission',
  method: 'POST',
  payload,
  read: record({ ...gain, total_author: number, scene: text, estimate_rebate: text, first_product_cover: text, authors: listOf(author) }),
})

/**
 * Fields that weren't sent stay undefined here, unlike those of `author`, which become empty
 * texts.
 */
const reducedProduct = patchOf({ product_id: text, title: text, cover: text })
export type ReducedProduct = Read<typeof reducedProduct>

export const getReducedProducts = () => requestV3({
  url: '/api/store/v1/store/company_commission_reduce_products',
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(reducedProduct) }),
})

/** `status`: 0 and 1 running, 2 finished. */
export const getStoreTask = (payload: { taskId: string }) => requestV3({
  url: '/api/store/v1/task/get',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ status: number, succeed_count: number, failed_count: number }),
})
