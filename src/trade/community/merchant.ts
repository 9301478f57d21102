import type { Read } from '@/core/requests/answer'
import { flag, listOf, number, optional, patchOf, text } from '@/core/requests/answer'
import { isRefused } from '@/core/requests/refusal'
import { coinTask } from '../coins/points'
import { askMerchant } from './ask-merchant'

const picture = optional(patchOf({ images: text }))
const author = optional(patchOf({ avatar: text, nickname: text, level: number }))

const quotaItem = patchOf({
  id: number,
  /** 20 and 21 are rankings of accounts, 22 is a shared reward, 23 a reward for signing up. */
  target_group: number,
  target_name: text,
  target_rules: text,
  target_image: text,
  /** The levels of accounts that can take part in a ranking. */
  author_level_low: number,
  author_level_high: number,
  /** The ranking to show first. */
  selected: flag,
  reward_title: text,
  section_show: flag,
  /** The used part of the shared reward, and the progress of the user's accounts; in percent. */
  progress: patchOf({ percent: number }),
  my_progress: listOf(patchOf({ author, percent: number, award_result: patchOf({ desc: text }) })),
  target_award: listOf(patchOf({
    /** 7: reward for signing up, 8: for the first order. */
    quota_type: number,
    point_award: number,
    /** 1: new users only. */
    author_range: number,
    /** `status`: 1 to do, 2 paid, 3 missed. */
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
  /** 1: the sales of all goods count, 2: only those of `plans`. */
  product_type: number,
  /** The price in cents, the rates in hundredths of a percent. */
  plans: listOf(patchOf({ product_img: text, product_price: number, commission_rate: number, ad_commission_rate: number })),
  /** Unix seconds. */
  start_time: number,
  end_time: number,
  sign_start_time: number,
  /** HTML. */
  mission_demand: text,
})
/** A sales contest that merchants pay for. */
export type SellKingActivity = Read<typeof activity>

export const getMerchantActivityDetail = (payload: { id: number | string }) => askMerchant('activity_detail', activity, payload)

/** The current contest as a coin task. The service refuses the request when there is no contest. */
export const getMerchantActivityTask = () =>
  askMerchant('activity_task', optional(coinTask), {}, { ignoreDefaultErrorToast: true }).catch((failure) => {
    if (isRefused(failure))
      return { data: undefined }
    throw failure
  })
