import type { Read, Reader } from '@/core/requests/answer'
import { fields, flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestLegacy, requestV2, requestV3 } from '@/core/requests/request'

const label = record({ id: number, name: text })
export type AccountLabel = Read<typeof label>
/** Some lists send only the labels' ids, as a text; these can't be shown. */
const labels: Reader<AccountLabel[]> = value => typeof value === 'string' ? [] : listOf(label)(value)

// --- Douyin -----------------------------------------------------------------------------------

const unmetTerms = record({ title: text, list: listOf(record({ title: text, reason: text })) })

const douyinAccount = patchOf({
  /** The operator's id of the linked account. */
  site_info_id: number,
  /** The same id, as some lists name it. */
  id: number,
  /** Douyin's id of the author; "0" or empty when it is missing. */
  author_id: text,
  open_id: text,
  douyin_uid: text,
  /** The address of the account's homepage, or a part of it. */
  sec_uid: text,
  douyin_unique_id: text,
  douyin_coop_code: text,
  account_restricted: text,
  nick_name: text,
  nickname: text,
  /** The company's own name for the account. */
  remark: text,
  avatar_url: text,
  level: number,
  follower_count: number,
  format_follower_count: text,
  format_aweme_count: text,
  /** 1 authorised, 2 no longer. */
  auth_status: number,
  /** Unix seconds; 0 means expired. */
  open_expires_in: number,
  /** 1 means expired. */
  is_expires3: number,
  /** The import of the account's orders: 1 running, 2 started by the user, 3 failed for the following period, in Unix seconds. */
  import_status: number,
  retry_start_time: number,
  retry_end_time: number,
  /** The number of showcase products that could earn more, with the possible gain in millionths of a yuan and in coins. */
  total_product: number,
  commission_diff_display_amount_micros: number,
  estimate_rebate: number,
  /** The service fee in hundredths of a percent, with its period in Unix seconds; a start of 0 means no fee. */
  official_service_fee_rate: number,
  official_service_fee_period_start_at: number,
  official_service_fee_period_end_at: number,
  label: labels,
  /**
   * Whether the account slices videos for streamers, or is becoming such an account: its progress, and who binds it (1
   * the user, 2 others).
   */
  is_koc: flag,
  koc_status: number,
  koc_auth_type: number,
  /** For how many more streamers the account may slice. */
  quota_desc: text,
  /** The user who operates the account. */
  user_id: number,
  user_nick: text,
  /** The reason why the account can't be chosen for samples. */
  error_sub_code: number,
  error_tips: value => unmetTerms(value || {}),
})
export type DouyinAccount = Read<typeof douyinAccount>
const douyinAccounts = listOf(douyinAccount)

/** With a `scope`, the account's data is split into one record for each section; this joins them. */
const sectionedAccount: Reader<DouyinAccount> = (value) => {
  const row = Object.entries(fields(value))
  const isSection = (given: unknown) => typeof given === 'object' && given !== null && !Array.isArray(given)
  return douyinAccount(Object.assign({}, ...row.map(([name, given]) => isSection(given) ? given : { [name]: given }) as object[]))
}

interface SiteQuery {
  page?: number
  paginate?: number
  page_method?: 1 | 2
  keywords?: string
  /** Sections, separated by commas. */
  scope?: string
  only_valid?: number
  open_auth_status?: string | number
  operation_user_id?: string | number
  label?: string | number
  order_key?: string
  order_value?: string
  can_replace?: 0 | 1
}
export const fetchSiteList = (payload: SiteQuery) => requestV2({
  url: '/zevo/v3/site_info/get_site_list',
  payload,
  read: record({ list: listOf(sectionedAccount), total: number }),
})

/** `is_koc_list`: only accounts that slice videos. */
export const listJingxuanAccounts = (payload: { page: number, paginate?: number, open_auth_status?: number, word_type?: 'nick_name', can_replace?: 0 | 1, is_koc_list?: '1' }) => askV2({
  url: '/zevo/account/v1/jingxuan/account_list',
  payload,
  read: record({ list: douyinAccounts, total: number }),
})

/** Returns the whole answer, even if the request was refused. */
export const getJingxuanAccountDetail = (siteInfoId: number | string) => requestV2({
  url: '/zevo/account/v1/jingxuan/account_detail',
  payload: { site_info_id: siteInfoId },
  ignoreDefaultErrorToast: true,
  read: douyinAccount,
})

export const getDouyinAccountList = (payload: { page: number, paginate: number, nick_name?: string, inst_author_filter?: number }) => requestV2({
  url: '/zevo/api/common/dy/get_account_list',
  payload,
  read: record({ data: douyinAccounts, current_page: number, next_page: Boolean }),
})

/** Accounts that have a showcase. Shows no message: the caller handles a failure. */
export const getDouyinUidList = () => askV2({ url: '/zevo/v1/shopcase/douyin_uid_list', read: douyinAccounts })

