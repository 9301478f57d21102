import type { WeekReportSummary } from './api'
import dayjs from 'dayjs'
import { beijingDayStart } from '@/core/figures/beijing'

const FIRST = dayjs('2026-01-01')
/** The first month that has reports, in ms. */
export const firstMonth = FIRST.valueOf()

export interface ReportMonth { label: string, value: string, /** Unix seconds of its first moment in Beijing. */ start: number }

/** From the present month back to the first one. */
export function reportMonths(now = dayjs()): ReportMonth[] {
  const months = []
  for (let month = now.startOf('month'); !month.isBefore(FIRST); month = month.subtract(1, 'month'))
    months.push({ label: month.format('YYYY年MM月'), value: month.format('YYYY-MM'), start: beijingDayStart(month.format('YYYY-MM-DD')) })
  return months
}

/** Unix seconds of the week's first moment in Beijing. The report sends it without a year, which may be the one before the month's. */
export function weekStart({ week_date, week_time }: Pick<WeekReportSummary, 'week_date' | 'week_time'>): number {
  const [year = 0, month = 0] = week_date.match(/\d+/g)?.map(Number) ?? []
  const [firstMonth = 0, firstDay = 0] = week_time.match(/\d+/g)?.map(Number) ?? []
  const isYearBefore = month === 1 && firstMonth === 12
  return beijingDayStart(dayjs(new Date(isYearBefore ? year - 1 : year, firstMonth - 1, firstDay)).format('YYYY-MM-DD'))
}
