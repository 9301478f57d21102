import type { WeekReportSummary } from './api'
import dayjs from 'dayjs'

const FIRST = dayjs('2026-01-01')
/** The first month that has reports, in ms. */
export const firstMonth = FIRST.valueOf()

/** In unix seconds. The reports' weeks and months begin in Beijing, 8 hours before UTC, wherever the phone is. */
const beijingMidnight = (year: number, month: number, day = 1) => Date.UTC(year, month, day, -8) / 1000

export interface ReportMonth { label: string, value: string, /** unix seconds */ start: number }

/** From the present month back to the first one. */
export function reportMonths(now = dayjs()): ReportMonth[] {
  const months = []
  for (let month = now.startOf('month'); !month.isBefore(FIRST); month = month.subtract(1, 'month'))
    months.push({ label: month.format('YYYY年MM月'), value: month.format('YYYY-MM'), start: beijingMidnight(month.year(), month.month()) })
  return months
}

/** Unix seconds of the week's first day. The report sends it without a year, which may be the one before the month's. */
export function weekStart({ week_date, week_time }: Pick<WeekReportSummary, 'week_date' | 'week_time'>): number {
  const [year = 0, month = 0] = week_date.match(/\d+/g)?.map(Number) ?? []
  const [firstMonth = 0, firstDay = 0] = week_time.match(/\d+/g)?.map(Number) ?? []
  const isYearBefore = month === 1 && firstMonth === 12
  return beijingMidnight(isYearBefore ? year - 1 : year, firstMonth - 1, firstDay)
}
