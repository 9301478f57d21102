import type { Query } from '@/runtime/types'
import { appEvents, LOGIN_SAVED } from '@/core/events'
import { drawn } from '@/core/figures/timing'
import { readStoredToken } from '@/core/login/login-token'
import { isTabPage, normalizePath } from '@/core/pages/tab-bar'
import { rawRequest } from '@/core/requests/request'
import { getPushClientId, onPushMessage, setBadge } from '@/phone/push'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { modals } from '@/runtime/feedback'
import { frontPage, mayCloseAll, push, relaunch } from '@/runtime/navigation'
import { parseQuery } from '@/runtime/query'
import { apiV3Base } from '@/settings'
import { PlatformId } from '@/trade/platforms/platforms'
import { enterApp, ENTRY_ROUTE, hasChosenPage, keepLink, takePendingLink, youngLink } from './first-page'

const pendingPlatformKey = 'app-push-pending-platform-id'
const ACCOUNT_LIST_PATH = '/subpackages/packageForAccountList/main/main'
const AUTH_EXPIRED_REMINDER_SOURCE = 'account_auth_expired_reminder'

/** The link's parameters; a value ends at a second "=". */
export const parseLinkQuery = (link: string): Query => parseQuery(link.slice(link.indexOf('?') + 1 || Infinity), { cutAtSecondEquals: true })

/** The platforms whose expired accounts the user is reminded of. */
export function toAuthReminderPlatform(id: unknown): PlatformId | undefined {
  return [PlatformId.KUAISHOU, PlatformId.DOUYIN, PlatformId.WEIXIN].find(platform => platform === Number(id))
}

/** The address that a tapped notification opens. */
export function linkOfMessage(jumplink: unknown): string | undefined {
  const address = typeof jumplink === 'string' ? jumplink.trim() : ''
  if (!address)
    return undefined
  const link = address.startsWith('/') ? address : `/${address}`
  const query = parseLinkQuery(link)
  const remindsOfAccount = normalizePath(link) === ACCOUNT_LIST_PATH
    && toAuthReminderPlatform(query.platformId)
    && query.entry_source !== AUTH_EXPIRED_REMINDER_SOURCE
  return remindsOfAccount ? `${link}${link.includes('?') ? '&' : '?'}entry_source=${AUTH_EXPIRED_REMINDER_SOURCE}` : link
}

function forgetPendingLink(): void {
  takePendingLink()
  storage.remove(pendingPlatformKey)
}

async function follow(link: string): Promise<void> {
  keepLink(link)
  const platformId = Number(parseLinkQuery(link).app_platform_id)
  if (platformId)
    storage.set(pendingPlatformKey, platformId)
  const front = frontPage()
  // The start opens the link.
  if (!front && !hasChosenPage())
    return
  if (!front || front.route === ENTRY_ROUTE) {
    await enterApp()
    return storage.remove(pendingPlatformKey)
  }
  const questions = [...modals]
  const closesAll = isTabPage(link)
  // A user who stays with their unsaved input isn't led away later either.
  if (closesAll && !await mayCloseAll())
    return forgetPendingLink()
  const opened = await (closesAll ? relaunch(link) : push(link))
  if (opened.ok || opened.reason === 'unknown')
    forgetPendingLink()
  // These questions were about the page that is now closed or covered.
  if (opened.ok)
    questions.forEach(question => question.answer('dismiss'))
}

export function takePendingPlatform(): number | undefined {
  const platformId = Number(storage.get(pendingPlatformKey))
  if (!platformId)
    return undefined
  storage.remove(pendingPlatformKey)
  return platformId
}

const pushPlatforms = { ios: 'APP_PUSH_PLATFORM_IOS', android: 'APP_PUSH_PLATFORM_ANDROID', web: 'APP_PUSH_PLATFORM_UNSPECIFIED' }

export function bindPushDevice(cid: string): Promise<unknown> {
  const { platform, model } = getSystemInfo()
  return rawRequest({
    url: `${apiV3Base}/api/message/v1/app_push/bind_device`,
    method: 'POST',
    payload: { push_client_id: cid, platform: pushPlatforms[platform], device_model: model },
    ignoreDefaultErrorToast: true,
  })
}

/** Tells the back end how to reach the logged-in user's device; the next start or login tries again. */
export async function reportPushClientId(): Promise<void> {
  if (!readStoredToken().accessToken)
    return
  try {
    const cid = await getPushClientId()
    if (cid)
      await bindPushDevice(cid)
  }
  catch (failure) {
    console.debug('push device not bound', failure)
  }
}

let started = false

/** At launch and at every return to the foreground. */
export function initAppPush(): void {
  setBadge(0)
  if (started)
    return
  started = true
  // The stored platform expires together with its link.
  if (!youngLink())
    storage.remove(pendingPlatformKey)
  appEvents.on(LOGIN_SAVED, () => void reportPushClientId())
  onPushMessage((message) => {
    const link = message.type === 'click' || message.data?.type === 'click' ? linkOfMessage(message.data?.payload?.jumplink) : undefined
    if (link)
      void follow(link)
  })
  // Wait, so that the first page's own requests go first.
  void drawn().then(() => setTimeout(() => void reportPushClientId(), 1000))
}
