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
  /** The codes of province, city and county, separated by ",". */
  code: text,
  /** 1: used unless the user chooses another address. */
  is_default: number,
}
const shippingAddress = record({ id: key, user_id: number, ...fields })
export type ShippingAddress = Read<typeof shippingAddress>
/** Reads an address that another page has passed on. */
export const readAddress: (given: unknown) => ShippingAddress = shippingAddress
export type AddressForm = Omit<ShippingAddress, 'id' | 'user_id'>

declare module '@/core/events' {
  interface AppEvents {
    /** An address was added, changed or deleted. The function makes the same change to an address that a page already shows. */
    addressChanged: (address: ShippingAddress) => ShippingAddress | undefined
  }
}

const area = '/zevo/v1/address'

export const listAddresses = () =>
  askV2({ url: `${area}/address_list`, read: record({ list: listOf(shippingAddress) }) })

/** The back end's suggestion for users without an address. */
export const getAddressDefaultInfo = () =>
  askV2({ url: `${area}/get_address_default_info`, read: patchOf(fields) })

/** These return the whole answer: its `msg` is for the user, even after a success. */
export const addAddress = (payload: AddressForm) =>
  requestV2({ url: `${area}/address_add`, method: 'POST', payload, ignoreDefaultErrorToast: true })
export const editAddress = (payload: AddressForm & Pick<ShippingAddress, 'id'>) =>
  requestV2({ url: `${area}/address_edit`, method: 'POST', payload, ignoreDefaultErrorToast: true })

export const setDefaultAddress = (id: ShippingAddress['id']) =>
  requestV2({ url: `${area}/address_edit_default`, method: 'POST', payload: { id } })
export const deleteAddress = (id: ShippingAddress['id']) =>
  requestV2({ url: `${area}/address_delete`, method: 'POST', payload: { id } })
