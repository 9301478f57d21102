import type { IpPoolProduct } from './pool'
import { computed, shallowRef } from 'vue'
import { showToast } from '@/runtime/feedback'
import { idOf } from './pool'

const MOST = 100

/** Products that are ticked to be added together; none while `isOn` is false. */
export function usePoolTicks(rows: () => readonly IpPoolProduct[]) {
  const isOn = shallowRef(false)
  const ids = shallowRef<ReadonlySet<string>>(new Set())
  const ticked = computed(() => rows().filter(product => ids.value.has(idOf(product))))
  const limit = computed(() => Math.min(rows().length, MOST))
  const isFull = computed(() => ticked.value.length > 0 && ticked.value.length >= limit.value)
  const set = (products: readonly IpPoolProduct[]) => { ids.value = new Set(products.map(idOf)) }

  return {
    isOn,
    ticked,
    limit,
    mark: computed(() => isFull.value ? 'all' as const : ticked.value.length ? 'part' as const : ''),
    has: (product: IpPoolProduct) => ids.value.has(idOf(product)),
    switchOn() {
      isOn.value = !isOn.value
      set([])
    },
    toggle(product: IpPoolProduct) {
      if (ids.value.has(idOf(product)))
        set(ticked.value.filter(other => other !== product))
      else if (ticked.value.length < MOST)
        set([...ticked.value, product])
      else
        showToast(`每次最多可选${MOST}个商品`)
    },
    /** Keeps the products that the user has ticked, and adds others from the top of the list. */
    toggleAll() {
      const others = rows().filter(product => !ticked.value.includes(product))
      set(isFull.value ? [] : [...ticked.value, ...others.slice(0, limit.value - ticked.value.length)])
    },
  }
}
