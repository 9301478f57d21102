import type { Read, Reader } from '@/core/requests/answer'
import { flag, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** A `code` other than 0 is a refusal, and `msg` says why. `info`: the Douyin accounts of the phone that was checked. */
const outcome = record({ code: number, msg: text, info: listOf(record({ nickname: text, unique_id: text })) })
export type BindingOutcome = Read<typeof outcome>

/** What the account's owner answered in the Douyin app; neither: nothing yet. */
const reply = record({ is_bind: flag, is_deny: flag })

interface Service {
  /** Where the endpoints around the owner's phone stand, and those around the account. */
  phoneRoot: string
  accountRoot: string
  /** How the service calls an application's id. */
  idName: string
}

/** The requests that bind a Douyin account; each takes the id of the application. */
export function bindingService({ phoneRoot, accountRoot, idName }: Service) {
  const post = <T>(url: string, read: Reader<T>) => (id: string, more: object = {}) =>
    requestV3({ url, method: 'POST', payload: { ...more, [idName]: id }, read })
  return {
    sendCode: post(`${phoneRoot}/send_mcn_code`, outcome),
    checkCode: post(`${phoneRoot}/check_code_bind_account`, outcome),
    /** Has Douyin ask the owner … */
    requestAccount: post(`${accountRoot}/add_account_bind`, outcome),
    requestSettlement: post(`${accountRoot}/add_settle_bind`, outcome),
    /** … and hears the answer. */
    isAccountBound: post(`${accountRoot}/is_bind_account`, reply),
    isSettlementBound: post(`${accountRoot}/is_bind_settlement`, reply),
  }
}
export type BindingService = ReturnType<typeof bindingService>
