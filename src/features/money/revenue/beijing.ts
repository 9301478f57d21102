import { beijingDate, beijingDayStart } from '@/core/figures/beijing'

const DAY = 86_400

/** In unix seconds. */
export const beijingDayEnd = (date: string): number => beijingDayStart(date) + DAY - 1

export const addBeijingDays = (date: string, days: number): string => beijingDate((beijingDayStart(date) + DAY * days) * 1000)

/** The first and the last second as texts; empty for all time. */
export type IncomeTimeRange = [start: string, end: string] | []

export const beijingDayRange = (first: string, last = first): [start: string, end: string] =>
  [String(beijingDayStart(first)), String(beijingDayEnd(last))]

export const incomeDatePresets = [
  { label: '今天', value: 'today' },
  { label: '近7天', value: 'last7' },
  { label: '近30天', value: 'last30' },
  { label: '本月', value: 'thisMonth' },
  { label: '上月', value: 'lastMonth' },
  { label: '全部', value: 'all' },
]

export interface IncomeDates {
  /** One of the presets, or "custom". */
  type: string
  /** Only for "custom": the first and the last date. */
  custom: [first: string, last: string] | []
}

/** With `excludeToday`, longer ranges end yesterday, because today's income isn't complete. */
export function incomeRangeByPreset({ type, custom }: IncomeDates, excludeToday = false, today = beijingDate()): IncomeTimeRange {
  const [back, last] = excludeToday ? [1, addBeijingDays(today, -1)] : [0, today]
  const month = `${today.slice(0, 7)}-01`
  const monthBefore = addBeijingDays(month, -1)
  const ranges: Record<string, IncomeTimeRange> = {
    last7: beijingDayRange(addBeijingDays(today, -6 - back), last),
    last30: beijingDayRange(addBeijingDays(today, -29 - back), last),
    thisMonth: beijingDayRange(month, last),
    lastMonth: beijingDayRange(`${monthBefore.slice(0, 7)}-01`, monthBefore),
    custom: custom.length ? beijingDayRange(...custom) : [],
    all: [],
  }
  return ranges[type] ?? beijingDayRange(today)
}
