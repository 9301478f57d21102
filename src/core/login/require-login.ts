import { showModal } from '@/runtime/feedback'
import { frontPage, push } from '@/runtime/navigation'
import { markTold } from '../requests/refusal'
import { countAsForUsers, LoginTokenStore } from './login-token'

/** For event handlers: it ignores the event, and the user returns to the present page after the login. */
export function openLoginPage(): void {
  LoginTokenStore.goLogin()
}

/** True when the user is logged in; a guest is asked whether they want to log in. */
export async function requireLogin(): Promise<boolean> {
  if (LoginTokenStore.getLoginStatus())
    return true
  if (await showModal({ title: '提示', content: '您还未登录，是否立即前往登录？' }) === 'confirm')
    openLoginPage()
  return false
}

/** Opens a page that is only for users. Guests log in first, and then get there. */
export function openForUser(address: string): void {
  if (LoginTokenStore.getLoginStatus())
    void push(address)
  else
    LoginTokenStore.goLogin(address)
}

/** For a list of the user's own: a guest's request fails without being sent, so that the list offers the login instead of saying "none". */
export async function usersOnly<T>(ask: () => Promise<T>): Promise<T> {
  if (LoginTokenStore.getLoginStatus())
    return ask()
  countAsForUsers(frontPage())
  throw markTold(new Error('nobody is logged in'))
}
