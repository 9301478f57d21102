import type { Read, Reader } from '@/core/requests/answer'
import { fields, flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestLegacy, requestV2, requestV3 } from '@/core/requests/request'

const label = record({ id: number, name: text })
export type AccountLabel = Read<typeof label>
/** Some lists name no more than the labels' ids, in a text: these tell nobody anything. */
const labels: Reader<AccountLabel[]> = value => typeof value === 'string' ? [] : listOf(label)(value)

// --- Douyin -----------------------------------------------------------------------------------

const unmetTerms = record({ title: text, list: listOf(record({ title: text, reason: text })) })

const douyinAccount = patchOf({
  /** The linked account's id with the operator … */
  site_info_id: number,
  /** … under which some lists give it. */
  id: number,
  /** Douyin's id of the author; "0" or empty while it is missing. */
  author_id: text,
  open_id: text,
  douyin_uid: text,
  /** The address of the homepage, or a part of it. */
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
  /** Unix seconds; 0 has ended. */
  open_expires_in: number,
  /** 1 has ended. */
  is_expires3: number,
  /** Of the account's orders: 1 running, 2 running at the user's wish, 3 failed from … */
  import_status: number,
  retry_start_time: number,
  /** … to here, in Unix seconds. */
  retry_end_time: number,
  /** Showcase products that could earn more, by how much (millionths of a yuan) and how many coins. */
  total_product: number,
  commission_diff_display_amount_micros: number,
  estimate_rebate: number,
  /** Hundredths of a percent, in a period of Unix seconds; a start of 0 is no fee. */
  official_service_fee_rate: number,
  official_service_fee_period_start_at: number,
  official_service_fee_period_end_at: number,
  label: labels,
  /** The account is a slicer's, or is becoming one: how far, and who binds it (1 the user, 2 others). */
  is_koc: flag,
  koc_status: number,
  koc_auth_type: number,
  /** How many more streamers it may slice for. */
  quota_desc: text,
  /** Who operates the account. */
  user_id: number,
  user_nick: text,
  /** Why the account can't be chosen for samples. */
  error_sub_code: number,
  error_tips: value => unmetTerms(value || {}),
})
export type DouyinAccount = Read<typeof douyinAccount>
const douyinAccounts = listOf(douyinAccount)

/** With a `scope` each row comes as one record for every section of it: they make one account. */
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
  /** Sections with commas between them. */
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

/** `is_koc_list`: to choose slicers from. */
export const listJingxuanAccounts = (payload: { page: number, paginate?: number, open_auth_status?: number, word_type?: 'nick_name', can_replace?: 0 | 1, is_koc_list?: '1' }) => askV2({
  url: '/zevo/account/v1/jingxuan/account_list',
  payload,
  read: record({ list: douyinAccounts, total: number }),
})

/** The whole answer, refused or not. */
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

/** Accounts that have a showcase. Silent: who asks shows what became of it. */
export const getDouyinUidList = () => askV2({ url: '/zevo/v1/shopcase/douyin_uid_list', read: douyinAccounts })

/** Accounts that may ask for samples of these goods, each with why it may not. */
export const getCompassSampleSiteList = (payload: { type: 1, activity_goods_id: string, keywords?: string }) => askV2({
  url: '/zevo/v3/compass_sample_apply/get_site_list',
  payload,
  read: douyinAccounts,
})

const showcaseOwner: Reader<Omit<DouyinAccount, 'author_id'> & { author_id: string | number }> = value =>
  ({ ...douyinAccount(value), author_id: key(fields(value).author_id) })

/** The whole answer: accounts whose showcase products can be exchanged. */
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
/** Fetches the account's orders of these days once more. */
export const updateJingxuanCollectionData = (payload: Collection) =>
  requestLegacy({ url: '/api/v1/jingXuan/update_collection_data', method: 'POST', payload })

// --- Kuaishou ---------------------------------------------------------------------------------

const kuaishouAccount = patchOf({
  /** Several ids with commas, where one person has linked an account more than once. */
  id: text,
  site_info_id: text,
  kuaishou_uid: text,
  kuaishou_nickname: text,
  remark: text,
  avatar_url: text,
  /** May come as it is shown, "12.8w"; the next one is exact. */
  follower_count: number,
  follower_count_int: number,
  auth_status: number,
  auth_status_msg: text,
  /** A state, no time: 1 authorised, 2 no longer. */
  expires_in: number,
  user_id: number,
  user_name: text,
  label: labels,
})
export type KuaishouAccount = Read<typeof kuaishouAccount>

/** Pages by number and `total`, or by `cursor` and `next_cursor`. */
export const listKuaishouAccounts = (payload: object) => requestV3({
  url: '/api/kuaishou_account/v1/account/list',
  method: 'POST',
  payload,
  read: record({ list: listOf(kuaishouAccount), total: number, next_cursor: text }),
})

export const deleteKuaishouAccount = (payload: { ids: string[] }) =>
  requestV3({ url: '/api/kuaishou_account/v1/account/delete_account', method: 'POST', payload })

/** Fetches the accounts' orders between two Unix seconds once more. */
export const updateKuaishouAccountOrder = (payload: { ids: string[], start_time: number, end_time: number }) =>
  requestV3({ url: '/api/kuaishou_account/v1/account/update_account_order', method: 'POST', payload })

// --- Accounts that have to be authorised anew; `expires_in` in Unix seconds --------------------
// Pages ask by themselves: nobody hears when it fails.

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

/** `total_num`: of all WeChat accounts. */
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
