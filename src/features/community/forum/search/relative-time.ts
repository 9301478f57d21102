import dayjs from 'dayjs'

/** Takes a Unix time in seconds or ms, or a date; any other text is returned unchanged. */
export function formatRelativeTime(sent: string): string {
  const stamp = Number(sent)
  if (!sent || stamp === 0)
    return ''
  const isSeconds = String(Math.trunc(stamp)).length <= 10
  const time = dayjs(Number.isNaN(stamp) ? sent : isSeconds ? stamp * 1000 : stamp)
  if (!time.isValid())
    return sent
  const now = dayjs()
  const minutes = Math.floor(now.diff(time) / 60_000)
  if (minutes < 1)
    return '刚刚'
  if (minutes < 60)
    return `${minutes}分钟前`
  if (minutes < 24 * 60)
    return `${Math.floor(minutes / 60)}小时前`
  if (time.isSame(now.subtract(1, 'day'), 'day'))
    return '昨天'
  return time.format(time.isSame(now, 'year') ? 'MM-DD' : 'YYYY-MM-DD')
}
