import { appEvents } from '../events'
import { markTold, statusOf } from '../requests/refusal'
import { LoginTokenStore } from './login-token'
import { lastUser } from './user-bound'

/** The login has ended before the answer came: it concerns nobody who is here now. */
export class LoginEnded extends Error {
  override name = 'LoginEnded'

  /** Of the person who was logged in. */
  constructor(readonly userId: number | undefined) {
    super('the login has ended')
  }
}

/** The person was refused as their login had expired, or it ended while they waited. */
export const hasLoginEnded = (failure: unknown): boolean => failure instanceof LoginEnded || statusOf(failure) === 401

/** What was begun under a login ends with it: nothing is said of it, and nothing follows on its answer. */
export function withinLogin<T>(work: Promise<T>): Promise<T> {
  if (!LoginTokenStore.getLoginStatus())
    return work
  const userId = lastUser()
  return new Promise((resolve, reject) => {
    const stopListening = appEvents.on('loginTokenCleared', () => reject(markTold(new LoginEnded(userId))))
    work.then(resolve, reject).finally(stopListening)
  })
}
