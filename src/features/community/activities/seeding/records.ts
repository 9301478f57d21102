import type { Read } from '@/core/requests/answer'
import dayjs from 'dayjs'
import { shortYuan } from '@/core/figures/money'
import { flag, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { goodsWith } from '@/trade/goods/goods-record'

/** Money comes in cents, times in Unix seconds. */

// --- What is asked for ------------------------------------------------------------------------

/** The figures that a task can require of an account or a video, in the order of the tables. */
export const requirementLabels: Record<string, string> = {
  level: '达人等级',
  follower_count: '粉丝',
  sales: '30日橱销',
  product_main_type: '商品主推类目',
  pay_gmv: '支付gmv',
  order_cnt: '订单量',
  play_cnt: '视频播放量',
}
export const requirementValue = (name: string, value: number): number => name === 'pay_gmv' ? value / 100 : value

/** `value` is a threshold, or the names of categories. */
const requirement = record({
  key: text,
  value: (value: unknown): number | string[] => Array.isArray(value) ? value.map(String).filter(Boolean) : number(value),
  /** With several categories: whether one or all must match. */
  type: text,
})
export type Requirement = Read<typeof requirement>
export const requirementText = ({ key, value }: Requirement): string =>
  `${requirementLabels[key] ?? key}≥${Array.isArray(value) ? value.join(',') : requirementValue(key, value)}`

/** The back end sends an object with numbers as keys instead of a list. */
const valuesOf = <Row>(read: (value: unknown) => Row) => (value: unknown): Row[] => Object.values(value ?? {}).map(read)

const extraReward = patchOf({ id: key, is_open: flag, quota: requirement, reward_amount: number })

// --- A task -----------------------------------------------------------------------------------

const level = patchOf({
  is_open: flag,
  level: text,
  reward_amount: number,
  reward_count: number,
  reward_success_count: number,
  /** Fully booked. */
  signup_fill: flag,
  quota: listOf(requirement),
})
export type TaskLevel = Read<typeof level>

const reward = patchOf({
  /** If set, this text replaces all reward figures for the video. */
  filming_reward_custom_text: text,
  shooting_min: number,
  shooting_max: number,
  shooting_ask: listOf(requirement),
  shooting_quota: listOf(level),
  additional_open: flag,
  additional_quota: valuesOf(extraReward),
})
export type TaskReward = Read<typeof reward>

const goods = goodsWith(patchOf({
  cover: text,
  title: text,
  url: text,
  material_id: number,
  is_sample: flag,
  has_douin_goods_tag: flag,
  price: number,
  coupon_price: number,
  cos_fee: text,
}))
export type SeedingGoods = Read<typeof goods>

export const seedingTask = patchOf({
  id: key,
  name: text,
  cover: text,
  /** 2 not begun, 3 running, 4 over. */
  status: number,
  published_at: number,
  start_time: number,
  end_time: number,
  cnt: patchOf({ signup_cnt: number, signup_cnt_limit: number }),
  reward,
  product_info: optional(goods),
  /** 1: the video must sell the product, 2: it need not. */
  product_to_video: number,
  /** HTML, as one text or as a list of texts. */
  task_requirement: (value: unknown): string => Array.isArray(value) ? value.map(item => text(item?.text)).filter(Boolean).join('<br>') : text(value),
  task_requirement_image: listOf(text),
  core_benefit: text,
  review_guideline: text,
  case_video: listOf(record({ url: text, duration: number })),
  /** What the sign-up button does now, and its label. */
  but: number,
  button: text,
})
export type SeedingTask = Read<typeof seedingTask>

const date = (seconds = 0) => dayjs(seconds * 1000).format('YYYY-MM-DD')
export const publishedText = ({ published_at }: SeedingTask) => date(published_at)
export const windowText = ({ start_time, end_time }: Pick<SeedingTask, 'start_time' | 'end_time'>, between = ' 至 ') =>
  `${date(start_time)}${between}${date(end_time)}`

export const customReward = ({ filming_reward_custom_text = '' }: TaskReward = {}): string => filming_reward_custom_text.trim()
/** The reward for an accepted video. */
export function shootingReward({ shooting_min = 0, shooting_max = 0 }: TaskReward = {}): string {
  const amounts = shooting_min === shooting_max ? [shooting_min] : [shooting_min, shooting_max]
  return `${amounts.map(shortYuan).join('-')}元`
}

/** Whole percent; 0 when `all` is 0. */
export const shareOf = (done = 0, all = 0): number => all ? Math.round(100 * done / all) || 0 : 0

/** 93784 s → "1天2时3分 "; below one day it includes the seconds. */
export function countdownText(seconds: number): string {
  const [days, hours, minutes] = [Math.floor(seconds / 86_400), Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60]
  return [
    days ? `${days}天` : '',
    days || hours ? `${hours}时` : '',
    days || hours || minutes ? `${minutes}分 ` : '',
    days ? '' : `${seconds % 60}秒`,
  ].join('')
}

// --- What the user has signed up for ----------------------------------------------------------

const author = patchOf({ nickname: text, avatar: text, level: number, open_expires_in: number, is_expires3: number, douyin_coop_code: text })
export type SeedingAuthor = Read<typeof author>
/** The authorisation has ended. The back end then sends 0 as its end, or leaves it out. */
export const isBroken = (author?: Pick<SeedingAuthor, 'open_expires_in' | 'is_expires3'>): boolean =>
  author !== undefined && (!author.open_expires_in || author.is_expires3 === 1)

const payout = record({ quota_id: text, status: number, real_amount: number, reason: text })
const step = record({
  /** "success", "fail", or a short text. */
  icon: text,
  title: text,
  desc: text,
  additional_quota: valuesOf(extraReward),
  additional_quota_reward: valuesOf(payout),
})
export type ProgressStep = Read<typeof step>

const opus = (value: unknown) => ({
  ...patchOf({ aweme_id: text, opus_status: number, video_deleted_at: number, valid_pay_gmv: number, valid_commission: number })(value ?? {}),
  /** The video's figures that count for the task, by the names of the requirements. */
  valid: Object.fromEntries(Object.keys(requirementLabels).map(name => [name, number((value as Record<string, unknown> | null)?.[`valid_${name}`])])),
})

export const SIGNUP = { open: 0, checked: 1, done: 2, refused: 3, closed: 4 } as const
const myTask = patchOf({
  signup_id: key,
  task_id: key,
  /** One of `SIGNUP`. */
  status: number,
  close_reason: text,
  /** Parts separated by "#"; the second part is the most important. */
  reward: text,
  quota: patchOf({ reward_success_count: number, reward_count: number }),
  task: patchOf({ name: text, cover: text, start_time: number, end_time: number, /** Advertised videos need the account's code. */ need_douyin_coop_code: flag }),
  author,
  /** 1: the user could rejoin, but the task is full; 2: the user can rejoin. */
  button_status: patchOf({ continue_button: number }),
  opus,
  aweme: optional(patchOf({ cover: text, title: text, create_time: number, digg_count: number, play_count: number })),
  progress: listOf(step),
})
export type SeedingMyTask = Read<typeof myTask>
/** The back end may leave out the status when it is 0, the first state. */
export const seedingMyTask = (value: unknown): SeedingMyTask => ({ status: SIGNUP.open, ...myTask(value) })

export const statusTags: Partial<Record<number, string>> = {
  [SIGNUP.open]: '待提交',
  [SIGNUP.checked]: '待审核',
  [SIGNUP.refused]: '待修改',
  [SIGNUP.done]: '已完成',
  [SIGNUP.closed]: '已关闭',
}
export const hasEnded = ({ task }: SeedingMyTask): boolean => (task?.end_time ?? 0) * 1000 <= Date.now()

export interface ExtraProgress {
  label: string
  count: number
  total: number
  percent: number
  text: string
  /** Why nothing was paid. */
  reason: string
}

const MISSED = 0
const PLANNED = -1
const payoutTexts: Partial<Record<number, (yuan: string) => string>> = {
  [PLANNED]: yuan => `完成奖${yuan}元`,
  [MISSED]: () => '未完成目标',
  1: yuan => `待发放${yuan}元`,
  2: yuan => `已发放${yuan}元`,
  3: () => '发放失败',
  4: () => '拒绝发放',
}

/** The progress of a video towards each extra reward, and whether it was paid. */
export function extraProgress({ icon, additional_quota, additional_quota_reward }: ProgressStep, { opus, aweme }: SeedingMyTask): ExtraProgress[] {
  const isOver = icon === 'success' || icon === 'fail'
  return additional_quota.map(({ id, quota, reward_amount = 0 }) => {
    const { key: name = '', value = 0 } = quota ?? {}
    const total = requirementValue(name, Number(value))
    const count = requirementValue(name, name === 'play_cnt' ? aweme?.play_count ?? 0 : opus?.valid[name] ?? 0)
    const percent = Math.min(100, shareOf(count, total))
    const paid = additional_quota_reward.find(({ quota_id }) => quota_id === String(id))
    const status = isOver ? percent ? paid?.status ?? PLANNED : MISSED : PLANNED
    const cents = isOver ? paid?.real_amount ?? 0 : reward_amount
    return { label: requirementLabels[name] ?? name, count, total, percent, text: payoutTexts[status]?.(shortYuan(cents)) ?? '', reason: status > 2 ? paid?.reason ?? '' : '' }
  })
}
