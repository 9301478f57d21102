import type { Read } from '@/core/requests/answer'
import type { DouyinAccount } from '@/trade/accounts/accounts'
import { flag, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { accepted, requestLegacy, requestV3 } from '@/core/requests/request'
import { fetchSiteList } from '@/trade/accounts/accounts'
import { goodsWith } from '@/trade/goods/goods-record'

/** The back end doesn't know the account's homepage. */
export const lacksAuthor = ({ author_id }: DouyinAccount): boolean => !Number(author_id)
export const needsAuth = ({ auth_status }: DouyinAccount): boolean => auth_status === 2

export interface DouyinFilters {
  /** "-1": all; 1 authorised, 2 no longer, 3 lacks its homepage. */
  open_auth_status: string
  /** "-1": everybody's. */
  operation_user_id: string | number
  /** Empty: all. */
  label: string | number
  order_key: 'last_auth_time' | 'follower_count' | 'level'
  order_value?: 'desc'
  /** 1: only those with products that could earn more. */
  can_replace: 0 | 1
}

const sections = [
  'account_auth_status',
  'info_base',
  'info_other',
  'account_store_score',
  'account_store_replace',
  'account_base',
  'order_import_progress',
]

export const listDouyinAccounts = (query: DouyinFilters & { page: number, keywords: string }) =>
  fetchSiteList({ ...query, scope: sections.join() })

/** Which accounts meet the conditions for coins. */
export const fetchRebateAuthorFlags = (author_id: string[]) => requestV3({
  url: '/api/douyin_author_cooperation/v1/rebate/satisfy_rebate_author',
  method: 'POST',
  payload: { author_id },
  read: record({ list: listOf(record({ author_id: text, is_satisfy: flag })) }),
})

export const refreshDouyinInfo = (id: number) =>
  accepted(requestLegacy({ url: '/v1/site/update_dy_info', payload: { id } }))

/** Rates in hundredths of a percent; earnings in millionths of a yuan. */
const opportunity = goodsWith(patchOf({
  product: optional(patchOf({ product_id: text, title: text, cover: text, price: number, ad_cos_ratio: number })),
  cos_ratio: number,
  is_can_replace: flag,
  total_product: number,
  commission_diff_display_amount_micros: number,
}))
/** The product of an account's showcase that could gain most, and what all of them could. */
export type ShowcaseOpportunity = Read<typeof opportunity>

export const getReplaceAuthorDetail = (open_id: string) => requestV3({
  url: '/api/store/v1/store/get_replace_author_detail',
  method: 'POST',
  payload: { open_id },
  ignoreDefaultErrorToast: true,
  read: opportunity,
})
