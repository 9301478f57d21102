import type { LoginResult } from './api'
import type { TrackedEvent } from '@/core/api/service'
import { loginSuccessEventId } from '@/app/settings'
import { reportTrackEvents, unixSecondsText } from '@/core/api/service'
import { LoginTokenStore } from '@/core/login-token'
import { useUserStore } from '@/core/stores/user'
import { launchWechatMiniProgram } from '@/core/wechat'
import { fetchPrivateDomainGuide } from '@/features/private-domain-guide/api'
import { storage } from '@/phone/storage'
import { relaunch } from '@/runtime/navigation'
import { buildQuery, parseQuery } from '@/runtime/query'
import { logoutSession } from './api'

export const privateDomainGuideRoute = '/subpackages/packageForMpVelquarin/private-domain-guide/main'
const SHARE_RECOMMENDATION_PATH = '/subpackages/packageForZevo/share-recommendation/main'
const MINE_TAB_PATH = '/pages/mine/main'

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

export const reportLoginSuccessTrack = () => reportTrackEvents([buildLoginSuccessEvent()])

/** Back to the page that asked for the login. */
export function goSuccessUrlWithTrack(): void {
  reportLoginSuccessTrack().catch(() => {})
  void LoginTokenStore.goSuccessUrl()
}

// --- The guide for new accounts ---------------------------------------------------------------

/** Null: it could not be asked. */
export const prefetchPrivateDomainGuide = (): Promise<boolean | null> =>
  fetchPrivateDomainGuide().then(guide => guide.enabled, () => null)

/** Asks again, now as the new user, when the first question failed. */
export async function shouldShowPrivateDomainGuide(prefetch: Promise<boolean | null>): Promise<boolean> {
  return await prefetch ?? fetchPrivateDomainGuide({ withAuthorization: true }).then(guide => guide.enabled, () => false)
}

// --- From the token into the app --------------------------------------------------------------

interface WechatLoginHandoff { appId?: string, returnPath?: string }

export interface ShareSource { shareId: string, channel: string }

/**
 * What every login does first. True when it has taken the user where they came from: back to a mini-program
 * that asked for the login, or to the recommendation that somebody shared.
 */
export function enterApp({ token_type, token }: LoginResult, share: ShareSource): boolean {
  const { appId, returnPath } = storage.get<WechatLoginHandoff>('VqrWxLoginAction') ?? {}
  const user = useUserStore()
  if (appId && user.id)
    logoutSession().catch(() => {})
  LoginTokenStore.saveLoginToken(token_type || 'bearer', token)
  void user.loadUserInfo()
  if (appId) {
    void launchWechatMiniProgram({ appId, path: returnPath }).finally(() => relaunch(MINE_TAB_PATH))
    return true
  }
  if (Number(share.shareId)) {
    void relaunch(`${SHARE_RECOMMENDATION_PATH}?${buildQuery({ share_id: share.shareId, channel: share.channel })}`)
    return true
  }
  return false
}

/** The last step: a new account is greeted, everybody else returns to the page they came from. */
export async function leaveLogin(isNewAccount: boolean): Promise<void> {
  if (!isNewAccount || !await shouldShowPrivateDomainGuide(Promise.resolve(null)))
    return goSuccessUrlWithTrack()
  reportLoginSuccessTrack().catch(() => {})
  await relaunch(privateDomainGuideRoute)
}
