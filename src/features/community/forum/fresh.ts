import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { onPullDownRefresh, onShow } from '@/runtime/page'

/** Asked for whenever the page shows or is pulled down; undefined until then. What can't be loaded counts as empty. */
export function useFresh<T>(load: () => Promise<T>, empty: T): ShallowRef<T | undefined> {
  const answer = shallowRef<T>()
  const refresh = guarded(async () => {
    answer.value = await load().catch(() => empty)
  })
  onShow(refresh)
  onPullDownRefresh(refresh)
  return answer
}
