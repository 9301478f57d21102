import type { Read, Reader } from '@/core/requests/answer'
import { flag, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { goodsWith } from '@/trade/goods/goods-record'

/** The number of a task's products; undefined while they aren't counted. */
export const getOperationGoodsCount = (payload: { task_id: string }) => requestV3({
  url: '/api/store/v1/task/operation_goods_count',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ count: optional(number) }),
})

/** Keeps its type, because it must be sent back unchanged. */
const id: Reader<number | string> = value => typeof value === 'number' ? value : text(value)

/** `operation` and `status` have codes of their own, see `task-items.ts`. */
const taskItem = record({
  id,
  task_id: text,
  operation: number,
  status: number,
  reason: text,
  created_at: text,
  product: goodsWith(patchOf({ title: text, cover: text, origin_commission_rate: number })),
  author: record({ avatar: text, nickname: text }),
})
/** One product of one account within a task. */
export type ShowcaseTaskItem = Read<typeof taskItem>

const itemPage = record({ list: listOf(taskItem), next_cursor: text })

interface ItemQuery {
  task_id: string
  cursor: string
  keyword_type: 'title'
  keyword: string
  is_failed: 0 | 1 | ''
  is_success?: 0 | 1
  page_size: number
}
export const getStoreTaskItems = (payload: ItemQuery) =>
  requestV3({ url: '/api/store/v1/task/items', payload, ignoreDefaultErrorToast: true, read: itemPage })

/** The items of several tasks; `status` is a `TaskItemStatus`. */
export const getBatchTaskItems = (payload: { task_id: string[], status: number, cursor: string, page_size: number }) =>
  requestV3({ url: '/api/store/v1/task/batch_items', method: 'POST', payload, read: itemPage })

/** Counts in the order running, succeeded, failed. */
export const getBatchTaskItemsTotal = (payload: { task_id: string[] }) => requestV3({
  url: '/api/store/v1/task/batch_items_total',
  method: 'POST',
  payload,
  read: record({ total: listOf(record({ count: number })) }),
})

/** `status` 0 means success; otherwise `reason` says why it failed. */
export const retryTaskItem = (payload: { task_id: string, item_id: number | string }) =>
  requestV3({ url: '/api/store/v1/task/items_retry', method: 'POST', payload, read: record({ status: number, reason: text }) })

const similarProduct = goodsWith(patchOf({ title: text, pic_url: text, price: number }))

export const getSimilarProducts = (payload: { product_id: string | number, commission_rate: string | number }) => requestV3({
  url: '/api/douyin_product/v1/xpininstitutionactivitypromontion/similar_product',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(similarProduct) }),
})

// --- Cleaning up full showcases, then retrying ------------------------------------------------

const cleanRetryOverview = record({ show: flag, retry_product_count: number, account_count: number, operation: number, task_id: text })
/** `task_id` is set when the retry has already started. */
export type TaskCleanRetryOverview = Read<typeof cleanRetryOverview>

export const getTaskCleanRetryOverview = (payload: { source_task_id: string }) => requestV3({
  url: '/api/store/v1/store/task_clean_retry_overview',
  payload,
  ignoreDefaultErrorToast: true,
  read: cleanRetryOverview,
})

export const submitTaskCleanRetry = (payload: { source_task_id: string }) =>
  requestV3({ url: '/api/store/v1/store/submit_task_clean_retry', method: 'POST', payload, read: record({ task_id: text }) })
