/*
 * Decides how a script is opened: on a full page, upright or in landscape, or in a window over
 * other apps. The screen mode is kept in storage, so it still holds at the next start. `mayFloat`
 * checks the device but opens nothing.
 */
import { VqrFloatWindowByJs } from '@/phone/float-window'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { showModal } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'

export type ScreenMode = 'portrait' | 'landscape'
const MODE = 'screen_mode'
/**
 * Anything but "landscape" in storage, even nothing, counts as portrait.
 */
export const screenMode = (): ScreenMode => storage.get(MODE) === 'landscape' ? 'landscape' : 'portrait'
export const keepScreenMode = (mode: ScreenMode) => storage.set(MODE, mode)

/** Older systems have no picture-in-picture for web pages. */
const LOWEST_IOS = 17

/** Whether a text can float over other apps; otherwise tells the user what is missing. */
export async function mayFloat(): Promise<boolean> {
  const { platform, osVersion } = getSystemInfo()
  // Only the major version counts: "16.7" gives 16 and is refused.
  if (platform === 'ios' && Number.parseInt(osVersion, 10) < LOWEST_IOS) {
    await showModal({ title: '功能暂不可用', content: '该功能需要 iOS 17.0 及以上系统版本支持，你的设备暂不满足条件。\n升级系统后即可体验～', confirmText: '我知道了', showCancel: false })
    return false
  }
  const floatWindow = new VqrFloatWindowByJs()
  // iOS passes without asking for the overlay permission; elsewhere a failed check counts as not
  // granted.
  if (platform === 'ios' || await floatWindow.checkOverlayPermission().catch(() => false))
    return true
  if (await showModal({ title: '开启悬浮窗权限提示', content: '开启悬浮窗时需显示在其他应用上层\n即需要开启系统悬浮窗权限' }) === 'confirm')
    await floatWindow.requestOverlayPermission().catch(() => {})
  // False even after the user confirms, since a request doesn't tell here whether the permission
  // was granted; the next call checks again.
  return false
}

export const openScript = (id: string | number, floats: boolean) => push(floats
  ? `/subpackages/packageForWorkBox/autocue-xfsz/main?id=${id}`
  : `/subpackages/packageForToolbox/autocue-detail/${screenMode() === 'landscape' ? 'landscape' : 'main'}?id=${id}`)
