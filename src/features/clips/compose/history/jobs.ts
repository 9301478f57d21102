import type { Read, Reader } from '@/core/requests/answer'
import { flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { frameOf } from '../config'

// --- States -----------------------------------------------------------------------------------

/** The states of jobs and of their clips; only a job can be partly done. */
export const states = { processing: 1, success: 2, failed: 3, partial: 4 } as const

/** Some services send the state as a number, others as a word. */
const stateFrom = (words: [pattern: RegExp, state: number][]): Reader<number> => (value) => {
  const given = text(value)
  const read = Number(given)
  if (given && Number.isFinite(read))
    return read
  return words.find(([pattern]) => pattern.test(given))?.[1] ?? states.processing
}
const ends: [RegExp, number][] = [[/SUCCESS|SUCCEEDED/i, states.success], [/FAIL/i, states.failed]]

export const normalizeComposeJobStatus = stateFrom([[/PARTIAL/i, states.partial], ...ends])
export const normalizeComposeVariantStatus = stateFrom(ends)

const badges: Record<number, { key: string, text: string }> = {
  [states.success]: { key: 'success', text: '成功' },
  [states.partial]: { key: 'partial', text: '部分成功' },
  [states.failed]: { key: 'failed', text: '失败' },
}
export const badgeOf = (status: number) => badges[status] ?? { key: 'processing', text: '处理中' }

// --- Records ----------------------------------------------------------------------------------

export const composeJob = record({
  compose_job_id: key,
  job_name: text,
  variant_count: number,
  success_count: number,
  failed_count: number,
  status: normalizeComposeJobStatus,
  created_at: number,
})
export type ComposeJob = Read<typeof composeJob>

/** All fields are optional: before the details are loaded, only some are known. */
export const composeJobDetail = patchOf({
  job_name: text,
  variant_count: number,
  success_count: number,
  failed_count: number,
  status: normalizeComposeJobStatus,
  completed_at: number,
  error_code: text,
  error_msg: text,
  refunded: flag,
  /** Older jobs list only their finished clips … */
  results: listOf(record({ variant_index: number, video_url: text })),
  /** … newer jobs list every clip. */
  variant_items: listOf(record({
    variant_index: number,
    status: normalizeComposeVariantStatus,
    video_url: text,
    cover_url: text,
    display_name: text,
    error_code: text,
    error_msg: text,
  })),
})
export type ComposeJobDetail = Read<typeof composeJobDetail>

// --- The clips of a job -----------------------------------------------------------------------

export interface ComposeResultRow {
  index: number
  kind: 'success' | 'expired' | 'failed' | 'processing'
  title: string
  meta: string
  videoUrl: string
  coverUrl: string
}

/** The back end's own words are shown only where the user can do something about it. */
const told = new Set(['ai-compose.job.segments_insufficient'])
const composeFailureText = (message: string, ...codes: (string | undefined)[]) =>
  message && codes.some(code => told.has(code ?? '')) ? message : '生成失败'

/** How many clips succeeded and failed; some failures are missing in `failed_count`. */
export function countsOf({ status, variant_count = 0, success_count = 0, failed_count = 0, results = [] }: ComposeJobDetail) {
  const success = Math.max(success_count, results.length)
  return { success, failed: status === states.failed ? Math.max(failed_count, variant_count - success) : failed_count }
}

export function resultRows(job: ComposeJobDetail): ComposeResultRow[] {
  const { job_name = '', variant_count = 0, error_code, error_msg = '', results = [], variant_items = [] } = job
  const done = (videoUrl: string, coverUrl = '') => videoUrl
    ? { kind: 'success' as const, meta: '生成成功', videoUrl, coverUrl: coverUrl || frameOf(videoUrl, 112, 200) }
    : { kind: 'expired' as const, meta: '已过期', videoUrl, coverUrl }
  const failed = (meta: string) => ({ kind: 'failed' as const, meta, videoUrl: '', coverUrl: '' })
  const processing = { kind: 'processing' as const, meta: '生成中', videoUrl: '', coverUrl: '' }

  if (variant_items.length) {
    return variant_items.map(({ variant_index: index, display_name, status, video_url, cover_url, ...item }) => ({
      index,
      title: display_name || `${job_name}_${index}`,
      ...status === states.success
        ? done(video_url, cover_url)
        : status === states.failed ? failed(composeFailureText(item.error_msg || error_msg, item.error_code, error_code)) : processing,
    }))
  }
  const rows = results.map(({ variant_index: index, video_url }) => ({ index, title: `${job_name} ${index}`, ...done(video_url) }))
  const rest = Array.from({ length: Math.max(variant_count - rows.length, countsOf(job).failed) }, (_, place) => {
    const index = rows.length + place + 1
    return { index, title: `${job_name} ${index}`, ...place < countsOf(job).failed ? failed(composeFailureText(error_msg, error_code)) : processing }
  })
  return [...rows, ...rest]
}

// --- Asking after jobs ------------------------------------------------------------------------

const BATCH = 20

/** With many jobs, each request asks for the next few; `next` is where the following request begins. */
export function nextBatch<Job>(jobs: readonly Job[], offset: number): { batch: Job[], next: number } {
  const start = offset < jobs.length ? offset : 0
  return {
    batch: jobs.slice(start, start + BATCH),
    next: jobs.length > BATCH ? (start + BATCH) % jobs.length : 0,
  }
}
