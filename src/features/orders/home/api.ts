import { listOf, number, record, text } from '@/core/requests/answer'
import { askV2, requestV2, requestV3 } from '@/core/requests/request'
import { PlatformId } from '@/trade/platforms/platforms'

export const getNoticeInfo = () =>
  askV2({ url: '/zevo/api/common/get_notice_info', payload: { type: 2, role: 2 }, read: record({ content: text }) })

const visits: Record<number, () => Promise<unknown>> = {
  [PlatformId.KUAISHOU]: () => requestV2({
    url: '/zevo/api/v1/data-tracking-log/create',
    method: 'POST',
    payload: { event_type: 1, operation_time: String(Math.round(Date.now() / 1000)), extra: '', device_info: 'applet' },
    ignoreDefaultErrorToast: true,
  }),
  [PlatformId.WEIXIN]: () => requestV3({ url: '/api/weixin_talent_saas/v1/common/add_tracking_log', method: 'POST', payload: { event_type: 1 }, ignoreDefaultErrorToast: true }),
}
/** Some platforms' services count the visits. */
export const reportVisit = (platformId: number): void => void visits[platformId]?.().catch(() => {})

/** Accounts whose showcases are full, each with both of its ids. */
export const listCompanyCleanAccounts = () => requestV3({
  url: '/api/store/v1/store/list_company_clean_accounts',
  payload: { cursor: '', page_size: 50 },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ site_info_id: number, author_id: text })) }),
}).then(({ list }) => list.filter(({ site_info_id, author_id }) => site_info_id && author_id), () => [])

/** Whether the red packet floats on the pages. */
export const getRedPacket = () =>
  requestV3({ url: '/api/douyin_product/v1/traffic/red_packet', ignoreDefaultErrorToast: true, read: record({ is_show: number }) })

// --- Following the operator's WeChat service account ------------------------------------------

/** `scene_id` identifies the code. */
export const getFollowCode = () =>
  requestV2({ url: '/zevo/api/wechat/getBingWeChatQrCode', read: record({ url: text, scene_id: text }) })

const followState = record({ bind_status: number, bind_user_id: text, bind_nickname: text })
/** 1: the user follows; 2: the WeChat account belongs to another user; 3: the user registered with another one. */
export const checkFollow = (sceneStr: string) =>
  requestV2({ url: '/zevo/api/wechat/checkBing', payload: { sceneStr }, ignoreDefaultErrorToast: true, read: followState })

export const stopFollowReminders = () => requestV2({ url: '/zevo/api/common/dont_pop' })
