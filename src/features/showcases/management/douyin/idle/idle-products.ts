/*
 * Turns a suggestion of the back end into what a row of idle products shows, with placeholders for
 * missing texts and flags for what may be done with it. The suggestion is spread first, so derived
 * fields replace those of the same name: price and rate are numbers before and texts after.
 */
import type { CleanSuggestion } from '../api'
import { formatUnixSeconds } from '@/core/figures/dates'
import { formatCount, UNKNOWN } from '@/core/figures/numbers'
import { cleanFailureTexts, CleanSuggestReason, findCleanSuggestReason } from '@/trade/showcases/clean-suggestions'

/** The most products that can be ticked and removed at once. */
export const MOST_CLEANED = 1000

const states: Record<string, string> = { '': 'pending', 0: 'pending', 1: 'pending', 2: 'cleaning', 3: 'success', 4: 'failed' }

/** Values above a hundred arrive in hundredths. */
const inWhole = (value: number) => value > 100 ? value / 100 : value

export function idleProduct(suggestion: CleanSuggestion) {
  const { snapshotId, authorId, productId, price, rate, addedAt, authorisation, status, reason, failure } = suggestion
  // A status that is already a word isn't in the table and passes unchanged; an empty one counts
  // as pending.
  const state = states[status] ?? status
  const known = findCleanSuggestReason(reason)
  const isGone = state === 'cleaning' || state === 'success'
  const isUnauthorised = authorisation === 0 || authorisation === 2
  // For example, a rate of 1250 is shown as 12.5%, and a price of 1990 as 19.9, while exactly 100
  // stays 100.0.
  return {
    ...suggestion,
    key: snapshotId || `${authorId}-${productId}`,
    title: suggestion.title || '-',
    nickname: suggestion.nickname || '-',
    price: Number.isNaN(price) ? UNKNOWN : inWhole(price).toFixed(1),
    rate: `${formatCount(inWhole(rate))}%`,
    addedOn: formatUnixSeconds(addedAt, 'YYYY-MM-DD') || '-',
    reason: known?.reasonText ?? '清理原因暂不可用',
    isExplained: !!known,
    failure: cleanFailureTexts[failure] ?? failure,
    /** Douyin doesn't sell it any more. */
    isInvalid: known?.value === CleanSuggestReason.InvalidStoreProduct,
    isUnauthorised,
    isCleaning: state === 'cleaning',
    /** Removed, or about to be. */
    isGone,
    canBeCleaned: !isGone && !isUnauthorised && !!known,
  }
}
export type IdleProduct = ReturnType<typeof idleProduct>
