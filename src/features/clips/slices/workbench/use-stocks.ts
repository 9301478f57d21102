import { shallowReactive } from 'vue'
import { listStocks, stockText } from './pool'

/** The stocks of products, which change faster than the pool. */
export function useStocks() {
  const texts = shallowReactive(new Map<string, string>())

  return {
    /** Empty while it is loading. */
    textOf: (id: string) => texts.get(id) ?? '',
    async load(ids: string[]) {
      if (!ids.length)
        return
      ids.forEach(id => texts.delete(id))
      const stocks = await listStocks(ids).catch(() => undefined)
      // An unknown stock must not look like an empty one.
      ids.forEach(id => texts.set(id, stocks ? stockText(stocks.get(id) ?? 0) : '--'))
    },
  }
}
