import type { LoginResult } from './api'
import type { Page } from '@/runtime/page'
import type { Query } from '@/runtime/types'
import type { TrackedEvent } from '@/trade/operator/track-events'
import { appEvents } from '@/core/events'
import { HOME_PATH, isLoginPage, LoginTokenStore, pagesLeftOpen, TAB_PAGE_PATHS } from '@/core/login/login-token'
import { isUserHere, lastUser } from '@/core/login/user-bound'
import { launchWechatMiniProgram } from '@/core/sharing/wechat'
import { fetchPrivateDomainGuide } from '@/features/people/private-domain/api'
import { storage } from '@/phone/storage'
import { back, close, frontPage, getPages, push, relaunch, stayingOn } from '@/runtime/navigation'
import { buildQuery, parseQuery } from '@/runtime/query'
import { loginSuccessEventId } from '@/settings'
import { reportTrackEvents, unixSecondsText } from '@/trade/operator/track-events'
import { useUserStore } from '@/trade/people/user'
import { endLogins } from './ended-logins'

const privateDomainGuideRoute = '/subpackages/packageForMpVelquarin/private-domain-guide/main'
const SHARE_RECOMMENDATION_PATH = '/subpackages/packageForZevo/share-recommendation/main'
const MINE_TAB_PATH = '/pages/mine/main'

/** The shared recommendation from which the user came to log in; every page on the way passes it on in its query. */
export interface ShareSource { share_id: string, channel: string }

/** Pages that ask for the login use `shareId`, the others `share_id`. */
export const shareSourceOf = ({ share_id, shareId, channel = '' }: Query): ShareSource => ({ share_id: share_id || shareId || '', channel })

// --- The event that counts logins -------------------------------------------------------------

/** Holds the page that sent the user to log in, and the button there. */
export function buildLoginSuccessEvent(): TrackedEvent {
  const [path = '', query = ''] = LoginTokenStore.getSuccessUrl().split('?')
  return {
    event_id: loginSuccessEventId,
    event_time: unixSecondsText(),
    data_id: '',
    url: `?last_page=${path}&last_button=${parseQuery(query).login_from ?? ''}`,
    stack_paylode: '',
  }
}

const reportLoginSuccessTrack = () => void reportTrackEvents([buildLoginSuccessEvent()]).catch(() => {})

// --- From the token into the app --------------------------------------------------------------

export interface Login extends LoginResult {
  /** The previous user, when their login has only expired. */
  before?: number
  share?: ShareSource
  /** Whether new accounts see the guide, requested while the user fills in the form. Null: the request failed. */
  guide?: Promise<boolean | null>
}

/** True ends the login: the step has opened another page. */
type Step = (login: Login) => boolean | void | Promise<boolean>

const handoffKey = 'VqrWxLoginAction'
/** In ms; a later login doesn't return to the mini-program. */
const HANDOFF_LIFE = 10 * 60_000

interface WechatLoginHandoff { appId?: string, returnPath?: string, time?: number }
function askedByMiniProgram(): WechatLoginHandoff {
  const { time = 0, ...asked } = storage.get<WechatLoginHandoff>(handoffKey) ?? {}
  return Date.now() - time < HANDOFF_LIFE ? asked : {}
}

/** Logs out the present user when a mini-program has sent another one. */
const endPreviousLogin: Step = () => {
  if (askedByMiniProgram().appId && useUserStore().id)
    void endLogins(LoginTokenStore.getHttpAuthorization())
}

const saveToken: Step = (login) => {
  login.before = lastUser()
  LoginTokenStore.saveLoginToken(login.token_type || 'bearer', login.token)
}
const loadProfile: Step = () => void useUserStore().loadUserInfo()

const handBackToMiniProgram: Step = async () => {
  const { appId, returnPath } = askedByMiniProgram()
  if (!appId)
    return false
  storage.remove(handoffKey)
  // Phones open a mini-program by its original id ("gh_…").
  await launchWechatMiniProgram({ [appId.startsWith('gh_') ? 'ghId' : 'appId']: appId, path: returnPath }).catch(() => {})
  await relaunch(MINE_TAB_PATH)
  return true
}

const returnToShare: Step = async ({ share }) => {
  if (!share || !Number(share.share_id))
    return false
  await relaunch(`${SHARE_RECOMMENDATION_PATH}?${buildQuery({ ...share })}`)
  return true
}

