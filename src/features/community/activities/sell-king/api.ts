import type { Read } from '@/core/requests/answer'
import { amount, fields, flag, key, listOf, neededText, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { Refused } from '@/core/requests/refusal'
import { rawRequest } from '@/core/requests/request'
import { merchantApiBase } from '@/settings'
import { askMerchant } from '@/trade/community/ask-merchant'

/** The state of the user's sign-up to a contest. */
const signInfo = patchOf({ id: number, sign_info: patchOf({ sign_status: number }) })
export const getSignInfo = async (id: string | number) => (await askMerchant('sign_info', signInfo, { id })).data

const rankRow = patchOf({
  /** The place in the ranking, or a text that there is none. */
  rank: text,
  author: patchOf({ avatar: text, nickname: text }),
  /** In cents. Fields with `inc_` hold the increase over the period before. */
  pay_gmv_finished: number,
  inc_pay_gmv_finished: number,
  pay_gmv: number,
  compare_pay_gmv: number,
  order_num_finished: number,
  estimate_cash_money: number,
  estimate_launch_money: number,
  /** Goods as a reward, and their value in cents. */
  matter_award: text,
  matter_money: number,
  point_award: number,
  award_result: optional(patchOf({ status: number, desc: text })),
})
export type SellKingRankRow = Read<typeof rankRow>

/** The best accounts of a ranking, and the user's own accounts in it. */
const ranking = record({
  info: patchOf({ quota_type: number, quota_basic: optional(patchOf({ threshold: number })) }),
  rank: listOf(rankRow),
  my_progress: listOf(rankRow),
})
export type SellKingRanking = Read<typeof ranking>
export const getRanking = async (quota_id: number) =>
  (await askMerchant('activity_quota_rank', ranking, { quota_id, page: 1, paginate: 10, page_method: 2 })).data

export const getGoodsBanner = async (platform_id: string) =>
  (await askMerchant('product_list_banner', listOf(patchOf({ images: text })), { platform_id }, { ignoreDefaultErrorToast: true })).data[0]?.images ?? ''

// --- Signing up -------------------------------------------------------------------------------

const author = patchOf({
  /** 0 when the account's home page isn't known. */
  id: key,
  nick_name: text,
  avatar_url: text,
  level: number,
  follower_count: number,
  can_apply: flag,
  /** With 3 and 4, `quota_desc` says why the account can't take part. */
  reason: number,
  quota_desc: text,
  /** Unix seconds. */
  open_expires_in: number,
})
export type SellKingAuthor = Read<typeof author>
export const listAuthors = async (platform_id: number, keywords: string) =>
  (await askMerchant('author_list', record({ rows: listOf(author) }), { platform_id, keywords })).data.rows

interface SignUp { platform_id: number, author_id: (string | number)[], push_admin_id: number }
const post = (path: string, payload: object) =>
  rawRequest({ url: `${merchantApiBase}/zentrova/v1/${path}`, method: 'POST', payload, ignoreDefaultErrorToast: true })

/** Code 0 means success. The back end may leave it out when it sends data. */
function verdict(answer: unknown) {
  const { code, data } = fields(answer)
  return { code: amount(neededText(code ?? (data && 0))), data }
}
const period = record({ inc_time: listOf(amount) })
/** Resolves with the period whose sales are checked, in Unix seconds; empty when the answer has no valid period. */
export async function signUp(payload: SignUp): Promise<number[]> {
  const answer = await post('activity_user/sign_up_for_activity', { ...payload, auto_next: false })
  const { code, data } = verdict(answer)
  if (code !== 0)
    throw new Refused(answer as { code: number })
  try {
    return period(data).inc_time
  }
  catch {
    return []
  }
}
export const reportSignUp = (payload: SignUp & { source: string, type: string }) => post('platform_author/platform_bury_point_do', { ...payload, min_type: 1 })
