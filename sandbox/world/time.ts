export const DAY = 24 * 60 * 60 * 1000
const BEIJING = 8 * 60 * 60 * 1000

// The business keeps Beijing time, wherever the sandbox runs.
export const midnightOf = (time: number): number => Math.floor((time + BEIJING) / DAY) * DAY - BEIJING
/** "2026-03-07 18:05:09" */
export const dateTimeOf = (time: number): string => new Date(time + BEIJING).toISOString().slice(0, 19).replace('T', ' ')
/** "2026-03-07" */
export const dateOf = (time: number): string => dateTimeOf(time).slice(0, 10)

/** Returns a filter for times between two dates, both days included. An empty or invalid date sets no limit. */
export function daysBetween(first: string, last: string): (time: number) => boolean {
  const read = (date: string) => Date.parse(`${date.slice(0, 10)}T00:00:00+08:00`)
  const [start, end] = [read(first), read(last) + DAY]
  return time => !(time < start) && !(time >= end)
}
