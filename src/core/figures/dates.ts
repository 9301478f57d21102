import type { Dayjs } from 'dayjs'
import dayjs from 'dayjs'

const DAY = 'YYYY-MM-DD'
const SECOND = 'YYYY-MM-DD HH:mm:ss'

/** The local date and time of a timestamp in seconds; empty when it is missing. */
export function formatUnixSeconds(seconds: number | string | undefined, format = SECOND): string {
  return Number(seconds) ? dayjs(Number(seconds) * 1000).format(format) : ''
}

export const todayText = (): string => dayjs().format(DAY)

// --- Ranges by key ----------------------------------------------------------------------------

/** Local days, "YYYY-MM-DD"; both empty for the whole history. */
export interface DateRange { rangeType: string, startDate: string, endDate: string }

type Span = (today: Dayjs) => [start: Dayjs, end: Dayjs]

/** The last `days` whole days, without today. */
const last = (days: number): Span => today => [today.subtract(days, 'day'), today.subtract(1, 'day')]
const lastMonth: Span = (today) => {
  const month = today.subtract(1, 'month')
  return [month.startOf('month'), month.endOf('month')]
}

const ranges: { label: string, value: string, span?: Span }[] = [
  { label: '今天', value: 'today', span: today => [today, today] },
  { label: '昨天', value: 'yesterday', span: last(1) },
  { label: '近7天', value: '7d', span: last(7) },
  { label: '近30天', value: '30d', span: last(30) },
  { label: '本月', value: 'current_month', span: today => [today.startOf('month'), today] },
  { label: '上月', value: 'last_month', span: lastMonth },
  { label: '近60天', value: '60d', span: last(60) },
  { label: '近90天', value: '90d', span: last(90) },
]

/** The ranges of `getDateRange`, for menus. */
export const dateRangeNames = ranges.map(({ label, value }) => ({ label, value }))

export function getDateRange(rangeType = ''): DateRange {
  const span = ranges.find(range => range.value === rangeType)?.span
  const [startDate, endDate] = span ? span(dayjs()).map(day => day.format(DAY)) as [string, string] : ['', '']
  return { rangeType, startDate, endDate }
}

// --- Ranges by label --------------------------------------------------------------------------

/** For chips that have only a label. With `endToday`, ranges of days end today. */
export function formatDateRangeLabel(label: string, endToday = false): { startTime: string, endTime: string } {
  const now = dayjs()
  const text = (start: Dayjs, end: Dayjs, format = DAY) => ({ startTime: start.format(format), endTime: end.format(format) })
  const yesterday = now.subtract(1, 'day')

  const hours = /^最近([1236]|12)小时$/.exec(label)?.[1]
  if (hours)
    return text(now.subtract(Number(hours), 'hour'), now, 'YYYY-MM-DD HH')
  const days = Number(/^近([357]|15|30|60|90)天$/.exec(label)?.[1])
  if (days)
    return text(now.subtract(endToday ? days - 1 : days, 'day'), endToday ? now : yesterday)
  if (label === '昨日' || label === '昨天')
    return text(yesterday, yesterday)
  if (label === '今天')
    return text(now, now)
  if (label === '全部')
    return { startTime: '', endTime: '' }
  if (label === '上月')
    return text(...lastMonth(now))
  const first = now.startOf('month')
  return text(first, endToday || now.date() === 1 ? now : yesterday)
}

// --- Countdowns -------------------------------------------------------------------------------

/** 5 → "05"; longer texts stay unchanged. */
export const padTwo = (value: string | number = ''): string => String(value).length < 2 ? `0${value}` : String(value)

/** Seconds as days, hours, minutes and seconds of two digits. */
export function splitCountdown(seconds: number | string): { D: string, H: string, M: string, S: string } {
  const left = Number(seconds)
  const part = (size: number, of = Infinity) => padTwo(Math.floor(left % of / size))
  return { D: part(86_400), H: part(3600, 86_400), M: part(60, 3600), S: part(1, 60) }
}

/** As `formatUnixSeconds`, with flags for the usual formats; the first one that is set is used. */
export function formatSecondsTime(
  seconds: number | string | undefined,
  dateOnly = false,
  format = '',
  monthDayTime = false,
  monthDay = false,
  dateHour = false,
): string {
  const named = monthDayTime ? 'MM-DD HH:mm:ss' : monthDay ? 'MM-DD' : dateHour ? 'YYYY-MM-DD HH' : SECOND
  return formatUnixSeconds(seconds, dateOnly ? DAY : format || named)
}

/** The first and the last millisecond of a range's days, in local time. */
export const dayBounds = ({ startDate, endDate }: Pick<DateRange, 'startDate' | 'endDate'>): [number, number] =>
  [dayjs(startDate).startOf('day').valueOf(), dayjs(endDate).endOf('day').valueOf()]
