import { shallowReactive } from 'vue'
import { listStocks, stockText } from './pool'

/** How much there is of products; that changes faster than the pool. */
export function useStocks() {
  const texts = shallowReactive(new Map<string, string>())

  return {
    /** Empty while it is on its way. */
    textOf: (id: string) => texts.get(id) ?? '',
    async load(ids: string[]) {
      if (!ids.length)
        return
      ids.forEach(id => texts.delete(id))
      const stocks = await listStocks(ids).catch(() => undefined)
      // What nobody could tell is not the same as none.
      ids.forEach(id => texts.set(id, stocks ? stockText(stocks.get(id) ?? 0) : '--'))
    },
  }
}
