/*
 * Fetches topics, the parts and details of one topic, and its goods, and passes the answers
 * through readers that give them a fixed shape. Exported types are derived from these readers or
 * from the requests' results, so changing a reader changes the types its users see. For a single
 * topic, the parts come from a request of their own, and the id of the chosen part then goes into
 * the query for the goods.
 */
import type { Read } from '@/core/requests/answer'
import { flag, listOf, patchOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { selectionGoods } from '@/trade/goods/selection'

/** Topics are goods that the operator has put together under a title. */
const service = '/zevo/v1/product_focus'

/**
 * Null and arrays also have the type 'object' in JavaScript, so both are excluded separately.
 */
const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !Array.isArray(value)

const topic = record({ id: text, title: text, sub_title: text, goods: listOf(selectionGoods) })
export type ProductTopic = Read<typeof topic>
/** Invalid entries are left out. */
const topics = (value: unknown) => listOf(entry => isRecord(entry) ? [topic(entry)] : [])(value).flat()

export const listTopicCategories = () =>
  requestV2({ url: `${service}/get_product_focus_cagetory_list`, read: listOf(record({ category_id: text, category_name: text })) })
export type ProductTopicCategory = Awaited<ReturnType<typeof listTopicCategories>>[number]

/**
 * This path is under v2, so it can't be built from `service`. An empty `title` is sent along when
 * no name is searched for.
 */
export const listTopics = (payload: { page: number, paginate: number, title: string, category_id: string }) =>
  requestV2({ url: '/zevo/v2/product_focus/get_product_focus_collection_list', payload, read: record({ list: topics }) })

// --- One topic --------------------------------------------------------------------------------

/** The parts of a topic. */
export const listTopicSplits = (product_focus_id: string) =>
  requestV2({ url: `${service}/get_product_focus_split_list`, payload: { product_focus_id }, read: listOf(record({ id: text, title: text })) })
export type ProductTopicSplit = Awaited<ReturnType<typeof listTopicSplits>>[number]

const topicInfo = patchOf({ title: text, banner: text, on_sale_at: text })
export type ProductTopicInfo = Read<typeof topicInfo>
export const getTopicInfo = (product_focus_id: string) =>
  requestV2({ url: `${service}/get_base_info`, payload: { product_focus_id, terminal: 'applet' }, read: topicInfo })

/**
 * A failed report doesn't bring up the default error toast, since the user didn't ask for anything
 * here.
 */
export const reportTopicView = (product_focus_id: string) =>
  requestV2({ url: `${service}/report_focus_view_record`, method: 'POST', payload: { product_focus_id }, ignoreDefaultErrorToast: true })

/** Whether the company gets, or can get, the coins that a topic's goods earn. */
const participation = record({ is_eligible: flag, is_joined: flag, can_confirm: flag })
export type RebateParticipation = Read<typeof participation>

export const listTopicGoods = (payload: object) => requestV2({
  url: `${service}/get_wechat_product_focus_product_list`,
  payload,
  read: record({
    list: listOf(selectionGoods),
    has_more: flag,
    is_rebate_pallet: flag,
    // A missing or null value is read like an empty record, so users of the answer needn't handle
    // null.
    rebate_participation: value => participation(value ?? {}),
  }),
})
