/** 0 for what is no number. */
export function toTrackNumber(value: unknown): number {
  const read = Number(value)
  return Number.isFinite(read) ? read : 0
}

export const toTrackText = (value: unknown): string => String(value ?? '')

/** Empty texts and 0 don't count as present. */
export const firstPresentValue = (...values: unknown[]): unknown => values.find(value => value !== undefined && value !== null && value !== '' && value !== 0)
