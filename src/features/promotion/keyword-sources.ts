import type { PromotionPlatform } from './codes'
import type { Read } from '@/core/requests/answer'
import { flag, listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { ProjectSource } from './codes'

/** The endpoints to apply for keywords and to report works published for them. */
interface KeywordSource {
  apply: string
  report: string
  /** The field that names the book of a group of keywords. */
  target: 'book_id' | 'book_link'
}

const sources: Partial<Record<number, KeywordSource>> = {
  [ProjectSource.FANQIE]: { apply: 'fanqie/apply_keyword', report: 'fanqie/submit_fanqie_refill', target: 'book_id' },
  [ProjectSource.ZHIHU]: { apply: 'qingfengyun/apply_keyword', report: 'qingfengyun/submit_refill', target: 'book_link' },
  [ProjectSource.QIMAO]: { apply: 'qimao/apply_keyword', report: 'qimao/submit_refill', target: 'book_id' },
}
/** Undefined for sources without keywords. */
export const keywordSource = (source: unknown): KeywordSource | undefined => sources[Number(source)]

export interface KeywordRequest {
  keywords: string[]
  book_id?: string
  book_link?: string
  /** 番茄: the kind of work. */
  alias_post_type?: number
}

const applied = record({ keyword_list: listOf(record({ keyword: text, is_success: flag, err_msg: text })) })
export type AppliedBook = Read<typeof applied>

/** The calling form shows the reason of a refusal itself. */
const post = <T>(path: string, payload: object, read: (value: unknown) => T) =>
  requestV3({ url: `/api/monetize_traffic/v1/${path}`, method: 'POST', payload, ignoreDefaultErrorToast: true, read })

/** Single keywords may be refused although the application went through. */
export const applyKeywords = ({ apply }: KeywordSource, payload: { vqr_pid: string | number, keyword_list: KeywordRequest[] }): Promise<AppliedBook[]> =>
  post(apply, payload, value => record({ book_list: listOf(applied) })(value).book_list)

export interface PublishedWork {
  refill_link: string
  platform: { platform_id: PromotionPlatform, platform_name: string, icon: string }
  /** Unix seconds; 0: unknown. */
  push_time: number
  account: { account_id: string, account_name: string, avatar: string, follower_count: number, douyin_uid: string, sec_uid: string, unique_id: string }
  material_type_id?: string | number
}

/** The two ids of 番茄 are those of the voucher. */
export const reportWorks = ({ report }: KeywordSource, payload: {
  vqr_pid: string | number
  keyword: string
  work_list: PublishedWork[]
  fanqie_keyword_id?: string
  fanqie_binding_version?: string
}): Promise<void> => post(report, payload, () => undefined)
