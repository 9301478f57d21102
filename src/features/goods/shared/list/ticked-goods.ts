import { computed, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'

const MOST_TICKED = 100

const tellMost = () => showToast(`每次最多可选${MOST_TICKED}个商品`)

/**
 * The ticked goods of a list. With `countsAll` they are full when the whole list is ticked, else also when the limit is
 * reached.
 */
export function useTickedGoods<Goods extends { activity_goods_id: string }>(rows: () => readonly Goods[], countsAll = false) {
  const ids = shallowRef<ReadonlySet<string>>(new Set())
  const ticked = computed(() => rows().filter(({ activity_goods_id }) => ids.value.has(activity_goods_id)))
  const most = computed(() => countsAll ? rows().length : Math.min(rows().length, MOST_TICKED))
  const isFull = computed(() => ticked.value.length > 0 && ticked.value.length >= most.value)

  return {
    ticked,
    most,
    isFull,
    has: ({ activity_goods_id }: Goods) => ids.value.has(activity_goods_id),
    toggle({ activity_goods_id }: Goods) {
      const next = new Set(ids.value)
      if (!next.delete(activity_goods_id)) {
        if (ticked.value.length >= MOST_TICKED)
          return tellMost()
        next.add(activity_goods_id)
      }
      ids.value = next
    },
    /** Ticks all goods up to the limit, or none if they are full. With `countsAll` the first goods of the list are ticked. */
    toggleAll() {
      if (countsAll && !isFull.value && ticked.value.length >= MOST_TICKED)
        return tellMost()
      const wanted = isFull.value ? [] : [...new Set([...countsAll ? [] : ticked.value, ...rows()])].slice(0, MOST_TICKED)
      ids.value = new Set(wanted.map(({ activity_goods_id }) => activity_goods_id))
    },
    clear() {
      ids.value = new Set()
    },
  }
}
