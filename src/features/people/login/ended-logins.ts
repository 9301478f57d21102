import { listOf, neededText } from '@/core/requests/answer'
import { recall } from '@/core/requests/recall'
import { withCommonHeaders } from '@/core/requests/request'
import { send } from '@/phone/http'
import { storage } from '@/phone/storage'
import { apiV2Base } from '@/settings'

const KEY = 'UserLoginTools-Ended'

/** The back end accepts a login until it is told to end it. Without a network the logins are kept and ended later. */
export async function endLogins(...authorizations: string[]): Promise<void> {
  const waiting = new Set([...recall(KEY, listOf(neededText)) ?? [], ...authorizations])
  if (!waiting.size)
    return
  storage.set(KEY, [...waiting])
  await Promise.all([...waiting].map(async (authorization) => {
    const headers = withCommonHeaders({ Authorization: authorization }, false)
    const status = await send({ url: `${apiV2Base}/zevo/api/logout`, headers }).response.then(({ statusCode }) => statusCode, () => 0)
    if (status && status < 500)
      waiting.delete(authorization)
  }))
  if (waiting.size)
    storage.set(KEY, [...waiting])
  else
    storage.remove(KEY)
}
