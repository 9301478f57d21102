import type { ProjectType } from './api'
import type { Query } from '@/runtime/types'
import dayjs from 'dayjs'
import { beijingDate, beijingDayStart } from '@/core/figures/beijing'
import { getDateRange } from '@/core/figures/dates'
import { projectTypeIcon } from '../settings'

/** The income page's choices, as links may bring them along. */

// --- Types of projects ------------------------------------------------------------------------

const everything = { label: '全部', value: '', icon: projectTypeIcon('', '') }
const ENDED = 2

/** The running types, and the one from the link even when it has ended; `isMissing`: that one no longer exists. */
export function buildIncomeTabs(types: readonly ProjectType[], wantedId = ''): { tabs: { label: string, value: string, icon: string }[], wanted: string, isMissing: boolean } {
  const id = wantedId.trim()
  const named = types
    .map(({ tag_id, tag_name, status }) => ({ label: tag_name.trim(), value: tag_id.trim(), status }))
    .filter(({ label, value }) => label && value)
  const shown = named.filter(({ value, status }) => status === 1 || (status === ENDED && value === id))
  const isFound = shown.some(({ value }) => value === id)
  return {
    tabs: [everything, ...shown.map(({ label, value }) => ({ label, value, icon: projectTypeIcon(value, label) }))],
    wanted: isFound ? id : '',
    isMissing: !!id && !isFound,
  }
}

// --- Days -------------------------------------------------------------------------------------

export const incomeDateTabs = [
  { label: '今天', value: 'today' },
  { label: '近7天', value: '7d' },
  { label: '近30天', value: '30d' },
  { label: '本月', value: 'current_month' },
  { label: '上月', value: 'last_month' },
  { label: '全部', value: 'all' },
]

export interface IncomeDates {
  /** The chosen tab; empty for days from the calendar. */
  type: string
  /** As "YYYY-MM-DD"; none for all. */
  days?: readonly [first: string, last: string]
  /** The first moment in ms, when a link gives it: the link's day may begin in another time zone. */
  since?: number
  /** The first moment of the last day in ms, for the same reason. */
  until?: number
}

export function datesOf(type: string): IncomeDates {
  const { startDate, endDate } = getDateRange(type)
  return { type, days: startDate ? [startDate, endDate] : undefined }
}

/**
 * The days in a link are Beijing's. They come before its tab: a link to one of the last seven days must not show all
 * seven.
 */
export function datesFromQuery({ range_type = '', start_at, end_at }: Query): IncomeDates {
  const type = incomeDateTabs.some(({ value }) => value === range_type) ? range_type : ''
  const [start, end] = [Number(start_at), Number(end_at)]
  // Also leaves out times that are no seconds, for which there is no date.
  if (!(start > 0 && end > 0 && Math.max(start, end) < 1e11))
    return datesOf(type || 'today')
  const [first, last] = [beijingDate(start * 1000), beijingDate(end * 1000)]
  return { type: first !== last || type === 'today' ? type : '', days: [first, last], since: start * 1000, until: beijingDayStart(last) * 1000 }
}

/** The back end takes the first moment of each of the two days. */
export const timeOf = ({ days, since, until }: IncomeDates): [number, number] | undefined =>
  days && [since ?? dayjs(days[0]).valueOf(), until ?? dayjs(days[1]).valueOf()]
