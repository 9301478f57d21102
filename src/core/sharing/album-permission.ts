import { albumPermission, requestAlbumPermission } from '@/phone/album'
import { openSettings } from '@/phone/device'
import { getSystemInfo } from '@/phone/system'
import { showModal, showToast } from '@/runtime/feedback'
import { withoutSettingsOffer } from './permission-notice'

/** Whether the app may save to the photo album. If not, the user reads how to allow it. */
export async function checkAlbumPermission(): Promise<boolean> {
  const isIos = getSystemInfo().platform === 'ios'
  try {
    const state = await albumPermission()
    // Android lets the app ask again after a refusal.
    if (state === 'granted' || (!(isIos && state === 'denied') && await withoutSettingsOffer(requestAlbumPermission) === 'granted'))
      return true
  }
  catch {
    showToast('权限请求失败，请手动开启权限', { duration: 1500 })
    return false
  }
  if (isIos)
    showToast('请开启相册权限')
  else if (await showModal({ title: '权限提示', content: '需要存储权限才能保存到相册，请在设置中开启权限', confirmText: '去设置' }) === 'confirm')
    await openSettings().catch(() => showToast('设置失败'))
  return false
}

export async function ensureAlbumPermission(callback: () => unknown): Promise<void> {
  if (await checkAlbumPermission())
    await callback()
}