export const prefetchPrivateDomainGuide = (): Promise<boolean | null> =>
  fetchPrivateDomainGuide().then(guide => guide.enabled, () => null)

/** Asks again, now as the new user, when the first question failed. */
async function shouldShowPrivateDomainGuide(prefetch?: Promise<boolean | null>): Promise<boolean> {
  return await prefetch ?? fetchPrivateDomainGuide({ withAuthorization: true }).then(guide => guide.enabled, () => false)
}

const greetNewAccount: Step = async ({ is_register, guide }) => {
  if (!is_register || !await shouldShowPrivateDomainGuide(guide))
    return false
  reportLoginSuccessTrack()
  await relaunch(privateDomainGuideRoute)
  return true
}

/** Pauses before the next tries, in ms: a bad connection often recovers soon. */
const PAUSES = [1000, 2000, 4000]

/** Open pages may be shown only to the user who opened them, so the log-in waits until the new user is known. */
async function whoHasCome(): Promise<number | undefined> {
  const { whoIsHere } = useUserStore()
  let user = await whoIsHere()
  for (const pause of PAUSES) {
    if (user)
      break
    await new Promise(resolve => setTimeout(resolve, pause))
    user = await whoIsHere()
  }
  return user?.id
}

const personKnown = () => new Promise<void>((resolve) => {
  const stopListening = appEvents.on('userKnown', () => {
    stopListening()
    resolve()
  })
})

/** For a user who left the log-in before they were known: pages that they opened since stay, another user's pages close. */
async function closeUnlessBack(before: number | undefined, own: Page[]): Promise<void> {
  if (!isUserHere())
    await personKnown()
  if (lastUser() === before)
    return
  if (own.includes(frontPage()!))
    await relaunch(HOME_PATH)
  else
    await close(own)
}

/**
 * The same user finds all pages as they were; a page that was opened as a guest meanwhile opens again, and so does the one
 * that they logged in for. Another user comes back only to a page that they opened themselves.
 */
const returnToPage: Step = async ({ before }) => {
  reportLoginSuccessTrack()
  const own = before === undefined ? [] : pagesLeftOpen()
  const left = getPages().findLast(page => !isLoginPage(page.fullPath))
  const lastOwn = getPages().findLast(page => own.includes(page))
  const isHere = stayingOn()
  const isBack = lastOwn && await whoHasCome() === before
  // A user who went back from the form to the first log-in page is led on too: that page has nothing left to do.
  if (!isHere() && !isLoginPage(frontPage()!.fullPath)) {
    void closeUnlessBack(before, own)
  }
  else if (isBack) {
    const wanted = LoginTokenStore.getSuccessUrl()
    LoginTokenStore.setSuccessUrl(HOME_PATH)
    const pages = getPages()
    // The user has asked for a page that needs the login.
    const isNew = !TAB_PAGE_PATHS.includes(wanted.split('?')[0]!) && !pages.some(({ fullPath }) => fullPath === wanted)
    await back(pages.length - 1 - pages.indexOf(lastOwn))
    if (left && !own.includes(left))
      await push(left.fullPath)
    if (isNew)
      await push(wanted)
  }
  else {
    if (left && own.includes(left))
      LoginTokenStore.setSuccessUrl(HOME_PATH)
    await LoginTokenStore.goSuccessUrl()
  }
  return true
}

/** The steps of each kind of login after the back end has answered with a token. */
const ways = {
  /** Logs in and stays on the same page. */
  stay: [saveToken, loadProfile],
  return: [saveToken, loadProfile, handBackToMiniProgram, returnToPage],
  greet: [saveToken, loadProfile, greetNewAccount, returnToPage],
  full: [endPreviousLogin, saveToken, loadProfile, handBackToMiniProgram, returnToShare, greetNewAccount, returnToPage],
} satisfies Record<string, Step[]>

/** Resolves after the user has left the page, so that the form can't be sent twice. */
export async function completeLogin(login: Login, way: keyof typeof ways): Promise<void> {
  for (const step of ways[way]) {
    if (await step(login))
      return
  }
}

/** Leads into the app after a registration that showed its result on its own page. */
export async function enterAsNewMember(guide: Promise<boolean | null>): Promise<void> {
  await relaunch(await shouldShowPrivateDomainGuide(guide) ? privateDomainGuideRoute : HOME_PATH)
}
