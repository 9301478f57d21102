import { hasPlugin, isNative } from './native'

export const canFloat = hasPlugin('VelquarinFloatWindow')

/** The content and the position of the window. Lengths are in device pixels. */
export interface FloatWindow {
  url: string
  width: number
  height: number
  screenMode: string
  x: number
  y: number
}

export interface PictureInPicture {
  url: string
  proportion: '16:9' | '4:3' | '1:1' | '9:16' | '3:4'
  screenMode: string
}

// A plugin can't be a promise's result: its `then` would be called as a native method.
const plugins = () => import('./native-plugins')

/** A browser has no floating window, but its pages can be tried as if there were one. */
let shownInBrowser = false

/** The teleprompter over other apps: a window on Android, picture-in-picture on iOS. */
export class VqrFloatWindowByJs {
  /** Whether the app may draw over other apps. */
  async checkOverlayPermission(): Promise<boolean> {
    return !isNative || (await (await plugins()).VelquarinFloatWindow.checkOverlayPermission()).granted
  }

  /** Opens the system settings for this permission. */
  async requestOverlayPermission(): Promise<void> {
    if (isNative)
      await (await plugins()).VelquarinFloatWindow.requestOverlayPermission()
  }

  async isPictureInPicturePossible(): Promise<boolean> {
    return !isNative || (await (await plugins()).VelquarinFloatWindow.isPictureInPicturePossible()).possible
  }

  /** Prepares the window on iOS; `open` without an argument then shows it. */
  async initPiP(page: PictureInPicture): Promise<void> {
    if (isNative)
      await (await plugins()).VelquarinFloatWindow.initPiP(page)
  }

  async open(page?: FloatWindow): Promise<void> {
    if (isNative)
      await (await plugins()).VelquarinFloatWindow.open(page)
    else
      shownInBrowser = true
  }

  async close(): Promise<void> {
    if (isNative)
      await (await plugins()).VelquarinFloatWindow.close()
    else
      shownInBrowser = false
  }

  async isShow(): Promise<boolean> {
    return isNative ? (await (await plugins()).VelquarinFloatWindow.isShow()).shown : shownInBrowser
  }

  convertHtmlPxToAndroidPx(px: number): number {
    return Math.round(px * devicePixelRatio)
  }
}
