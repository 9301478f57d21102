import { UNKNOWN } from './numbers'

/** Money comes in cents; "--" is written for what is no amount. `money.test.ts` shows the ways to write it side by side. */
type Cents = number | string | null | undefined

/** Sums and balances: always two decimals, "19.90" and "19.00". */
export function fixedYuan(cents: Cents): string {
  const read = Number(cents ?? 0)
  return Number.isFinite(read) ? (read / 100).toFixed(2) : UNKNOWN
}

/** Price tags: "19.90", but "19". */
export const priceYuan = (cents: Cents): string => fixedYuan(cents).replace(/\.00$/, '')

/** Where room is short: "19.9" and "19". */
export function shortYuan(cents: Cents): string {
  const text = fixedYuan(cents)
  return text === UNKNOWN ? text : String(Number(text))
}

/**
 * What the wallet and the income send: texts of digits, which become yuan without ever being a number, "123456" → "1,234.56".
 * Anything else is "--", numbers too.
 */
export function formatCentsText(cents: unknown, grouped = true): string {
  if (typeof cents !== 'string' || !/^\d+$/.test(cents))
    return UNKNOWN
  const digits = cents.replace(/^0+(?=\d)/, '').padStart(3, '0')
  const yuan = digits.slice(0, -2)
  return `${grouped ? yuan.replace(/\B(?=(?:\d{3})+$)/g, ',') : yuan}.${digits.slice(-2)}`
}

/** With a "+" for what was earned. */
export function formatSignedCentsText(cents: unknown): string {
  const text = formatCentsText(cents)
  return text === UNKNOWN || text === '0.00' ? text : `+${text}`
}
