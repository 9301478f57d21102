import { hasPlugin, isNative } from './native'

export const canFloat = hasPlugin('VelquarinFloatWindow')

/** What the window shows and where. Lengths are in device pixels. */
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

// A promise must not resolve with a plugin itself: it would be asked for its `then`.
const plugins = () => import('./native-plugins')

/** In a browser nothing floats, but the screens can be walked through as if it did. */
let shownInBrowser = false

/** The teleprompter over other apps: a window on Android, picture-in-picture on iOS. */
export class VqrFloatWindowByJs {
  /** Whether the app may draw over others. */
  async checkOverlayPermission(): Promise<boolean> {
    return !isNative || (await (await plugins()).VelquarinFloatWindow.checkOverlayPermission()).granted
  }

  /** Opens the system's page for it. */
  async requestOverlayPermission(): Promise<void> {
    if (isNative)
      await (await plugins()).VelquarinFloatWindow.requestOverlayPermission()
  }

  async isPictureInPicturePossible(): Promise<boolean> {
    return !isNative || (await (await plugins()).VelquarinFloatWindow.isPictureInPicturePossible()).possible
  }

  /** iOS prepares the window; `open` without a record shows it. */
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
