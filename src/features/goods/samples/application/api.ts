import type { ApplicationItem } from './account-check'
import type { ShippingAddress } from '@/trade/people/shipping-addresses'
import { requestV2 } from '@/core/requests/request'
import { storage } from '@/phone/storage'
import { toFiniteNumber } from '@/trade/goods/goods-record'

interface Application {
  product: ApplicationItem[]
  author_id: string
  note: string
  address: ShippingAddress
}

/** The whole answer; `data` says how far the application is. */
export const applyForSamples = ({ address, ...application }: Application) => {
  const { province, city, district: area, address: street, contact_name, contact_phone, code } = address
  return requestV2({
    url: '/zevo/v2/compass_sample_apply/sample_apply',
    method: 'POST',
    payload: {
      ...application,
      address_name: contact_name,
      address_tel: contact_phone,
      address: JSON.stringify({ province, city, area, address: street, contact_name, contact_phone, code }),
      // Whoever shared the goods.
      user_id: storage.get('shareUserId') ?? '',
    },
    ignoreDefaultErrorToast: true,
    // What isn't the number of a state tells of none: the application itself was taken.
    read: toFiniteNumber,
  })
}
