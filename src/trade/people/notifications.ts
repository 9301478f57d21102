import type { Read } from '@/core/requests/answer'
import { flag, number, optional, record } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'

const pushSettings = record({
  /** A notification of many orders within a minute; the threshold is their number. */
  burst_open: flag,
  burst_threshold: number,
  /** A notification of the sales, every few hours. */
  perf_open: flag,
  perf_freq: number,
  daily_report_open: flag,
  week_open: flag,
  sample_open: flag,
  recommend_task_new_arrival_open: flag,
  activityv2_open: flag,
  campaign_activity_open: flag,
  point_shopping_new_arrival_open: flag,
  store_open: flag,
  /** 0 off, 1 on; undefined when it was never set. */
  point_exchange_reminder_open: optional(number),
  /** The hours without notifications. */
  silent_open: flag,
  silent_start: number,
  silent_end: number,
  auto_commission_open: flag,
  goods_identify_open: flag,
})
/** The user's notification settings. */
export type PushSettings = Read<typeof pushSettings>

export const fetchPushSettingInfo = () => requestV2({ url: '/zevo/api/v1/push_setting/info', read: pushSettings })

type Switch = 0 | 1
const change = <Payload extends object>(name: string) => (payload: Payload) =>
  requestV2({ url: `/zevo/api/v1/push_setting/${name}`, method: 'POST', payload })

/** The same endpoint switches the weekly report. */
export const openPushBurst = change<{ burst_open: Switch } | { week_open: Switch }>('open_burst')
export const openPushPerf = change<{ perf_open: Switch }>('open_perf')
export const openPushDailyReport = change<{ daily_report_open: Switch }>('open_daily_report')
export const openPushSample = change<{ sample_open: Switch }>('open_sample')
export const openPushRecommendTaskNewArrival = change<{ recommend_task_new_arrival_open: Switch }>('open_recommend_task_new_arrival')
export const openPushActivityV2 = change<{ activityv2_open: Switch }>('open_activityv2')
export const openPushCampaignActivity = change<{ campaign_activity_open: Switch }>('open_campaign_activity')
export const openPushPointShoppingNewArrival = change<{ point_shopping_new_arrival_open: Switch }>('open_point_shopping_new_arrival')
export const openPushAutoCommission = change<{ auto_commission_open: Switch }>('open_auto_commission')
/** Whether the app may read the clipboard to find links of goods and videos. */
export const openGoodsIdentify = change<{ goods_identify_open: Switch }>('open_goods_identify')

export const setStoreOpenPush = (payload: { store_open: Switch }) =>
  requestV3({ url: '/api/user/v1/push_setting/set_store_open', method: 'POST', payload })
