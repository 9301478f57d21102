import type { Page } from '@/runtime/page'
import { reactive } from 'vue'
import { storage } from '@/phone/storage'
import { dismissMessages } from '@/runtime/feedback'
import { alivePages, close, frontPage, getPages, push, relaunch, stayingOn } from '@/runtime/navigation'
import { appEvents, LOGIN_SAVED } from '../events'
import { awaitUser, unfinishedWork } from './user-bound'

export const HOME_PATH = '/pages/index/main'
export const GOODS_TAB_PATH = '/pages/inspection/main'
export const TAB_PAGE_PATHS = [GOODS_TAB_PATH, '/pages/monetization/main', HOME_PATH, '/pages/tools/main', '/pages/mine/main']
export const LOGIN_HOME_PATH = '/subpackages/packageForUser/login-home/main'
export const LOGIN_AREA_PATHS = [
  LOGIN_HOME_PATH,
  '/subpackages/packageForUser/login-form/main',
  '/subpackages/packageForUser/forget-pwd/main',
  '/subpackages/packageForUser/register-tel/main',
  '/subpackages/packageForUser/register-form/main',
]

const tokenKey = 'UserLoginTools-Token'
const keptKeys = [
  'VQR-APP-UseAgreement-ShowTime',
  'packageForAsyncForDIZE-OrderHomePage-isNewStyle',
  'packageForAsyncForDIZE-OrderHomePage-NewStyleGuide-isGuide',
  // The mini-program that waits for the next login.
  'VqrWxLoginAction',
  // Logouts that the back end doesn't know of yet.
  'UserLoginTools-Ended',
]

export interface StoredToken { tokenType: string, accessToken: string }

export const readStoredToken = (): Partial<StoredToken> => storage.get<Partial<StoredToken>>(tokenKey) ?? {}

export const isLoginPage = (fullPath: string): boolean => LOGIN_AREA_PATHS.some(path => fullPath.includes(path))
const { tokenType = '', accessToken = '' } = readStoredToken()
if (!accessToken)
  awaitUser()

/** The login has ended, but another tab of the browser uses the storage: it is emptied when somebody logs in here. */
let isResetOwed = false

const leftOpen = new WeakSet<Page>()

/**
 * Pages that were open when the login ended. A page that a guest opened later has no user, and must be opened anew
 * after the login.
 */
export const pagesLeftOpen = (): Page[] => alivePages().filter(page => leftOpen.has(page) && !isLoginPage(page.fullPath))

/** The login state of the whole run, mirrored in storage, and the page to return to after a login. */
export const LoginTokenStore = reactive({
  tokenType,
  accessToken,
  successUrl: HOME_PATH,

  saveLoginToken(tokenType = '', accessToken = ''): void {
    cancelRelogin()
    if (isResetOwed)
      resetStorageKeepingAgreement(unfinishedWork())
    isResetOwed = false
    // The new token may belong to another user.
    if (accessToken !== this.accessToken)
      this.clearLoginToken()
    Object.assign(this, { tokenType, accessToken })
    storage.set(tokenKey, { tokenType, accessToken })
    appEvents.emit(LOGIN_SAVED)
  },

  /** The user's profile is removed, too. */
  clearLoginToken(): void {
    if (!this.tokenType && !this.accessToken)
      return
    alivePages().forEach(page => leftOpen.add(page))
    if (!isStorageOfOtherTab())
      storage.remove(tokenKey)
    Object.assign(this, { tokenType: '', accessToken: '' })
    awaitUser()
    appEvents.emit('loginTokenCleared')
  },

  getHttpAuthorization(): string {
    return this.accessToken && `${this.tokenType} ${this.accessToken}`
  },

  getLoginStatus(): boolean {
    return this.accessToken !== ''
  },

  getCurrentFullPath: (): string => frontPage()?.fullPath ?? '',

  getSuccessUrl(): string {
    return this.successUrl
  },

  /** Without an address, the topmost page outside the login is used. */
  setSuccessUrl(url = ''): void {
    this.successUrl = url || getPages().findLast(page => !isLoginPage(page.fullPath))?.fullPath || HOME_PATH
  },

  /** Returns to the page from which the user was sent to log in. */
  async goSuccessUrl(): Promise<void> {
    const url = this.successUrl
    const isTab = TAB_PAGE_PATHS.includes(url.split('?')[0]!)
    let arrived = await relaunch(isTab ? url : HOME_PATH)
    const isHere = stayingOn()
    if (arrived.ok && !isTab) {
      await new Promise(resolve => setTimeout(resolve, 1000))
      // The user may have opened another tab meanwhile.
      if (isHere())
        arrived = await push(url)
    }
    if (arrived.ok)
      this.successUrl = HOME_PATH
  },

  /** False when a login page is already on top. */
  goLogin(successUrl = '', query = ''): boolean {
    if (isLoginPage(this.getCurrentFullPath()))
      return false
    this.clearLoginToken()
    void push(`${LOGIN_HOME_PATH}?${query}`).then(opened => opened.ok ? this.setSuccessUrl(successUrl) : turnBackFromLogin())
    return true
  },
})

