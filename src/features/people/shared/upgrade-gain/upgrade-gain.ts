const YUAN = 1_000_000

/** What an upgrade earns, from millionths of a yuan. Below 100 yuan it is always "99+". */
export const extraEarningsText = (micros: number): string =>
  micros >= 100 * YUAN ? String(Math.round(micros / 10_000) / 100) : '99+'
