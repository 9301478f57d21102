import type { LooseRecord } from './web-records'
import type { Read, Reader } from '@/core/requests/answer'
import { fields, key, listOf, number, orNone, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Vouchers, which a promoter gets for a project (a code, a keyword or a registered account), and the works reported for them. */

const PROMOTE = '/api/monetize_traffic/v1/promote/'

/** Keeps the fields that aren't read, too: web platforms have many names for the same value, see `web-records.ts`. */
const withRest = <T extends object>(read: Reader<T>): Reader<T & LooseRecord> => value => ({ ...fields(value), ...read(value) })

export const readVoucher = withRest(record({
  record_id: key,
  /** The code or the keyword. */
  apply_code: text,
  promotion_type: number,
  apply_status: number,
  status: number,
  p_from: number,
  project: withRest(record({ id: key, name: text, icon: text, rtb_pid: orNone(text), vqr_shelf_at: orNone(text) })),
  account: withRest(record({ account_name: text, account_id: orNone(text), platform: orNone(text) })),
  /** Times are seconds or milliseconds. */
  created_at: orNone(text),
  review_at: orNone(text),
  expiration_date: orNone(text),
  /** Why it was refused. */
  remark: text,
  refill_count: number,
  /** The name of the book, or the link of the article. */
  push_content: text,
  author: text,
  book_id: orNone(text),
}))
export type PromotionVoucher = Read<typeof readVoucher>

const withoutEmpty = (filters: object) => Object.fromEntries(Object.entries(filters).filter(([, value]) => value))

interface VoucherQuery {
  cursor: string
  apply_status?: number
  vqr_pid?: string
  apply_code?: string
  /** 1: works were reported for it, 2: no works yet. */
  has_refill?: number
  /** When it was reviewed, in ms. */
  reviewed?: readonly [start: number, end: number]
}

export const getApplyCodeList = ({ cursor, reviewed, ...filters }: VoucherQuery) => requestV3({
  url: `${PROMOTE}get_apply_code_list`,
  method: 'POST',
  payload: {
    page_method: 1,
    page_size: 20,
    cursor,
    ...withoutEmpty(filters),
    ...reviewed && { time_type: 'review_at', time: reviewed },
  },
  read: record({ list: listOf(readVoucher), next_cursor: text }),
})

// --- Reported works ---------------------------------------------------------------------------

export const readMyRefill = record({
  record_id: key,
  record_source: text,
  apply_code: text,
  status: number,
  project: record({ name: text, icon: text }),
  platform: record({ platform_name: text }),
  account: record({ account_name: text }),
  refill_at: number,
  refill_link: text,
  p_from: number,
  fanqie_account_state: number,
})
export type MyRefill = Read<typeof readMyRefill>

/** Works of all projects. Times are unix seconds. */
export const listMyRefills = ({ cursor, ...filters }: { cursor: string, status?: number, vqr_pid?: string, keyword?: string, start_at?: number, end_at?: number }) => requestV3({
  url: `${PROMOTE}get_my_promotion_refill_list`,
  method: 'POST',
  payload: { cursor, page_size: 20, ...withoutEmpty(filters) },
  read: record({ list: listOf(readMyRefill), next_cursor: text }),
})

// --- The project ------------------------------------------------------------------------------

const projectDetail = record({
  project: record({ id: key, rtb_pid: text, p_from: number }),
  /** Unix seconds; empty: unknown. */
  vqr_shelf_at: orNone(text),
  promote_platform: listOf(number),
})
export type VoucherProject = Read<typeof projectDetail>

/** The fields of a project that the reporting pages need. */
export const getVoucherProject = (vqr_pid: string | number): Promise<VoucherProject> =>
  requestV3({ url: `${PROMOTE}get_project_detail`, method: 'POST', payload: { vqr_pid }, read: projectDetail })
