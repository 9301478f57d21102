import type { Reader } from '@/core/requests/answer'
import { fields, flag, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

// --- Douyin: the orders of an institution's accounts with the operator --------------------------

/** The page itself shows the errors. */
const askDouyin = <T>(path: string, payload: object, read: Reader<T>) => requestV3({
  url: `/api/douyin_institution_order/v1/author_cooperation_order/${path}`,
  method: 'POST',
  payload,
  read,
  ignoreDefaultErrorToast: true,
})

export interface DouyinQuery {
  /** 1 by payment, 2 by settlement. */
  time_type: 1 | 2
  /** "YYYY-MM-DD" in Beijing. */
  start_date: string
  end_date: string
  author_ids: string[]
  order_status: number
  page_size: 20
  view: 'orders' | 'products' | 'authors'
}

export const fetchDouyinSummary = (query: DouyinQuery) =>
  askDouyin('summary', query, record({ metrics: optional(fields) }))

const douyinOrder = record({
  order_id: optional(text),
  /** 1 paid, 2 refunded, 3 settled, 4 received. */
  order_status: number,
  pay_time: number,
  pay_amount: optional(text),
  commission_rate: optional(text),
  commission_amount: optional(text),
  coin: optional(record({ point: number })),
  product: optional(patchOf({ title: text, cover: text })),
  author: optional(patchOf({ nickname: text, avatar: text, authorization_status: text })),
})
export const fetchDouyinOrders = (query: DouyinQuery, cursor: string) => askDouyin('list', { ...query, pagination_type: 'cursor', cursor }, record({
  items: listOf(douyinOrder),
  next_cursor: text,
  has_more: flag,
  /** "no_authorization": the person has no authorised account. */
  empty_reason: text,
}))

export interface DouyinRankQuery extends DouyinQuery { page: number, sort_key: string, sort_direction: 'asc' | 'desc' }

const rankItem = record({
  group_id: optional(text),
  metrics: optional(fields),
  product: optional(patchOf({ product_id: text, title: text, cover: text, price: text })),
  author: optional(patchOf({ author_account_id: text, nickname: text, avatar: text, follower_count: text })),
})
export const fetchDouyinRank = (query: DouyinRankQuery) =>
  askDouyin(query.view === 'products' ? 'product_rank' : 'author_rank', query, record({ items: listOf(rankItem), total: number }))

export interface FieldConfig { show_fields: string[], data_show_style: string }
const fieldConfig = record({ show_fields: listOf(text), data_show_style: text })
export const fetchFieldConfig = (view: string) => askDouyin('field_config_get', { view }, fieldConfig)
export const saveFieldConfig = (view: string, config: FieldConfig) => askDouyin('field_config_save', { view, ...config }, fieldConfig)

// --- Kuaishou -----------------------------------------------------------------------------------

export interface KuaishouQuery {
  /** The first and the last second in ms; empty: all times. */
  dates: number[]
  date_type: 'pay_time' | 'settlement_time'
  order_status: number
  account_ids: string[]
}

/** A total is sent as a value or as a record with a `value`, in cents or hundredths of a percent. A missing one is 0. */
const total: Reader<string | number> = (given) => {
  const value = typeof given === 'object' && given ? fields(given).value : given
  return value === undefined || value === null || value === '' ? 0 : typeof value === 'number' ? value : text(value)
}
export const kuaishouOverview = record({
  order_sales: total,
  order_cnt: total,
  commission: total,
  valid_order_sales: total,
  valid_order_cnt: total,
  valid_commission: total,
  settlement_order_sales: total,
  settlement_order_cnt: total,
  settlement_commission: total,
  refund_order_sales: total,
  refund_order_cnt: total,
  refund_commission: total,
  refund_ratio: total,
  /** The back end sends at most one of these two. */
  sales_loss_ratio: total,
  refund_order_sales_rate: total,
})
export const fetchKuaishouOverview = (query: KuaishouQuery) => requestV3({
  url: '/api/kuaishou_order/v1/talent_cooperation_order/get_overview',
  method: 'POST',
  payload: query,
  read: kuaishouOverview,
})

/** The names of the fields depend on the source of the order. */
export const fetchKuaishouOrders = (query: KuaishouQuery, page: number) => requestV3({
  url: '/api/kuaishou_order/v1/talent_cooperation_order/get_list',
  method: 'POST',
  payload: { ...query, page, page_size: 20, order_key: query.date_type, order_value: 'desc' },
  read: record({ list: listOf(fields), total: number }),
})

const kuaishouAccount = patchOf({
  kuaishou_uid: text,
  kuaishou_uids: text,
  kuaishou_nickname: text,
  nickname: text,
  avatar_url: text,
  format_follower_count: text,
  follower_count: text,
  /** 1 authorised, 2 no longer; missing: authorised. */
  auth_status: number,
})
export const listKuaishouSimpleAccounts = (query: { page: number, page_size: number, word_q: string }) => requestV3({
  url: '/api/kuaishou_account/v1/account/simple_list',
  payload: { page_method: 2, word_type: '', ...query },
  read: record({ list: listOf(kuaishouAccount) }),
})
