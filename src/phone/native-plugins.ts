import type { PluginListenerHandle } from '@capacitor/core'
import type { AdPrivacy } from './ads'
import type { AlbumKind, AlbumPermission } from './album'
import type { MediaProgress, MediaRequest } from './live-picture'
import type { Permission } from './permissions'
import type { ShareCard } from './share'
import type { MiniProgram, MiniProgramReturn } from './wechat'
import { registerPlugin } from '@capacitor/core'

/*
 * What the app needs from the phone beside the official Capacitor plugins: one native plugin for each constant below,
 * registered under the same name. The projects in android/ and ios/ are generated, so the native code belongs into
 * a Capacitor plugin package of its own, which `cap sync` links once package.json lists it. A call rejects when the
 * phone or the person refuses it; where a plugin is missing, only what needs it fails.
 * Only the installed app loads this module, by `await import('./native-plugins')`.
 */

/** The app itself and its place on the phone. */
export const VelquarinSystem = registerPlugin<{
  /** `channel`: the store that this build was made for. `romName`: the maker's own system, as "HarmonyOS". */
  describe: () => Promise<{ channel: string, romName: string }>
  /** The app's page in the system settings. */
  openSettings: () => Promise<void>
  /** Ends the app; asked on iOS only. */
  exit: () => Promise<void>
  /**
   * Unpacks the package (a zip of the built web files) and serves the app from it from the next page load on; keeps
   * the present files when that fails. `path` is a file URI. Not `silent`: shows its progress.
   */
  install: (update: { path: string, silent: boolean }) => Promise<void>
  /** Shows a file in the phone's viewer of its kind. `path` is a file URI. */
  openDocument: (document: { path: string }) => Promise<void>
}>('VelquarinSystem')

/** The WeChat SDK, set up with `plugins.VelquarinWechat` of capacitor.config.ts. */
export const VelquarinWechat = registerPlugin<{
  isInstalled: () => Promise<{ installed: boolean }>
  /** A login code, without the person's profile. */
  login: () => Promise<{ code: string }>
  launchMiniProgram: (target: MiniProgram) => Promise<void>
  shareMiniProgram: (card: ShareCard) => Promise<void>
  /**
   * The mini-program that opened the app last; told once. Answers when the app is active: not before that does iOS
   * hand over the link that opened it.
   */
  takeReturn: () => Promise<{ referrerInfo?: MiniProgramReturn }>
}>('VelquarinWechat')

/** The push service that the back end sends through. */
export const VelquarinPush = registerPlugin<{
  /** Asks for the permission to notify when the phone wants that. */
  getClientId: () => Promise<{ clientId: string }>
  /** The number on the app's icon. */
  setBadge: (badge: { count: number }) => Promise<void>
  /** The payload of a tapped notification. The tap that started the app is kept until somebody listens. */
  addListener: (event: 'click', listener: (payload: Record<string, unknown>) => void) => Promise<PluginListenerHandle>
}>('VelquarinPush')

/** Android only. Tells of every request for runtime permissions, under their full names ("android.permission.CAMERA"). */
export const VelquarinPermissions = registerPlugin<{
  addListener: (event: 'asked' | 'answered', listener: (request: { permissions: Permission[] }) => void) => Promise<PluginListenerHandle>
}>('VelquarinPermissions')

/** The photo album. */
export const VelquarinAlbum = registerPlugin<{
  /** Whether the app may add to the album. */
  permission: () => Promise<{ state: AlbumPermission }>
  requestPermission: () => Promise<{ state: AlbumPermission }>
  /** `url`: on the web or a file URI. */
  save: (file: { url: string, kind: AlbumKind }) => Promise<void>
}>('VelquarinAlbum')

/**
 * Cuts live pictures ("live-photo" on iOS, "motion-photo" on Android) out of album videos. What each operation answers is
 * read in features/media-tools/video-to-live. A rejection has a code: INVALID_ARGUMENT, READ_FAILED, UNSUPPORTED,
 * PERMISSION_DENIED, NO_SPACE, ENCODE_FAILED, SAVE_FAILED, CANCELLED or BUSY.
 */
export const VelquarinLivePicture = registerPlugin<{
  run: (task: MediaRequest & { taskId: string }) => Promise<Record<string, unknown>>
  addListener: (event: 'progress', listener: (step: MediaProgress & { taskId: string }) => void) => Promise<PluginListenerHandle>
  /** The task still ends: with its result when the work was done already. */
  cancel: (task: { taskId: string }) => Promise<void>
  /** The files of its result are needed no longer. */
  release: (task: { taskId: string }) => Promise<void>
  /** Asks Android for album videos (from API 34 on a part of them is enough) or, up to API 28, for leave to save. iOS asks by itself. */
  requestAccess: (access: { to: 'read' | 'write' }) => Promise<{ granted: boolean }>
}>('VelquarinLivePicture')

/** The ad network. */
export const VelquarinAds = registerPlugin<{
  setPrivacy: (options: AdPrivacy) => Promise<void>
  /** Loads and shows a rewarded video; answers when it is closed. */
  showRewarded: (ad: { unit: string }) => Promise<{ watched: boolean }>
}>('VelquarinAds')

/** The teleprompter over other apps: a window on Android, picture-in-picture on iOS. */
export const VelquarinFloatWindow = registerPlugin<{
  checkOverlayPermission: () => Promise<{ granted: boolean }>
  /** Opens the system's page for it. */
  requestOverlayPermission: () => Promise<void>
  isPictureInPicturePossible: () => Promise<{ possible: boolean }>
  /** iOS prepares its window before `open` shows it. */
  initPiP: (page: { url: string, proportion: string, screenMode: string }) => Promise<void>
  /** Android is told what to show and where, in device pixels; iOS nothing. */
  open: (page?: { url: string, width: number, height: number, screenMode: string, x: number, y: number }) => Promise<void>
  close: () => Promise<void>
  isShow: () => Promise<{ shown: boolean }>
}>('VelquarinFloatWindow')

/** Android only. A service that keeps the app working in the background. */
export const VelquarinKeepLive = registerPlugin<{
  /** `type` 1: the processor alone stays awake. */
  setWakeLock: (lock: { type: number, tag: string }) => Promise<void>
  setAutoStartEnable: (choice: { enabled: boolean }) => Promise<void>
  /** From now on tells of "timer" every so many seconds … */
  onStartCSystemTimer: (timer: { seconds: number }) => Promise<void>
  addListener: (event: 'timer', listener: () => void) => Promise<PluginListenerHandle>
  /** … when the lock is taken anew. */
  acquire: (hold: { ms: number }) => Promise<void>
  /** Whether the app may show the notification that such a service needs. */
  checkAppNotification: () => Promise<{ allowed: boolean }>
  /** Opens the system's page for it, and answers when the person is back. */
  onOpenNotificationSetting: () => Promise<void>
  register: () => Promise<void>
  unregister: () => Promise<void>
  restart: () => Promise<void>
  isIgnoringBatteryOptimizations: () => Promise<{ ignoring: boolean }>
  requestIgnoreBatteryOptimizations: () => Promise<void>
  wifilock: () => Promise<void>
}>('VelquarinKeepLive')
