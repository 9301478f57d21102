import { shallowRef } from 'vue'
import { onNetworkChange } from '@/phone/network'

/**
 * How often the network has come back in this run, or has shown that it's there by a list that was loaded anew: a picture
 * that failed before may be had now.
 */
export const networkReturns = shallowRef(0)

onNetworkChange((connected) => {
  if (connected)
    networkReturns.value++
})
