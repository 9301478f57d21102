import { typedBound } from '@/core/figures/text'

/** In cents; nothing: no bound. */
export interface PriceRange { min?: number, max?: number }

/** What was typed, in whole yuan. Undefined: it is no number. A lower bound of 0 bounds nothing, and bounds may come the wrong way round. */
export function priceRange(lowest: string, highest: string): PriceRange | undefined {
  const bounds = [lowest, highest].map(typedBound)
  if (!bounds.every(bound => /^\d*$/.test(bound)))
    return undefined
  const [low, high] = bounds.map(bound => Number(bound) * 100 || undefined)
  return low && high && low > high ? { min: high, max: low } : { min: low, max: high }
}
