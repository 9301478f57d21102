import { buildQuery } from '@/runtime/query'

/** How high the row with the search field is, in rpx. */
export const SEARCH_ROW = 104

/** The search for goods, which begins at once when there is something to search for. */
export function buildSearchRoute(keyword = ''): string {
  const q = keyword.trim()
  return `/subpackages/packageForZevo/selection-search/main${q ? `?${buildQuery({ q })}` : ''}`
}
