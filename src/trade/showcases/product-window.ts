import type { Read } from '@/core/requests/answer'
import { key, listOf, neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The product windows of WeChat Channels accounts. Goods are added and removed by tasks, which the store `showcaseWxTask` follows. */
const BASE = '/api/weixin_product_channel/v1/promotion'

/** Identifies a talent account. */
export interface WindowAccount { weixin_uid: string | number, opentalentid: string }

const windowAccount = record({
  opentalentid: text,
  talent_appid: text,
  nickname: text,
  avatar: text,
  /** Unix seconds. */
  last_auth_time: number,
  /** The window's authorisation: 1 valid, 2 and 3 expired, 4 never given. */
  auth_status: number,
  /** The talent's authorisation: 1 valid. */
  talent_auth_status: number,
})
export type WeixinWindowAccount = Read<typeof windowAccount>

/** Returns all accounts at once. */
export const listWeixinWindowAccounts = () => requestV3({
  url: '/api/weixin_talent_saas/v1/account/list_window_account',
  payload: { page_method: 1, cursor: '', page_size: 0 },
  read: record({ list: listOf(windowAccount), total: number }),
})

/** The source of the goods in a window. */
export enum WindowSource { OWN_SELECTION = 1, ELSEWHERE = 2 }

/** The number of goods from each source. */
export const getProductWindowTotal = (payload: { accounts: WindowAccount[], q: string }) => requestV3({
  url: `${BASE}/product_window_total`,
  method: 'POST',
  payload,
  read: record({ total: listOf(record({ status: number, count: number })) }),
})

const windowProduct = record({
  /** A `WindowSource`. For goods from elsewhere, the back end knows only the name. */
  status: number,
  title: text,
  cover: text,
  /** In cents, like `commission_amount`. */
  price: number,
  commission_amount: number,
  /** In millionths. */
  commission_rate: number,
  /** The account's name; `avatar` is the account's, too. */
  nickname: text,
  avatar: text,
  product_id: key,
  plan_id: key,
  sub_item_id: text,
  opentalentid: text,
  product_window_id: key,
})
export type WindowProduct = Read<typeof windowProduct>

interface WindowQuery {
  accounts: WindowAccount[]
  q: string
  status: WindowSource
  cursor: string
  /** 2: the back end first loads the data from the platform again. */
  refresh: 1 | 2
}
export const listProductWindow = (payload: WindowQuery) => requestV3({
  url: `${BASE}/product_window_list`,
  method: 'POST',
  payload,
  read: record({ list: listOf(windowProduct), next_cursor: text }),
})

const startedTask = record({ task_id: neededText })

export const removeProductWindow = (payload: { list: (WindowAccount & { product_id: string | number, product_window_id: string | number })[] }) =>
  requestV3({ url: `${BASE}/remove_product_window`, method: 'POST', payload, read: startedTask })

export const addProductWindow = (payload: { list: (WindowAccount & { product_id: string | number, product_link: string })[] }) =>
  requestV3({ url: `${BASE}/add_product_window`, method: 'POST', payload, ignoreDefaultErrorToast: true, read: startedTask })

/** `operation`: 1 added, 2 removed; `created_at` is in Unix seconds. */
export const windowTaskReport = { operation: number, failed_count: number, succeed_count: number, created_at: number }

/** `status`: 0 and 1 running, 2 finished. */
export const getProductWindowTaskResult = (payload: { taskId: string }) => requestV3({
  url: `${BASE}/get_operate_product_window_result`,
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ ...windowTaskReport, status: number }),
})

const windowItem = record({
  cover: text,
  title: text,
  avatar: text,
  nickname: text,
  operation: number,
  result: number,
  reason: text,
})
/** `result`: 0 running, 1 succeeded, 2 failed. */
export type WindowTaskItem = Read<typeof windowItem>

export const getProductWindowLog = (payload: { task_id: string, cursor: string, result: 1 | 2 }) => requestV3({
  url: `${BASE}/get_add_product_window_log`,
  payload,
  read: record({ list: listOf(windowItem), next_cursor: text }),
})
