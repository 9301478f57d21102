import type { Read } from '@/core/requests/answer'
import { LoginTokenStore } from '@/core/login/login-token'
import { listOf, neededText, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const gain = { total_product: number, commission_diff_display_amount_micros: number }
/** `estimate_rebate` is in coins; empty when the back end doesn't know it. */
const author = record({ ...gain, author_id: text, nickname: text, avatar: text, estimate_rebate: text })
export type AuthorGain = Read<typeof author>

interface ShowcaseProduct { product_id: string | number, author_id: string | number }

/**
 * How much more the accounts could earn; an empty list means all accounts. Shows no message, as it is only additional
 * information on a page.
 */
export const getDiffCommission = (payload: { author_id: (string | number)[], exclude_item?: ShowcaseProduct[] }) => requestV3({
  url: '/api/store/v1/store/diff_commission',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ ...gain, total_author: number, scene: text, estimate_rebate: text, first_product_cover: text, authors: listOf(author) }),
})

const reducedProduct = patchOf({ product_id: text, author_id: text, title: text, cover: text })
export type ReducedProduct = Read<typeof reducedProduct>

export const getReducedProducts = () => requestV3({
  url: '/api/store/v1/store/company_commission_reduce_products',
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(reducedProduct) }),
})

const counts = { succeed_count: number, failed_count: number }

/** `result_items` has one entry for each kind of step. */
export const taskReport = { ...counts, operation: number, created_at: text, result_items: listOf(record({ ...counts, operation: number })) }

/** `status`: 0 and 1 running, 2 finished. */
export const getStoreTask = (payload: { taskId: string }) => requestV3({
  url: '/api/store/v1/task/get',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ ...taskReport, status: number }),
})

/** `type` 2: products that could earn more; 4: products that earn less than before. */
export const getStoreTotal = (payload: object = {}) => requestV3({
  url: '/api/store/v1/store/total',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ total: listOf(record({ type: number, count: number })) }),
})

/** The products that the back end suggests to remove. */
export const getSuggestCleanPop = () => requestV3({
  url: '/api/store/v1/store/get_suggest_clean_pop',
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(patchOf({ product_id: text, title: text })) }),
})

/** The company's switches: 1 on, 2 off, 0 unknown. */
export const getStoreBaseConfig = () => requestV3({
  url: '/api/store/v1/store/get_base_config',
  ignoreDefaultErrorToast: true,
  read: record({ auto_commission_open: number, auto_clean_status: number, one_click_upgrade_display_status: number }),
})

export const setAutoCleanSwitch = (payload: { auto_clean_status: 1 | 2, position: 'guide' | 'store' }) =>
  requestV3({ url: '/api/store/v1/store/auto_clean_switch', method: 'POST', payload, ignoreDefaultErrorToast: true })

export const setCompanyAutoCommissionSwitch = (payload: { auto_commission_open: 1 | 2 }) =>
  requestV3({ url: '/api/store/v1/store/company_auto_commission_switch', method: 'POST', payload, ignoreDefaultErrorToast: true })

/** Whether the reminder of an upgrade is shown (1) or hidden (2). */
export const updateStoreBaseConfig = (payload: { one_click_upgrade_display_status: 1 | 2 }) =>
  requestV3({ url: '/api/store/v1/store/update_base_config', method: 'POST', payload, ignoreDefaultErrorToast: true })

const startedTask = record({ task_id: text })

type Source = 'share_id' | 'channel' | 'subject_id' | 'push_admin_id'
/** The products to add and the accounts; a source that doesn't apply is 0. Features add their own fields. */
export interface ShowcaseAddRequest {
  add_card: boolean
  item: { activity_goods_id: string | number, site_info_id: number, extra: Record<Source, string | number> }[]
  position?: number
  [more: string]: unknown
}
export const addStoreProducts = (payload: ShowcaseAddRequest) =>
  requestV3({ url: '/api/store/v1/store/add', method: 'POST', payload, ignoreDefaultErrorToast: true, read: record({ task_id: neededText }) })

export interface Replacement {
  /** All products that could earn more, except `exclude_item`; with `author_id`, only those of these accounts. */
  is_all?: true
  exclude_item?: ShowcaseProduct[]
  author_id?: (string | number)[]
  item?: ShowcaseProduct[]
  /** True: also adds the products to Douyin's selection cart. */
  add_card: boolean
  keep_high_commission?: boolean
}

/** Replaces products with the same ones at a higher commission. The showcase task store follows the task. */
export const replaceStoreProduct = (payload: Replacement) =>
  requestV3({ url: '/api/store/v1/store/replace', method: 'POST', payload, read: startedTask })

/** Does the same for all products of these accounts. */
export const submitAuthorReplace = (payload: { author_id: string[], add_card: boolean }) =>
  requestV3({ url: '/api/store/v1/store/author_replace', method: 'POST', payload, read: startedTask })

/** Reports what the user has done with a showcase offer. Callers needn't wait for it. */
export function saveStoreLog(payload: { event: string, flag: number }): void {
  if (LoginTokenStore.getLoginStatus())
    requestV3({ url: '/api/store/v1/log/save', method: 'POST', payload, ignoreDefaultErrorToast: true }).catch(() => {})
}
