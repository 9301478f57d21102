/** Days of Beijing, wherever the phone is. They are texts like "2025-05-10", so they can be compared as texts. */
const AHEAD = 8 * 3_600_000

export const beijingDate = (ms = Date.now()): string => new Date(ms + AHEAD).toISOString().slice(0, 10)

/** In unix seconds. */
export const beijingDayStart = (date: string): number => Date.parse(`${date}T00:00:00+08:00`) / 1000
