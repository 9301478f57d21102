import dayjs from 'dayjs'

/** The local date and time of a moment in unix seconds; nothing for a missing one. */
export function formatUnixSeconds(seconds: number | string | undefined, format = 'YYYY-MM-DD HH:mm:ss'): string {
  return Number(seconds) ? dayjs(Number(seconds) * 1000).format(format) : ''
}
