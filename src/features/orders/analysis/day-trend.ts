import type { TrendPoint } from './charts/trend'
import type { DateRange } from '@/core/figures/dates'
import dayjs from 'dayjs'

/** Ranges of a single day, which are shown by the hour beside the day before. */
export const dayNames: Record<string, readonly [string, string]> = {
  today: ['今日', '昨日'],
  yesterday: ['昨日', '前日'],
}

export function dayBefore({ startDate, endDate }: DateRange): DateRange {
  const before = (day: string) => dayjs(day).subtract(1, 'day').format('YYYY-MM-DD')
  return { rangeType: '', startDate: before(startDate), endDate: before(endDate) }
}

/** Leaves out the hours that haven't begun yet. */
export const untilHour = (points: TrendPoint[], hour: number): TrendPoint[] =>
  points.filter(({ label }) => Number(label.replace(':00', '')) <= hour)
