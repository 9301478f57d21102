import { askV2, requestV2 } from '@/core/requests/request'

/** An SMS code to the new number. The service reads a form alone. */
export function sendPhoneChangeCode(phone: string) {
  const form = new FormData()
  form.append('phone', phone)
  return requestV2({ url: '/zevo/api/common/update_phone_code', method: 'POST', payload: form })
}

/** The whole answer: its text tells a wrong code from other refusals. */
export const updatePhone = (payload: { phone: string, code: string, step: number }) =>
  requestV2({ url: '/zevo/api/common/update_phone', method: 'POST', payload, ignoreDefaultErrorToast: true })

/** An SMS code to change the password with. */
export const sendPasswordCode = (phone: string) =>
  requestV2({ url: '/zevo/api/login/update_pwd_code', method: 'POST', payload: { phone } })

/** Whether that code came to the person's phone. */
export const verifyPhone = (payload: { phone: string, code: string }) =>
  askV2({ url: '/zevo/api/login/verify_phone', method: 'POST', payload })
