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
  /** How often it stood on a board. */
  rank_count: number,
  effect_num: text,
  /** What its profile shows. */
  show_site: number,
  burst_goods: number,
  /** "new", or the places won since the day before. */
  is_change: text,
  is_self: flag,
})
export type RankBoardRow = Read<typeof row>

/** A board comes as a whole. */
export const listBoard = (payload: { rank_type: number, rank_date: string, province?: string, categoryId?: string }) =>
  requestV2({ url: '/zevo/api/v1/rank/rank_list', payload, read: listOf(row) })

/** Where the viewer's company stands, and what would bring it on; `button` is empty when nothing would. */
const self = patchOf({ image: text, text, button: text })
export type RankSelfInfo = Read<typeof self>
export const getOwnStanding = (payload: { rankType: number, rankDate: string }) =>
  requestV2({ url: '/zevo/api/applet/rank/rank_self', method: 'POST', payload, read: self })

export const getCompanyCategory = () =>
  requestV2({ url: '/zevo/api/applet/rank/get_company_category', ignoreDefaultErrorToast: true, read: record({ id: number }) })
    .then(({ data }) => data?.id ?? 0)
