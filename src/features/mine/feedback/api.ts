/*
 * Defines the feedback types and states, and the requests that list, read, create and change
 * feedback. Answers pass through one shared reader, which turns unknown codes into known ones and
 * drops media without an address, so pages get records of one shape. The default error toast is
 * off for these requests, so callers have to show failures themselves.
 */
import type { MediaItem } from './media'
import type { Read, Reader } from '@/core/requests/answer'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import advice from './icons/advice.svg'
import complaint from './icons/complaint.svg'
import experience from './icons/experience.svg'
import fault from './icons/fault.svg'
import other from './icons/other.svg'
import { readMedia } from './media'

export const feedbackTypes = [
  { id: 1, name: '产品建议', icon: advice },
  { id: 2, name: '功能异常', icon: fault },
  { id: 3, name: '体验问题', icon: experience },
  { id: 4, name: '投诉举报', icon: complaint },
  { id: 5, name: '其他', icon: other },
]

/** States of a feedback. The user may change it only while it is pending. */
export const PENDING = 1
export const DONE = 3

/**
 * Accepts numbers and numeric text: a status of '3' is read as 3. An unlisted code such as 7
 * becomes the first of the list, so the order of the codes matters.
 */
const codeAmong = (codes: number[]): Reader<number> => value => codes.includes(Number(value)) ? Number(value) : codes[0]!
/**
 * For each item readMedia gives a list of one, or an empty one without an address; flat() joins
 * these.
 */
const media: Reader<MediaItem[]> = value => listOf(readMedia)(value).flat()

const feedback = record({
  id: number,
  feedback_type: codeAmong(feedbackTypes.map(({ id }) => id)),
  content: text,
  /** For lists. */
  content_summary: text,
  contact_phone: text,
  media_list: media,
  status: codeAmong([PENDING, 2, DONE]),
  handle_result: text,
  /** Unix seconds. */
  created_at: number,
})
export type FeedbackRecord = Read<typeof feedback>

const ask = <T>(name: string, payload: object, read?: Reader<T>, method: 'GET' | 'POST' = 'POST') =>
  requestV3({ url: `/api/user/v1/feedback/${name}`, method, payload, ignoreDefaultErrorToast: true, read })

export const getFeedback = (id: number) => ask('detail', { id }, feedback, 'GET')
/**
 * The cursor for the next page is the `next_cursor` of the answer before.
 */
export const listFeedback = (cursor: string) =>
  ask('list', { cursor, page_size: 20 }, record({ list: listOf(feedback), next_cursor: text }))

interface FeedbackPayload {
  feedback_type: number
  content: string
  contact_phone: string
  media_list: { media_type: 1 | 2, url: string }[]
}
/** Creates a feedback when `id` is 0, else changes the one with this id. */
export const saveFeedback = (id: number, payload: FeedbackPayload) =>
  id ? ask('update', { id, ...payload }) : ask('create', payload)
