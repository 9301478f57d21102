import type { Ref } from 'vue'
import type { KuaishouShelfProduct, ShelfTab } from './shelf'
import type { HttpTask } from '@/phone/http'
import { computed, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'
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

  const ticked = shallowRef<ReadonlySet<string>>(new Set())
  const selectable = computed(() => list.rows.value.filter(({ isInvalid }) => !isInvalid))

  let asked = ''
  /** Clears the list; the ticks are kept only when tab, keyword and accounts are the same. */
  function search() {
    q.value = keyword.value.trim()
    const question = `${activeTab.value} ${scope.value}`
    if (question !== asked)
      ticked.value = new Set()
    asked = question
    return list.restart()
  }

  return {
    list,
    activeTab,
    keyword,
    search,
    /** Loads the same list again; the old products stay until the new ones have arrived. */
    refresh: list.reload,
    /** Whether a keyword limits the list. */
    isSearched: computed(() => q.value !== ''),
    async pullRefresh() {
      await list.reload()
      if (list.failed.value)
        showToast('刷新失败，请稍后重试')
    },

    /** How many goods each tab has; NaN while unknown. */
    stats: computed(() => !accountIds.value.length ? noStats : list.answer.value?.counted === scope.value ? list.answer.value.stats : unknownStats),

    selectable,
    selected: computed(() => selectable.value.filter(({ id }) => ticked.value.has(id))),
    isTicked: ({ id }: KuaishouShelfProduct) => ticked.value.has(id),
    toggle({ id }: KuaishouShelfProduct) {
      const next = new Set(ticked.value)
      if (!next.delete(id))
        next.add(id)
      ticked.value = next
    },
    /** Called for products that an action has started for. */
    untick(products: KuaishouShelfProduct[]) {
      const next = new Set(ticked.value)
      products.forEach(({ id }) => next.delete(id))
      ticked.value = next
    },
    toggleAll() {
      const isAll = selectable.value.every(({ id }) => ticked.value.has(id))
      ticked.value = new Set(isAll ? [] : selectable.value.map(({ id }) => id))
    },
  }
}
