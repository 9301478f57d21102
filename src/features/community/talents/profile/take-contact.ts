import { copyAndSay } from '@/core/sharing/copy'
import { callNumber } from '@/phone/device'
import { ContactType } from './api'

/** A WeChat id goes to the clipboard, a number is called. False: the answer held neither. */
export function takeContact(type: ContactType, { other_wechat = '', other_phone = '' }: { other_wechat?: string, other_phone?: string } = {}): boolean {
  if (type === ContactType.WECHAT)
    void copyAndSay(other_wechat, '内容已复制')
  else if (other_phone)
    callNumber(other_phone)
  return !!(type === ContactType.WECHAT ? other_wechat : other_phone)
}
