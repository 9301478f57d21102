import type { PluginListenerHandle } from '@capacitor/core'
import type { MediaProgress, MediaRequest } from './media-work'
import { registerPlugin } from '@capacitor/core'

/*
 * What the app needs from the phone and no package has: one native plugin for each constant below, registered under the
 * same name. The projects in android/ and ios/ are generated, so the native code belongs into a Capacitor plugin package
 * of its own, which `cap sync` links once package.json lists it. A call rejects when the phone or the person refuses it;
 * where a plugin is missing, `hasPlugin` says so and the app doesn't offer what needs it.
 * Only the installed app loads this module, by `await import('./native-plugins')`.
 */

/** iOS only. */
export const VelquarinSystem = registerPlugin<{
  /** Ends the app. */
  exit: () => Promise<void>
}>('VelquarinSystem')

/**
 * Cuts live pictures ("live-photo" on iOS, "motion-photo" on Android) out of album videos. What each operation answers is
 * read in features/tools/media/video-to-live. A rejection has a code: INVALID_ARGUMENT, READ_FAILED, UNSUPPORTED,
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
  setPrivacy: (options: Record<string, boolean>) => Promise<void>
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
