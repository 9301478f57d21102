import type { IpPoolProduct, PoolQuery } from './pool'
import type { PageAnswer } from '@/ui/lists/paged-list'
import { shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'
import { onReachBottom } from '@/runtime/page'
import { usePagedList } from '@/ui/lists/paged-list'
import { firstQuery, idOf } from './pool'

/** ms after the last letter. */
const TYPING = 900

/** A streamer's products, filtered and sorted by the user. The first page is loaded by `ask`. */
export function usePool(load: (query: PoolQuery, page: number, cursor: string) => Promise<PageAnswer<IpPoolProduct>>) {
  const query = shallowRef<PoolQuery>({ ...firstQuery })
  /** The word in the search field. */
  const word = shallowRef('')
  const list = usePagedList<IpPoolProduct>((page, cursor) => load(query.value, page, cursor), { immediate: false, keyOf: idOf })

  let asked = Promise.resolve()
  /** Includes the typed word, even if its search hasn't started yet. */
  function ask(change = (query: PoolQuery) => query): Promise<void> {
    query.value = change({ ...query.value, q: word.value.trim() })
    // The field may end in a blank, after which the user goes on typing.
    if (word.value.trim() !== query.value.q)
      word.value = query.value.q
    return asked = list.restart()
  }

  const isTyping = () => word.value.trim() !== query.value.q
  const search = () => void (isTyping() && ask())
  /** Resolves when the list shows the results for the typed word. */
  async function settle(): Promise<void> {
    search()
    const latest = asked
    await latest
    if (isTyping() || latest !== asked)
      await settle()
  }
  watch(word, debounce(search, TYPING))
  onReachBottom(list.more)

  return { query, word, list, ask, search, settle }
}

export type Pool = ReturnType<typeof usePool>
