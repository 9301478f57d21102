import { shallowRef } from 'vue'
import { hasLoginEnded } from '@/core/login/within-login'
import { onNetworkChange } from '@/phone/network'

/** Increases when the network is back or a list has reloaded, so that failed requests are repeated. */
export const networkReturns = shallowRef(0)

onNetworkChange((connected) => {
  if (connected)
    networkReturns.value++
})

/** True for a failure that a better network may solve. After an expired login, the user must log in again first. */
export const isLostOnTheWay = (failure: unknown): boolean => failure !== undefined && !hasLoginEnded(failure)
