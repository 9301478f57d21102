import type { ShallowRef } from 'vue'
import { onMounted, onScopeDispose, shallowRef } from 'vue'

/** True once the first screen of goods has had its time: what accompanies them comes then. */
export function useSettled(wait = 1200): Readonly<ShallowRef<boolean>> {
  const isSettled = shallowRef(false)
  let patience: ReturnType<typeof setTimeout> | undefined
  onMounted(() => { patience = setTimeout(() => { isSettled.value = true }, wait) })
  onScopeDispose(() => clearTimeout(patience))
  return isSettled
}
