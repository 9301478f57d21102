import type { Read } from '@/core/requests/answer'
import { key, listOf, neededText, number, orNone, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Kuaishou goods: the selection, the cart, and adding goods to the accounts' shelves. */
const service = '/api/kuaishou_product_channel/v1'

const shown = patchOf({
  product_id: key,
  goods_id: key,
  activity_type: number,
  title: text,
  cover: text,
  /** In cents, like `commission_amount`. */
  price: number,
  commission_amount: number,
  /** Hundredths of a percent. */
  commission_rate: number,
  shop_title: text,
  /** Hundredths of a point. */
  shop_score: number,
  sold_count_7d: number,
  /** The id of its entry in the selection cart; empty when it isn't in the cart. */
  cart_id: orNone(key),
})
const promotion = (value: unknown): string | number => key(value) || 0
const promotions = record({
  activity_id: promotion,
  /** The promotion before this one; 0 when there is none. */
  pre_activity_id: promotion,
})
/** Actions on goods need all ids of their promotions, even those that the back end left out because they are 0. */
export const kuaishouGoods = (value: unknown) => ({ ...shown(value), ...promotions(value) })
export type KuaishouPromotionGoods = Partial<Read<typeof kuaishouGoods>>
/** The ids that identify a product in its promotion. */
export type KuaishouGoodsIds = Pick<KuaishouPromotionGoods, 'activity_id' | 'product_id' | 'pre_activity_id'>

export const getKsPromotionList = (payload: object) =>
  requestV3({ url: `${service}/promotion/list`, payload, read: record({ list: listOf(kuaishouGoods), next_cursor: text }) })

export const getKsCategoryList = (payload: { level: number }) =>
  requestV3({ url: `${service}/category/list`, payload, read: record({ list: listOf(record({ channel_id: key, channel_name: text })) }) })

export const getKsShareToken = (payload: KuaishouGoodsIds) =>
  requestV3({ url: `${service}/promotion/share_token`, payload, ignoreDefaultErrorToast: true, read: record({ share_token: neededText }) })

export const reportKsGoodsEvent = (payload: { event_position: number, event_data: string }) =>
  requestV3({ url: `${service}/event/report`, method: 'POST', payload: { app_id: 1, event_id: 1, ...payload } })

// --- The selection cart -----------------------------------------------------------------------

/** `invalid`: counts only goods that can't be sold any more. */
export const getKsCartTotal = (payload: { invalid?: 1 } = {}) =>
  requestV3({ url: `${service}/cart/total`, payload, read: record({ total: number }) })

export const addKsCartGoods = (payload: KuaishouGoodsIds) =>
  requestV3({ url: `${service}/cart/add`, method: 'POST', payload, read: record({ cart_id: orNone(key) }) })

export const removeKsCartGoods = (payload: { id: (string | number)[] }) =>
  requestV3({ url: `${service}/cart/remove`, method: 'POST', payload })

// --- Shelves ----------------------------------------------------------------------------------

export interface KsPickItem extends KuaishouGoodsIds { kuaishou_uid?: string }

/** Starts a task that adds goods to the accounts' shelves. */
export const pickKsGoods = (payload: { item: KsPickItem[] }) =>
  requestV3({ url: `${service}/selection/pick`, method: 'POST', payload, ignoreDefaultErrorToast: true, read: record({ task_id: neededText }) })

/** `status` 2 means finished. */
const pickResult = record({ status: number, succeed_count: number, failed_count: number, created_at: text })
export type KsPickResult = Read<typeof pickResult>
export const getKsPickResult = (payload: { task_id: string }) =>
  requestV3({ url: `${service}/selection/pick_result`, payload, ignoreDefaultErrorToast: true, read: pickResult })
