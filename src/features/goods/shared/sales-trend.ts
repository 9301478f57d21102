import type { TrendPoint } from '@/trade/goods/selection'

const DAYS = 30
const DAY = 24 * 60 * 60 * 1000
export const WIDTH = 68
export const HEIGHT = 28
/** The y positions of the highest and the lowest value. */
const [TOP, BOTTOM] = [3, 25]

interface Point { x: number, y: number }

const dateText = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map(part => String(part).padStart(2, '0')).join('-')

/** Sales of each of the last 30 days, today last. Without dates the last 30 values are used. */
export function salesByDay(trend: readonly TrendPoint[], today = new Date()): number[] {
  if (!trend.some(({ date }) => date)) {
    const latest = trend.slice(-DAYS).map(({ sales }) => sales)
    return [...Array.from<number>({ length: DAYS - latest.length }).fill(0), ...latest]
  }
  const known = new Map(trend.map(({ date, sales }) => [date, sales]))
  // Counts from noon, so that a change to summer time doesn't skip a day.
  const noon = new Date(today).setHours(12, 0, 0, 0)
  return Array.from({ length: DAYS }, (_, index) => known.get(dateText(new Date(noon - (DAYS - 1 - index) * DAY))) ?? 0)
}

function pointsOf(values: number[]): Point[] {
  const [lowest, highest] = [Math.min(...values), Math.max(...values)]
  return values.map((value, index) => ({
    x: index * WIDTH / (values.length - 1),
    y: highest === lowest ? HEIGHT / 2 : TOP + (highest - value) / (highest - lowest) * (BOTTOM - TOP),
  }))
}

const short = (value: number) => Number(value.toFixed(2))

/** A smooth SVG path through the values. Between two points it never goes above or below them. */
export function trendPath(values: number[]): string {
  const points = pointsOf(values)
  const [start] = points
  const curves = points.slice(1).map((to, index) => {
    const from = points[index]!
    const before = points[index - 1] ?? from
    const after = points[index + 2] ?? to
    const between = (y: number) => Math.min(Math.max(y, Math.min(from.y, to.y)), Math.max(from.y, to.y))
    return `C${[
      from.x + (to.x - before.x) / 6,
      between(from.y + (to.y - before.y) / 6),
      to.x - (after.x - from.x) / 6,
      between(to.y - (after.y - from.y) / 6),
      to.x,
      to.y,
    ].map(short).join(' ')}`
  })
  return `M${short(start!.x)} ${short(start!.y)}${curves.join('')}`
}
