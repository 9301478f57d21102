import type { Dayjs } from 'dayjs'

const units = { 1: ['天', 'day'], 2: ['月', 'month'], 3: ['年', 'year'] } as const

/** How far back coin records go: as a text, and as the first day. */
export function recordRange({ key, value }: { key: number, value: number }, today: Dayjs): { text: string, firstDay: string } {
  const [name, unit] = units[key as 1] ?? units[1]
  return { text: `${value}${name}`, firstDay: today.subtract(value, unit).format('YYYY-MM-DD') }
}
