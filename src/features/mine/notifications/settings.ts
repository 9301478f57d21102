/*
 * Lists the notices a user can switch and sends changed settings to the back end. A row joins the
 * field that holds a notice's state with the request that changes it, so a page can show the cards
 * without knowing the single notices. Threshold, frequency and silence have their own requests.
 * The event `silenceChanged` is declared here for telling other parts of the app about new hours,
 * and two functions put those hours into words and recognise a whole day.
 */
import type { PushSettings } from '@/trade/people/notifications'
import { padTwo } from '@/core/figures/dates'
import { requestV2 } from '@/core/requests/request'
import {
  openPushActivityV2,
  openPushBurst,
  openPushCampaignActivity,
  openPushDailyReport,
  openPushPerf,
  openPushPointShoppingNewArrival,
  openPushRecommendTaskNewArrival,
  openPushSample,
  setStoreOpenPush,
} from '@/trade/people/notifications'

/**
 * Sends just the fields it is given, so a change of one setting doesn't carry old values of the
 * others.
 */
const setting = (name: string, payload: object) => requestV2({ url: `/zevo/api/v1/push_setting/${name}`, method: 'POST', payload })
export const setBurstThreshold = (burst_threshold: number | string) => setting('burst_threshold_setting', { burst_threshold })
export const setPerfFrequency = (perf_freq: number | string) => setting('perf_freq_setting', { perf_freq })
/**
 * Sends no hours. They are saved separately by `setSilentHours`, so silence can be switched on
 * before the user has chosen any.
 */
export const setSilent = (silent_open: 0 | 1) => setting('silent_open', { silent_open })
export const setSilentHours = (silent_start: number, silent_end: number) => setting('silent_setting', { silent_start, silent_end })

/**
 * The back end's form of a switch: 1 is on, 0 is off.
 */
type OnOff = 0 | 1
/**
 * One switch on a card. `field` and `change` must belong to the same setting, otherwise the switch
 * would show one notice and change another.
 */
export interface NoticeRow {
  field: keyof PushSettings
  title: string
  note: string
  /**
   * Takes the state to be set, not the present one, and rejects or resolves with the request, so a
   * caller can keep the old state after a failure.
   */
  change: (value: OnOff) => Promise<unknown>
  /** An extra setting, shown below the switch while it is on. */
  detail?: 'threshold' | 'frequency'
}

/** The kinds of notices and how each is switched, grouped by card. */
export const noticeCards: NoticeRow[][] = [
  [{ field: 'burst_open', title: '爆单提醒', note: '1分钟内单账号单品订单量大于等于设定值即为爆单', change: burst_open => openPushBurst({ burst_open }), detail: 'threshold' }],
  [{ field: 'perf_open', title: '实时业绩通知', note: '根据你设置的推送频率，给你推送出单数据', change: perf_open => openPushPerf({ perf_open }), detail: 'frequency' }],
  [{ field: 'daily_report_open', title: '每日战报', note: '每日凌晨给您推送前一天出单数据', change: daily_report_open => openPushDailyReport({ daily_report_open }) }],
  [{ field: 'week_open', title: '每周战报', note: '每周一给您推送上一周的周报数据', change: week_open => openPushBurst({ week_open }) }],
]

/**
 * An inner array is one card: the second card holds three switches, the others one each.
 */
export const douyinNoticeCards: NoticeRow[][] = [
  [{ field: 'sample_open', title: '寄样通知', note: '及时告知您的领样进度', change: sample_open => openPushSample({ sample_open }) }],
  [
    { field: 'activityv2_open', title: '带货王活动消息提醒', note: '活动上新、奖励发放消息通知', change: activityv2_open => openPushActivityV2({ activityv2_open }) },
    { field: 'campaign_activity_open', title: '投流活动消息提醒', note: '视频投流结果消息通知', change: campaign_activity_open => openPushCampaignActivity({ campaign_activity_open }) },
    {
      field: 'recommend_task_new_arrival_open',
      title: '短视频种草通知',
      note: '种草上新、视频审核结果、奖励发放等消息提醒',
      change: recommend_task_new_arrival_open => openPushRecommendTaskNewArrival({ recommend_task_new_arrival_open }),
    },
  ],
  [{ field: 'point_shopping_new_arrival_open', title: '福利动态', note: '金币商城上新通知', change: point_shopping_new_arrival_open => openPushPointShoppingNewArrival({ point_shopping_new_arrival_open }) }],
  [{ field: 'store_open', title: '橱窗商品动态', note: '橱窗商品降佣/到期/清理/可升级相关动态通知', change: store_open => setStoreOpenPush({ store_open }) }],
  [{
    field: 'point_exchange_reminder_open',
    title: '金币兑换提醒',
    note: '有可兑换的商城商品时发送提醒',
    // The back end reads this value only from the address.
    change: value => requestV2({ url: `/zevo/api/v1/push_setting/open_point_exchange_reminder?point_exchange_reminder_open=${value}`, method: 'POST' }),
  }],
]

/**
 * Adds to the event types of another module. This has no effect at run time; it lets the compiler
 * check the event's name and payload.
 */
declare module '@/core/events' {
  // The payload is partial: a listener has to keep its own value for a field that isn't there, and
  // mustn't take a missing one for 0.
  interface AppEvents {
    /** The user has changed the hours without notices, or switched them on or off. */
    silenceChanged: Partial<Pick<PushSettings, 'silent_open' | 'silent_start' | 'silent_end'>>
  }
}

/**
 * Pads to two digits and doesn't wrap at 24: 7 gives 07:00 and 24 gives 24:00, which keeps the end
 * of a day distinct from 00:00, its beginning.
 */
const hour = (value: number) => `${padTwo(value)}:00`
/** "22:00 ~ 次日08:00" */
export const silentText = ({ silent_start, silent_end }: Pick<PushSettings, 'silent_start' | 'silent_end'>): string =>
  `${hour(silent_start)} ~ ${silent_start > silent_end ? '次日' : ''}${hour(silent_end)}`

/** Silence for the whole day isn't allowed: the user can switch the notices off instead. */
export const isAllDay = (start: number, end: number): boolean => start === end || (start === 0 && end === 24)
