/*
 * Reports submitted searches and clicks on their results. Both go through `trackSearch`, which
 * tidies the query and drops the event if nothing is left.
 */
import { getTracker, safeTrack } from '@/core/analytics/tracker'
import { toTrackText } from '@/core/analytics/values'

export const SEARCH_TYPE_GOODS = 'goods'
export const SEARCH_TYPE_COMMISSION = 'commission'

interface Search { query?: string, searchType?: string }

/** An empty search isn't reported. */
function trackSearch(event: string, { query = '', searchType = '' }: Search, properties: Record<string, unknown>): void {
  // Trimmed before it is cut, so leading blanks don't use up the 100 characters.
  const search_query = query.trim().slice(0, 100)
  if (search_query)
    safeTrack(getTracker(), event, { search_query, search_type: searchType, ...properties })
}

/** Undefined, and therefore not sent, unless it is a number of at least `least`. */
function atLeast(least: number, value: unknown): number | undefined {
  const read = Number(value)
  return Number.isFinite(read) && read >= least ? read : undefined
}

export function trackSubmitSearch({ resultCount, ...search }: Search & { resultCount?: number }): void {
  // 0 is kept here, since a search without results is worth reporting, whereas a position below 1
  // becomes undefined.
  trackSearch('submit_search', search, { result_count: atLeast(0, resultCount) })
}

export function trackClickSearchResult({ goodsId, position, ...search }: Search & { goodsId?: string | number, position?: number }): void {
  trackSearch('click_search_result', search, { goods_id: toTrackText(goodsId), position: atLeast(1, position) })
}
