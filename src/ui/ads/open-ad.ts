import type { ConfigAdItem } from '@/trade/operator/configured'
import { LoginTokenStore } from '@/core/login/login-token'
import { adClickEventId, mineAdClickEventId } from '@/settings'
import { trackAdClick } from '@/trade/analytics/ads'
import { openConfigPage } from '@/trade/operator/configured'
import { reportTrackEvents } from '@/trade/operator/track-events'

/** The slot of the tab "我的". */
const MINE_SLOT = '15'
/** Kinds of pages that an ad may lead to: of the app, a mini-program, the web. */
const KINDS = [1, 3, 4]

const reportAdItemClick = (adItemId: number | undefined, url: string, adId: string) => reportTrackEvents([{
  data_id: String(adItemId ?? ''),
  event_id: adId === MINE_SLOT ? mineAdClickEventId : adClickEventId,
  event_time: Math.floor(Date.now() / 1000),
  url,
}])

/** What a tap on an ad does; `adId` is the slot that it stands in. */
export async function openAdItem(item: ConfigAdItem, adId: string | number, targetPlatform?: string): Promise<void> {
  const { config_page: page, ad_item_id, url = '' } = item
  // An ad that leads to itself is only a picture.
  if (!page?.path || page.path === url)
    return
  trackAdClick(item, { adId, targetPlatform })
  if (LoginTokenStore.getLoginStatus())
    reportAdItemClick(ad_item_id, url, String(adId)).catch(() => {})
  if (KINDS.includes(page.type ?? 0))
    await openConfigPage(page)
}
