import { record, text } from '@/core/requests/answer'
import { refusalText } from '@/core/requests/refusal'
import { requestV3 } from '@/core/requests/request'

/** Binds a person's account of 番茄: by a code to its phone, then with a password that a second code allows. */
export interface FanqieBindingSession {
  phone: string
  /** Only the back end decides when the session expires, because the phone's clock may be wrong. */
  binding_session_id: string
}

const ask = <T = unknown>(path: string, payload: object, read?: (value: unknown) => T) =>
  requestV3<T>({ url: `/api/monetize_traffic/v1/fanqie/${path}`, method: 'POST', payload, ignoreDefaultErrorToast: true, read })

export const sendFanqieLoginSmsCode = (phone: string) => ask('fq_send_login_sms_code', { phone })
export const loginFanqieBySms = (phone: string, code: string): Promise<FanqieBindingSession> =>
  ask('fq_login_by_sms', { phone, code }, record({ binding_session_id: text })).then(session => ({ phone, ...session }))

export const sendFanqieChangePasswordCode = (binding_session_id: string) =>
  requestV3({ url: '/api/monetize_traffic/v1/fanqie/fq_send_change_password_code', payload: { binding_session_id }, ignoreDefaultErrorToast: true })
/** Returns the ticket for a new password. */
export const validateFanqieChangePasswordCode = (code: string, binding_session_id: string): Promise<string> =>
  ask('fq_validate_change_password_code', { code, binding_session_id }, record({ ticket: text })).then(({ ticket }) => ticket)
export const changeFanqiePassword = (password: string, ticket: string, binding_session_id: string) =>
  ask('fq_change_password', { password, ticket, binding_session_id })

// --- Refusals ---------------------------------------------------------------------------------

export function toFanqieErrorText(failure: unknown): string {
  const told = refusalText(failure)
  return told.includes('验证码错误') ? '验证码错误' : told || '操作异常，请稍后重试'
}

/** After these refusals the binding must start again. */
const ends = ['BIND_SESSION_EXPIRED', 'BIND_SESSION_REQUIRED', 'BINDING_CHANGED', 'INVALID_ACCOUNT']
export function bindingEnd(failure: unknown): string | undefined {
  const { reason, data } = new Object(failure) as { reason?: unknown, data?: { reason?: unknown } }
  return ends.find(end => end === (data?.reason ?? reason))
}
