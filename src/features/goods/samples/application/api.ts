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

/** Resolves to the whole answer; `data` is the application's state. */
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
      // The user who shared the goods.
      user_id: storage.get('shareUserId') ?? '',
    },
    ignoreDefaultErrorToast: true,
    // An unreadable state becomes 0 and isn't a failure, because the application was accepted.
    read: toFiniteNumber,
  })
}
