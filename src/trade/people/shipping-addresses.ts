import type { Read } from '@/core/requests/answer'
import { key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'

const fields = {
  contact_name: text,
  contact_phone: text,
  province: text,
  city: text,
  district: text,
  /** Street and house. */
  address: text,
  /** Of province, city and county, joined by ",". */
  code: text,
  /** 1: goods go there unless somebody chooses otherwise. */
  is_default: number,
}
const shippingAddress = record({ id: key, user_id: number, ...fields })
export type ShippingAddress = Read<typeof shippingAddress>
/** One that another page hands over. */
export const readAddress: (given: unknown) => ShippingAddress = shippingAddress
export type AddressForm = Omit<ShippingAddress, 'id' | 'user_id'>

const area = '/zevo/v1/address'

export const listAddresses = () =>
  askV2({ url: `${area}/address_list`, read: record({ list: listOf(shippingAddress) }) })

/** What the back end proposes to who has no address yet. */
export const getAddressDefaultInfo = () =>
  askV2({ url: `${area}/get_address_default_info`, read: patchOf(fields) })

/** Both give the whole answer: its `msg` is for the user, also when all went well. */
export const addAddress = (payload: AddressForm) =>
  requestV2({ url: `${area}/address_add`, method: 'POST', payload, ignoreDefaultErrorToast: true })
export const editAddress = (payload: AddressForm & Pick<ShippingAddress, 'id'>) =>
  requestV2({ url: `${area}/address_edit`, method: 'POST', payload, ignoreDefaultErrorToast: true })

export const setDefaultAddress = (id: ShippingAddress['id']) =>
  requestV2({ url: `${area}/address_edit_default`, method: 'POST', payload: { id } })
export const deleteAddress = (id: ShippingAddress['id']) =>
  requestV2({ url: `${area}/address_delete`, method: 'POST', payload: { id } })
