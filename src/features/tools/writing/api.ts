import type { Read, Reader } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import { fields, flag, key, listOf, number, optional, orNone, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { toolFailReason } from '../shared/tool-tracking'

const TOOLS = '/api/creative_assistant/v1/tools/'

// --- How often a tool may still be used -------------------------------------------------------

/** A tool's name for counting its uses. */
export type ToolQuotaKey
  = | 'ai_writing' | 'attractive' | 'live_script' | 'delivery_copy' | 'video_storyboard' | 'video_diagnosis'
    | 'popular_title' | 'hot_notes' | 'official_account_title' | 'official_account_article' | 'toutiao_article'
    | 'ai_extension' | 'ai_continuation' | 'ai_simplification' | 'novel_creation'

/** Invalid and negative numbers count as 0. */
const count: Reader<number> = value => Math.max(Number(value) || 0, 0)
const quota: Reader<{ free: number, packaged: number, hasShared: boolean }> = (answer) => {
  const { free_remaining_num, current_usage_num, package_remaining_num, sharing_num } = patchOf({
    free_remaining_num: count,
    current_usage_num: count,
    package_remaining_num: count,
    sharing_num: count,
  })(answer)
  return { free: free_remaining_num ?? current_usage_num ?? 0, packaged: package_remaining_num ?? 0, hasShared: !!sharing_num }
}
export type ToolUsageQuota = Read<typeof quota>

export const getToolUsageTotal = (source: ToolQuotaKey) =>
  requestV3({ url: `${TOOLS}usage_total`, method: 'POST', payload: { source }, read: quota })

/** Sharing a tool gives one more use a day. */
export const recordToolUsageReward = (source: ToolQuotaKey) =>
  requestV3({ url: `${TOOLS}usage`, method: 'POST', payload: { source, operation: 'sharing' } })

export const exchangeToolUsagePackage = (tier: number) =>
  requestV3({ url: `${TOOLS}exchange_package`, method: 'POST', payload: { tier }, ignoreDefaultErrorToast: true })

// --- Written texts ----------------------------------------------------------------------------

/** A tool's number for writing and storing texts. */
export enum AiResultSource {
  CatchingTitle = 1,
  Rewrite = 2,
  LiveScript = 3,
  GoodsText = 4,
  VideoStoryboard = 5,
  XhsHotTitle = 6,
  XhsPopularNotes = 7,
  NovelWriting = 9,
  OfficialAccountsTitle = 10,
  OfficialAccountsArticle = 11,
  TouTiaoArticle = 12,
  Expand = 13,
  ContinueWrite = 14,
  Shorten = 15,
  VideoDiagnosis = 17,
}

const generation = patchOf({
  id: key,
  original_text: text,
  /** The format depends on the tool. */
  gpt_text: text,
  product_id: orNone(text),
  product_title: text,
  product_image: text,
  /** Cents. */
  product_price: number,
  /** Unix seconds. */
  created_at: number,
  updated_at: number,
  /** The source of the original text. */
  type: number,
  video_title: text,
})
export type AiGenerationRecord = Read<typeof generation>
const detail = record({ detail: generation })

export interface AiGenerateRequest {
  content: string
  source: AiResultSource
  /** The user's wishes for the result. */
  content_ext?: string
  product_id?: string
}

/** The whole text comes in one answer. */
export const generateAiText = (payload: AiGenerateRequest, onTask?: OnTask) =>
  requestV3({ url: `${TOOLS}dialog_extract_generate`, method: 'POST', payload, ignoreDefaultErrorToast: true, read: detail }, onTask)

/** Writes a stored text again. */
export const regenerateAiText = (payload: AiGenerateRequest & { id: string | number }, onTask?: OnTask) =>
  requestV3({ url: `${TOOLS}dialog_extract_reset`, method: 'POST', payload, ignoreDefaultErrorToast: true, read: detail }, onTask)

export const getAiGeneration = (id: string) =>
  requestV3({ url: `${TOOLS}dialog_extract_info`, payload: { id }, ignoreDefaultErrorToast: true, read: detail }).then(({ detail }) => detail)

/** The newest thirty. */
export const listAiGenerations = (source: AiResultSource) =>
  requestV3({ url: `${TOOLS}dialog_extract_list`, payload: { page: 1, page_size: 30, source }, read: record({ list: listOf(generation) }) })

export const hasReachedUsageLimit = (failure: unknown): boolean => toolFailReason(failure) === 'CONTENT_USAGE_LIMIT'

/** The spoken text of a video, extracted by the text mini-program. */
export const getExtractedText = (id: string) => requestV3({
  url: `${TOOLS}video_extract_detail`,
  method: 'POST',
  payload: { id },
  read: record({ detail: record({ dialog: text }) }),
}).then(({ detail }) => detail.dialog)

/** Saves the text as the user has edited it. */
export const saveGeneratedText = (payload: { id: string | number, content: string }) =>
  requestV3({ url: `${TOOLS}dialog_extract_update`, method: 'POST', payload })

/** The product of a stored text, with the data of the selection library. */
const writtenGoods = patchOf({
  product_id: orNone(text),
  cover: text,
  title: text,
  /** Cents. */
  show_price: number,
  order_num_7d: number,
  /** Empty for goods that the library doesn't have. */
  activity_goods_id: orNone(text),
  /** Percent. */
  commission_rate: number,
  /** Cents. */
  commission_amount: number,
  shop_name: text,
  shop_logo: text,
  /** In hundredths. */
  experience_score: number,
  in_cart: flag,
  is_sample: flag,
  sample_info: optional(fields),
  channel: orNone(text),
})
/** `whole` is the raw record, for the page that requests samples. */
const readGoods = (value: unknown) => ({ ...writtenGoods(value), whole: fields(value) })
export type WrittenGoodsInfo = Read<typeof readGoods>
export const getWrittenGoods = (id: string | number) => requestV3({
  url: `${TOOLS}dialog_extract_info`,
  payload: { id },
  ignoreDefaultErrorToast: true,
  read: record({ product_info: optional(readGoods) }),
}).then(({ product_info }) => product_info)
