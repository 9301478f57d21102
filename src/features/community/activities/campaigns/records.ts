import type { Read } from '@/core/requests/answer'
import dayjs from 'dayjs'
import { key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { goodsWith, presentFields } from '@/trade/goods/goods-record'

/** Merchants pay for advertising a video. Money comes in cents, rates in hundredths of a percent, times in Unix seconds. */

const shown = patchOf({ cover: text, title: text, has_douin_goods_tag: Boolean, price: number, coupon_price: number, cos_fee: number })
/** Keeps all fields of the answer: the commission rates are read from them later. */
const product = (value: unknown) => ({ ...presentFields(value), ...shown(value) })

/** Where a record holds the ids and the rate of its goods, the preferred place first; "" is the record itself. */
type Places = Record<'product_id' | 'activity_goods_id' | 'commission_rate', readonly [string, string]>

/** Copies these fields to the top level, where `goodsWith` reads them. If one place holds 0 or nothing, the other is used. */
function lifted(value: unknown, places: Places): unknown {
  const own = presentFields(value)
  const found = Object.entries(places).map(([name, names]) =>
    [name, names.map(place => (place ? presentFields(own[place]) : own)[name]).find(given => given && given !== '0')])
  const present = presentFields(Object.fromEntries(found))
  const rate = Number(present.commission_rate)
  return { ...own, ...present, ...rate && { commission_rate_all: rate / 100 } }
}

const period = { start_time: number, end_time: number }
const campaignFields = {
  id: key,
  /** 5 not begun, 10 running, 100 over. */
  status: number,
  low_commission_rate: number,
  /** The smallest advertising budget of a video. */
  min_campaign_price: number,
  ...period,
}

const listed = goodsWith(patchOf({
  ...campaignFields,
  product: optional(product),
  in_type: text,
  /** Days until the end, or until the beginning; only values above 0 count. */
  finish_end_days: number,
  start_end_days: number,
}))
export type BoostCampaign = Read<typeof listed>
export const listedCampaign = (value: unknown): BoostCampaign =>
  listed(lifted(value, { product_id: ['product', ''], activity_goods_id: ['', 'product'], commission_rate: ['', 'product'] }))

const videoCondition = record({ /** "order_count" counts orders; any other value counts money. */ type: text, days: number, value: number })
const tier = patchOf({
  id: key,
  price: number,
  /** How many of the following conditions must be met: "none", "one" or "all". */
  influencer_requirements: text,
  user_level: number,
  sales_30d: number,
  gmv_30d: number,
  video_condition: optional(record({ type: text, condition: listOf(videoCondition) })),
})
export type CampaignRewardTier = Read<typeof tier>

const task = patchOf({
  /** 1 rewards the video itself, 2 its sales; 3 and 4 are the same at a lower commission. */
  task_type: number,
  task_detail: listOf(tier),
  manual_stop_criteria: text,
  retry_criteria: text,
  remarks: text,
  ad_commission_rate: number,
  commission_effect_end_time: number,
  /** The product at its lower commission. */
  low_activity_goods_id: text,
})
export type CampaignTask = Read<typeof task>

const detail = goodsWith(patchOf({
  ...campaignFields,
  product_info: optional(product),
  shop_logo: text,
  shop_name: text,
  experience_score: number,
  experience_level: number,
  works_type: listOf(text),
  content_types: listOf(text),
  show_platform: listOf(text),
  campaign_content: text,
  is_sample: number,
  tasks: listOf(task),
}))
export type CampaignDetail = Read<typeof detail>
export const campaignDetail = (value: unknown): CampaignDetail =>
  detail(lifted(value, { product_id: ['product_info', ''], activity_goods_id: ['product_info', ''], commission_rate: ['', 'product_info'] }))

const application = goodsWith(patchOf({
  id: key,
  application_status: number,
  review_fail_reason: text,
  /** A picture as proof that the video was advertised. */
  ad_result: text,
  author_id: text,
  author: optional(patchOf({ avatar: text, level: number, nickname: text, format_follower_count: text })),
  site_info: optional(patchOf({ id: key, douyin_coop_code: text })),
  product: optional(product),
  in_type: text,
  finish_end_days: number,
  campaign: optional(patchOf({ ...campaignFields, commission_rate: number })),
}))
export type CampaignApplication = Read<typeof application>
export const campaignApplication = (value: unknown): CampaignApplication =>
  application(lifted(value, { product_id: ['product', ''], activity_goods_id: ['product', ''], commission_rate: ['campaign', ''] }))

/** Adds the fields of `more` to the goods. An id that is 0 or empty there doesn't replace the goods' own id. */
export const goodsWithMore = <Goods extends object>(goods: Goods, more: unknown) => ({
  ...goods,
  ...Object.fromEntries(Object.entries(presentFields(more)).filter(([name, value]) => !(['activity_goods_id', 'product_id'].includes(name) && Number(value) === 0))),
})

// --- As texts ---------------------------------------------------------------------------------

export const RUNNING = 10
export const OVER = 100
export const statusLabels: Partial<Record<number, string>> = { 5: '未开始', [RUNNING]: '进行中', [OVER]: '已结束' }

export function periodText({ start_time, end_time }: { start_time?: number, end_time?: number } = {}): string {
  return start_time && end_time
    ? [start_time, end_time].map(time => dayjs(time * 1000).format('YYYY年MM月DD日')).join(' - ')
    : '无时间限制'
}

/** 20000 → "2.0w". */
export const formatCountW = (count: number): string => count > 10_000 ? `${(count / 10_000).toFixed(1)}w` : String(count)

const namesOf = (names: Record<string, string>, given: readonly string[] = []) => given.map(one => names[one]).filter(Boolean).join('，')
export const toolsText = ({ works_type }: CampaignDetail): string => namesOf({ qc: '千川', sxt: '随心推' }, works_type)
export const contentText = ({ content_types, show_platform }: CampaignDetail): string => content_types?.length
  ? namesOf({ all: '不限', original: '原创', img: '图文', ai: 'AI', mix: '混剪' }, content_types)
  : namesOf({ video: '视频', img: '图文' }, show_platform)
export const experienceLevels: Partial<Record<number, string>> = { '-1': '低', 0: '中', 1: '高' }

const accountRules: Partial<Record<string, string>> = {
  none: '达人要求：无条件限制，拍视频即投',
  one: '达人要求：满足以下任意一个条件即可',
  all: '达人要求：需满足以下所有条件',
}
const videoRules: Partial<Record<string, string>> = {
  suc: '视频要求：成功发布公开有效的视频',
  none: '视频要求：无条件限制，拍视频即投',
  one: '视频要求：满足以下任意一个条件即可',
  all: '视频要求：需满足以下所有条件',
}
const hasConditions = (rule = '') => rule === 'one' || rule === 'all'

interface Rule { text: string, conditions: { name: string, value: string }[] }

function accountRule({ influencer_requirements: rule = '', user_level, sales_30d, gmv_30d }: CampaignRewardTier, countsSales: boolean): Rule {
  const all = [
    user_level ? { name: '带货等级', value: `Lv${user_level}以上` } : undefined,
    countsSales && sales_30d ? { name: '30日橱窗销量', value: `${formatCountW(sales_30d)}以上` } : undefined,
    countsSales && gmv_30d ? { name: '30日GMV', value: `${formatCountW(gmv_30d / 100)}以上` } : undefined,
  ]
  return { text: accountRules[rule] ?? '', conditions: hasConditions(rule) ? all.filter(condition => condition !== undefined) : [] }
}

function videoRule({ video_condition }: CampaignRewardTier, countsSales: boolean): Rule {
  const { type = '', condition = [] } = video_condition ?? {}
  return {
    text: videoRules[type] ?? '',
    conditions: countsSales && hasConditions(type)
      ? condition.map(({ type, days, value }) => {
          const isOrders = type === 'order_count'
          return { name: `视频${days ? `${days}日` : ''}${isOrders ? '出单' : 'GMV'}`, value: `${isOrders ? value : value / 100}以上` }
        })
      : [],
  }
}

/** The conditions of a reward for the account and the video; they depend on the kind of task. */
export function rulesOf(tier: CampaignRewardTier, type = 0): Rule[] {
  const forVideo = type === 1 || type === 3
  return type === 1
    ? [{ text: videoRules.suc!, conditions: [] }, accountRule(tier, true)]
    : [videoRule(tier, !forVideo), accountRule(tier, forVideo)]
}

/** Tasks at a lower commission share one tab. */
export function tabsOf(tasks: readonly CampaignTask[] = []): { label: string, tasks: CampaignTask[] }[] {
  const groups = [{ label: '拍立投', types: [1] }, { label: '出单投', types: [2] }, { label: '降佣投', types: [3, 4] }]
  const groupOf = ({ task_type = 0 }: CampaignTask) => groups.find(({ types }) => types.includes(task_type))
  const found = new Map<string, CampaignTask[]>()
  for (const task of tasks) {
    const label = groupOf(task)?.label
    if (label)
      found.set(label, [...found.get(label) ?? [], task])
  }
  return [...found].map(([label, tasks]) => ({ label, tasks }))
}
