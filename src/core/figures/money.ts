import { UNKNOWN } from './numbers'

/** Amounts are in cents; anything else is written as "--". `money.test.ts` compares the formats. */
type Cents = number | string | null | undefined

/** Sums and balances: always two decimals, "19.90" and "19.00". */
export function fixedYuan(cents: Cents): string {
  const read = Number(cents ?? 0)
  return Number.isFinite(read) ? (read / 100).toFixed(2) : UNKNOWN
}

/** Prices: "19.90", but "19". */
export const priceYuan = (cents: Cents): string => fixedYuan(cents).replace(/\.00$/, '')

/** For small spaces: "19.9" and "19". */
export function shortYuan(cents: Cents): string {
  const text = fixedYuan(cents)
  return text === UNKNOWN ? text : String(Number(text))
}

/**
 * For the wallet and the income, which send cents as text. The text is never converted to a number, so large amounts
 * stay exact: "123456" → "1,234.56". Anything but such a text, also a number, gives "--".
 */
export function formatCentsText(cents: unknown, grouped = true): string {
  if (typeof cents !== 'string' || !/^\d+$/.test(cents))
    return UNKNOWN
  const digits = cents.replace(/^0+(?=\d)/, '').padStart(3, '0')
  const yuan = digits.slice(0, -2)
  return `${grouped ? yuan.replace(/\B(?=(?:\d{3})+$)/g, ',') : yuan}.${digits.slice(-2)}`
}

/** Income gets a "+". */
export function formatSignedCentsText(cents: unknown): string {
  const text = formatCentsText(cents)
  return text === UNKNOWN || text === '0.00' ? text : `+${text}`
}
