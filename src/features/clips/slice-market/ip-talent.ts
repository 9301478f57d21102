import type { Read } from '@/core/requests/answer'
import { formatWanCount, UNKNOWN } from '@/core/figures/numbers'
import { flag, listOf, number, orNone, patchOf, record, text } from '@/core/requests/answer'

/** A partner streamer (IP), whose live sessions slicers may cut clips from. */
const talent = record({
  author_id: text,
  author_info: patchOf({ avatar: text, nickname: text, follower_count: number, author_id: orNone(text) }),
  master_author_id: orNone(text),
  /** 1: takes applications; 2: not now. */
  is_open: number,
  /** 1: applications start at once; else there is a waiting list. */
  open_apply_type: number,
  /** 2: accepts no enterprise accounts. */
  appoint_company_bind: number,
  /** The slicer has to bind a UID. */
  appoint_uid_bind: flag,
  master_author_title_label: listOf(record({ master_author_title_label_name: text })),
  tag_list: listOf(text),
  /** Both in hundredths of a percent. */
  koc_sharing_ratio: number,
  product_avg_commission: number,
  /** In ten thousands of yuan. */
  gmv_30: number,
  live_count: number,
  introduction: text,
  product_preview_loaded: flag,
  product_preview_list: listOf(record({ cover: text })),
  on_sale_product_cnt: number,
})
/** The number of free places for slicers; missing when they aren't counted. */
const places = patchOf({ remaining_authorization_count: number })

export const ipTalent = (value: unknown) => ({ ...talent(value), ...places(value) })
export type IpTalent = Read<typeof ipTalent>

/** The streamer's id in applications; lists may use another one. */
export const ipIdOf = ({ master_author_id, author_info, author_id }: IpTalent): string => master_author_id || author_info.author_id || author_id

/** Why the streamer can't be chosen now; empty when they can. A place kept for the applicant counts as free. */
export function closedReason({ author_id, is_open, remaining_authorization_count: left = 1 }: IpTalent, keptFor = ''): string {
  if (is_open === 2)
    return '达人暂未开放'
  return left <= 0 && author_id !== keptFor ? '达人开放名额已满' : ''
}
export const takesNoEnterprise = ({ appoint_company_bind: rule }: Pick<IpTalent, 'appoint_company_bind'>): boolean => rule === 2
export const shareText = (hundredths: number): string => Number.isNaN(hundredths) ? UNKNOWN : `${hundredths / 100}%`
export const followersText = ({ follower_count = 0 }: { follower_count?: number } = {}): string => `粉丝 ${formatWanCount(follower_count)}`
