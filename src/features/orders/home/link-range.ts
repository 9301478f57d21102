/*
 * Turns the Unix seconds in a link's query into a range of days.
 */
import type { DateRange } from '@/core/figures/dates'
import type { Query } from '@/runtime/types'
import { formatUnixSeconds, getDateRange } from '@/core/figures/dates'

const day = (seconds: string) => formatUnixSeconds(seconds, 'YYYY-MM-DD')
const isMoment = (seconds = '') => /^\d{10}$/.test(seconds)

/** The days named by a link or a push message; today by default. */
export function rangeOfLink({ order_date_start: start = '', order_date_end: end = start }: Query): DateRange {
  if (!isMoment(start))
    return getDateRange('today')
  // An end that isn't ten digits is replaced by the start, which gives a single day.
  const [startDate, endDate] = [day(start), day(isMoment(end) ? end : start)]
  // Exactly today or yesterday keeps its named range instead of 'custom'.
  const named = ['today', 'yesterday'].map(getDateRange).find(range => range.startDate === startDate && range.endDate === endDate)
  return named ?? { rangeType: 'custom', startDate, endDate }
}
