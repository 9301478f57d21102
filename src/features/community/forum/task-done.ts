import { onScopeDispose, shallowRef } from 'vue'
import { push } from '@/runtime/navigation'

/** A completed coin task is told for a moment. */
export function useTaskDone() {
  const isShown = shallowRef(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  return {
    isShown,
    tell(): void {
      clearTimeout(timer)
      isShown.value = true
      timer = setTimeout(() => { isShown.value = false }, 3000)
    },
  }
}

export const openCoinCentre = () => push('/subpackages/packageForIntegrationCenter/integration-center/main')
