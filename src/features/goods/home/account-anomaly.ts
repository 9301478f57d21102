/*
 * Gives the reminder of expired accounts one interface over two platforms with different requests.
 * For the chosen platform, `isDue` tells whether to remind, `list` brings a page of accounts in a
 * common shape, and `reportClosed` sends back how the user closed it. The two entries hold no
 * state; the differences between the back ends' field names, answers and number formats end here.
 */
import type { DouyinAccount, KuaishouAccount } from '@/trade/accounts/accounts'
import type { PageAnswer } from '@/ui/lists/paged-list'
import { formatCount } from '@/core/figures/numbers'
import { flag, record } from '@/core/requests/answer'
import { isAccepted } from '@/core/requests/refusal'
import { requestV2, requestV3 } from '@/core/requests/request'
import { listJingxuanAccounts, listKuaishouAccounts } from '@/trade/accounts/accounts'
import { PlatformId } from '@/trade/platforms/platforms'

/** An account whose authorisation has expired. */
export interface ExpiredAccount {
  id: string
  name: string
  avatar: string
  followers: string
  /** Only Douyin accounts have one. */
  level?: number
}

interface Reminders {
  /** The platform's word for an account. */
  accountName: string
  /** What doesn't work without authorisation. */
  impact: string
  isDue: () => Promise<boolean>
  /**
   * The total comes from the back end and can exceed the accounts on the page.
   */
  list: (page: number) => Promise<PageAnswer<ExpiredAccount>>
  /** Reports that the user closed the reminder, for a day or for a week. */
  reportClosed: (forWeek: boolean) => Promise<unknown>
}

const due = record({ account_exception_pop_status: flag })
/** Here the back end writes 2 for yes and 1 for no. */
const choice = (isChosen: boolean) => isChosen ? 2 : 1

/**
 * The count may be a number or a text such as "--", so it is formatted first and then made a
 * string.
 */
const ofKuaishou = ({ id = '', kuaishou_nickname = '', avatar_url = '', follower_count = 0 }: KuaishouAccount): ExpiredAccount =>
  ({ id, name: kuaishou_nickname, avatar: avatar_url, followers: String(formatCount(follower_count)) })
/**
 * Here the id is a number by default and becomes a string, while the follower count arrives
 * already formatted.
 */
const ofDouyin = ({ site_info_id = 0, nick_name = '', avatar_url = '', format_follower_count = '', level }: DouyinAccount): ExpiredAccount =>
  ({ id: String(site_info_id), name: nick_name, avatar: avatar_url, followers: format_follower_count, level })

/**
 * Filters that stay the same for each page of Kuaishou accounts; `list` adds the page and the
 * expiry filter.
 */
const allKuaishou = { group_id: -1, label: -1, page_method: 2, page_size: 10, user_id: -1, order_key: 'follower_count', order_value: 'desc', word_q: '' }

/**
 * The table below is a `Record` over this union, so a platform added here doesn't compile until it
 * has an entry.
 */
export type ReminderPlatform = PlatformId.KUAISHOU | PlatformId.DOUYIN

export const reminders: Record<ReminderPlatform, Reminders> = {
  [PlatformId.KUAISHOU]: {
    accountName: '快手号',
    impact: '授权异常影响：订单更新',
    // `requestV3` hands over the data as read, so the flag is taken from it directly.
    isDue: async () => (await requestV3({
      url: '/api/kuaishou_account/v1/account/get_account_exception_pop_status',
      ignoreDefaultErrorToast: true,
      read: due,
    })).account_exception_pop_status,
    async list(page) {
      const { list, total } = await listKuaishouAccounts({ ...allKuaishou, page, expires_in: '2' })
      return { list: list.map(ofKuaishou), total }
    },
    // The two choices exclude each other: for a week they are 2 and 1, for a day 1 and 2.
    reportClosed: forWeek => requestV3({
      url: '/api/kuaishou_account/v1/account/update_account_exception_pop',
      method: 'POST',
      payload: { seven_day_auto_remind: choice(forWeek), today_auto_remind: choice(!forWeek) },
      ignoreDefaultErrorToast: true,
    }),
  },
  [PlatformId.DOUYIN]: {
    accountName: '抖音号',
    impact: '授权异常影响：订单更新、添加橱窗、领取样品、高佣监控',
    async isDue() {
      const answer = await requestV2({
        url: '/zevo/account/v2/get_account_exception_pop_status',
        payload: { platform: PlatformId.DOUYIN },
        ignoreDefaultErrorToast: true,
        read: due,
      })
      // `requestV2` returns the answer with its wrapping, so acceptance is checked here; a refusal
      // or missing data counts as not due.
      return isAccepted(answer) && !!answer.data?.account_exception_pop_status
    },
    async list(page) {
      const { list, total } = await listJingxuanAccounts({ page, open_auth_status: 2, word_type: 'nick_name', can_replace: 0 })
      return { list: list.map(ofDouyin), total }
    },
    // The day's field is called `today_day_auto_remind` here but `today_auto_remind` for Kuaishou,
    // so the payloads can't simply be shared.
    reportClosed: forWeek => requestV2({
      url: '/zevo/account/v2/update_account_exception_pop',
      method: 'POST',
      payload: { platform: PlatformId.DOUYIN, seven_day_auto_remind: choice(forWeek), today_day_auto_remind: choice(!forWeek) },
      ignoreDefaultErrorToast: true,
    }),
  },
}
