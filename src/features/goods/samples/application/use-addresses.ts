import type { ShippingAddress } from '@/trade/people/shipping-addresses'
import { computed, shallowRef } from 'vue'
import { onShow } from '@/runtime/page'
import { listAddresses } from '@/trade/people/shipping-addresses'

/** The user's shipping addresses, and the one that was chosen: at first the default one. */
export function useAddresses() {
  const addresses = shallowRef<ShippingAddress[]>([])
  const addressId = shallowRef<ShippingAddress['id']>()
  const address = computed(() => addresses.value.find(({ id }) => id === addressId.value))

  // The pages that change them lie above this one.
  onShow(async () => {
    const answer = await listAddresses().catch(() => undefined)
    if (!answer)
      return
    addresses.value = answer.list
    if (!address.value)
      addressId.value = answer.list.find(({ is_default }) => is_default === 1)?.id
  })

  return { addresses, addressId, address }
}
