import { copyAndSay } from '@/core/sharing/copy'
import { callNumber } from '@/phone/device'
import { ContactType } from './api'

/** Copies a WeChat id, or calls a phone number. False when the answer has no contact. */
export function takeContact(type: ContactType, { other_wechat = '', other_phone = '' }: { other_wechat?: string, other_phone?: string } = {}): boolean {
  if (type === ContactType.WECHAT)
    void copyAndSay(other_wechat, '内容已复制')
  else if (other_phone)
    callNumber(other_phone)
  return !!(type === ContactType.WECHAT ? other_wechat : other_phone)
}
