import type { Read } from '@/core/requests/answer'
import { key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** An id is sent back exactly as it was received. */
export type Id = Read<typeof key>

/** Empty values are left out: the service would filter by them. */
export const given = (payload: object) =>
  Object.fromEntries(Object.entries(payload).filter(([, value]) => value !== undefined && value !== null && value !== '' && !Number.isNaN(value)))

// --- Streamers --------------------------------------------------------------------------------

const companyIpAuthor = record({
  author_id: text,
  author_info: record({ id: text, avatar: text, nickname: text, follower_count: number }),
  nickname: text,
  avatar: text,
  /** 2: live now. */
  record_status: number,
  /** 2: the cooperation is running. */
  coop_status: number,
  /** The address of the streamer's own materials. */
  material_url: text,
})
/** A streamer (an "IP") whose live streams the company may cut. */
export type CompanyIpAuthor = Read<typeof companyIpAuthor>

export const listCompanyIpAuthors = () =>
  requestV3({ url: '/api/slice/v1/author/company_ip_author_list', read: record({ list: listOf(companyIpAuthor) }) })

// --- Live streams and their slices ------------------------------------------------------------

const livePeriod = record({
  period_id: key,
  product_id: text,
  product_title: text,
  video_url: text,
  /** KB */
  video_size: number,
  /** Unix seconds. */
  time_start: number,
  time_end: number,
  /** Seconds. */
  period_duration: number,
})
/** The stretch of a live stream in which a product was explained. */
export type LivePeriod = Read<typeof livePeriod>

const livePeriodGroup = record({
  author_id: text,
  avatar: text,
  nick_name: text,
  live_id: key,
  live_name: text,
  live_cover: text,
  /** Unix seconds. */
  live_time: number,
  /** 2: live now. */
  live_status: number,
  video_urls: listOf(record({ video_url: text })),
  list: listOf(livePeriod),
})
/** A live stream with its slices. */
export type LivePeriodGroup = Read<typeof livePeriodGroup>

/** `live_time`: any second of the wanted day. */
export const listLivePeriods = (query: { author_id: string, product_id: string, live_time?: number }) =>
  requestV3({ url: '/api/slice/v1/live_period/list', payload: given(query), read: record({ list: listOf(livePeriodGroup) }) })

/** The days, in Unix seconds, on which a product was explained. */
export const listLiveDates = (query: { author_id: string, product_id: string }) =>
  requestV3({ url: '/api/slice/v1/live/live_date_list', payload: query, read: record({ list: listOf(number) }) })

const selectableDay = record({ date: text, children: listOf(record({ id: text, date: text })) })
export type SelectableDay = Read<typeof selectableDay>

/** A streamer's live streams by day, for filters. */
export const listSelectableLives = (author_id: string) =>
  requestV3({ url: '/api/slice/v1/live/select_list', payload: { author_id, product_on_sale: 1 }, read: record({ list: listOf(selectableDay) }) })

// --- Downloads --------------------------------------------------------------------------------

const downloadReport = record({ id: number, name: text, video_url: text, /** KB */ video_size: number })
export type DownloadReport = Read<typeof downloadReport>

/** What the user has downloaded, the newest first. */
export const listDownloadReports = (query: { cursor: string, page_size: number }) => requestV3({
  url: '/api/slice/v1/live_period/download_report_list',
  method: 'POST',
  payload: { page_method: 1, order_key: 'created_at', order_value: 'desc', ...query },
  read: record({ list: listOf(downloadReport), next_cursor: text, total: number }),
})

/** Without ids: all of them. */
export const clearDownloadReports = (task_ids?: number[]) =>
  requestV3({ url: '/api/slice/v1/live_period/download_report_clear', method: 'POST', payload: { task_ids } })

/** Whether the slices may be downloaded; a refusal says why not. */
export const checkPeriodDownload = (period_ids: Id[]) =>
  requestV3({ url: '/api/slice/v1/live_period/download_check', method: 'POST', payload: { period_ids }, ignoreDefaultErrorToast: true })

export const reportPeriodDownloaded = (period_id: Id) =>
  requestV3({ url: '/api/slice/v1/live_period/download_success', method: 'POST', payload: { period_id } })

/** `type`: 1 a slice, 2 a clip, whose task's id stands for the slice's. */
export const reportDownload = (payload: { live_period_id: Id, name: string, type: 1 | 2 }) =>
  requestV3({ url: '/api/slice/v1/live_period/download_report', method: 'POST', payload })

// --- Clips ------------------------------------------------------------------------------------

const cut = record({ task_id: key, /** Empty until it is ready. */ video_url: text })

/** Asks the back end to cut a stretch of a live stream. Times in Unix seconds. */
export const clipLivePeriod = (payload: { live_id: Id, time_start: number, time_end: number }) =>
  requestV3({ url: '/api/slice/v1/live_period/clip', method: 'POST', payload, ignoreDefaultErrorToast: true, read: cut })

export const queryClipTasks = (task_ids: Id[]) => requestV3({
  url: '/api/slice/v1/live_period/batch_clip_task_query',
  method: 'POST',
  payload: { task_ids },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(cut) }),
})

// --- Grades of the company's slicing ----------------------------------------------------------

/** Grades from 1 to 4; `day_avg_videos` is ten times the real number. */
export const getSlicingGrades = () => requestV3({
  url: '/api/slice/v1/author/koc_author_base_judge',
  read: patchOf({ diligence_evaluation: number, editing_review: number, follow_up_ability: number, intention_to_advertise: number, day_avg_videos: number }),
})
