import type { ShallowRef } from 'vue'
import { onMounted, onScopeDispose, shallowRef } from 'vue'

/** Turns true after `wait` ms, so that popups and floats load after the goods. */
export function useSettled(wait = 1200): Readonly<ShallowRef<boolean>> {
  const isSettled = shallowRef(false)
  let patience: ReturnType<typeof setTimeout> | undefined
  onMounted(() => { patience = setTimeout(() => { isSettled.value = true }, wait) })
  onScopeDispose(() => clearTimeout(patience))
  return isSettled
}
