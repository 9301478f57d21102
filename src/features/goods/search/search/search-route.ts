import { buildQuery } from '@/runtime/query'

/** The search for goods, which begins at once when there is something to search for. */
export function buildSearchRoute(keyword = ''): string {
  const q = keyword.trim()
  return `/subpackages/packageForZevo/selection-search/main${q ? `?${buildQuery({ q })}` : ''}`
}
