/** Returns 0 for anything that isn't a number. */
export function toTrackNumber(value: unknown): number {
  const read = Number(value)
  return Number.isFinite(read) ? read : 0
}

export const toTrackText = (value: unknown): string => String(value ?? '')

/** Empty texts and 0 don't count as present. */
export const firstPresentValue = (...values: unknown[]): unknown => values.find(value => value !== undefined && value !== null && value !== '' && value !== 0)
