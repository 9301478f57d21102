import type { Read } from '@/core/requests/answer'
import { flag, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'
import { seedingMyTask, seedingTask } from './records'

/** Sent back exactly as the back end gave it. */
type Id = string | number

const url = (name: string) => `/zevo/recommend_task/v1/${name}`
const post = (name: string, payload: object) => ({ url: url(name), method: 'POST', payload } as const)

export interface TaskOrder { order_key: string, order_value: string }
export const listSeedingTasks = (payload: TaskOrder & { page: number, /** 1: only tasks with places left. */ query_signup: 0 | 1 }) =>
  requestV2({ url: url('list'), payload: { ...payload, page_method: 1, paginate: 10 }, read: record({ list: listOf(seedingTask), has_more: flag }) })

export const getSeedingTaskDetail = (task_id: string, isPreview: boolean) =>
  requestV2({ url: url('detail'), payload: { task_id, is_preview: Number(isPreview) }, read: seedingTask })

const author = patchOf({
  /** 0 when the account's home page isn't known. */
  author_id: text,
  site_info_id: number,
  nick_name: text,
  avatar_url: text,
  level: number,
  follower_count: number,
  open_expires_in: number,
  is_expires3: number,
  /** With level 2 or 3 the account can't take part. */
  sign: optional(patchOf({ level: number, title: text, content: text, quota_id: text })),
})
export type SeedingAuthorRow = Read<typeof author>
export const listSeedingAuthors = (task_id: string, query_q: string) =>
  requestV2({ url: url('get_author_list'), payload: { query_q, task_id }, read: listOf(author) })

/** Resolves with the whole answer. Code 4015 means refused, with the reason. */
export const signUpSeedingTask = (payload: { task_id: string, product_id: string | number, author_id: string, quota_id: string }) =>
  requestV2({ ...post('signup', payload), ignoreDefaultErrorToast: true })
export const cancelSeedingSignup = (signup_id: Id) => requestV2(post('signup_cancel', { signup_id }))
export const continueSeedingSignup = (signup_id: Id) => requestV2(post('signup_continue', { signup_id }))

/** `status` -1 lists all; `task_id` limits the list to one task. */
export const listMySeedingTasks = (payload: { status: string, page: number, task_id?: string }) =>
  requestV2({ url: url('my_task_list'), payload: { ...payload, page_method: 1, paginate: 10 }, read: record({ list: listOf(seedingMyTask), has_more: flag }) })
export const getMySeedingTask = (signup_id: Id) => requestV2({ url: url('my_task_detail'), payload: { signup_id }, read: seedingMyTask })

const video = record({ video_id: text, cover: text, title: text, create_time: number, /** Status 3 means refused for this task. */ opus_log: optional(record({ opus_status: number, reason: text })) })
export type SeedingVideo = Read<typeof video>
/** Both reject with the whole answer when they are refused. */
export const listSeedingVideos = (payload: { signup_id: Id, cursor: string | number }) =>
  askV2({ url: url('video_list'), payload: { ...payload, limit: 10 }, read: record({ list: listOf(video), cursor: text, has_more: flag }) })
export const submitSeedingOpus = (payload: { signup_id: Id, video_id: string, douyin_coop_code?: string }) => askV2(post('submit_opus', payload))
