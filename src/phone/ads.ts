import { hasPlugin, hasStandIn, isNative } from './native'
import { phoneSetup } from './stand-in'

export const hasAds = hasPlugin('VelquarinAds')

/** Which data the ad network may use; the keys are its own option names. */
export type AdPrivacy = Record<string, boolean>

export async function setAdPrivacy(options: AdPrivacy): Promise<void> {
  if (!isNative || !hasAds)
    return
  const { VelquarinAds } = await import('./native-plugins')
  await VelquarinAds.setPrivacy(options).catch((reason: unknown) => console.debug('ad privacy not set', reason))
}

/** Shows a rewarded video; returns true when the user watched it to the end. Rejects when no video is available. */
export async function showRewardedAd(unit: string): Promise<boolean> {
  if (hasStandIn)
    return phoneSetup().adWatched
  if (!unit)
    throw new Error('this build has no such ads')
  const { VelquarinAds } = await import('./native-plugins')
  return (await VelquarinAds.showRewarded({ unit })).watched
}
