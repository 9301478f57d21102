export const ROW = 5

/** Five entries on the first page, ten on each further one. */
export const menuPages = <Entry>(entries: readonly Entry[]): Entry[][] => [
  entries.slice(0, ROW),
  ...Array.from({ length: Math.ceil(Math.max(entries.length - ROW, 0) / (2 * ROW)) }, (_, page) =>
    entries.slice(ROW + page * 2 * ROW, ROW + (page + 1) * 2 * ROW)),
]
