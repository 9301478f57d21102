/** Cents come as texts of digits and become yuan without ever being a number: "123456" → "1,234.56"; anything else is "--". */
export function formatCentsText(cents: unknown, grouped = true): string {
  if (typeof cents !== 'string' || !/^\d+$/.test(cents))
    return '--'
  const digits = cents.replace(/^0+(?=\d)/, '').padStart(3, '0')
  const yuan = digits.slice(0, -2)
  return `${grouped ? yuan.replace(/\B(?=(?:\d{3})+$)/g, ',') : yuan}.${digits.slice(-2)}`
}

/** With a "+" for what was earned. */
export function formatSignedCentsText(cents: unknown): string {
  const text = formatCentsText(cents)
  return text === '--' || text === '0.00' ? text : `+${text}`
}
