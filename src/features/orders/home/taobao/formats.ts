import { formatUnixSeconds } from '@/core/figures/dates'
import { formatNumberWithSeparator } from '@/core/figures/numbers'

/** Taobao's orders come with money in cents, rates in hundredths of a percent and times in seconds. */

export const numberOr0 = (value: unknown): number => Number(value) || 0

export const formatFixedGrouped = (value: unknown, decimals = 2): string => formatNumberWithSeparator(numberOr0(value), decimals)

/** Amounts from a hundred thousand yuan are shown in whole yuan. */
export function formatCentsAsYuan(cents: unknown): string {
  const yuan = numberOr0(cents) / 100
  return formatFixedGrouped(yuan, Math.abs(yuan) >= 100_000 ? 0 : 2)
}

/** 1250 → "12.5%". Without a minus sign, because the direction is shown beside the rate. */
export const formatBasisPointsPercent = (rate: unknown): string => `${Number((Math.abs(numberOr0(rate)) / 100).toFixed(2))}%`

/** 2000 → "20.00%". */
export const formatRate = (rate: unknown): string => `${(numberOr0(rate) / 100).toFixed(2)}%`

export const formatUnixSecondsDateTime = (seconds: unknown): string => numberOr0(seconds) ? formatUnixSeconds(numberOr0(seconds)) : ''

const units = [[86_400, '天'], [3600, '时'], [60, '分'], [1, '秒']] as const

/** Shows the largest unit and the next smaller one; from ten days on only the days. */
function formatDuration(seconds: number, isNextShown: (count: number, unit: string) => boolean): string {
  const at = Math.max(units.findIndex(([size]) => seconds >= size), 0)
  if (seconds < 60)
    return `${seconds}秒`
  const [size, unit] = units[at]!
  const [nextSize, nextUnit] = units[at + 1]!
  const next = Math.floor(seconds % size / nextSize)
  const isAlone = seconds >= 864_000 || !isNextShown(next, unit)
  return `${Math.floor(seconds / size)}${unit}${isAlone ? '' : next + nextUnit}`
}

/** 3600 → "1时0分". */
export const formatDurationSeconds = (seconds: unknown): string =>
  seconds === undefined || seconds === null || seconds === '' ? '' : formatDuration(numberOr0(seconds), () => true)

/** 3600 → "1时". */
export const formatAvgHesitation = (seconds: unknown): string =>
  formatDuration(numberOr0(seconds), (next, unit) => next > 0 || unit === '天')
