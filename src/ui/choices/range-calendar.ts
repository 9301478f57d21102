import dayjs from 'dayjs'

const DAY = 'YYYY-MM-DD'

export interface Month {
  /** "2026年3月" */
  title: string
  /** The number of empty cells before the month's first day; weeks start on Monday. */
  lead: number
  days: string[]
}

/** All months from that of `first` to that of `last`, in order. */
export function monthsBetween(first: string, last: string): Month[] {
  const months: Month[] = []
  for (let month = dayjs(first).startOf('month'); !month.isAfter(last); month = month.add(1, 'month')) {
    months.push({
      title: month.format('YYYY年M月'),
      lead: (month.day() + 6) % 7,
      days: Array.from({ length: month.daysInMonth() }, (_, day) => month.add(day, 'day').format(DAY)),
    })
  }
  return months
}

export type Range = [start: string, end: string]

/** The range after a tap on a day. The first tap sets its start, the second its end; a range that would be too long starts again. */
export function rangeAfter([start, end]: Range | [string?, string?], day: string, longest = Infinity): [string, string?] {
  if (!start || end || day < start)
    return [day]
  return dayjs(day).diff(start, 'day') < longest ? [start, day] : [day]
}

/** The day itself, or the whole week or month around it, limited to the days that can be chosen. */
export function unitAround(day: string, unit: 'day' | 'week' | 'month', [first, last]: Range): Range {
  if (unit === 'day')
    return [day, day]
  const start = unit === 'month' ? dayjs(day).startOf('month') : dayjs(day).subtract((dayjs(day).day() + 6) % 7, 'day')
  const end = unit === 'month' ? start.endOf('month') : start.add(6, 'day')
  const [from, to] = [start.format(DAY), end.format(DAY)]
  return [from < first ? first : from, to > last ? last : to]
}
