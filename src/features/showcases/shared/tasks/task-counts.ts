import { shallowRef } from 'vue'
import { getStoreTotal, getSuggestCleanPop } from '@/trade/showcases/showcase'
import { getBatchTaskItemsTotal } from './api'

const COULD_EARN_MORE = 2
const EARNS_LESS = 4

/** Counts shown with the results; when loading fails, the last ones stay. */
export function createTaskCounts() {
  /** The numbers of products that could earn more, earn less than before, or are idle; undefined until loaded. */
  const hintCounts = shallowRef<{ upgradable: number, reduced: number, cleanable: number }>()
  /** The numbers of products in the latest tasks, by `TaskItemStatus`. */
  const itemTotals = shallowRef([0, 0, 0])

  return {
    hintCounts,
    itemTotals,
    forgetCounts() {
      hintCounts.value = undefined
      itemTotals.value = [0, 0, 0]
    },
    async loadHintCounts() {
      const [totals, clean] = await Promise.all([
        getStoreTotal().catch(() => undefined),
        getSuggestCleanPop().catch(() => undefined),
      ])
      const known = hintCounts.value
      if (!totals && !known)
        return
      const count = (type: number) => totals?.total.find(entry => entry.type === type)?.count ?? 0
      hintCounts.value = {
        ...totals ? { upgradable: count(COULD_EARN_MORE), reduced: count(EARNS_LESS) } : known!,
        cleanable: clean?.list.length ?? known?.cleanable ?? 0,
      }
    },
    async loadItemTotals(taskIds: string[]) {
      const { total } = await getBatchTaskItemsTotal({ task_id: taskIds })
      itemTotals.value = [0, 1, 2].map(status => total[status]?.count ?? 0)
    },
  }
}
