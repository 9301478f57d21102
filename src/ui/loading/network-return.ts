import type { Ref } from 'vue'
import { shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { hasLoginEnded } from '@/core/login/within-login'
import { onNetworkChange } from '@/phone/network'

/** Increases when the network is back. */
export const networkReturns = shallowRef(0)
/** Increases when failed pictures are worth another try: the network is back, or a list has reloaded. */
export const pictureTries = shallowRef(0)

onNetworkChange((connected) => {
  if (connected) {
    networkReturns.value++
    pictureTries.value++
  }
})

/**
 * Repeats `load` when the network is back or the same user has logged in again, if `failure` returns the reason of a
 * failure, or true. While the login has ended, a better network doesn't help.
 */
export function retryWhenBack(failure: () => unknown, load: () => unknown): void {
  onAppEvent('userBack', () => void (failure() && load()))
  watch(networkReturns, () => void (failure() && !hasLoginEnded(failure()) && load()))
}

/** Loads what belongs to a list, such as its categories, if it is missing when the user tries the failed list again. */
export function retryWithList({ failed }: { failed: Readonly<Ref<boolean>> }, isMissing: () => boolean, load: () => unknown): void {
  watch(failed, hasFailed => void (!hasFailed && isMissing() && load()))
}
