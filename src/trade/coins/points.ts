import type { Read } from '@/core/requests/answer'
import { amount, flag, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The kinds of goods in the coin shop. */
export enum ShoppingType {
  All = 'SHOPPING_TYPE_ALL',
  Physical = 'SHOPPING_TYPE_PHYSICAL',
  Virtual = 'SHOPPING_TYPE_VIRTUAL',
  Money = 'SHOPPING_TYPE_MONEY',
  Course = 'SHOPPING_TYPE_COURSE',
}

export enum ShoppingSortType {
  Default = 'API_SHOPPING_SORT_TYPE_DEFAULT',
  HotAsc = 'API_SHOPPING_SORT_TYPE_HOT_ASC',
  HotDesc = 'API_SHOPPING_SORT_TYPE_HOT_DESC',
  PointAsc = 'API_SHOPPING_SORT_TYPE_POINT_ASC',
  PointDesc = 'API_SHOPPING_SORT_TYPE_POINT_DESC',
}

/** The number of draws for one tap. */
export enum LotteryDrawType {
  Unknown = 'LOTTERY_DRAW_TYPE_UNKNOWN',
  Single = 'LOTTERY_DRAW_TYPE_SINGLE',
  Five = 'LOTTERY_DRAW_TYPE_FIVE',
  Ten = 'LOTTERY_DRAW_TYPE_TEN',
}

export const getPointOverview = () => requestV3({
  url: '/api/user_point/v1/user_point/overview',
  read: record({ point: number, point_value: number, exchange_rate: number, estimate_income_point: number }),
})

/** Coins that the user has earned but not collected yet. With `is_include_sign` 1, those for signing in are included. */
export const getPointWaitClaim = (payload: { type: 0, is_include_sign: 1 | 2 }) =>
  requestV3({ url: '/api/user_point/v1/user_point/wait_claim', payload, read: record({ point: number }) })

export const getSignStatus = () =>
  requestV3({ url: '/api/user_point/v1/sign/is_sign', read: record({ sign: flag }) })

// --- Tasks ------------------------------------------------------------------------------------

/** `point`: the coins for the task; `rule_value`: how often it must be done. */
export const coinTask = patchOf({ id: text, key: text, title: text, description: text, icon: text, point: number, rule_value: number })
export type CoinTask = Read<typeof coinTask>

/** `time`: the remaining seconds for these tasks, or 0 if it isn't a number. */
export const getNewcomerTasks = () =>
  requestV3({ url: '/api/user_point/v1/task/newcomer_task', read: record({ list: listOf(coinTask), time: value => Number(value) || 0 }) })

export const getDailyTasks = () =>
  requestV3({ url: '/api/user_point/v1/task/daily_task', read: record({ list: listOf(coinTask) }) })

/** `num`: how often it has been done; `action`: 0 not started, 1 to do, 2 coins to collect, 3 done, 4 expired. */
export const getPointTaskProgress = (payload: { id: number | string }) => requestV3({
  url: '/api/user_point/v1/task/progress',
  payload,
  read: record({ num: number, action: number, point: number }),
})

export const finishPointTask = (payload: { id: string, source_id: number }) =>
  requestV3({ url: '/api/user_point/v1/task/finished', payload, ignoreDefaultErrorToast: true })

/** `total` is above 0 when the scene is finished. */
export const getPointSceneFinishList = (scene_id: number) => requestV3({
  url: '/api/user_point/v1/user_point/point_scene_finish_list',
  method: 'POST',
  payload: { scene_id },
  read: record({ total: number }),
})

// --- Lottery ----------------------------------------------------------------------------------

const lotteryActivity = record({
  id: text,
  name: text,
  /** The rules, as a picture. */
  image: text,
  draw_options: listOf(record({ draw_type: text, cost_gold: amount, draw_count: number })),
  /** 0 means no limit. */
  daily_draw_limit: number,
  remaining_draw_count: number,
  /** `type`: 1 virtual, 2 physical, 3 cash, 4 coins. */
  prize_list: listOf(patchOf({ id: text, name: text, intro: text, type: number, image: text })),
  /** `win_time` in Unix seconds. */
  win_record_list: listOf(record({ user_nickname: text, prize_name: text, prize_image: text, win_time: number, cost_gold: number })),
})
export type LotteryActivity = Read<typeof lotteryActivity>

export const getLotteryActivity = () =>
  requestV3({ url: '/api/user_point/v1/lottery/activity_v2', read: record({ activity_list: listOf(lotteryActivity) }) })
