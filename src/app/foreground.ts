/*
 * Handles what must happen when the app starts, comes forward, goes to the background or gets
 * another user. `showApp` refreshes state and takes in the referrer, then reports the show; with
 * `updating` set it does only the reporting. `hideApp` leaves its time in `hiddenAt`, which the
 * next show turns into a duration and resets. Two modules are imported on demand, and their
 * failures are swallowed so that they can't disturb the rest.
 */
import type { LaunchOptions, ReferrerInfo } from '@/core/pages/launch'
import { watch } from 'vue'
import { getTracker, safeTrack } from '@/core/analytics/tracker'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { SystemTools } from '@/core/pages/system-tools'
import { storage } from '@/phone/storage'
import { applyRebateDisplayState, refreshRebateStatus } from '@/trade/commissions/rebate-display'
import { useUserStore } from '@/trade/people/user'
import { withoutSecrets } from './private-query'
import { initAppPush } from './push'
import { reportAccess } from './start'

const handoffKey = 'VqrWxLoginAction'

/** Updates the share code, the rebate status and analytics when another user logs in. */
export function watchUser(): void {
  const user = useUserStore()
  // Not immediate: a user who is already in the store when this is set up triggers nothing. A
  // log-out, which empties the id, is passed over.
  watch(() => user.id, (id) => {
    if (!id)
      return
    import('@/trade/goods/goods-share-report').then(({ useGoodsShareReportStore }) => {
      const shares = useGoodsShareReportStore()
      return Promise.all([shares.loadEvents(), shares.loadShareCode()])
    }).catch(() => {})
  })
  watch(() => user.company_id, (companyId) => {
    applyRebateDisplayState({})
    refreshRebateStatus(companyId)
  }, { immediate: true })
  // An id alone isn't enough: identification waits until the user's info is ready, and is repeated
  // when the company changes.
  watch(() => [user.isUserInfoReady, user.user_id || user.id, user.company_id] as const, ([ready, userId, companyId]) => {
    if (ready && userId)
      getTracker().identify(String(userId), companyId ? String(companyId) : '')
  })
}

/** Reads what a mini-program hands over when it sends the user back. */
function takeReferrer({ appId = '', extraData = {} }: ReferrerInfo = {}): void {
  const text = (value: unknown) => typeof value === 'string' ? value : ''
  if (text(extraData.recent_tool_key))
    import('@/features/tools/toolbox/tool-usage').then(({ recordPendingToolUsage }) => recordPendingToolUsage(text(extraData.recent_tool_key))).catch(() => {})
  // Without an `appId` the user comes from an SMS or from WeChat's confirmation: the login goes on, so its notes stay.
  if (!appId)
    return
  const asksForLogin = extraData.action === 'loginVqr'
  // Written at every return with an `appId`, so a return without 'loginVqr' overwrites an older
  // hand-over with empty strings.
  storage.set(handoffKey, {
    appId: asksForLogin ? appId : '',
    returnPath: asksForLogin ? text(extraData.returnPath) : '',
    time: Date.now(),
  })
}

/** At the launch and at every return to the foreground. */
export function showApp(options: Partial<LaunchOptions>, updating: boolean): void {
  if (!updating) {
    const user = useUserStore()
    if (LoginTokenStore.getLoginStatus() && user.company_id)
      refreshRebateStatus(user.company_id)
    appEvents.emit('shopwindow-opportunity-app-entry')
    SystemTools.init()
    setTimeout(() => SystemTools.init(), 100)
    takeReferrer(options.referrerInfo)
    initAppPush()
    reportAccess()
  }
  trackShow(options)
}

// --- How the app is used ----------------------------------------------------------------------

const launchedAt = Date.now()
let hiddenAt = 0

export function trackLaunch({ path, query, scene }: LaunchOptions): void {
  const tracker = getTracker()
  const { share_id = '', share_trace_id = '' } = query
  if (scene)
    tracker.setContext({ scene })
  if (share_trace_id)
    tracker.register({ share_trace_id })
  else
    tracker.clearRegister(['share_trace_id'])
  safeTrack(tracker, 'app_launch', { launch_path: path, launch_query: JSON.stringify(withoutSecrets(path, query)), share_id, share_trace_id })
}

function trackShow({ scene, query }: Partial<LaunchOptions>): void {
  const tracker = getTracker()
  tracker.onForeground()
  if (scene)
    tracker.setContext({ scene })
  // Unlike a launch, a show without a trace id keeps the one registered before.
  if (query?.share_trace_id)
    tracker.register({ share_trace_id: query.share_trace_id })
  // 0 means that the app wasn't hidden since the last show, so the show at the launch sends no
  // `app_show`. Hidden at 10,000 and shown at 14,000 gives 4000.
  if (hiddenAt)
    safeTrack(tracker, 'app_show', { background_duration_ms: Date.now() - hiddenAt })
  hiddenAt = 0
}

export function hideApp(): void {
  hiddenAt = Date.now()
  // Counts from the loading of this module and includes time in the background: hidden after 60 s
  // and again after 200 s, it reports about 60000, then 200000.
  safeTrack(getTracker(), 'app_hide', { session_duration_ms: hiddenAt - launchedAt })
  getTracker().onBackground()
}
