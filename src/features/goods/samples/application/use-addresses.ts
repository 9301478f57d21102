import type { ShippingAddress } from '@/trade/people/shipping-addresses'
import { computed, shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { onShow } from '@/runtime/page'
import { listAddresses } from '@/trade/people/shipping-addresses'
import { useLatestAnswer } from '@/ui/loading/latest-answer'

/** The user's shipping addresses and the chosen one, at first the default. */
export function useAddresses() {
  const addressId = shallowRef<ShippingAddress['id']>()
  const addresses = useLatestAnswer(async () => (await listAddresses()).list)
  watch(addresses.answer, (list = []) => {
    if (!list.some(({ id }) => id === addressId.value))
      addressId.value = list.find(({ is_default }) => is_default === 1)?.id
  }, { flush: 'sync' })
  const address = computed(() => addresses.answer.value?.find(({ id }) => id === addressId.value))
  // The user may have changed the addresses on a page above this one.
  onShow(addresses.reload)
  onAppEvent('addressChanged', change => addresses.changed(list => list.flatMap(known => change(known) ?? [])))

  return { addresses, addressId, address }
}
