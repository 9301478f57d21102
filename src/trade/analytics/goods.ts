/*
 * Sends the events about goods: viewing, copying, following, adding and clicking them, and
 * submitting a choice of accounts. Most functions only name their event and its own properties;
 * the local `track` adds the id and the platform and passes everything to `safeTrack`. The account
 * event has no goods and therefore calls `safeTrack` itself. The list type also travels between
 * pages: `appendListTypeParam` puts it in a URL's query if it is a known one.
 */
import { getTracker, safeTrack } from '@/core/analytics/tracker'
import { toTrackText } from '@/core/analytics/values'

/** The list in which the user found a product; the detail page receives it in its query. */
export enum GoodsListType {
  /**
   * The values, not the member names, are compared and put in the URL: `selectionLibrary` travels
   * as "selection_library".
   */
  share = 'share',
  rank = 'rank',
  search = 'search',
  selectionLibrary = 'selection_library',
  recommend = 'recommend',
  productFocus = 'product_focus',
  activity = 'activity',
  showcase = 'showcase',
  shop = 'shop',
  productSelection = 'product_selection',
}

export const SOURCE_LIST_TYPE_PARAM = 'source_list_type'
/** The place of an "add to showcase" button. */
export const GOODS_ENTRY_DETAIL = 'goods_detail'
export const GOODS_ENTRY_CARD = 'goods_card'
export const FOLLOW_ACTION = 'follow'
export const UNFOLLOW_ACTION = 'unfollow'
export const ACCOUNT_SELECTION_SCENE_ADD_SHOWCASE = 'add_showcase'

/** Returns an empty text for an unknown list type. */
export const normalizeGoodsListType = (value: unknown): GoodsListType | '' =>
  Object.values(GoodsListType).find(type => type === toTrackText(value)) ?? ''

/**
 * An unknown type returns the URL unchanged. A URL that already has a "?" gets "&": "/detail?a=1"
 * becomes "/detail?a=1&source_list_type=rank".
 */
export function appendListTypeParam(url: string, listType?: string): string {
  const type = normalizeGoodsListType(listType)
  return type ? `${url}${url.includes('?') ? '&' : '?'}${SOURCE_LIST_TYPE_PARAM}=${type}` : url
}

type Goods = { goods_id?: unknown, product_id?: unknown } | null | undefined
/** "douyin", "kuaishou" or "weixin-video". */
interface On { targetPlatform?: string }

const platformNames: Record<string, string> = { weixin: 'weixin-video' }
/**
 * Only "weixin" is renamed; other platforms pass through as text. Just the account event uses
 * this, the goods events send the platform as given.
 */
const toTrackPlatform = (platform: unknown) => platformNames[toTrackText(platform)] ?? toTrackText(platform)

/**
 * `??` keeps a `goods_id` of 0, which is sent as "0". `target_platform` comes last, so
 * `properties` can't replace it.
 */
function track(event: string, goods: Goods, properties: Record<string, unknown>, targetPlatform?: string): void {
  safeTrack(getTracker(), event, {
    goods_id: toTrackText(goods?.goods_id ?? goods?.product_id),
    ...properties,
    target_platform: toTrackText(targetPlatform),
  })
}

/** The value as a number if it is at least `least`; otherwise undefined. */
function atLeast(least: number, value: unknown): number | undefined {
  // `Number(null)` would be 0 and pass a `least` of 0, so null is turned into NaN first.
  const read = Number(value ?? Number.NaN)
  return Number.isFinite(read) && read >= least ? read : undefined
}

export const trackViewGoodsDetail = (goods: Goods, { sourceListType = '', targetPlatform }: On & { sourceListType?: string } = {}) =>
  track('view_goods_detail', goods, { source_list_type: sourceListType }, targetPlatform)

export const trackCopyGoodsLink = (goods: Goods, { targetPlatform }: On = {}) =>
  track('copy_goods_link', goods, {}, targetPlatform)

export const trackAddShowcaseClick = (goods: Goods, { entry = '', targetPlatform }: On & { entry?: string } = {}) =>
  track('click_add_showcase', goods, { entry }, targetPlatform)

export const trackAddCartClick = (goods: Goods, { listType = '', targetPlatform }: On & { listType?: string } = {}) =>
  track('click_add_cart', goods, { list_type: listType }, targetPlatform)

export const trackFollowGoods = (goods: Goods, { action = '', targetPlatform }: On & { action?: string } = {}) =>
  track('click_follow_goods', goods, { action }, targetPlatform)

/** `position` counts from 1. */
export function trackGoodsCardClick(
  goods: Goods,
  { listType = '', listId = '', position, targetPlatform }: On & { listType?: string, listId?: string | number, position?: number | string } = {},
): void {
  // `Number.MIN_VALUE` is the smallest positive number, so this means "above 0". For 0 or a
  // missing position, `place` is undefined and the spread below adds no `position`.
  const place = atLeast(Number.MIN_VALUE, position)
  track('click_goods_card', goods, { list_type: listType, list_id: listId, ...place && { position: place } }, targetPlatform)
}

/**
 * Unlike a card's position, a missing or negative count is sent as 0, not left out.
 */
export function trackAccountSelectionSubmit(
  accountCount: number,
  { validAccountCount, scene = '', targetPlatform }: On & { validAccountCount?: number, scene?: string } = {},
): void {
  safeTrack(getTracker(), 'submit_account_selection', {
    scene,
    account_count: atLeast(0, accountCount) ?? 0,
    valid_account_count: atLeast(0, validAccountCount) ?? 0,
    target_platform: toTrackPlatform(targetPlatform),
  })
}
