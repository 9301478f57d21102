/*
 * Flattens live streams into slices, and turns a slice or its times into what other code needs: a
 * download request, a stretch for the clip editor, or texts to show. A slice refers to the same
 * live stream and period objects that it was made from. All functions here are pure and take times
 * in seconds.
 */
import type { LivePeriod, LivePeriodGroup } from '../api'
import type { ClipMaterialRequest, LiveSliceDownloadRequest } from '../downloads/tasks'
import { formatUnixSeconds } from '@/core/figures/dates'
import { UNKNOWN } from '@/core/figures/numbers'

/** A slice with its live stream. */
export interface Slice { live: LivePeriodGroup, period: LivePeriod }

/**
 * Keeps the order of streams and periods; a stream with an empty list adds no slice.
 */
export const slicesOf = (lives: readonly LivePeriodGroup[]): Slice[] => lives.flatMap(live => live.list.map(period => ({ live, period })))

/**
 * `save_id` is the text form of `period_id`, and the live stream's date leads the name.
 */
export const downloadOf = ({ live, period }: Slice): LiveSliceDownloadRequest => ({
  url: period.video_url,
  save_id: String(period.period_id),
  period_id: period.period_id,
  name: `${formatUnixSeconds(live.live_time, 'YYYYMMDD')}_${period.product_title}`,
})

/** The stretch with which the clip editor starts. */
export const stretchOf = ({ live, period }: Slice): ClipMaterialRequest => ({
  author_id: live.author_id,
  live_id: live.live_id,
  live_time: live.live_time,
  product_id: period.product_id,
  time_start: period.time_start,
  time_end: period.time_end,
})

/**
 * `getDay` uses the local time zone and gives 0 for Sunday, which picks 日.
 */
export const weekdayOf = (seconds: number): string => `周${'日一二三四五六'[new Date(seconds * 1000).getDay()]}`

/** "2024/05/01 20:00 周三" */
export const formatLiveTime = (seconds: number): string =>
  seconds ? `${formatUnixSeconds(seconds, 'YYYY/MM/DD HH:mm')} ${weekdayOf(seconds)}` : ''

/** "1分1秒"; `blank` stands around the units. */
export function durationText(seconds: number, blank = ''): string {
  if (Number.isNaN(seconds))
    return UNKNOWN
  const minutes = Math.floor(seconds / 60)
  // 61 gives "1分1秒", and 45 gives "45秒" because 0 minutes are filtered out; 60 still gives "1分0秒".
  return [minutes && `${minutes}${blank}分`, `${Math.floor(seconds % 60)}${blank}秒`].filter(Boolean).join(blank)
}

export const spanText = ({ time_start, time_end }: Pick<LivePeriod, 'time_start' | 'time_end'>): string =>
  [time_start, time_end].map(time => formatUnixSeconds(time, 'HH:mm:ss')).join(' - ')

/** A frame of a video that the operator stores. */
export const snapshotOf = (videoUrl: string): string =>
  videoUrl && `${videoUrl}${videoUrl.includes('?') ? '&' : '?'}x-oss-process=video/snapshot,t_1,w_500,format_jpg`
