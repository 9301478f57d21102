import type { Reader } from '@/core/requests/answer'
import { fields } from '@/core/requests/answer'
import { markTold, refusalText, Refused } from '@/core/requests/refusal'
import { holdsNothing, rawRequest, showRequestErrorToast } from '@/core/requests/request'
import { merchantApiBase } from '@/settings'

/**
 * Sends a request to the merchant service. An answer with data counts as a success, whatever its code.
 * `ignoreDefaultErrorToast`: the caller shows the error.
 */
export async function askMerchant<T>(path: string, read: Reader<T>, payload: object = {}, { ignoreDefaultErrorToast = false } = {}) {
  const body = fields(await rawRequest({ url: `${merchantApiBase}/zentrova/v1/activity_user/${path}`, payload, ignoreDefaultErrorToast }))
  if (Number(body.code ?? 0) === 0 || !holdsNothing(body.data))
    return { data: read(body.data) }
  const refusal = new Refused(body)
  if (ignoreDefaultErrorToast)
    throw refusal
  showRequestErrorToast(refusalText(refusal))
  throw markTold(refusal)
}
