import type { Page } from '@/runtime/page'
import { alivePages, frontPage } from '@/runtime/navigation'
import { appEvents } from '../events'
import { markTold, statusOf } from '../requests/refusal'
import { isUntouched, LoginTokenStore } from './login-token'
import { isUserHere, lastUser } from './user-bound'

/** The login ended before the answer came. The user sees no message about it. */
export class LoginEnded extends Error {
  override name = 'LoginEnded'

  /** The user who was logged in. */
  constructor(readonly userId: number | undefined) {
    super('the login has ended')
  }
}

/** True when the request was refused because the login had expired, or when the login ended during the request. */
export const hasLoginEnded = (failure: unknown): boolean => failure instanceof LoginEnded || statusOf(failure) === 401

/** Rejects as soon as the login ends. The user sees no message about that. */
export function withinLogin<T>(work: Promise<T>): Promise<T> {
  if (!LoginTokenStore.getLoginStatus())
    return work
  const userId = lastUser()
  return new Promise((resolve, reject) => {
    const stopListening = appEvents.on('loginTokenCleared', () => reject(markTold(new LoginEnded(userId))))
    work.then(resolve, reject).finally(stopListening)
  })
}

/** True when the same user logs in again and the page is still open; false when they decline or another user logs in. */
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
 * When the login has expired, repeats a page's automatic request after the same user has logged in again. Requests that
 * the user started fail; the user repeats them.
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
