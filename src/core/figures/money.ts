import { UNKNOWN } from './numbers'

/** Cents as yuan with two decimals; "--" for what is no amount. */
export function centsText(cents: number | string | null | undefined): string {
  const read = Number(cents ?? 0)
  return Number.isFinite(read) ? (read / 100).toFixed(2) : UNKNOWN
}

/** As short as it can be: 1250 → "12.5", 1200 → "12". */
export function yuanText(cents: number | string | null | undefined): string {
  const text = centsText(cents)
  return text === UNKNOWN ? text : String(Number(text))
}
