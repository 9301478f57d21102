import type { Ref } from 'vue'
import type { ShelfTab } from './shelf'
import type { HttpTask } from '@/phone/http'
import { computed, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'
import { useChoice } from '@/ui/choices/choice'
import { usePagedList } from '@/ui/lists/paged-list'
import { fetchKsShelfProducts } from './api'

const statsOf = (count: number): Record<ShelfTab, number> => ({ upgradeable: count, on_sale: count, not_listed: count })
const noStats = statsOf(0)
const unknownStats = statsOf(Number.NaN)

/** The products on the shelves of some accounts, one tab at a time, and the ticked ones. */
export function useShelfProducts(accountIds: Readonly<Ref<string[]>>, firstTab: ShelfTab = 'upgradeable') {
  const activeTab = shallowRef(firstTab)
  const keyword = shallowRef('')
  /** The keyword of the last search. */
  const q = shallowRef('')
  let task: HttpTask | undefined

  /** The search and accounts that the counts belong to. */
  const scope = computed(() => [q.value, ...accountIds.value].join())

  const list = usePagedList(async (_page, cursor) => {
    task?.abort()
    const counted = scope.value
    const answer = await fetchKsShelfProducts({ kuaishou_uid: accountIds.value, tab: activeTab.value, q: q.value, cursor }, running => task = running)
    return { ...answer, counted }
  }, { immediate: false, keyOf: ({ id }) => id })

  /** The ticks are kept only when tab, keyword and accounts are the same. */
  const choice = useChoice({
    rows: () => list.rows.value,
    keyOf: ({ id }) => id,
    canChoose: ({ isInvalid }) => !isInvalid,
    question: () => `${activeTab.value} ${scope.value}`,
  })
  list.keepRows(choice.has)

  function search() {
    q.value = keyword.value.trim()
    return list.restart()
  }

  return {
    list,
    choice,
    activeTab,
    keyword,
    search,
    /** Loads the same list again; the old products stay until the new ones have arrived. */
    refresh: list.reload,
    /** Whether the keyword in the field is the one of the last search. */
    isAsked: computed(() => keyword.value.trim() === q.value),
    /** Whether a keyword limits the list. */
    isSearched: computed(() => q.value !== ''),
    async pullRefresh() {
      await list.reload()
      if (list.failed.value)
        showToast('刷新失败，请稍后重试')
    },

    /** How many goods each tab has; NaN while unknown. */
    stats: computed(() => !accountIds.value.length ? noStats : list.answer.value?.counted === scope.value ? list.answer.value.stats : unknownStats),
  }
}
