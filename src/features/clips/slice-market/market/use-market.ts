import type { Inviter } from '../invitation/use-inviter'
import { shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'
import { usePagedList } from '@/ui/lists/paged-list'
import { listIpAuthors } from '../api'

/** The streamers of the market, as the user's inviter has them; it outlives a look at the hub's other tabs. */
export function useMarket(inviter: Inviter) {
  const keyword = shallowRef('')
  const list = usePagedList(page => listIpAuthors({
    is_show: 1,
    include_product_preview: true,
    ...inviter.query.value,
    keyword: keyword.value.trim(),
    page,
  }), {
    immediate: false,
    keyOf: ({ author_id }) => author_id,
  })
  watch(keyword, debounce(() => void list.restart(), 300))
  return { keyword, list }
}
export type Market = ReturnType<typeof useMarket>
