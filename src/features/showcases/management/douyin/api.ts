import type { Read } from '@/core/requests/answer'
import { key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const service = '/api/store/v1/store'

/** A product in the showcase of one account. */
export interface ShowcaseProductId { author_id: string | number, product_id: string | number }

/** Has the back end synchronise the showcases with Douyin. */
export const refreshShowcases = (payload: { author_id: (string | number)[] }) =>
  requestV3({ url: `${service}/update`, method: 'POST', payload, ignoreDefaultErrorToast: true })

/** Starts a showcase task. */
export const removeShowcaseProducts = (payload: { item: ShowcaseProductId[] }) =>
  requestV3({ url: `${service}/remove`, method: 'POST', payload, ignoreDefaultErrorToast: true, read: record({ task_id: text }) })

/** After this their commissions may be reduced again. */
export const closeHighCommissionKeep = (payload: { items: ShowcaseProductId[] }) =>
  requestV3({ url: `${service}/close_high_commission_keep`, method: 'POST', payload, ignoreDefaultErrorToast: true })

/** A coming commission cut; rates in hundredths of a percent, empty when unknown. */
const commissionCut = record({ effect_time: text, cur_commission_rate: text, apply_commission_rate: text, commission_reduce_goods: number })
export const getCommissionCut = (payload: ShowcaseProductId) =>
  requestV3({ url: `${service}/commission_reduce_detail`, payload, ignoreDefaultErrorToast: true, read: commissionCut })

/** Whether the user upgrades by hand so often that the automatic upgrade should be offered. */
export const getAutoUpgradeGuide = () => requestV3({
  url: `${service}/manual_commission_auto_guide`,
  ignoreDefaultErrorToast: true,
  read: record({ show: value => value === true, manual_commission_count: number }),
})

// --- The white list: products that no upgrade touches ------------------------------------------

/** `fail_reason` comes as a text or as a list of them. */
const reasons = (value: unknown) => (Array.isArray(value) ? value : [value]).map(text).filter(Boolean).join('；')

export const addToWhiteList = ({ author_id, product_id }: ShowcaseProductId) => requestV3({
  url: `${service}/add_white_list_product`,
  method: 'POST',
  payload: { author_id: [author_id], product_id: String(product_id) },
  ignoreDefaultErrorToast: true,
  read: record({ success_num: number, fail_reason: reasons }),
})

/** The back end answers before the work is finished. */
export const addAllToWhiteList = (payload: { items: ShowcaseProductId[] }) =>
  requestV3({ url: `${service}/batch_add_white_list_product`, method: 'POST', payload, ignoreDefaultErrorToast: true })

const whiteListProduct = record({
  white_list_id: key,
  product: patchOf({ product_id: text, title: text, cover: text, price: number, activity_goods_id: text }),
  /** Hundredths of a percent; this field is used first, when it was sent. */
  cos_ratio: optional(number),
  commission_rate: number,
  /** 1 added by hand, 2 added automatically. */
  operate_type: number,
  sales: patchOf({ order_cnt_30d: text }),
  author: patchOf({ avatar: text, nickname: text }),
})
export type WhiteListProduct = Read<typeof whiteListProduct>

export const listWhiteList = (payload: { author_id: (string | number)[], query: string, cursor: string, page_size: number }) => requestV3({
  url: `${service}/white_list_product_list`,
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(whiteListProduct), next_cursor: text }),
})

export const removeFromWhiteList = (payload: { id: (string | number)[], allow_auto_whitelist: boolean }) =>
  requestV3({ url: `${service}/delete_white_list_product`, method: 'POST', payload, ignoreDefaultErrorToast: true })

// --- Copying one showcase into others ----------------------------------------------------------

export const countSyncable = (payload: { author_id: string | number }) =>
  requestV3({ url: `${service}/sync_author_store_count`, payload, ignoreDefaultErrorToast: true, read: record({ cnt: number }) })

/** Starts a showcase task that copies the products missing in the targets. */
export const syncShowcase = (payload: { origin_author_id: string | number, target_author_id: (string | number)[] }) =>
  requestV3({ url: `${service}/sync_author_store`, method: 'POST', payload, read: record({ task_id: text }) })

// --- Idle products ----------------------------------------------------------------------------

const first = (...values: unknown[]) => values.find(value => value !== undefined && value !== null && value !== '' && value !== 0 && value !== '0')
const parts = (value: unknown) => (typeof value === 'object' && value ? value : {}) as Record<string, unknown>

/** A product that the back end suggests to remove. The same values come under different field names. */
function suggestion(value: unknown) {
  const row = parts(value)
  const [product, author] = [parts(row.product), parts(row.author)]
  const authorisation = row.auth_status ?? row.authorization_status
  return {
    /** The id of the suggestion itself. */
    snapshotId: text(first(row.snapshot_id, row.snapshotId)),
    productId: text(first(product.product_id, row.product_id, row.id)),
    authorId: text(first(author.author_id, row.author_id)),
    title: text(first(product.title, row.title)),
    cover: text(first(product.cover, row.cover, row.product_img)),
    price: number(first(product.price, row.price)),
    /** Values above 100 are hundredths of a percent, others percent; the price follows the same rule. */
    rate: number(first(product.commission_rate, row.ad_cos_ratio, row.commission_rate, row.cos_ratio)),
    /** Unix seconds. */
    addedAt: number(first(row.store_created_at, row.created_at, row.add_time, row.create_time)),
    avatar: text(first(author.avatar, row.avatar)),
    nickname: text(first(author.nickname, row.nickname)),
    /** 0 and 2: the account's authorisation is broken. */
    authorisation: authorisation === undefined || authorisation === null ? 1 : number(authorisation),
    /** 0 and 1 waiting, 2 being removed, 3 removed, 4 failed; or a word with the same meaning. */
    status: text(first(row.clean_status, row.status, row.task_status)),
    reason: text(row.clean_reason),
    failure: text(first(row.failure_reason, row.fail_reason)),
  }
}
export type CleanSuggestion = ReturnType<typeof suggestion>

export const listCleanSuggestions = (payload: { author_id: string[], clean_reason: number, cursor: string, page_size: number }) => requestV3({
  url: `${service}/clean_suggest_products`,
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(suggestion), next_cursor: text }),
})
