import type { Read } from '@/core/requests/answer'
import { flag, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { given } from '@/features/clips/slices/api'
import { applicationHistory } from './applications/koc-application'
import { ipTalent } from './ip-talent'

/** Requests about streamers and slicers' accounts; requests about applications are in `applications/api.ts`. */
const root = '/api/slice/v1/author'

export interface IpAuthorQuery {
  page: number
  keyword?: string
  channel_id?: string
  promotion_slot_id?: string
  /** For the market … */
  is_show?: 1
  include_product_preview?: true
  /** … for the application form … */
  apply_page_show?: 1
  /** … or a single one, by id. */
  query_type?: 'author'
  q?: string
}
export const IP_PAGE = 100
export const listIpAuthors = (query: IpAuthorQuery) => requestV3({
  url: `${root}/ip_author_list`,
  payload: given({ order_key: 'sort_by', order_value: 'desc', page_method: 2, page_size: IP_PAGE, ...query }),
  read: record({ list: listOf(ipTalent), total: number }),
})

/** The slice service's data of Douyin accounts; without ids, of all of the user's accounts. */
export const listKocAuthors = (author_id: string[]) => requestV3({
  url: `${root}/get_koc_author_list`,
  method: 'POST',
  payload: { author_id },
  read: record({ list: listOf(record({ author_id: text, company_account: number })) }),
})

const author = patchOf({ nickname: text, unique_id: text, douyin_uid: text, avatar: text })
/** A `KocApplication` as the slice service's older half keeps it. */
const kocAuthorApply = patchOf({
  ...applicationHistory,
  id: text,
  state: number,
  phone: text,
  auth_type: number,
  /** 1: Douyin shows a share of 0 %, which has to be explained to the user. */
  settle_type: number,
  /** 1: the request has to be sent (again). */
  need_rebind_account: number,
  need_rebind_settlement: number,
  /** The IP, and the slicer's own account. */
  author_info: author,
  koc_author_info: author,
  /** The customer service contact that the applicant has added. */
  company_wechat_info: patchOf({ company_wechat_list: listOf(() => true) }),
})
export type KocAuthorApply = Read<typeof kocAuthorApply>

export const getKocAuthorApplyDetail = (id: string) =>
  requestV3({ url: `${root}/koc_author_apply_detail`, payload: { id }, read: patchOf({ item: kocAuthorApply }) })

/** All applications of the user, the latest change first. */
export const listKocAuthorApplies = () => requestV3({
  url: `${root}/koc_author_apply_list`,
  payload: { cursor: '', order_key: 'updated_at', order_value: 'desc' },
  read: record({ list: listOf(kocAuthorApply) }),
})

export const hasKocApply = () =>
  requestV3({ url: `${root}/has_koc_apply`, read: record({ has_koc_apply: flag }) })

/** Whether the company may use the composing area. */
export const hasComposeAccess = () =>
  requestV3({ url: '/api/slice/v1/compose_company/access', ignoreDefaultErrorToast: true, read: record({ enabled: value => value === true }) })
