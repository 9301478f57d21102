import dayjs from 'dayjs'

const DAY = 'MM/DD'
/** Douyin's fee is set anew on this day of each month. */
const FIRST_DAY = 9

/** When an official service fee holds; without times of its own it is the running cycle. */
export function officialServiceFeePeriodText(start: number, end: number, now = Date.now()): string {
  if (start > 0 && end > 0)
    return `${dayjs(start * 1000).format(DAY)} - ${dayjs(end * 1000).format(DAY)}`
  const today = dayjs(now)
  const first = today.date(FIRST_DAY).subtract(today.date() < FIRST_DAY ? 1 : 0, 'month')
  return `${first.format(DAY)} - ${first.add(1, 'month').subtract(1, 'day').format(DAY)}`
}
