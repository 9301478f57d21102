import { storage } from '@/phone/storage'
import { SEARCH_TYPE_GOODS, trackSubmitSearch } from '@/trade/analytics/search'

/** Hands search words to a platform's home, which reads them at its next visit. */
export function handSearch(key: string, words: string): void {
  storage.set(key, words)
  storage.set(`${key}_seq`, String(Date.now()))
}

/** Reads the words that a platform's search page stored under `key`. */
export function useHandedSearch(key: string) {
  let reportedAt = ''
  /** A search that will be reported once its number of results is known. */
  let pending = ''

  return {
    /** Empty without a search. The words stay stored for further visits until they are cleared. */
    words(): string {
      const words = String(storage.get(key) ?? '')
      const searchedAt = String(storage.get(`${key}_seq`) ?? '')
      if (words && searchedAt && searchedAt !== reportedAt) {
        reportedAt = searchedAt
        pending = words
      }
      return words
    },
    /** Called with the first page of results; reports each search only once. */
    found(query: string, resultCount: number): void {
      if (!pending || query !== pending)
        return
      trackSubmitSearch({ query, searchType: SEARCH_TYPE_GOODS, resultCount })
      pending = ''
    },
  }
}
