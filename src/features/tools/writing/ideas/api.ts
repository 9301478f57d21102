/*
 * Fetches videos that sold well, either a filtered page of them or one by its id. Both answers go
 * through the same `inspiration` reader, from which the type is derived, so a field added there
 * reaches the list and the detail alike.
 */
import type { Read } from '@/core/requests/answer'
import { key, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const inspiration = record({
  id: key,
  video_title: text,
  video_cover: text,
  video_url: text,
  /** The address where the video was published. */
  old_video_url: text,
  /** Seconds. */
  video_duration: number,
  /** Unix seconds. */
  publish_time: number,
  // Removes the first "-sign" only, so "a-sign.png" becomes "a.png".
  avatar: value => text(value).replace('-sign', ''),
  nickname: text,
  digg_count: number,
  product_order_num_1d: number,
  product_order_num_7d: number,
  product_order_num_30d: number,
  product_id: text,
  product_title: text,
})
/** A video that sold well. */
export type Inspiration = Read<typeof inspiration>

export interface InspirationQuery {
  /** 0: all. */
  category_id: number
  page_size: number
  page: number
  /**
   * Depends on ranking and period together, see `sortTypes` in `publishWindows`: 6 is sales over
   * 30 days.
   */
  sort_type: number
  /**
   * Unix seconds, as `publishTimes` returns them.
   */
  start_publish_time: number
  end_publish_time: number
}

export const listInspirations = (payload: InspirationQuery) => requestV3({
  url: '/api/creative_assistant/v1/tools/creative_inspiration_list',
  method: 'POST',
  payload,
  read: record({ list: listOf(inspiration), total: number }),
})

export const getInspiration = async (id: string): Promise<Inspiration> => (await requestV3({
  url: '/api/creative_assistant/v1/tools/creative_inspiration_detail',
  method: 'POST',
  payload: { id },
  read: record({ detail: inspiration }),
})).detail
