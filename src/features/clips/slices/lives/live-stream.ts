/*
 * Fetches a streamer's live streams page by page and words them for the screen. `listLiveStreams`
 * passes each row through `liveStream`, which settles the varying field names and date formats
 * into one `LiveStream`, and the text functions work from that alone. Times and durations that are
 * unknown become 0, so a plain truth test tells whether there is a value; `startText` and
 * `lengthText` then fall back to "--".
 */
import type { Id } from '../api'
import type { Reader } from '@/core/requests/answer'
import dayjs from 'dayjs'
import { formatUnixSeconds } from '@/core/figures/dates'
import { fields, key, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { given } from '../api'
import { snapshotOf, weekdayOf } from '../materials/slices'

/** A live stream in a streamer's list; times in Unix seconds, 0 when unknown. */
export interface LiveStream {
  id: Id
  startedAt: number
  endedAt: number
  /** In the back end's own words. */
  durationText: string
  /**
   * Seconds; 0 when the row has no usable number.
   */
  duration: number
  title: string
  intro: string
  cover: string
  isLive: boolean
  authorId: string
  avatar: string
  nickname: string
}

/** Seconds, milliseconds or a written date. */
export function unixSecondsOf(value: string): number {
  // An empty string becomes 0 here, which is already the value for an unknown time, so it never
  // gets as far as the date parser.
  const count = Number(value)
  // Up to ten digits are seconds, more are milliseconds: 1714564800 stays as it is, and
  // 1714564800999 becomes 1714564800.
  if (!Number.isNaN(count))
    return Math.trunc(Math.abs(count)) > 9_999_999_999 ? Math.floor(count / 1000) : count
  // Phones differ in the date formats that they can parse.
  return dayjs(value).unix() || 0
}

const LIVE = 2

/** The services that store live streams use different field names. */
export const liveStream: Reader<LiveStream> = (value) => {
  const row = fields(value)
  // The first name that holds a non-empty text wins, so the order of the names is their
  // precedence.
  const first = (...names: string[]) => names.map(name => text(row[name])).find(Boolean) ?? ''
  // Only the first video matters: a picture out of it stands in when the row has no cover.
  const [video] = listOf(record({ video_url: text }))(row.video_urls)
  return {
    id: key(row.live_id),
    startedAt: unixSecondsOf(first('live_time', 'start_time', 'live_start_time', 'start_at', 'begin_time')),
    endedAt: unixSecondsOf(first('end_time', 'live_end_time', 'end_at', 'finish_time')),
    durationText: first('duration_text', 'live_duration_text'),
    duration: Number(first('duration', 'live_duration', 'record_duration')) || 0,
    title: first('live_name'),
    intro: first('live_intro', 'live_desc', 'live_remark', 'room_desc'),
    cover: first('live_cover') || snapshotOf(video?.video_url ?? ''),
    isLive: Number(row.live_status) === LIVE,
    authorId: first('author_id'),
    avatar: first('avatar'),
    nickname: first('nick_name', 'nickname'),
  }
}

/**
 * Also used by `isLastPage`: without a total, a page with fewer rows than this is the last one.
 */
const PAGE_SIZE = 20
export const listLiveStreams = (author_id: string, page: number) => requestV3({
  url: '/api/slice/v1/live/pc_list',
  method: 'POST',
  payload: given({ author_id, page, page_size: PAGE_SIZE }),
  read: record({ list: listOf(liveStream), total: number }),
})

/** Some answers have no `total`. */
export const isLastPage = ({ list, total }: { list: LiveStream[], total?: number }, rows: number): boolean =>
  total ? rows >= total : list.length < PAGE_SIZE

export const startText = ({ startedAt }: LiveStream): string =>
  startedAt ? `${formatUnixSeconds(startedAt, 'YYYY/MM/DD  HH:mm')}  ${weekdayOf(startedAt)}` : '--'

/**
 * Prefers the back end's words, then the duration, then the span from start to end if both are
 * known. 3700 seconds give one hour and floor(100 / 60) = 1 minute: 1小时1分. Seconds are shown only
 * below one minute.
 */
export function lengthText({ durationText, duration, startedAt, endedAt, isLive }: LiveStream): string {
  if (durationText)
    return durationText
  const seconds = duration || (startedAt && endedAt ? endedAt - startedAt : 0)
  // Also catches an end that lies before the start.
  if (seconds <= 0)
    return isLive ? '直播中' : '--'
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds % 3600 / 60)]
  return hours ? `${hours}小时${minutes}分` : minutes ? `${minutes}分` : `${Math.floor(seconds)}秒`
}

/** The streamer's name and introduction; many introductions already begin with the name. */
export function anchorText({ nickname, intro }: LiveStream, otherwise: string): string {
  const name = nickname || otherwise
  // With the name 厨房, 夜宵专场 becomes 厨房夜宵专场, while 厨房的夜宵 is left alone, so the name isn't shown
  // twice.
  return intro.startsWith(name) ? intro : name + intro || '--'
}
