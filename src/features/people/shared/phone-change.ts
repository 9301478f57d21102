import { askV2, requestV2 } from '@/core/requests/request'

/** Sends an SMS code to the new number. The service accepts only form data. */
export function sendPhoneChangeCode(phone: string) {
  const form = new FormData()
  form.append('phone', phone)
  return requestV2({ url: '/zevo/api/common/update_phone_code', method: 'POST', payload: form })
}

/** The whole answer: its text tells a wrong code from other refusals. */
export const updatePhone = (payload: { phone: string, code: string, step: number }) =>
  requestV2({ url: '/zevo/api/common/update_phone', method: 'POST', payload, ignoreDefaultErrorToast: true })

/** Sends an SMS code for changing the password. */
export const sendPasswordCode = (phone: string) =>
  requestV2({ url: '/zevo/api/login/update_pwd_code', method: 'POST', payload: { phone } })

/** Checks the SMS code that was sent to the user's phone. */
export const verifyPhone = (payload: { phone: string, code: string }) =>
  askV2({ url: '/zevo/api/login/verify_phone', method: 'POST', payload })
