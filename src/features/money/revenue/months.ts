import type { IncomeTimeRange } from './beijing'
import { beijingDate, beijingDayStart } from '@/core/figures/beijing'
import { beijingDayEnd } from './beijing'

export interface IncomeMonth {
  /** "2025-03" */
  key: string
  /** "2025年3月" */
  label: string
  /** The part of the month that lies in the chosen range. */
  time: [start: string, end: string]
}

const monthOf = (date: string) => date.slice(0, 7)
const lastDayOf = (month: string) => new Date(Date.UTC(Number(month.slice(0, 4)), Number(month.slice(5)), 0)).toISOString().slice(0, 10)
const monthBefore = (month: string) => monthOf(new Date(Date.UTC(Number(month.slice(0, 4)), Number(month.slice(5)) - 2)).toISOString())
const dateOf = (seconds: number) => beijingDate(seconds * 1000)

/** The months since the first income that overlap the range, newest first. */
export function incomeMonths(firstIncomeAt: number, [from, to]: IncomeTimeRange, today = beijingDate()): IncomeMonth[] {
  if (!firstIncomeAt)
    return []
  const start = Number(from ?? 0)
  const end = Number(to ?? beijingDayEnd(today))
  const oldest = monthOf(dateOf(Math.max(start, firstIncomeAt)))
  const months: IncomeMonth[] = []
  for (let key = monthOf(dateOf(Math.min(end, beijingDayEnd(today)))); key >= oldest; key = monthBefore(key)) {
    months.push({
      key,
      label: `${key.slice(0, 4)}年${Number(key.slice(5))}月`,
      time: [String(Math.max(beijingDayStart(`${key}-01`), start)), String(Math.min(beijingDayEnd(lastDayOf(key)), end))],
    })
  }
  return months
}

export interface CalendarDay {
  date: string
  /** True for days in the chosen range that are not in the future. */
  enabled: boolean
  income?: string
}

/** Every day of a month, and the column of the first day in a week that starts on Sunday. */
export function calendarOf({ key, time: [start, end] }: IncomeMonth, incomes: readonly { date: string, income: string }[], today = beijingDate()): { column: number, days: CalendarDay[] } {
  const known = new Map(incomes.map(({ date, income }) => [date, income]))
  const days = Array.from({ length: Number(lastDayOf(key).slice(8)) }, (_, index): CalendarDay => {
    const date = `${key}-${String(index + 1).padStart(2, '0')}`
    const at = beijingDayStart(date)
    const enabled = date <= today && at >= Number(start) && at <= Number(end)
    return { date, enabled, income: enabled ? known.get(date) : undefined }
  })
  return { column: new Date(`${key}-01`).getUTCDay() + 1, days }
}
