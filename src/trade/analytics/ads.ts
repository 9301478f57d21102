/*
 * Reports clicks, views and closings of ad items to the tracker. The three events share one set of
 * basic properties, in which the caller's context takes precedence over the item's own data.
 * Clicks on golden menus take the same path as other clicks, after their platform number has been
 * turned into a page id and a platform name.
 */
import { getTracker, safeTrack } from '@/core/analytics/tracker'
import { firstPresentValue, toTrackNumber, toTrackText } from '@/core/analytics/values'

/** A menu entry, banner or ad from the back end's configuration. */
interface AdItem {
  ad_item_id?: number | string
  url?: string
  config_page_id?: number | string
  config_page?: { id?: number | string, title?: string, path?: string }
}

interface AdContext {
  /** The id of the ad slot. */
  adId?: number | string
  configPageId?: number | string
  menuKey?: string
  pageId?: string
  contentName?: string
  jumpPath?: string
  targetPlatform?: string
}

/**
 * Only null or undefined in the context falls back to the item; an empty text or 0 is kept.
 */
function adItemTrackProps({ ad_item_id, url, config_page_id, config_page }: AdItem, context: AdContext) {
  return {
    ad_id: toTrackNumber(context.adId),
    ad_item_id: toTrackNumber(ad_item_id),
    config_page_id: toTrackNumber(context.configPageId ?? firstPresentValue(config_page_id, config_page?.id)),
    page_id: toTrackText(context.pageId ?? url),
    target_platform: toTrackText(context.targetPlatform),
  }
}

const contentName = ({ config_page }: AdItem, context: AdContext) => toTrackText(context.contentName ?? config_page?.title)

export function trackAdClick(item: AdItem, context: AdContext = {}): void {
  safeTrack(getTracker(), 'click_ad_item', {
    ...adItemTrackProps(item, context),
    menu_key: toTrackText(context.menuKey),
    content_name: contentName(item, context),
    jump_path: toTrackText(context.jumpPath ?? item.config_page?.path),
  })
}

/**
 * `menuKey`, `contentName` and `jumpPath` have no effect here.
 */
export function trackAdExpose(item: AdItem, context: AdContext = {}): void {
  safeTrack(getTracker(), 'expose_ad_item', adItemTrackProps(item, context))
}

export function trackAdClose(item: AdItem, context: AdContext = {}): void {
  // An item without a usable, non-zero id reports no closing, whereas clicks and views are passed
  // on regardless.
  if (toTrackNumber(item.ad_item_id))
    safeTrack(getTracker(), 'close_ad_item', { ...adItemTrackProps(item, context), content_name: contentName(item, context) })
}

// --- The golden menus of the orders and goods tabs --------------------------------------------

const goldenPlatformKeys: Record<number, string> = { 1: 'kuaishou', 8: 'douyin', 9: 'taobao', 10: 'weixin-video' }

export const goldenTargetPlatform = (platformId: number): string => goldenPlatformKeys[platformId] ?? ''

/**
 * 8 gives "golden_douyin"; an unlisted number such as 3 gives plain "golden".
 */
export function goldenPageId(platformId: number): string {
  const key = goldenTargetPlatform(platformId)
  return key ? `golden_${key}` : 'golden'
}

export function trackGoldenNavClick(
  item: AdItem & { title?: string },
  { platformId, ...context }: Pick<AdContext, 'configPageId' | 'menuKey' | 'contentName' | 'jumpPath'> & { platformId: number },
): void {
  // `pageId` is never empty here, so the item's `url` can't become the `page_id`.
  trackAdClick(item, {
    ...context,
    contentName: context.contentName ?? toTrackText(item.title),
    pageId: goldenPageId(platformId),
    targetPlatform: goldenTargetPlatform(platformId),
  })
}
