import type { Page } from '@/runtime/page'
import { alivePages, frontPage } from '@/runtime/navigation'
import { appEvents } from '../events'
import { markTold, statusOf } from '../requests/refusal'
import { isUntouched, LoginTokenStore } from './login-token'
import { isUserHere, lastUser } from './user-bound'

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

/** Whether this person comes back to the page. Not when they leave the log-in, nor when somebody else logs in. */
async function comesBack(userId: number | undefined, page: Page): Promise<boolean> {
  const stops: (() => void)[] = []
  const isBack = await new Promise<boolean>(resolve => stops.push(
    appEvents.on('userKnown', () => resolve(lastUser() === userId && alivePages().includes(page))),
    appEvents.on('loginDeclined', () => resolve(false)),
  ))
  stops.forEach(stop => stop())
  return isBack
}

/**
 * A page may open just after its person's login has ended. What it asks by itself waits for them then, and is asked again:
 * they find it as if nothing had happened. What somebody has sent with a tap is refused; they do it again.
 */
export async function askedUntilBack<T>(ask: () => Promise<T>): Promise<T> {
  const page = frontPage()
  const userId = lastUser()
  const mayWait = page && LoginTokenStore.getLoginStatus() && isUntouched(page)
  try {
    return await ask()
  }
  catch (failure) {
    if (mayWait && hasLoginEnded(failure) && !isUserHere() && await comesBack(userId, page))
      return ask()
    throw failure
  }
}
