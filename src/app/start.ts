import type { LaunchOptions } from '@/core/pages/launch'
import type { useLiveSliceStore } from '@/features/clips/slices/live-slice-store'
import { watch } from 'vue'
import { appEvents, LOGIN_SAVED } from '@/core/events'
import { drawn, inTime } from '@/core/figures/timing'
import { GOODS_TAB_PATH, HOME_PATH, LoginTokenStore } from '@/core/login/login-token'
import { getLaunchOptions, keepLaunchOptions } from '@/core/pages/launch'
import { SystemTools } from '@/core/pages/system-tools'
import { fields, neededText, record } from '@/core/requests/answer'
import { recall } from '@/core/requests/recall'
import { requestV2, requestV3 } from '@/core/requests/request'
import { awaitUpdateKey, packageKey, packageTakerKey } from '@/core/updates/update-keys'
import { appUpdateStatus } from '@/features/mine/home/app-update-status'
import { endLogins } from '@/features/people/login/ended-logins'
import { setAdPrivacy } from '@/phone/ads'
import { restartApp } from '@/phone/device'
import { getNetworkType, onNetworkChange } from '@/phone/network'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { callAll } from '@/runtime/bus'
import { relaunch } from '@/runtime/navigation'
import { buildEnv } from '@/settings'
import { refreshRebateStatus } from '@/trade/commissions/rebate-display'
import { useAppCheckStatusStore } from '@/trade/operator/app-check-status'
import { useSystemStore } from '@/trade/operator/review-mode'
import { useUserStore } from '@/trade/people/user'
import { useGlobalStore } from '@/trade/platforms/global'
import { useAppInfoStore } from './app-info'
import { initAppPush, takePendingPlatform } from './push'

const adPrivacy = {
  isAdult: true,
  isCanUsePhoneState: true,
  isCanUseStorage: true,
  isCanUseLocation: true,
  isCanUseWifiState: true,
  isCanGetInstallAppList: false,
  isCanGetRunningApps: false,
  isCanGetMacAddress: true,
  isCanGetAndroidId: true,
  isCanGetOAID: true,
  isCanGetIP: true,
}

/**
 * Stored data that may be deleted when the phone is full: analytics events, the list of cities, heights of page parts,
 * search histories.
 */
const expendable = [/^vqr_track_queue$/, /^location_data$/, /^kept_rooms$/, /history/]

// The storage keys of unfinished work must be registered before the code of that work is loaded.
import.meta.glob('../features/**/work-keys.ts', { eager: true })

/** Clips in progress. Their code is loaded after the first page. */
const withClips = (act: (clips: ReturnType<typeof useLiveSliceStore>) => unknown) =>
  import('@/features/clips/slices/live-slice-store')
    .then(({ useLiveSliceStore }) => act(useLiveSliceStore()))
    .catch(failure => console.debug('clips wait for the next start', failure))

let startedOnline = false

/** Returns true when a waiting update is being installed; the app then restarts, and no page may open. */
export function launchApp(options: LaunchOptions): boolean {
  const waitingPackage = storage.get(packageKey)
  // Removed first, so that an installation that crashes the app isn't tried again at every start.
  storage.remove(packageKey)
  const isForThisVersion = [undefined, getSystemInfo().appVersion].includes(storage.get(packageTakerKey))
  if (waitingPackage && typeof waitingPackage === 'string' && isForThisVersion) {
    void installAndRestart(waitingPackage)
    return true
  }
  storage.sacrifice(expendable)
  callAll([
    () => keepLaunchOptions(options),
    () => setAdPrivacy(adPrivacy),
    () => SystemTools.init(),
    () => storage.set(awaitUpdateKey, true),
    followNetwork,
    initAppPush,
  ])
  return false
}

/** The longest time, in ms, that the user sees an empty screen during an installation. */
const LONGEST_INSTALLATION = 30_000

