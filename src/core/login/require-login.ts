import { showModal } from '@/runtime/feedback'
import { LoginTokenStore } from './login-token'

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
