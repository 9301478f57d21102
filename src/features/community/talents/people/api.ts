import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

const ask = <Row>(name: string, payload: object, read: (value: unknown) => Row) =>
  requestV2({ url: `/zevo/api/${name}`, method: 'POST', payload, read })

// --- Companies by what they sell and where ------------------------------------------------------

const labelled = patchOf({
  company_id: key,
  image: text,
  name: text,
  /** The accounts and goods on the company's profile; only their number is used. */
  site: listOf(() => true),
  burst: listOf(() => true),
  city: key,
  category: listOf(record({ name: text })),
  rank_num: number,
  visit_num: number,
})
export type LabelUserRow = Read<typeof labelled>

/** -1 stands for all. */
export interface LabelUserFilters {
  has_burst_goods: 1 | -1
  has_talent_site: 1 | -1
  cat: number
  city: number
  order_key: string
}
export const listLabelledUsers = (filters: LabelUserFilters, page: number) => requestV2({
  url: '/zevo/api/v1/rank/label_user_list',
  payload: { agency_type: -1, expert_area: -1, page_method: 1, order_value: 'desc', ...filters, page, paginate: 15 },
  read: record({ list: listOf(labelled), has_more: flag }),
})

// --- Visitors and contacts --------------------------------------------------------------------

export const isOwnCompany = async (company_id: string | number) =>
  (await ask('applet/rank/check_user_info', { company_id }, record({ is_self: flag }))).is_self

const visitor = patchOf({
  company_id: key,
  image: text,
  agency_name: text,
  has_talent_site: number,
  has_burst_goods: number,
  burst_num: number,
  rank_num: number,
  visit_num: number,
  is_new: flag,
  created_at: text,
})
export type VisitorRow = Read<typeof visitor>

/** With `notice_status` 1, the user may see only the first row, and `notice_msg` says how to see the rest. */
const visitors = record({ data: listOf(visitor), next_page: flag, notice_status: number, notice_msg: text })

export const checkVisitorRecord = (payload: { orderBy: string, companyId: string | number, page: number, paginate: number }) =>
  ask('v1/rank/check_visitor_record', payload, visitors)
/** `listType` 1: companies that the user's company contacted; 2: companies that contacted it. */
export const getContactList = (payload: { orderBy: string, page: number, paginate: number, listType: 1 | 2 }) =>
  ask('v1/rank/get_contact_list', payload, visitors)

// --- When a company stood on a board ----------------------------------------------------------

export const getRankTotal = (company_id: string | number) => ask('v1/rank/my_rank_list_total', { company_id }, patchOf({
  image: text,
  name: text,
  city: key,
  total_num: number,
  days: number,
  /** The company's best place. */
  min_num: number,
}))

export const getMyRankList = (payload: { company_id: string | number, rankType: number, page: number, paginate: number }) =>
  ask('applet/rank/my_rank_list', payload, record({ data: listOf(record({ rank_type_name: text, rank_date: text, rank_number: text })), next_page: flag }))
