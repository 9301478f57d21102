import { computed, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'

const MOST_TICKED = 100

/** Goods of a list that are ticked, to be handled together. */
export function useTickedGoods<Goods extends { activity_goods_id: string }>(rows: () => readonly Goods[]) {
  const ids = shallowRef<ReadonlySet<string>>(new Set())
  const ticked = computed(() => rows().filter(({ activity_goods_id }) => ids.value.has(activity_goods_id)))
  const most = computed(() => Math.min(rows().length, MOST_TICKED))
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
          return showToast(`每次最多可选${MOST_TICKED}个商品`)
        next.add(activity_goods_id)
      }
      ids.value = next
    },
    /** All of them, or as many as may be; with no room for more, none. */
    toggleAll() {
      const others = rows().filter(({ activity_goods_id }) => !ids.value.has(activity_goods_id))
      ids.value = new Set(isFull.value ? [] : [...ticked.value, ...others].slice(0, MOST_TICKED).map(({ activity_goods_id }) => activity_goods_id))
    },
    clear() {
      ids.value = new Set()
    },
  }
}
