import type { PageAnswer } from './paged-list'

/** When new rows have pushed the user's place or ticked rows down, a reload looks for them on at most so many further pages. */
const MOST_PUSHED = 5

type Keys = readonly unknown[]

/** What the list shows while it loads again. */
interface Shown<Row> {
  pages: number
  total?: number
  /** The number of rows that must come again: down to the user's place, or to the last ticked row. */
  needed: number
  /** Without it, no row can be found again. */
  keyOf?: (row: Row) => unknown
  /** The keys of all rows in earlier answers. */
  seen: ReadonlySet<unknown>
  /** The keys of the visible rows; none when the list is at its top, so that the user has no place to keep. */
  inSight: Keys
  /** The keys of the ticked rows. */
  ticked: Keys
}

/** The user's place needs as many rows below it as were visible, or the page couldn't be scrolled to it. */
function hasPlace(keys: Keys, inSight: Keys): boolean {
  const place = keys.findIndex(key => inSight.includes(key))
  return !inSight.length || (place >= 0 && keys.length - place >= inSight.length)
}

/**
 * Whether a reload needs another page after these answers. `count` is the number of their rows without those that the
 * user has removed.
 */
export function needsNextPage<Row>(answers: readonly PageAnswer<Row>[], count: number, shown: Shown<Row>): boolean {
  const { pages, total = Infinity, needed, keyOf, seen, inSight, ticked } = shown
  if (answers.length < pages && count < needed)
    return true
  const keys = answers.flatMap(({ list }) => list.map(row => keyOf?.(row)))
  const found = new Set(keys)
  if (answers.length >= pages + MOST_PUSHED || (hasPlace(keys, inSight) && ticked.every(key => found.has(key))))
    return false
  const lastKnown = keys.findLastIndex(key => seen.has(key))
  // If no row is known, only a total that hasn't fallen tells that new ones stand above. Otherwise the old ones are gone.
  if (lastKnown < 0)
    return (answers[0]!.total ?? 0) >= total
  // New rows push the others down by their own number. A row that is still missing there is gone.
  const news = Math.max(keys.slice(0, lastKnown).filter(key => !seen.has(key)).length, (answers[0]!.total ?? 0) - total)
  return news > 0 && count < needed + news
}
