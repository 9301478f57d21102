import type { PassingWish } from '../api'
import { shorten } from '@/core/figures/text'

const MOST = 400
/** Fewer texts would leave a gap after the last one. */
const FEWEST = 12
const LONGEST = 20
const LETTERS_PER_SECOND = 8

/** Wishes of others for one turn of a row, and how long it takes, in s. */
export function passingRow(wishes: readonly PassingWish[]): { wishes: PassingWish[], seconds: number } {
  const short = wishes.slice(0, MOST).map(({ img, content }) => ({ img, content: shorten(content, LONGEST) }))
  const turn = short.length ? Array.from({ length: Math.ceil(FEWEST / short.length) }, () => short).flat() : []
  return { wishes: turn, seconds: Math.max(Math.round(turn.reduce((letters, { content }) => letters + content.length, 0) / LETTERS_PER_SECOND), 1) }
}
