import { showModal } from '@/runtime/feedback'
import { LoginTokenStore } from './login-token'

/** For controls: whatever event they hand over, the user comes back to the present page. */
export function openLoginPage(): void {
  LoginTokenStore.goLogin()
}

/** True for who is logged in; anybody else is asked whether they want to. */
export async function requireLogin(): Promise<boolean> {
  if (LoginTokenStore.getLoginStatus())
    return true
  if (await showModal({ title: '提示', content: '您还未登录，是否立即前往登录？' }) === 'confirm')
    openLoginPage()
  return false
}
