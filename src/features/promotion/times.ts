import dayjs from 'dayjs'

/** The traffic back end sends seconds or milliseconds: ten digits at most are seconds. */
const isSeconds = (value: unknown) => String(value).length <= 10
const VALIDITY = 180 * 24 * 60 * 60

/** Local time; "--" for none. */
export function formatTimestamp(value: unknown, format = 'YYYY-MM-DD HH:mm:ss'): string {
  const time = Number(value)
  return time && Number.isFinite(time) ? dayjs(isSeconds(value) ? time * 1000 : time).format(format) : '--'
}

/** The first and the last day of a filter. */
export const dayRange = (times: readonly number[]): string => times.map(time => formatTimestamp(time, 'MM-DD')).join(' 至 ')

/** The end of a keyword when the back end doesn't send it, in the unit of `createdAt`; empty without that. */
export function getKeywordExpireTime(createdAt: unknown): number | '' {
  const time = Number(createdAt)
  return time > 0 && Number.isFinite(time) ? time + (isSeconds(createdAt) ? VALIDITY : VALIDITY * 1000) : ''
}
