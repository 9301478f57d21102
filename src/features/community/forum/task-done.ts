/*
 * Keeps a flag that `tell` raises and a timer lowers after three seconds.
 */
import { onScopeDispose, shallowRef } from 'vue'
import { push } from '@/runtime/navigation'

/** Shows for three seconds that a coin task is completed. */
export function useTaskDone() {
  const isShown = shallowRef(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  return {
    isShown,
    tell(): void {
      // Without this, the timer of an earlier call would hide the new message too soon.
      clearTimeout(timer)
      isShown.value = true
      timer = setTimeout(() => { isShown.value = false }, 3000)
    },
  }
}

export const openCoinCentre = () => push('/subpackages/packageForIntegrationCenter/integration-center/main')
