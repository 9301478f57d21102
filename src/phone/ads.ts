import { hasPlugin, hasStandIn, isNative } from './native'
import { phoneSetup } from './stand-in'

export const hasAds = hasPlugin('VelquarinAds')

/** What the ad network may use, by the names of its own options. */
export type AdPrivacy = Record<string, boolean>

export async function setAdPrivacy(options: AdPrivacy): Promise<void> {
  if (!isNative || !hasAds)
    return
  const { VelquarinAds } = await import('./native-plugins')
  await VelquarinAds.setPrivacy(options).catch((reason: unknown) => console.debug('ad privacy not set', reason))
}

/** Shows a rewarded video; true when it was watched to its end. Rejects when there is none to show. */
export async function showRewardedAd(unit: string): Promise<boolean> {
  if (hasStandIn)
    return phoneSetup().adWatched
  if (!unit)
    throw new Error('this build has no such ads')
  const { VelquarinAds } = await import('./native-plugins')
  return (await VelquarinAds.showRewarded({ unit })).watched
}
