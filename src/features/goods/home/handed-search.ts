import { storage } from '@/phone/storage'
import { SEARCH_TYPE_GOODS, trackSubmitSearch } from '@/trade/analytics/search'

/** Leaves words for a platform's home, which finds them at its next visit. */
export function handSearch(key: string, words: string): void {
  storage.set(key, words)
  storage.set(`${key}_seq`, String(Date.now()))
}

/** The words that a platform's search page left under `key` for its home. */
export function useHandedSearch(key: string) {
  let reportedAt = ''
  /** A search that is reported with what it finds. */
  let pending = ''

  return {
    /** Empty: none. They stay, and are found again at every visit, until they are cleared. */
    words(): string {
      const words = String(storage.get(key) ?? '')
      const searchedAt = String(storage.get(`${key}_seq`) ?? '')
      if (words && searchedAt && searchedAt !== reportedAt) {
        reportedAt = searchedAt
        pending = words
      }
      return words
    },
    /** The first page of an answer: each search is reported once. */
    found(query: string, resultCount: number): void {
      if (!pending || query !== pending)
        return
      trackSubmitSearch({ query, searchType: SEARCH_TYPE_GOODS, resultCount })
      pending = ''
    },
  }
}
