import type { Read, Reader } from '@/core/requests/answer'
import { flag, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { rawRequest } from '@/core/requests/request'
import { merchantApiBase } from '@/settings'
import { coinTask } from '../coins/points'

/** The merchant edition answers with the whole body, of which `data` counts. */
export async function askMerchant<T>(path: string, read: Reader<T>, payload: object = {}) {
  return record({ data: read })(await rawRequest({ url: `${merchantApiBase}/zentrova/v1/activity_user/${path}`, payload }))
}

const picture = optional(patchOf({ images: text }))
const author = optional(patchOf({ avatar: text, nickname: text, level: number }))

const quotaItem = patchOf({
  id: number,
  /** 20 and 21 rank accounts, 22 shares a reward, 23 rewards who signs up. */
  target_group: number,
  target_name: text,
  target_rules: text,
  target_image: text,
  /** Of the accounts that a ranking takes. */
  author_level_low: number,
  author_level_high: number,
  /** The ranking to show first. */
  selected: flag,
  reward_title: text,
  section_show: flag,
  /** How much of the shared reward is gone, and how far the user's accounts are; in percent. */
  progress: patchOf({ percent: number }),
  my_progress: listOf(patchOf({ author, percent: number, award_result: patchOf({ desc: text }) })),
  target_award: listOf(patchOf({
    /** 7 for signing up, 8 for the first order. */
    quota_type: number,
    point_award: number,
    /** 1: new users only. */
    author_range: number,
    /** `status`: 1 still to do, 2 paid, 3 missed. */
    my_progress: listOf(patchOf({ author, status: number })),
  })),
})
export type SellKingQuotaItem = Read<typeof quotaItem>

const activity = patchOf({
  id: number,
  name: text,
  /** "#rrggbb" */
  color_system: text,
  detail_top_images: picture,
  recommend_friends_images: picture,
  quota_items: listOf(quotaItem),
  /** 1: sales of all goods count, 2: those of `plans`. */
  product_type: number,
  /** Cents, and hundredths of a percent. */
  plans: listOf(patchOf({ product_img: text, product_price: number, commission_rate: number, ad_commission_rate: number })),
  /** Unix seconds. */
  start_time: number,
  end_time: number,
  sign_start_time: number,
  /** Rich text. */
  mission_demand: text,
})
/** A contest of sellers that merchants pay for. */
export type SellKingActivity = Read<typeof activity>

export const getMerchantActivityDetail = (payload: { id: number | string }) => askMerchant('activity_detail', activity, payload)

/** The present contest as a coin task, when there is one. */
export const getMerchantActivityTask = (payload?: object) => askMerchant('activity_task', optional(coinTask), payload)
