import { apiV3Base, eventId, imageBaseUrl, setting } from '@/settings'

/** Build settings that only the linked accounts need. */

/** Douyin accounts are always authorised through the production back end, also in builds that use another host. */
export const fixedV3ApiBase = setting('FIXED_V3_API_BASE', apiV3Base)

/** The picture of accounts that were added by hand without one; it is stored with the account. */
export const defaultAccountAvatar = setting('DEFAULT_ACCOUNT_AVATAR', `${imageBaseUrl}/accounts/default-avatar.png`)
export const accountServiceQr = setting('ACCOUNT_SERVICE_QR', `${imageBaseUrl}/accounts/service-qr.png`)
/** A picture that explains how to authorise a Taobao union account; without it only the written steps are shown. */
export const unionAuthorisationGuide = setting('UNION_AUTH_GUIDE')
export const accountShareImage = setting('ACCOUNT_SHARE_IMAGE', `${imageBaseUrl}/accounts/share.png`)

const pictures = (name: string, count: number) => Array.from({ length: count }, (_, place) => `${imageBaseUrl}/accounts/${name}-${place + 1}.png`)
/** Pictures that show where to find the link of a Douyin homepage, and the id of a WeChat channel. */
export const douyinLinkGuide = pictures('douyin-link-guide', 3)
export const channelIdGuide = pictures('channel-id-guide', 4)

/** A pasted text that contains one of these holds the link of a homepage. */
export const douyinLinkPrefixes = setting('DOUYIN_LINK_PREFIXES', 'https://v.douyin.com/,https://www.douyin.com/').split(',')
export const xiaohongshuLinkHosts = setting('XIAOHONGSHU_LINK_HOSTS', 'xhslink.com,xhslink.cn,xiaohongshu.com').split(',')
export const bilibiliLinkHosts = setting('BILIBILI_LINK_HOSTS', 'b23.tv,space.bilibili.com').split(',')

/** The ids of the events that are reported after an authorisation. */
export const authorisationEventIds = {
  successPanel: eventId('AUTH_SUCCESS_EVENT_ID'),
  shopwindowIncrease: eventId('AUTH_SHOWCASE_EVENT_ID'),
  orderOverview: eventId('AUTH_ORDERS_EVENT_ID'),
  hotRank: eventId('AUTH_HOT_RANK_EVENT_ID'),
  selectionPlaza: eventId('AUTH_SELECTION_EVENT_ID'),
}
