const DAY = 24 * 60 * 60 * 1000
const BEIJING = 8 * 60 * 60 * 1000

/** "2026-03-01T02:00:00…" in Beijing's time, whatever the phone's time zone. */
const clock = (time: number) => new Date(time + BEIJING).toISOString()

/** The first and the last day of a range by its chip's label. */
export function beijingDates(label: string, now = Date.now()): { startTime: string, endTime: string } {
  const ago = (days: number, from = now) => clock(from - days * DAY).slice(0, 10)
  const monthOf = (day: string) => `${day.slice(0, 8)}01`
  const month = monthOf(ago(0))
  const endOfLast = ago(1, Date.parse(`${month}T00:00:00+08:00`))
  const spans: Record<string, [string, string]> = {
    今天: [ago(0), ago(0)],
    昨天: [ago(1), ago(1)],
    本月: [month, ago(0)],
    上月: [monthOf(endOfLast), endOfLast],
  }
  const [startTime, endTime] = spans[label] ?? [ago(Number.parseInt(label.slice(1))), ago(1)]
  return { startTime, endTime }
}

/** "03-01 02:00"; "--" for no time. */
export const beijingMinute = (seconds: number): string => seconds > 0 ? clock(seconds * 1000).slice(5, 16).replace('T', ' ') : '--'
