/** In cents; nothing: no bound. */
export interface PriceRange { min?: number, max?: number }

/** What was typed, in whole yuan. Undefined: it is no number. A lower bound of 0 bounds nothing, and bounds may come the wrong way round. */
export function priceRange(lowest: string, highest: string): PriceRange | undefined {
  if (![lowest, highest].every(typed => /^\d*$/.test(typed.trim())))
    return undefined
  const [low, high] = [lowest, highest].map(typed => Number(typed) * 100 || undefined)
  return low && high && low > high ? { min: high, max: low } : { min: low, max: high }
}