/** Accounts that may request samples of these goods; the others come with a reason. */
export const getCompassSampleSiteList = (payload: { type: 1, activity_goods_id: string, keywords?: string }) => askV2({
  url: '/zevo/v3/compass_sample_apply/get_site_list',
  payload,
  read: douyinAccounts,
})

const showcaseOwner: Reader<Omit<DouyinAccount, 'author_id'> & { author_id: string | number }> = value =>
  ({ ...douyinAccount(value), author_id: key(fields(value).author_id) })

/** Accounts whose showcase products can be exchanged. Returns the whole answer. */
export const getStoreReplaceSiteList = (payload: { keywords?: string } = {}) => requestV2({
  url: '/zevo/v3/store_replace/get_site_list',
  payload,
  ignoreDefaultErrorToast: true,
  read: listOf(showcaseOwner),
})

interface SliceSiteQuery {
  have_bound?: 1
  keywords?: string
  master_author_id?: string | number
  is_bind?: 1
  page_method?: 2
  page?: number
  page_size?: number
  word_type?: string
  word_q?: string
}
/** Accounts that can publish clips of live streams. */
export const getSliceSiteList = (payload: SliceSiteQuery) =>
  requestV2({ url: '/zevo/v1/slice/get_site_list', payload, read: douyinAccounts })

export const deleteDouyinAccount = ({ site_id, check }: { site_id: number | string, check?: number }) => requestLegacy({
  url: '/applet/personal/deleteDou',
  method: 'POST',
  payload: { site_id: Number(site_id), check },
})

interface Collection {
  site_id: number
  /** "YYYY-MM-DD" */
  start_time: string
  end_time: string
  type: 'pay_time'
  status: 0
  get_status: 1
  radio: 1
}
/** Imports the account's orders of these days again. */
export const updateJingxuanCollectionData = (payload: Collection) =>
  requestLegacy({ url: '/api/v1/jingXuan/update_collection_data', method: 'POST', payload })

// --- Kuaishou ---------------------------------------------------------------------------------

const kuaishouAccount = patchOf({
  /** Several ids, separated by commas, if one user has linked the account more than once. */
  id: text,
  site_info_id: text,
  kuaishou_uid: text,
  kuaishou_nickname: text,
  remark: text,
  avatar_url: text,
  /** May be a formatted number, such as "12.8w"; the next field is exact. */
  follower_count: number,
  follower_count_int: number,
  auth_status: number,
  auth_status_msg: text,
  /** Despite its name a state: 1 authorised, 2 no longer. */
  expires_in: number,
  user_id: number,
  user_name: text,
  label: labels,
})
export type KuaishouAccount = Read<typeof kuaishouAccount>

/**
 * Paged by number and `total`, or by `cursor` and `next_cursor`. By number, leave `next_cursor` out of what `usePagedList`
 * gets: it is empty, which means the end.
 */
export const listKuaishouAccounts = (payload: object) => requestV3({
  url: '/api/kuaishou_account/v1/account/list',
  method: 'POST',
  payload,
  read: record({ list: listOf(kuaishouAccount), total: number, next_cursor: text }),
})

export const deleteKuaishouAccount = (payload: { ids: string[] }) =>
  requestV3({ url: '/api/kuaishou_account/v1/account/delete_account', method: 'POST', payload })

/** Imports the accounts' orders between two times, in Unix seconds, again. */
export const updateKuaishouAccountOrder = (payload: { ids: string[], start_time: number, end_time: number }) =>
  requestV3({ url: '/api/kuaishou_account/v1/account/update_account_order', method: 'POST', payload })

// --- Expired authorisations; `expires_in` is in Unix seconds ----------------------------------
// These are automatic requests, so a failure shows no message.

export const fetchAccountException = (payload: { platform: number }) => askV2({
  url: '/zevo/account/v2/account_exception',
  payload,
  read: listOf(record({ expires_in: number, name: text, avatar_url: text, format_follower_count: text })),
})

export const getKuaishouAuthExpire = () => requestV3({
  url: '/api/kuaishou_account/v1/account/auth_expire',
  ignoreDefaultErrorToast: true,
  read: record({ expire_num: number, expire_list: listOf(record({ expires_in: number, nick_name: text })) }),
})

/** `total_num` counts all WeChat accounts. */
export const getWeixinAuthExpire = () => requestV3({
  url: '/api/weixin_talent_saas/v1/account/auth_expire',
  ignoreDefaultErrorToast: true,
  read: record({ total_num: number, expire_num: number, expire_list: listOf(record({ expires_in: number, avatar: text, nickname: text })) }),
})

// ----------------------------------------------------------------------------------------------

const ACCOUNT_LABELS = 8

/** The labels that a company gives its accounts. */
export const getAttributeLabel = (pid = ACCOUNT_LABELS) =>
  requestLegacy({ url: '/v1/attribute/label', payload: { pid }, read: listOf(label) })
