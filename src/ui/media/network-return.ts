import { shallowRef } from 'vue'
import { onNetworkChange } from '@/phone/network'

/** Counts up when the network is back or a list has reloaded. Pictures that failed are then requested again. */
export const networkReturns = shallowRef(0)

onNetworkChange((connected) => {
  if (connected)
    networkReturns.value++
})
