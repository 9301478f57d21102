/*
 * Turns an application into a card for the progress list and decides what the card says and
 * offers. progressCard merges the two records of an application with the result of reviewNews, and
 * the other functions read that merged card without changing it. Status, facts, reason and action
 * are each looked up by state, mostly in tables, so a new state has to be entered in the tables it
 * concerns. Review news has to be merged in before statusOf and reasonOf are called, since both
 * rely on it.
 */
import type { KocAuthorApply } from '../api'
import type { KocApplication, KocReview } from '../applications/koc-application'
import { formatUnixSeconds } from '@/core/figures/dates'
import { KocReviewResult, KocReviewType, realAuthorId, reviewReason, KocApplicationState as State } from '../applications/koc-application'
import { shareText } from '../ip-talent'

/**
 * These fields are spread last into a card, so an empty object changes nothing. reviewNews returns
 * just the other two; a failed load has to be reported by whoever loads the reviews.
 */
interface ReviewNews {
  review_rejected?: boolean
  review_load_failed?: boolean
  review_reason?: string
}

/** An application in the user's list, with data from both halves of the slice service. */
export const progressCard = (application: KocApplication, applies: KocAuthorApply[], news: ReviewNews = {}) => ({
  ...applies.find(({ id }) => id === application.application_id),
  ...application,
  /** The slicer's account, and the streamer. */
  koc_author_info: application.author_info,
  author_info: application.master_author_info,
  ...news,
})
export type ProgressCard = ReturnType<typeof progressCard>

// --- Reviews ----------------------------------------------------------------------------------

/** The type of review that belongs to a state. */
const reviewTypes: Record<number, number> = {
  [State.INTENT_CONFIRM]: KocReviewType.IP,
  [State.IP_REVIEW]: KocReviewType.IP,
  [State.FOUR_PIECE_EDIT]: KocReviewType.FOUR_PIECE,
  [State.FOUR_PIECE_REVIEW]: KocReviewType.FOUR_PIECE,
}
export const hasReview = (state: number): boolean => state in reviewTypes

export function reviewNews(state: number, reviews: KocReview[] = []): ReviewNews {
  // The first review of the matching type decides. If it isn't a refusal, a refusal further down
  // the list is ignored.
  const review = reviews.find(({ type }) => type === reviewTypes[state])
  // After a new submission the earlier refusal no longer counts.
  const isRejected = state !== State.FOUR_PIECE_REVIEW && review?.result === KocReviewResult.REJECTED
  // TypeScript accepts review as defined here because isRejected is a const that includes the
  // check of its result.
  return isRejected ? { review_rejected: true, review_reason: reviewReason(review) } : {}
}

// --- What a card says -------------------------------------------------------------------------

type Tone = 'grey' | 'orange' | 'blue' | 'red'
interface Status { label: string, tone?: Tone }

/**
 * Several states share these three objects, so a new label or tone here changes the cards of all
 * those states.
 */
const waiting: Status = { label: '待审核', tone: 'grey' }
const unbound: Status = { label: '待绑定', tone: 'orange' }
const bound: Status = { label: '已绑定', tone: 'blue' }
/**
 * Also serves as the list of known states: actionOf offers nothing for a state that is missing
 * here, and statusOf calls it 状态未知.
 */
const statuses: Record<number, Status> = {
  [State.WAIT_COMBINED_AUDIT]: waiting,
  [State.WAIT_BIND]: unbound,
  [State.REJECTED]: { label: '已驳回', tone: 'red' },
  [State.BOUND]: bound,
  [State.UNBOUND]: { label: '已解绑', tone: 'red' },
  [State.WAIT_ACCOUNT_BIND]: unbound,
  [State.WAIT_SETTLEMENT_BIND]: unbound,
  [State.WAIT_UNBIND]: { label: '待确认解绑', tone: 'orange' },
  [State.BIND_FAILED]: { label: '绑定失败', tone: 'red' },
  [State.COOPERATED]: { label: '已合作', tone: 'blue' },
  [State.WAIT_CLEAR]: bound,
  [State.INTENT_CONFIRM]: waiting,
  [State.IP_REVIEW]: waiting,
  [State.FOUR_PIECE_EDIT]: { label: '待提交四件套', tone: 'orange' },
  [State.FOUR_PIECE_REVIEW]: waiting,
  [State.UID_BIND]: { label: '待 UID 绑定', tone: 'orange' },
  [State.WAIT_SAMPLE_AUDIT]: waiting,
  [State.WAIT_IP_MENTOR]: waiting,
}

/**
 * A failed load comes first, because without the reviews the plain label of the state could hide a
 * refusal.
 */
export function statusOf({ state, review_rejected, review_load_failed }: ProgressCard): Status {
  if (review_load_failed)
    return { label: '审核信息加载失败', tone: 'orange' }
  return review_rejected ? { label: '驳回待修改', tone: 'orange' } : statuses[state] ?? { label: '状态未知' }
}

const BOUND_HERE = 1
const minute = (seconds?: number) => formatUnixSeconds(seconds, 'YYYY-MM-DD HH:mm') || '--'
const day = (seconds?: number) => formatUnixSeconds(seconds, 'YYYY.MM.DD')
/**
 * Just a missing ratio gives an empty text; a ratio of 0 still goes through shareText.
 */
