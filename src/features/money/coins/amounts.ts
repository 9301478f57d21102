import { formatCount } from '@/core/figures/numbers'

/** Ten thousand and more are written in 万: 12345 → "1.23万". */
export const coinsText = (coins: number): string => coins >= 10_000 ? `${(Math.round(coins / 100) / 100).toFixed(2)}万` : String(formatCount(coins))

/** Coins that are not credited yet are never rounded up: 12345 → "1.23w+". From a million on, there is one decimal. */
export function formatEstimatePoint(coins: number): string {
  if (!(coins >= 10_000))
    return String(formatCount(coins))
  const decimals = coins < 1_000_000 ? 2 : 1
  const step = 10 ** (4 - decimals)
  return `${(Math.floor(coins / step) * step / 10_000).toFixed(decimals)}w+`
}

export const tellCredited = '已结算、可立即使用的金币'
export const tellEstimated = '已完成任务但尚未结算、暂不可用的金币'
