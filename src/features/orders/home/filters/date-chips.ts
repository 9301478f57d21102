import type { DateRange } from '@/core/figures/dates'
import dayjs from 'dayjs'
import { PlatformId } from '@/trade/platforms/platforms'

interface DateChip extends Record<string, unknown> { label: string, value: string }

const WEEK = 'quick_week'
const MONTH = 'quick_month'
const DAY = 'YYYY-MM-DD'

/** Calendar weeks and months stand after similar ranges. Their days are chosen in the calendar. */
export function withNaturalRanges(platformId: number, options: { label: string, value: string }[]): DateChip[] {
  if (platformId === PlatformId.TAOBAO)
    return options.map(option => ({ ...option }))
  const after: Record<string, DateChip> = { '7d': { label: '自然周', value: WEEK }, last_month: { label: '自然月', value: MONTH } }
  return options.flatMap(option => [{ ...option }, ...after[option.value] ? [after[option.value]!] : []])
}

/** The text for days that no chip names: from the calendar, a link or a push message. */
export const ownDaysText = ({ rangeType = '', startDate = '', endDate = '' }: Partial<DateRange>): string =>
  !['', 'custom', WEEK, MONTH].includes(rangeType) ? '' : [...new Set([startDate, endDate])].filter(Boolean).map(day => dayjs(day).format('M.D')).join('-')

const monday = (day: dayjs.Dayjs) => day.subtract((day.day() + 6) % 7, 'day')

/** From the start of the present week or month to today. */
export function naturalSoFar(mode: string, today = dayjs()): [string, string] {
  const start = mode === WEEK ? monday(today) : today.startOf('month')
  return [start.format(DAY), today.format(DAY)]
}

/** Ninety days back; the natural modes begin with the first whole week or month of these. */
export function calendarBounds(mode: string, today = dayjs()): { minDate: string, maxDate: string, unit?: 'week' | 'month' } {
  const first = today.subtract(89, 'day').startOf('day')
  const isWhole = mode === WEEK ? first.day() === 1 : mode === MONTH ? first.date() === 1 : true
  const start = isWhole ? first : mode === WEEK ? monday(first).add(7, 'day') : first.add(1, 'month').startOf('month')
  const unit = mode === WEEK ? 'week' : mode === MONTH ? 'month' : undefined
  return { minDate: start.format(DAY), maxDate: today.format(DAY), unit }
}
