import { showModal } from '@/runtime/feedback'
import { back, frontPage, getPages, push } from '@/runtime/navigation'
import { LoginTokenStore } from './login-token'
import { normalizePath } from './tab-bar'

/** Of the page in front, with a leading slash. */
export const getCurrentRoute = (): string => `/${frontPage()?.route ?? ''}`

/** Back to the page when it is open further down, else opens it, or does what `fallback` does. */
export async function navigateBackToOrOpen(route: string, fallback?: () => unknown): Promise<void> {
  const path = normalizePath(route)
  if (!path)
    return
  const pages = getPages()
  const depth = pages.findIndex(page => `/${page.route}` === path)
  const above = pages.length - 1 - depth
  if (depth < 0)
    await (fallback ? fallback() : push(route))
  else if (above)
    await back(above)
}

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
