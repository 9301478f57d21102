import type { Page } from '@/runtime/page'
import { alivePages, frontPage } from '@/runtime/navigation'
import { appEvents } from '../events'
import { markTold, statusOf } from '../requests/refusal'
import { isUntouched, LoginTokenStore } from './login-token'
import { isUserHere, lastUser } from './user-bound'

/** The login ended before the answer came. Nobody is told. */
export class LoginEnded extends Error {
  override name = 'LoginEnded'

  /** Of the person who was logged in. */
  constructor(readonly userId: number | undefined) {
    super('the login has ended')
  }
}

/** The person was refused as their login had expired, or it ended while they waited. */
export const hasLoginEnded = (failure: unknown): boolean => failure instanceof LoginEnded || statusOf(failure) === 401

/** Rejects as soon as the login ends. That failure is never shown. */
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
 * When the login has expired, repeats a page's automatic request once the same user is back. Requests after a tap fail;
 * the user repeats them.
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
