import type { Ref } from 'vue'
import type { KuaishouShelfProduct, ShelfTab } from './shelf'
import type { HttpTask } from '@/phone/http'
import { computed, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'
import { usePagedList } from '@/ui/paged-list'
import { fetchKsShelfProducts } from './api'

const noStats: Record<ShelfTab, number> = { upgradeable: 0, on_sale: 0, not_listed: 0 }

/** The goods on the shelves of some accounts, one tab at a time, and those that the user has ticked. */
export function useShelfProducts(accountIds: Readonly<Ref<string[]>>, firstTab: ShelfTab = 'upgradeable') {
  const activeTab = shallowRef(firstTab)
  const keyword = shallowRef('')
  /** The keyword that the list was searched for. */
  let q = ''
  let task: HttpTask | undefined

  const list = usePagedList((_page, cursor) => {
    task?.abort()
    return fetchKsShelfProducts({ kuaishou_uid: accountIds.value, tab: activeTab.value, q, cursor }, running => task = running)
  }, { immediate: false, keyOf: ({ id }) => id })

  const ticked = shallowRef<ReadonlySet<string>>(new Set())
  const selectable = computed(() => list.rows.value.filter(({ isInvalid }) => !isInvalid))

  /** Another question: nothing of the old answer stays. */
  function search() {
    q = keyword.value
    ticked.value = new Set()
    return list.restart()
  }

  /** The same question; the old goods stay until the new ones are there. */
  function refresh() {
    ticked.value = new Set()
    return list.reload()
  }

  return {
    list,
    activeTab,
    keyword,
    search,
    refresh,
    async pullRefresh() {
      await refresh()
      if (list.failed.value)
        showToast('刷新失败，请稍后重试')
    },

    /** How many goods each tab has. */
    stats: computed(() => (accountIds.value.length && list.answer.value?.stats) || noStats),

    selectable,
    selected: computed(() => selectable.value.filter(({ id }) => ticked.value.has(id))),
    isTicked: ({ id }: KuaishouShelfProduct) => ticked.value.has(id),
    toggle({ id }: KuaishouShelfProduct) {
      const next = new Set(ticked.value)
      if (!next.delete(id))
        next.add(id)
      ticked.value = next
    },
    toggleAll() {
      const isAll = selectable.value.every(({ id }) => ticked.value.has(id))
      ticked.value = new Set(isAll ? [] : selectable.value.map(({ id }) => id))
    },
  }
}
