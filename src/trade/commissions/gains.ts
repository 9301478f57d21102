/** Commission gains are in millionths of a yuan. */
const YUAN = 1_000_000

interface GainRecord {
  /** `price` in cents. */
  product?: { price?: number | string }
  /** The possible and the present commission rate, in hundredths of a percent. */
  commission_rate?: number | string
  cos_ratio?: number | string
}

/** The gain of one order, in millionths of a yuan: cents times hundredths of a percent. */
export function commissionDiff({ product, commission_rate, cos_ratio }: GainRecord): number {
  const given = [product?.price, commission_rate, cos_ratio]
  if (given.some(value => value === undefined || value === null || value === ''))
    return 0
  const [price, possible, present] = given.map(Number) as [number, number, number]
  if (!(price > 0 && possible >= 0 && present >= 0))
    return 0
  const gain = price * Math.max(possible - present, 0)
  return Number.isSafeInteger(gain) ? gain : 0
}

/** Small gains are shown for ten ("/十单") or a thousand orders ("/千单"). */
export function commissionDiffMicros(record: GainRecord): number {
  const gain = commissionDiff(record)
  return gain * (gain >= YUAN ? 1 : gain >= 10_000 ? 10 : 1000)
}

/** The shortest form: 9.9, 12, 0.05. Empty when there is no gain. */
export function formatMicros(amount: number): string {
  return Number.isFinite(amount) && amount > 0 ? String(Math.round(amount / 10_000) / 100) : ''
}

/** As `formatMicros`, but more than ten thousand yuan as "1.2w". */
export function formatMicrosWan(amount: number): string {
  const yuan = amount / YUAN
  return yuan > 10_000 ? `${(yuan / 10_000).toFixed(1)}w` : formatMicros(amount)
}

/** As `formatMicrosWan`, but a gain below a hundred yuan is shown as "99+", which attracts more users than the amount. */
export function formatMicrosBadge(amount: number): string {
  return amount > 0 && amount < 100 * YUAN ? '99+' : formatMicrosWan(amount)
}
