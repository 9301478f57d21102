import type { Read, Reader } from '@/core/requests/answer'
import { flag, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** A `code` other than 0 is a refusal, and `msg` says why. `info`: the Douyin accounts of the checked phone number. */
const outcome = record({ code: number, msg: text, info: listOf(record({ nickname: text, unique_id: text })) })
export type BindingOutcome = Read<typeof outcome>

/** The owner's answer in the Douyin app; both false: no answer yet. */
const reply = record({ is_bind: flag, is_deny: flag })

interface Service {
  /** The base paths of the endpoints for the owner's phone number, and of those for the account. */
  phoneRoot: string
  accountRoot: string
  /** The service's name for the field with the application's id. */
  idName: string
}

/** The requests that bind a Douyin account; each takes the id of the application. */
export function bindingService({ phoneRoot, accountRoot, idName }: Service) {
  const post = <T>(url: string, read: Reader<T>) => (id: string, more: object = {}) =>
    requestV3({ url, method: 'POST', payload: { ...more, [idName]: id }, read })
  return {
    sendCode: post(`${phoneRoot}/send_mcn_code`, outcome),
    checkCode: post(`${phoneRoot}/check_code_bind_account`, outcome),
    /** Makes Douyin ask the owner … */
    requestAccount: post(`${accountRoot}/add_account_bind`, outcome),
    requestSettlement: post(`${accountRoot}/add_settle_bind`, outcome),
    /** … and loads the owner's answer. */
    isAccountBound: post(`${accountRoot}/is_bind_account`, reply),
    isSettlementBound: post(`${accountRoot}/is_bind_settlement`, reply),
  }
}
export type BindingService = ReturnType<typeof bindingService>
