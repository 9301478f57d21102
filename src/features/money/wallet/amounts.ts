import { fixedYuan, shortYuan } from '@/core/figures/money'
import { plainDecimal } from '@/core/figures/text'

const LONGEST = 12

/** Cleans a typed or pasted amount like "¥1,234.50": yuan with at most two decimals, without any text after them. */
export const limitInputAmount = (typed: string): string =>
  /^\d+(?:\.\d{0,2})?/.exec(plainDecimal(typed).replace(/[¥\s]/g, ''))?.[0].slice(0, LONGEST) ?? ''

/** "1234.5" → 123450. It works on the digits, because multiplying fractions gives rounding errors. */
export function centsOf(yuan: string): number {
  const [whole = '', part = ''] = yuan.split('.')
  return Number(whole + part.slice(0, 2).padEnd(2, '0')) || 0
}

/** 123450 → "1234.5", as a user would type it. */
export const typedAmount = (cents: number): string => String(cents / 100)

/** Cents. */
interface AmountLimits { balance: number, min: number, max: number }

/** Why this amount can't be withdrawn; empty when it can. */
export function amountError(cents: number, { balance, min, max }: AmountLimits): string {
  if (cents < min)
    return `最低提现${Math.floor(min / 100)}元`
  if (cents > balance)
    return '余额不足'
  return cents > max ? `单次最高可提现${shortYuan(max)}元` : ''
}

/** Why this amount is too much for this month; empty when it is allowed. */
export function monthError(cents: number, limit: number, withdrawn: number): string {
  const left = Math.max(limit - withdrawn, 0)
  return left && cents <= left ? '' : `您本月提现金额已达上限,还剩¥${fixedYuan(left)}可提现`
}
