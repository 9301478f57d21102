/*
 * Makes blank address forms and names the first rule that a filled-in one breaks.
 */
import type { AddressForm } from '@/trade/people/shipping-addresses'

export const emptyForm = (): AddressForm =>
  ({ contact_name: '', contact_phone: '', province: '', city: '', district: '', address: '', code: '', is_default: 0 })

/**
 * Order matters: an empty name also breaks the minimum of 2 characters, but gets the first
 * message. Names of 25 characters and addresses of 60 still pass.
 */
const rules: [isBroken: (form: AddressForm) => boolean, message: string][] = [
  [({ contact_name }) => !contact_name, '请输入收货人姓名'],
  [({ contact_name }) => contact_name.length < 2, '收货人请至少填写2个字'],
  [({ contact_name }) => contact_name.length > 25, '收货人请最多填写25个字'],
  [({ contact_phone }) => !/^1[3-9]\d{9}$/.test(contact_phone), '请输入正确的手机号格式'],
  [({ province }) => !province, '请选择所在地区'],
  [({ address }) => !address, '请输入详细地址'],
  [({ address }) => address.length > 60, '详细地址请最多填写60个字'],
]

/** The first error of the form; undefined when there is none. */
export const complaintAbout = (form: AddressForm): string | undefined => rules.find(([isBroken]) => isBroken(form))?.[1]
