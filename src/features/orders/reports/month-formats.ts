/*
 * Formats the month report's amounts and dates as text. The dates don't depend on the phone's time
 * zone: Unix seconds are shifted by Beijing's eight hours and then read through the UTC getters.
 */
import { formatCentsText } from '@/core/figures/money'

/** "1234567" → "12,345.67"; losses keep their minus sign. */
export const formatMonthReportCents = (cents: string): string =>
  cents.startsWith('-') ? `-${formatCentsText(cents.slice(1))}` : formatCentsText(cents)

const BEIJING = 8 * 3600

/** A date whose UTC fields contain the date and time in Beijing. */
const inBeijing = (seconds: number | string) => new Date((Number(seconds) + BEIJING) * 1000)

/** "03.01 - 03.31" */
export function monthRangeLabel(seconds: number | string): string {
  const date = inBeijing(seconds)
  const month = String(date.getUTCMonth() + 1).padStart(2, '0')
  // Day 0 of the next month is the last day of this one, in December too, where the month index 12
  // rolls over into January.
  const lastDay = new Date(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + 1, 0)).getUTCDate()
  return `${month}.01 - ${month}.${lastDay}`
}

/** "3.7" */
export function dayLabel(seconds: number): string {
  const date = inBeijing(seconds)
  return `${date.getUTCMonth() + 1}.${date.getUTCDate()}`
}
