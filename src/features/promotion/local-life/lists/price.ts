import { typedBound } from '@/core/figures/text'

/** In cents; nothing: no bound. */
export interface PriceRange { min?: number, max?: number }

/** Reads bounds typed in whole yuan; undefined when one is no number. 0 means no bound, and swapped bounds are put in order. */
export function priceRange(lowest: string, highest: string): PriceRange | undefined {
  const bounds = [lowest, highest].map(typedBound)
  if (!bounds.every(bound => /^\d*$/.test(bound)))
    return undefined
  const [low, high] = bounds.map(bound => Number(bound) * 100 || undefined)
  return low && high && low > high ? { min: high, max: low } : { min: low, max: high }
}
