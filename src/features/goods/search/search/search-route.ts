import { buildQuery } from '@/runtime/query'

/** The address of the goods' search, which starts at once if there is a keyword. */
export function buildSearchRoute(keyword = ''): string {
  const q = keyword.trim()
  return `/subpackages/packageForZevo/selection-search/main${q ? `?${buildQuery({ q })}` : ''}`
}