const shareOf = ({ koc_sharing_ratio: ratio }: ProgressCard) => ratio === undefined ? '' : shareText(ratio)

interface Fact {
  label: string
  states: number[]
  text: (card: ProgressCard) => string
  note?: (card: ProgressCard) => string
  /** In these states the fact is shown only for accounts that were bound in the app. */
  boundHere?: number[]
}
/**
 * The order of this array is the order of the facts on the card.
 */
const facts: Fact[] = [
  { label: '申请时间', states: [State.WAIT_COMBINED_AUDIT, State.WAIT_BIND, State.WAIT_ACCOUNT_BIND, State.WAIT_SETTLEMENT_BIND, State.BIND_FAILED], text: card => minute(card.created_at) },
  { label: '绑定时间', states: [State.BOUND, State.WAIT_UNBIND, State.WAIT_CLEAR], text: card => minute(card.bind_at) },
  { label: '解绑时间', states: [State.UNBOUND], text: card => minute(card.unbind_at) },
  { label: '驳回时间', states: [State.REJECTED], text: card => minute(card.auth_at) },
  { label: '分成比例', states: [State.BOUND, State.UNBOUND, State.WAIT_UNBIND, State.BIND_FAILED, State.WAIT_CLEAR], text: card => shareOf(card) || '--', note: card => shareOf(card) && `（商品佣金的${shareOf(card)}）` },
  {
    label: '绑定期限',
    states: [State.BOUND, State.UNBOUND, State.WAIT_UNBIND, State.BIND_FAILED, State.WAIT_CLEAR],
    // A start of 0 counts as missing, just like undefined, and shows --.
    text: card => card.bind_start_time ? `${day(card.bind_start_time)} -- ${day(card.bind_end_time)}` : '--',
    boundHere: [State.BOUND, State.WAIT_CLEAR],
  },
]

/**
 * A fact without boundHere passes on its states alone. With auth_type 2, 绑定期限 is dropped in BOUND,
 * which its boundHere contains, but stays in WAIT_UNBIND, which it doesn't.
 */
export const factsOf = (card: ProgressCard): { label: string, text: string, note?: string }[] => facts
  .filter(({ states, boundHere }) => states.includes(card.state) && (!boundHere?.includes(card.state) || card.auth_type === BOUND_HERE))
  .map(({ label, text, note }) => ({ label, text: text(card), note: note?.(card) }))

type ReasonField = 'remark' | 'unbind_reason_text' | 'bind_failure_reason_text' | 'review_reason'
const endings: Record<number, [label: string, field: ReasonField]> = {
  [State.REJECTED]: ['驳回原因', 'remark'],
  [State.UNBOUND]: ['解绑原因', 'unbind_reason_text'],
  [State.BIND_FAILED]: ['失败原因', 'bind_failure_reason_text'],
}

/** Why the application has failed, or has to be changed. */
export function reasonOf(card: ProgressCard): string {
  // States without an ending of their own fall back to the review's reason. It is set together
  // with a refusal, so a card without one yields an empty text.
  const [label, field] = endings[card.state] ?? ['驳回原因', 'review_reason']
  return card[field] ? `${label}：${card[field]}` : ''
}

// --- What can be done -------------------------------------------------------------------------

/** Why the slicer's account can't be bound. */
export type AccountProblem = 'expired' | 'limited'
/**
 * Expiry is tested first and wins over a missing id. An author_id of '0' gives limited, and so
 * does a record with other fields but no id; {} and undefined give no problem.
 */
export function accountProblemOf({ api_author_info: account }: Pick<ProgressCard, 'api_author_info'>): AccountProblem | undefined {
  if (account?.is_expires3 === 1)
    return 'expired'
  // The back end may leave out an id of 0, but an empty record means that there is no account.
  return account && Object.keys(account).length && !realAuthorId(account.author_id) ? 'limited' : undefined
}

/** `follow`: the application has a page of its own; `service`: others bind the account. */
export type CardAction = 'follow' | 'repair' | 'service'
/**
 * The states in which the account still has to be bound; actionOf looks for account problems in
 * these alone.
 */
const binding: number[] = [State.WAIT_BIND, State.WAIT_ACCOUNT_BIND, State.WAIT_SETTLEMENT_BIND]
const settled: number[] = [State.REJECTED, State.BOUND, State.UNBOUND, State.WAIT_UNBIND, State.BIND_FAILED, State.WAIT_CLEAR]

/**
 * The order of the checks matters. Unknown and settled states leave first, then whatever isn't
 * about binding gets follow without a look at the account. Among the binding states a broken
 * account comes before the question of who binds it.
 */
export function actionOf(card: ProgressCard): CardAction | undefined {
  if (!(card.state in statuses) || settled.includes(card.state))
    return
  if (!binding.includes(card.state))
    return 'follow'
  if (accountProblemOf(card))
    return 'repair'
  // When others bind the account, the user can turn to the service in WAIT_BIND; in the other two
  // binding states there is nothing to do but wait.
  return card.auth_type === BOUND_HERE ? 'follow' : card.state === State.WAIT_BIND ? 'service' : undefined
}
