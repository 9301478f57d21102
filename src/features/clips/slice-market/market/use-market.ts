import type { Inviter } from '../invitation/use-inviter'
import { usePagedList } from '@/ui/lists/paged-list'
import { listIpAuthors } from '../api'
import { useSearchWord } from '../search-word'

/** The streamers that the user's inviter offers; the list is kept while the user looks at other tabs. */
export function useMarket(inviter: Inviter) {
  const { keyword, searched, search } = useSearchWord()
  const list = usePagedList(page => listIpAuthors({
    is_show: 1,
    include_product_preview: true,
    ...inviter.query.value,
    keyword: searched.value,
    page,
  }), {
    immediate: false,
    reloadOn: [searched],
    keyOf: ({ author_id }) => author_id,
  })
  return { keyword, searched, search, list }
}
export type Market = ReturnType<typeof useMarket>
