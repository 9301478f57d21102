import type { Read } from '@/core/requests/answer'
import { flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

const row = patchOf({
  id: key,
  company_id: key,
  agency_name: text,
  image: text,
  compress_image: text,
  /** An area code. */
  city: text,
  cat_list: listOf(record({ text })),
  /** How often the company was on a board. */
  rank_count: number,
  effect_num: text,
  /** What the company's profile shows. */
  show_site: number,
  burst_goods: number,
  /** "new", or the number of places gained since the day before. */
  is_change: text,
  is_self: flag,
})
export type RankBoardRow = Read<typeof row>

/** The back end sends the whole board at once. */
export const listBoard = (payload: { rank_type: number, rank_date: string, province?: string, categoryId?: string }) =>
  requestV2({ url: '/zevo/api/v1/rank/rank_list', payload, read: listOf(row) })

/** The place of the user's company, and the next step to improve it; `button` is empty when there is none. */
const self = patchOf({ image: text, text, button: text })
export type RankSelfInfo = Read<typeof self>
export const getOwnStanding = (payload: { rankType: number, rankDate: string }) =>
  requestV2({ url: '/zevo/api/applet/rank/rank_self', method: 'POST', payload, read: self })

export const getCompanyCategory = () =>
  requestV2({ url: '/zevo/api/applet/rank/get_company_category', ignoreDefaultErrorToast: true, read: record({ id: number }) })
    .then(({ data }) => data?.id ?? 0)
