import { shallowRef } from 'vue'
import { onNetworkChange } from '@/phone/network'

/** How often the network has come back in this run: a picture that failed before may be had now. */
export const networkReturns = shallowRef(0)

onNetworkChange((connected) => {
  if (connected)
    networkReturns.value++
})
