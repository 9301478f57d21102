import type { Read, Reader } from '@/core/requests/answer'
import { fields, flag, listOf, number, patchOf, text } from '@/core/requests/answer'

/** A slicer's (KOC's) application: to publish clips of a partner streamer's (IP's) sessions on one Douyin account. */

// --- States that the back end sends as a number or a name -------------------------------------

/** The back end sends a number, or a name with a prefix, whose index in `names` is the number; -1: unknown. */
function toKocEnumIndex(value: unknown, prefix: string, names: readonly string[]): number {
  if (typeof value === 'string' && value.startsWith(prefix))
    return names.indexOf(value.slice(prefix.length))
  const read = Number(value)
  return Number.isFinite(read) ? read : -1
}

function enumeration<Name extends string>(prefix: string, ...names: Name[]) {
  return {
    numbers: Object.fromEntries(names.map((name, place) => [name, place])) as Record<Name, number>,
    read: (value: unknown) => toKocEnumIndex(value, prefix, names),
  }
}

const states = enumeration(
  'KOC_APPLICATION_STATE_',
  'UNSPECIFIED',
  'WAIT_COMBINED_AUDIT',
  'WAIT_BIND',
  'REJECTED',
  'BOUND',
  'UNBOUND',
  'WAIT_ACCOUNT_BIND',
  'WAIT_SETTLEMENT_BIND',
  'WAIT_UNBIND',
  'BIND_FAILED',
  'COOPERATED',
  'WAIT_CLEAR',
  'INTENT_CONFIRM',
  'IP_REVIEW',
  'FOUR_PIECE_EDIT',
  'FOUR_PIECE_REVIEW',
  'UID_BIND',
  'WAIT_SAMPLE_AUDIT',
  'WAIT_IP_MENTOR',
)
const actions = enumeration('KOC_CURRENT_ACTION_', 'UNSPECIFIED', 'WAIT', 'CONFIRM_INTENT', 'BIND_ACCOUNT', 'BIND_SETTLEMENT', 'EDIT_FOUR_PIECE', 'ENTER_WORKBENCH', 'IP_AUDIT', 'FOUR_PIECE_AUDIT', 'CONFIRM_UID', 'LIFECYCLE')
const reviewTypes = enumeration('KOC_REVIEW_TYPE_', 'UNSPECIFIED', 'COMBINED', 'IP', 'FOUR_PIECE', 'QUALIFICATION', 'SAMPLE')
const reviewResults = enumeration('KOC_REVIEW_RESULT_', 'UNSPECIFIED', 'APPROVED', 'REJECTED')
const sampleScores = enumeration('KOC_SAMPLE_SCORE_', 'UNSPECIFIED', 'EXCELLENT', 'GOOD', 'QUALIFIED')
const linkTypes = enumeration('KOC_MATERIAL_LINK_TYPE_', 'UNSPECIFIED', 'EXCEL', 'CLOUD_DRIVE')

export const KocApplicationState = states.numbers
export const KocReviewType = reviewTypes.numbers
export const KocReviewResult = reviewResults.numbers
export const KocMaterialLinkType = linkTypes.numbers

// --- The records ------------------------------------------------------------------------------

const person = patchOf({ avatar: text, nickname: text, follower_count: number })

/** The fields about an application's progress that both halves of the slice service send. */
export const applicationHistory = {
  /** The linked Douyin account. `is_expires3`: 1 = its authorisation has expired. */
  api_author_info: patchOf({ is_expires3: number, author_id: text }),
  site_info_id: text,
  /** The share of the commission, in hundredths of a percent. */
  koc_sharing_ratio: number,
  /** Unix seconds; 0: not yet. */
  created_at: number,
  bind_at: number,
  unbind_at: number,
  auth_at: number,
  bind_start_time: number,
  bind_end_time: number,
  remark: text,
  unbind_reason_text: text,
  bind_failure_reason_text: text,
}

const sentApplication = patchOf({
  ...applicationHistory,
  application_id: text,
  /** 1: accounts are bound in the app; 2: by others. */
  auth_type: number,
  /** The applicant's Douyin account … */
  author_id: text,
  author_info: person,
  /** … and the wanted IP; "0" or empty: none. */
  master_author_id: text,
  master_author_info: person,
  /** The mentor. */
  ip_admin_info: patchOf({ name: text, avatar: text }),
  /** The applicant hasn't been told of the mentor yet. */
  mentor_notice_pending: flag,
})
export const kocApplication = (value: unknown) => {
  const { state, current_action } = fields(value)
  return { ...sentApplication(value), state: states.read(state), current_action: actions.read(current_action) }
}
export type KocApplication = Read<typeof kocApplication>

/** Reads only the numbers that were sent; missing ones stay missing. */
const numbersIn = (readers: Record<string, (value: unknown) => number>): Reader<Record<string, number>> => (value) => {
  const sent = fields(value)
  return Object.fromEntries(Object.entries(readers).filter(([name]) => name in sent).map(([name, read]) => [name, read(sent[name])]))
}
const reviewNumbers = numbersIn({ type: reviewTypes.read, result: reviewResults.read, score: sampleScores.read })
const review = (value: unknown) => ({
  ...patchOf({ reason_codes: listOf(text), remark: text })(value),
  ...reviewNumbers(value) as { type?: number, result?: number, score?: number },
})
export type KocReview = Read<typeof review>

const material = (value: unknown) => ({
  /** `material_url`: an Excel file, or a folder in a cloud drive. */
  ...patchOf({ material_url: text, note: text })(value),
  ...numbersIn({ link_type: linkTypes.read })(value) as { link_type?: number },
})
export type KocFourPieceMaterial = Read<typeof material>

export const kocApplicationDetail = patchOf({ application: kocApplication, latest_reviews: listOf(review), material })
export type KocApplicationDetail = Read<typeof kocApplicationDetail>

/** Why a review ended with a refusal. */
export const reviewReason = ({ reason_codes = [], remark = '' }: KocReview): string => reason_codes.join('、') || remark

/** An author's id; empty for "0", which means none. */
export const realAuthorId = (id = ''): string => id === '0' ? '' : id
