/**
 * Numbers as the screens show them. Several formats write large counts with "w" (ten thousands); they differ in decimals
 * and in smaller numbers. `numbers.test.ts` compares them.
 */

type Countable = number | string

/** Shown when the back end itself doesn't know the value. */
export const UNKNOWN = '--'
const isUnknown = (value: unknown) => typeof value === 'number' && Number.isNaN(value)

/** A count without any formatting. */
export const formatCount = (count: number): number | string => isUnknown(count) ? UNKNOWN : count

/** The length of a video: 15 → "15 S". */
export const secondsText = (seconds: number): string => `${formatCount(seconds)} S`

const inWan = (value: Countable, decimals: number) => `${round(Number(value) / 10_000, decimals)}w`

/** Rounds halves up, despite binary fractions: 1.005 → 1.01. */
function round(value: number, decimals: number): string {
  const scaled = Math.round(Number(`${Math.abs(value)}e${decimals}`))
  return (Math.sign(value) * Number(`${scaled}e-${decimals}`)).toFixed(decimals)
}

/** 12345 → "1.23w"; below ten thousand, the number itself. */
export const formatWan = (value: Countable): string | number =>
  isUnknown(value) ? UNKNOWN : Number(value) >= 10_000 ? inWan(value, 2) : Number(value)

/** As `formatWan`, always a text; a missing value stays missing. */
export function formatWanString<Missing extends null | undefined = never>(value: Countable | Missing): string | Missing {
  return value === null || value === undefined ? value : String(formatWan(value)) as string
}

/** 15600 → "1.6w"; below ten thousand, the value itself. */
export const formatWanShort = <Value extends Countable>(value: Value): string | Value =>
  isUnknown(value) ? UNKNOWN : Number(value) >= 10_000 ? inWan(value, 1) : value

/** 15000 → "1.5w", 10000 → "1w"; below ten thousand, the number as a text. */
export function formatWanCount(value: Countable | null | undefined, decimals = 2): string {
  if (isUnknown(value))
    return UNKNOWN
  const count = Number(value ?? 0)
  return count >= 10_000 ? `${Number((count / 10_000).toFixed(decimals))}w` : String(value ?? 0)
}

/** A rounded minimum: 45 → "40+", 1234 → "1200+", 15500 → "1.6w+". Anything but a number stays unchanged. */
export function formatIndistinctNumber(value: Countable = 0): string {
  const count = Number(value)
  if (Number.isNaN(count))
    return isUnknown(value) ? UNKNOWN : String(value)
  if (count >= 10_000)
    return `${formatWanCount(count, 1)}+`
  const step = count >= 1000 ? 100 : 10
  return count > 0 ? `${Math.floor(count / step) * step}+` : '0'
}

function group(integer: string, separator: string): string {
  return integer.replace(/\B(?=(?:\d{3})+$)/g, separator)
}

/** 1234567.891 → "1,234,567.891". */
export function formatThousands(value: Countable = 0): string {
  if (isUnknown(value))
    return UNKNOWN
  const [integer = '', ...decimals] = String(value).split('.')
  return [group(integer, ','), ...decimals].join('.')
}

/** 1234.5 → "1,234.50"; "--" for anything but a number. */
export function formatNumberWithSeparator(value: Countable | null | undefined, decimals = 2, separator = ','): string {
  const read = value === '' || value === null || value === undefined ? Number.NaN : Number(value)
  if (!Number.isFinite(read))
    return UNKNOWN
  const [integer = '', rest] = round(read, decimals).split('.')
  return group(integer, separator) + (rest ? `.${rest}` : '')
}

/** Yuan in reports: 1234.5 → "1,234.5", from a million on "123.46w"; "--" for anything but a number. */
export function formatAmountText(yuan: Countable): string {
  const amount = Number(String(yuan).replace(/,/g, ''))
  if (!Number.isFinite(amount))
    return UNKNOWN
  return amount >= 1_000_000 ? `${formatNumberWithSeparator(amount / 10_000)}w` : formatThousands(Number(round(amount, 2)))
}

/** 1.239 → 1.23, without rounding. */
export function truncate2Decimals<Value extends Countable>(value: Value): number | Value {
  const [, decimals = ''] = String(value).split('.')
  return decimals.length > 2 ? Number(String(value).slice(0, 2 - decimals.length)) : value
}

export function compareLevel(value: number): { code: 'low' | 'middle' | 'high', label: string } {
  return value === 0 ? { code: 'middle', label: '中' } : value < 0 ? { code: 'low', label: '低' } : { code: 'high', label: '高' }
}
