import { LOGIN_SAVED, onAppEvent } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { number, patchOf, record } from '@/core/requests/answer'

const refusals = [401, 4002]
const readStatus = patchOf({ statusCode: number })
const readCode = record({ data: patchOf({ code: number }) })

function refusesLogin(failure: unknown): boolean {
  try {
    return refusals.includes(readStatus(failure).statusCode ?? 0) || refusals.includes(readCode(failure).data.code ?? 0)
  }
  catch {
    return false
  }
}

/** Pauses polling for guests, and after a refused login until there is a new one. */
export function useLoginGate() {
  let refused = false
  onAppEvent(LOGIN_SAVED, () => refused = false)
  return {
    isOpen: () => !refused && LoginTokenStore.getLoginStatus(),
    /** Notes when a request failed because its login was refused. */
    heed(failure: unknown) {
      refused ||= refusesLogin(failure)
    },
  }
}
