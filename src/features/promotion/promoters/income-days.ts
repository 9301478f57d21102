import { dayBounds, getDateRange } from '@/core/figures/dates'

/** The days whose income is listed. */
export const incomeRanges = [
  { label: '今天', value: 'today' },
  { label: '近7天', value: '7d' },
  { label: '近30天', value: '30d' },
  { label: '本月', value: 'current_month' },
  { label: '上月', value: 'last_month' },
  { label: '全部', value: 'all' },
] as const
type IncomeRange = typeof incomeRanges[number]['value']

/** From the first second of the range up to now, in unix seconds as texts. Undefined for all days. */
export function rangeSeconds(range: IncomeRange): [string, string] | undefined {
  if (range === 'all')
    return undefined
  const [start, end] = dayBounds(getDateRange(range))
  return [start, Math.min(end, Date.now())].map(time => String(Math.floor(time / 1000))) as [string, string]
}
