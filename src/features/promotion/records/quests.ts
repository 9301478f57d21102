/*
 * Fetches pages of company tasks and of the films handed in for one task, and turns their status
 * codes into labelled, toned states for display. `listQuests` and `listFilms` post the same paging
 * values, and the `next_cursor` of one answer is the `cursor` for the next call. A task's
 * `task_id` leads from the first list to the second.
 */
import type { State } from '../codes'
import type { Read } from '@/core/requests/answer'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Comic dramas of 星图: the company's tasks, and the films that were handed in for them. */
const XINGTU = '/api/monetize_traffic/v1/xingtu/'

const quest = record({ task_id: text, task_name: text, task_icon: text, tag_list: listOf(record({ tag_name: text })), upload_video_total: number, status: number, is_xglt: number })
export type XingtuPromoTask = Read<typeof quest>

export const listQuests = (cursor: string) => requestV3({
  url: `${XINGTU}company_quest_promo_task_list`,
  method: 'POST',
  payload: { page_method: 1, page_size: 20, cursor },
  read: record({ list: listOf(quest), next_cursor: text }),
})

const ended: State = { text: '结束投稿' }
/**
 * Six codes share the one `ended` object, so a change to it shows for each of them. A code outside
 * the table, such as 7, becomes '--'.
 */
const questStates: Readonly<Record<number, State>> = { 6: { text: '预热中', tone: 'pending' }, 1: { text: '投稿中', tone: 'active' }, 2: ended, 3: ended, 4: ended, 5: ended, 10: ended, 11: ended }
export const questState = ({ status }: XingtuPromoTask): State => questStates[status] ?? { text: '--' }

const film = record({
  video_info: record({ video_cover: text, video_url: text, publish_at: text }),
  author_info: record({ author_name: text, douyin_id: text }),
  /** A text, because a missing state must not be read as 0. */
  status: text,
  public_status: text,
})

export const listFilms = (task_id: string, cursor: string) => requestV3({
  url: `${XINGTU}quest_promo_video_list`,
  method: 'POST',
  payload: { task_id, page_method: 1, page_size: 20, cursor },
  read: record({ list: listOf(film), next_cursor: text }),
})

const unknown: State = { text: '--' }
/**
 * Object keys are strings at run time, so the text '2' finds 审核不通过, while a text such as '7' falls
 * back to '--'.
 */
export const reviewState = (status: string): State =>
  ({ 0: { text: '审核中', tone: 'pending' }, 1: { text: '审核通过', tone: 'active' }, 2: { text: '审核不通过', tone: 'rejected' } } as Record<string, State>)[status] ?? unknown
export const publicState = (status: string): State =>
  ({ 0: { text: '非公开', tone: 'rejected' }, 1: { text: '公开', tone: 'active' } } as Record<string, State>)[status] ?? unknown
