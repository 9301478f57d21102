import dayjs from 'dayjs'

const DAY = 'MM/DD'
/** Douyin sets a new fee on this day of each month. */
const FIRST_DAY = 9

/** The period of an official service fee; without its own times it is the present monthly cycle. */
export function officialServiceFeePeriodText(start: number, end: number, now = Date.now()): string {
  if (start > 0 && end > 0)
    return `${dayjs(start * 1000).format(DAY)} - ${dayjs(end * 1000).format(DAY)}`
  const today = dayjs(now)
  const first = today.date(FIRST_DAY).subtract(today.date() < FIRST_DAY ? 1 : 0, 'month')
  return `${first.format(DAY)} - ${first.add(1, 'month').subtract(1, 'day').format(DAY)}`
}
