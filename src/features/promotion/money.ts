/** Cents as texts of digits or numbers, in yuan; "0.00" for anything else. */
export function formatFenText(fen: unknown): string {
  const digits = String(fen ?? 0)
  if (!/^\d+$/.test(digits))
    return '0.00'
  const padded = digits.replace(/^0+/, '').padStart(3, '0')
  return `${padded.slice(0, -2)}.${padded.slice(-2)}`
}

export const isPositiveFen = (fen: unknown): boolean => /^0*[1-9]\d*$/.test(String(fen ?? 0))
