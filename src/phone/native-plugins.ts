import type { PluginListenerHandle } from '@capacitor/core'
import type { MediaProgress, MediaRequest } from './media-work'
import { registerPlugin } from '@capacitor/core'

/*
 * Native functions that the app needs and no package offers. Each constant below is a native plugin, registered under
 * the same name. The projects in android/ and ios/ are generated, so the native code belongs in a separate Capacitor
 * plugin package, which `cap sync` links once it is listed in package.json.
 *
 * A call rejects when the phone or the user refuses it. Where a plugin is missing, `hasPlugin` is false and the app
 * doesn't offer the function. Only the installed app loads this module, by `await import('./native-plugins')`.
 */

/** iOS only. */
export const VelquarinSystem = registerPlugin<{
  /** Closes the app completely. */
  exit: () => Promise<void>
}>('VelquarinSystem')

/**
 * Makes live pictures ("live-photo" on iOS, "motion-photo" on Android) from album videos. The answers' types are in
 * features/tools/media/video-to-live. A rejection has one of these codes: INVALID_ARGUMENT, READ_FAILED, UNSUPPORTED,
 * PERMISSION_DENIED, NO_SPACE, ENCODE_FAILED, SAVE_FAILED, CANCELLED or BUSY.
 */
export const VelquarinLivePicture = registerPlugin<{
  run: (task: MediaRequest & { taskId: string }) => Promise<Record<string, unknown>>
  addListener: (event: 'progress', listener: (step: MediaProgress & { taskId: string }) => void) => Promise<PluginListenerHandle>
  /** The call that started the task still settles, with its result if the work had already finished. */
  cancel: (task: { taskId: string }) => Promise<void>
  /** Deletes the result's files. */
  release: (task: { taskId: string }) => Promise<void>
  /**
   * On Android, asks for access to album videos (from API 34 on, a selection is enough) or, up to API 28, for permission
   * to save. iOS asks by itself.
   */
  requestAccess: (access: { to: 'read' | 'write' }) => Promise<{ granted: boolean }>
}>('VelquarinLivePicture')

/** The ad network. */
export const VelquarinAds = registerPlugin<{
  setPrivacy: (options: Record<string, boolean>) => Promise<void>
  /** Loads and shows a rewarded video; resolves when it is closed. */
  showRewarded: (ad: { unit: string }) => Promise<{ watched: boolean }>
}>('VelquarinAds')

/** The teleprompter over other apps: a window on Android, picture-in-picture on iOS. */
export const VelquarinFloatWindow = registerPlugin<{
  checkOverlayPermission: () => Promise<{ granted: boolean }>
  /** Opens the system settings for this permission. */
  requestOverlayPermission: () => Promise<void>
  isPictureInPicturePossible: () => Promise<{ possible: boolean }>
  /** On iOS, prepares the window before `open` shows it. */
  initPiP: (page: { url: string, proportion: string, screenMode: string }) => Promise<void>
  /** Android needs the page and the position, in device pixels; on iOS, call it without an argument. */
  open: (page?: { url: string, width: number, height: number, screenMode: string, x: number, y: number }) => Promise<void>
  close: () => Promise<void>
  isShow: () => Promise<{ shown: boolean }>
}>('VelquarinFloatWindow')
