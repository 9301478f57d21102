import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { onPullDownRefresh, onShow } from '@/runtime/page'
import { retryWhenBack } from '@/ui/loading/network-return'

/** Loads each time the page is shown or pulled down; undefined until the first answer. After a failure the last value stays, or `empty`. */
export function useFresh<T>(load: () => Promise<T>, empty: T): ShallowRef<T | undefined> {
  const answer = shallowRef<T>()
  let hasFailed = false
  const refresh = guarded(async () => {
    hasFailed = false
    answer.value = await load().catch(() => {
      hasFailed = true
      return answer.value ?? empty
    })
  })
  retryWhenBack(() => hasFailed, refresh)
  onShow(refresh)
  onPullDownRefresh(refresh)
  return answer
}
