import { apiV3Base, eventId, imageBaseUrl, setting } from '@/settings'

/** Build settings that only the linked accounts need. */

/** Douyin authorises through the production back end, whatever host the rest of the build talks to. */
export const fixedV3ApiBase = setting('FIXED_V3_API_BASE', apiV3Base)

/** The picture of accounts that were added by hand without one; it is stored with the account. */
export const defaultAccountAvatar = setting('DEFAULT_ACCOUNT_AVATAR', `${imageBaseUrl}/accounts/default-avatar.png`)
export const accountServiceQr = setting('ACCOUNT_SERVICE_QR', `${imageBaseUrl}/accounts/service-qr.png`)
/** Shows how the authorisation of a Taobao union account goes; without it the steps stand alone. */
export const unionAuthorisationGuide = setting('UNION_AUTH_GUIDE')
export const accountShareImage = setting('ACCOUNT_SHARE_IMAGE', `${imageBaseUrl}/accounts/share.png`)

const pictures = (name: string, count: number) => Array.from({ length: count }, (_, place) => `${imageBaseUrl}/accounts/${name}-${place + 1}.png`)
/** Where Douyin shows the link of a homepage, and WeChat the id of a channel. */
export const douyinLinkGuide = pictures('douyin-link-guide', 3)
export const channelIdGuide = pictures('channel-id-guide', 4)

/** By these a pasted text is known to hold the link of a homepage. */
export const douyinLinkPrefixes = setting('DOUYIN_LINK_PREFIXES', 'https://v.douyin.com/,https://www.douyin.com/').split(',')
export const xiaohongshuLinkHosts = setting('XIAOHONGSHU_LINK_HOSTS', 'xhslink.com,xhslink.cn,xiaohongshu.com').split(',')
export const bilibiliLinkHosts = setting('BILIBILI_LINK_HOSTS', 'b23.tv,space.bilibili.com').split(',')

/** The back end's ids of what happens after an authorisation. */
export const authorisationEventIds = {
  successPanel: eventId('AUTH_SUCCESS_EVENT_ID'),
  shopwindowIncrease: eventId('AUTH_SHOWCASE_EVENT_ID'),
  orderOverview: eventId('AUTH_ORDERS_EVENT_ID'),
  hotRank: eventId('AUTH_HOT_RANK_EVENT_ID'),
  selectionPlaza: eventId('AUTH_SELECTION_EVENT_ID'),
}
