/** Millionths of a yuan as the shortest text: 9.9, 12, 0.05; nothing for what is no gain. */
export function formatMicros(amount: number): string {
  return Number.isFinite(amount) && amount > 0 ? String(Math.round(amount / 10_000) / 100) : ''
}

/** As `formatMicros`; above ten thousand yuan as "1.2w". */
export function formatMicrosWan(amount: number): string {
  const yuan = amount / 1_000_000
  return yuan > 10_000 ? `${(yuan / 10_000).toFixed(1)}w` : formatMicros(amount)
}
