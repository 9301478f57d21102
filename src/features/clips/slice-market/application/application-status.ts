import type { KocApplicationDetail } from '../applications/koc-application'
import { KocReviewResult, KocReviewType, reviewReason, KocApplicationState as State } from '../applications/koc-application'

/** Texts that tell the applicant what the application waits for. */
const headlines: [states: number[], title: string, line: string][] = [
  [[State.WAIT_COMBINED_AUDIT, State.WAIT_SAMPLE_AUDIT, State.WAIT_IP_MENTOR], '正在审核中', '请留意审核进度。'],
  [[State.INTENT_CONFIRM, State.IP_REVIEW], 'IP信息审核中', '新的意向 IP 已提交，请等待审核结果。'],
  [[State.FOUR_PIECE_REVIEW], '已提交四件套审核', '请等待审核结果。'],
  [[State.UID_BIND], '待 UID 绑定', '等待 UID 绑定确认'],
  [[State.COOPERATED], '已合作', '你已完成合作准备，可以开始使用工作台。'],
]

export function headlineOf(state: number, isRejected: boolean): { title: string, line: string } {
  if (isRejected)
    return { title: 'IP已驳回待修改', line: '' }
  const [, title = '', line = ''] = headlines.find(([states]) => states.includes(state)) ?? []
  return { title, line }
}

/** Why the application was refused by the wanted streamer; undefined when it wasn't. */
export function ipRejectionOf({ application, latest_reviews = [] }: KocApplicationDetail): { reason: string } | undefined {
  const review = latest_reviews.find(({ type }) => type === KocReviewType.IP)
  const isAsked = application?.state === State.INTENT_CONFIRM || application?.state === State.IP_REVIEW
  return isAsked && review?.result === KocReviewResult.REJECTED ? { reason: reviewReason(review) } : undefined
}

/** The wanted streamer can be changed until the application is reviewed. */
export const canEditIntent = (state: number): boolean => state === State.WAIT_COMBINED_AUDIT || state === State.WAIT_SAMPLE_AUDIT