async function installAndRestart(path: string): Promise<void> {
  try {
    await Promise.race([
      import('@/phone/update').then(({ installPackage }) => installPackage({ path, silent: true })),
      new Promise((_, giveUp) => setTimeout(() => giveUp(new Error('timeout')), LONGEST_INSTALLATION)),
    ])
  }
  catch (failure) {
    console.debug('静默 WGT 安装失败', failure)
  }
  restartApp()
}

async function followNetwork(): Promise<void> {
  onNetworkChange(connected => callAll(connected
    ? [startOnline, endLogins, () => useUserStore().whoIsHere(), () => withClips(clips => clips.goOn())]
    : [() => withClips(clips => clips.interrupt())]))
  if (await getNetworkType() !== 'none')
    callAll([startOnline, endLogins])
}

/** Runs once, as soon as there is a network. */
async function startOnline(): Promise<void> {
  if (startedOnline)
    return
  startedOnline = true

  // The first page waits for these, so they are requested first.
  const known = [inTime(useSystemStore().loadCheckStatus()), knowUserAndPlatform()]
  useAppCheckStatusStore().loadStuas().catch(() => {})
  appUpdateStatus.resetStatus()
  setTimeout(registerInstallAndCheckUpdate, 2000)

  await Promise.allSettled(known)
  await drawn()
  callAll([
    () => import('@/trade/people/service-contacts').then(({ useServiceContactsStore }) => useServiceContactsStore().getDefaultKefu()).catch(() => {}),
    useDailyAccessLog,
    () => withClips(clips => clips.initPlusDownloader()),
  ])
}

async function knowUserAndPlatform(): Promise<void> {
  const { path, query } = getLaunchOptions()
  const launchPlatform = Number(query.app_platform_id) || takePendingPlatform()
  const platform = useGlobalStore()
  // After a login, the user keeps the platform that they chose as a guest.
  appEvents.on(LOGIN_SAVED, () => platform.setPlatformId(platform.platformId || undefined))

  if (LoginTokenStore.getLoginStatus()) {
    if (launchPlatform)
      platform.setPlatformIdLocal(launchPlatform)
    const user = useUserStore()
    await Promise.all([user.loadUserInfo(), launchPlatform ? undefined : inTime(platform.loadPlatformId())])
    refreshRebateStatus(user.company_id)
  }
  else if (`/${path}` === HOME_PATH) {
    void relaunch(GOODS_TAB_PATH)
  }
  platform.isPlatformReady = true
}

export function registerInstallAndCheckUpdate(): void {
  registerInstall().catch(failure => console.debug('install not registered', failure))
  if (buildEnv === 'test' || buildEnv === 'uat')
    storage.set(awaitUpdateKey, false)
  else
    import('@/core/updates/update').then(({ checkForUpdate }) => checkForUpdate('')).catch(() => storage.set(awaitUpdateKey, false))
}

async function registerInstall(): Promise<void> {
  const app = useAppInfoStore()
  if (app.installId())
    return
  const system = getSystemInfo()
  app.setAppInfo(system)
  const unknown = '未获取到'
  const { app_install_id } = await requestV2({
    url: '/zevo/api/v1/app/install',
    method: 'POST',
    payload: {
      os_name: system.osName || unknown,
      os_version: system.osVersion || unknown,
      machine_id: system.deviceId || unknown,
      install_type: 1,
    },
    read: record({ app_install_id: neededText }),
  })
  app.setAppInstallId(app_install_id)
}

const accessKey = 'VQR-DR-AccessReportedUsers'

/** Reports once for each user and calendar day. */
export function reportAccess(): void {
  const { id } = useUserStore()
  const reported = recall(accessKey, fields) ?? {}
  if (!id || new Date(Number(reported[id])).toDateString() === new Date().toDateString())
    return
  requestV3({ url: '/api/user/v1/user/user_access_log', payload: { type: 1 } }).catch(() => {})
  storage.set(accessKey, JSON.stringify({ ...reported, [id]: Date.now() }))
}

export function useDailyAccessLog(): void {
  const user = useUserStore()
  watch(() => user.id, reportAccess, { immediate: true })
}
