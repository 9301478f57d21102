import { shallowRef } from 'vue'
import { hasLoginEnded } from '@/core/login/within-login'
import { onNetworkChange } from '@/phone/network'

/** Counts up when the network is back or a list has reloaded. What failed is then requested again. */
export const networkReturns = shallowRef(0)

onNetworkChange((connected) => {
  if (connected)
    networkReturns.value++
})

/** True for a failure that may go away with a better network; after an expired login, its user has to come back. */
export const isLostOnTheWay = (failure: unknown): boolean => failure !== undefined && !hasLoginEnded(failure)
