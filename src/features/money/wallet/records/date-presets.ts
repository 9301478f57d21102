/*
 * Turns a preset or a month into the pair of days that the wallet lists are filtered by. Both ends
 * are midnights in the device's time zone, and the last day is included.
 */
import type { DayRange } from '../api'
import dayjs from 'dayjs'

export const walletDatePresets = [
  { label: '今天', value: 'today' },
  { label: '近7天', value: 'last7' },
  { label: '近30天', value: 'last30' },
  { label: '本月', value: 'thisMonth' },
  { label: '上月', value: 'lastMonth' },
  { label: '全部', value: 'all' },
]

/** The local midnights of the first and the last day; empty for the whole history. */
export function walletRangeByPreset(preset: string, now: number = Date.now()): DayRange {
  const today = dayjs(now).startOf('day')
  const month = today.startOf('month')
  const ranges: Record<string, [first: dayjs.Dayjs, last: dayjs.Dayjs]> = {
    today: [today, today],
    last7: [today.subtract(6, 'day'), today],
    last30: [today.subtract(29, 'day'), today],
    thisMonth: [month, today],
    lastMonth: [month.subtract(1, 'month'), month.subtract(1, 'day')],
  }
  // "all" has no entry and gives the empty range, as does an unknown preset.
  const range = ranges[preset]
  return range ? [range[0].valueOf(), range[1].valueOf()] : []
}

/**
 * The last day is reduced to its midnight, as `DayRange` wants it. For the current month the range
 * includes days still to come, unlike `thisMonth`.
 */
export const walletMonth = (month: dayjs.Dayjs): DayRange =>
  [month.startOf('month').valueOf(), month.endOf('month').startOf('day').valueOf()]
