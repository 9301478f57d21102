import type { Read } from '@/core/requests/answer'
import { fields, flag, listOf, neededText, number, optional, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { integer } from '@/phone/http'

const accountState = record({
  site_info_id: text,
  author_id: text,
  auth_status: optional(number),
  open_expires_in: optional(number),
  is_expires3: number,
})
export type AccountState = Read<typeof accountState>

/** The user's authorised Douyin accounts. */
export const getAllDouyinAccounts = () => requestV3({
  url: '/api/douyin_account/v1/account/all',
  method: 'POST',
  payload: { authorization_status: 1, account_type: 0 },
  ignoreDefaultErrorToast: true,
  // The answer is either the list itself or a record around it.
  read: value => listOf(accountState)(Array.isArray(value) ? value : fields(value).list),
})

export const getShowcaseCapacity = (authorIds: readonly string[]) => requestV3({
  url: '/api/store/v1/store/author_store_product_capacity',
  method: 'POST',
  payload: { author_id: authorIds.map(integer) },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ author_id: text, is_full: flag, total_product_count: number })) }),
})

/** The gain of adding a product again; amounts in millionths of a yuan. */
const gain = {
  /** False when the back end couldn't find out. */
  known: flag,
  has_higher_commission: flag,
  display_amount_known: flag,
  commission_diff_display_amount_micros: text,
}
const authorOpportunity = record({
  ...gain,
  author_id: text,
  site_info_id: text,
  upgrade_type: text,
  /** The number of orders for which the amount is given. */
  display_quantity: number,
})
export type AuthorOpportunity = Read<typeof authorOpportunity>
const opportunity = record({ ...gain, activity_goods_id: text, has_same_commission_reward: flag, author_list: listOf(authorOpportunity) })
/** A product that is in showcases already and could earn more there. */
export type SelectionUpgradeOpportunity = Read<typeof opportunity>

export const getSelectionUpgradeOpportunity = (payload: { activity_goods_id: string[], author_id: string[] }) => requestV3({
  url: '/api/store/v1/store/get_selection_upgrade_opportunity',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(opportunity) }),
})

/** Which authors earn coins on top of their commissions. */
export const fetchRebateAuthorFlags = (payload: { author_id: (string | number)[] }) => requestV3({
  url: '/api/douyin_author_cooperation/v1/rebate/satisfy_rebate_author',
  method: 'POST',
  payload,
  read: record({ list: listOf(record({ author_id: text, is_satisfy: flag })) }),
})

interface UrlProduct {
  /** The accounts whose showcases get the product. */
  site_info_id: number[]
  /** Also adds the product to the selection cart. */
  add_card: boolean
  url: string
}

/** Adds a product to showcases by its link. The task has the result. */
export const addShowcaseByUrl = (payload: UrlProduct) =>
  requestV3({ url: '/api/store/v1/store/url_add', method: 'POST', payload, ignoreDefaultErrorToast: true, read: record({ task_id: neededText }) })
