/*
 * Builds a store link from the platform and, outside iOS, from the ROM name, which picks the
 * package name.
 */
import { openExternal } from '@/phone/device'
import { getSystemInfo } from '@/phone/system'
import { androidPackageName, appStoreId, harmonyPackageName } from '@/settings'

/** The app's own page in the phone's store. */
export function openAppStorePage(): void {
  const { platform, romName } = getSystemInfo()
  // Without this check the web would fall through to the market link.
  if (platform === 'web')
    throw new Error(`不支持的平台:${platform}`)
  openExternal(platform === 'ios'
    ? `itms-apps://apps.apple.com/cn/app/id${appStoreId}`
    : `market://details?id=${romName === 'HarmonyOS' ? harmonyPackageName : androidPackageName}`)
}
