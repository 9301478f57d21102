/** Ids of 64 bits don't fit into numbers: they are sent as texts of digits. */
const LARGEST = '18446744073709551615'
const fits = (digits: string) => digits.length < LARGEST.length || (digits.length === LARGEST.length && digits <= LARGEST)

/** Accepts any length; empty when the value is no id. */
export function toPositiveIdString(value: unknown): string {
  const digits = typeof value === 'number' && !Number.isSafeInteger(value) ? '' : String(value ?? '')
  return /^[1-9]\d*$/.test(digits) ? digits : ''
}

export const isPositiveId64 = (value: unknown): boolean => {
  const id = toPositiveIdString(value)
  return id !== '' && fits(id)
}

/** Whether a typed text is a valid count. */
export const isUint64Text = (text: string): boolean => /^\d+$/.test(text) && fits(text.replace(/^0+(?=\d)/, ''))
