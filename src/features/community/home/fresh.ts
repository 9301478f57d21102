import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { guarded } from '@/core/guarded'
import { onPullDownRefresh, onShow } from '@/runtime/page'

/** Asked for whenever the page shows or is pulled down; what can't be loaded counts as empty. */
export function useFresh<T>(load: () => Promise<T>, empty: T): ShallowRef<T> {
  const answer = shallowRef(empty) as ShallowRef<T>
  const refresh = guarded(async () => {
    answer.value = await load().catch(() => empty)
  })
  onShow(refresh)
  onPullDownRefresh(refresh)
  return answer
}
