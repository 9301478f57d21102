import type { LoginResult } from './api'
import type { Page } from '@/runtime/page'
import type { Query } from '@/runtime/types'
import type { TrackedEvent } from '@/trade/operator/track-events'
import { appEvents } from '@/core/events'
import { HOME_PATH, isLoginPage, LoginTokenStore, pagesLeftOpen } from '@/core/login/login-token'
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

/** The recommendation whose reader was sent to log in; it travels in the query of every page on the way. */
export interface ShareSource { share_id: string, channel: string }

/** The page that asks for the login names the share in its own way. */
export const shareSourceOf = ({ share_id, shareId, channel = '' }: Query): ShareSource => ({ share_id: share_id || shareId || '', channel })

// --- The event that counts logins -------------------------------------------------------------

/** Names the page that sent the user to log in, and the control there. */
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
  /** Whether new accounts are greeted, as asked while the form was filled in. Null: it could not be asked. */
  guide?: Promise<boolean | null>
}

/** True ends the login: the person has been taken somewhere. */
type Step = (login: Login) => boolean | void | Promise<boolean>

const handoffKey = 'VqrWxLoginAction'
/** A login after that, in ms, has nothing to do with the mini-program any more. */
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
  // Phones know a mini-program by its original id.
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

/** ms before the next try: a bad line is often better a moment later. */
const PAUSES = [1000, 2000, 4000]

/** Nobody else may see what somebody has left open: its pages wait until it is known who has come. */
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

/** For who has gone on by themselves before they were known: what they have begun since stays, but nothing of another person's. */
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
 * The same user finds all pages as they were; a page that a guest opened meanwhile has no user, and opens anew. Another
 * user comes back only to a page that they opened themselves.
 */
const returnToPage: Step = async ({ before }) => {
  reportLoginSuccessTrack()
  const own = before === undefined ? [] : pagesLeftOpen()
  const left = getPages().findLast(page => !isLoginPage(page.fullPath))
  const lastOwn = getPages().findLast(page => own.includes(page))
  const isHere = stayingOn()
  const isBack = lastOwn && await whoHasCome() === before
  // After one page back the user stands before the log-in again, which has nothing left to do.
  if (!isHere() && !isLoginPage(frontPage()!.fullPath)) {
    void closeUnlessBack(before, own)
  }
  else if (isBack) {
    LoginTokenStore.setSuccessUrl(HOME_PATH)
    const pages = getPages()
    await back(pages.length - 1 - pages.indexOf(lastOwn))
    if (left && !own.includes(left))
      await push(left.fullPath)
  }
  else {
    if (left && own.includes(left))
      LoginTokenStore.setSuccessUrl(HOME_PATH)
    await LoginTokenStore.goSuccessUrl()
  }
  return true
}

/** What each way in does once the back end has given a token. */
const ways = {
  /** Logged in, and still on the same page. */
  stay: [saveToken, loadProfile],
  return: [saveToken, loadProfile, handBackToMiniProgram, returnToPage],
  greet: [saveToken, loadProfile, greetNewAccount, returnToPage],
  full: [endPreviousLogin, saveToken, loadProfile, handBackToMiniProgram, returnToShare, greetNewAccount, returnToPage],
} satisfies Record<string, Step[]>

/** Settles once the person has left the page, so that nothing can be sent twice meanwhile. */
export async function completeLogin(login: Login, way: keyof typeof ways): Promise<void> {
  for (const step of ways[way]) {
    if (await step(login))
      return
  }
}

/** The end of a registration that stayed on its page to tell how it went. */
export async function enterAsNewMember(guide: Promise<boolean | null>): Promise<void> {
  await relaunch(await shouldShowPrivateDomainGuide(guide) ? privateDomainGuideRoute : HOME_PATH)
}
