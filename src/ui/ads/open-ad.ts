import type { ConfigAdItem } from '@/trade/operator/configured'
import { LoginTokenStore } from '@/core/login/login-token'
import { adClickEventId, mineAdClickEventId } from '@/settings'
import { trackAdClick } from '@/trade/analytics/ads'
import { openConfigPage } from '@/trade/operator/configured'
import { reportTrackEvents } from '@/trade/operator/track-events'

/** The ad slot of the tab "我的". */
const MINE_SLOT = '15'
/** The targets of an ad: a page of the app, a mini-program, or a web page. */
const KINDS = [1, 3, 4]

const reportAdItemClick = (adItemId: number | undefined, url: string, adId: string) => reportTrackEvents([{
  data_id: String(adItemId ?? ''),
  event_id: adId === MINE_SLOT ? mineAdClickEventId : adClickEventId,
  event_time: Math.floor(Date.now() / 1000),
  url,
}])

/** Handles a tap on an ad; `adId` is its slot. */
export async function openAdItem(item: ConfigAdItem, adId: string | number, targetPlatform?: string): Promise<void> {
  const { config_page: page, ad_item_id, url = '' } = item
  // An ad that links to the present page is only a picture.
  if (!page?.path || page.path === url)
    return
  trackAdClick(item, { adId, targetPlatform })
  if (LoginTokenStore.getLoginStatus())
    reportAdItemClick(ad_item_id, url, String(adId)).catch(() => {})
  if (KINDS.includes(page.type ?? 0))
    await openConfigPage(page)
}