/** The first tab: orders, or goods for guests. */
export const firstTabPath = (): string => LoginTokenStore.getLoginStatus() ? HOME_PATH : GOODS_TAB_PATH

/** True when another tab of the browser has logged in since: what is stored belongs to that login. */
function isStorageOfOtherTab(): boolean {
  const { accessToken } = readStoredToken()
  return !!accessToken && accessToken !== LoginTokenStore.accessToken
}

export function resetStorageKeepingAgreement(others: string[] = []): void {
  const kept = [...keptKeys, ...others].map(key => [key, storage.get(key)] as const)
  storage.clear()
  for (const [key, value] of kept) {
    if (value)
      storage.set(key, value)
  }
}

let reloginTimer: ReturnType<typeof setTimeout> | undefined

function cancelRelogin(): void {
  clearTimeout(reloginTimer)
}

/** Pages to which the user returned without logging in. They don't open the login by themselves until touched. */
const declinedLogin = new WeakSet<Page>()

export function turnBackFromLogin(): void {
  alivePages().forEach(page => declinedLogin.add(page))
  appEvents.emit('loginDeclined')
}

const touched = new WeakSet<Page>()

/** True until the user touches the page: all its requests so far are automatic. */
export const isUntouched = (page: Page): boolean => !touched.has(page)

/** Counts the page as used, so that it is told at once when the login has expired. */
export const countAsTouched = (page: Page): void => void touched.add(page)

for (const touch of ['pointerdown', 'keydown']) {
  globalThis.window?.addEventListener(touch, () => {
    const page = frontPage()
    if (page) {
      declinedLogin.delete(page)
      touched.add(page)
    }
  }, true)
}

/** False after the user has declined the login, until they touch the page again. */
export const mayOfferLogin = (page?: Page): boolean => !!page && page === frontPage() && !declinedLogin.has(page)

/** Opens the login for a page that needs one, but not again after the user has declined it. */
export function offerLogin(page = frontPage()): void {
  if (mayOfferLogin(page))
    LoginTokenStore.goLogin()
}

const forUsers = new WeakSet<Page>()

/** A guest can't see this page, or a part of it. */
export const countAsForUsers = (page?: Page): void => void (page && forUsers.add(page))

/** True when something on the page is missing because nobody is logged in. */
export const lacksLogin = (page?: Page): boolean => !!page && forUsers.has(page) && !LoginTokenStore.getLoginStatus()

/** The user was deleted, or has left the company: nobody may go back to the open pages. */
let isUserGone = false

/** Opens one login page for several refused requests, 1.5 s after the last of them. `page`: the one that sent the request. */
export function scheduleRelogin(page = frontPage(), { isGone = false } = {}): void {
  cancelRelogin()
  isUserGone ||= isGone
  awaitUser()
  reloginTimer = setTimeout(() => {
    // A guest's request was refused, so no login has ended.
    if (!LoginTokenStore.getLoginStatus())
      return offerLogin(page)
    dismissMessages()
    isResetOwed = isStorageOfOtherTab()
    LoginTokenStore.clearLoginToken()
    if (!isResetOwed)
      resetStorageKeepingAgreement(unfinishedWork())
    const open = alivePages()
    LoginTokenStore.goLogin(isUserGone ? HOME_PATH : '')
    if (isUserGone)
      void close(open)
    isUserGone = false
  }, 1500)
}
