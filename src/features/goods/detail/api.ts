import type { Read } from '@/core/requests/answer'
import type { SelectionGoods } from '@/trade/goods/selection'
import { fields, flag, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { isAccepted } from '@/core/requests/refusal'
import { askV2 } from '@/core/requests/request'
import { askMerchant } from '@/trade/community/ask-merchant'
import { getPromotionGoodsDetail, selectionGoods } from '@/trade/goods/selection'

// --- The product ------------------------------------------------------------------------------

const campaign = patchOf({ id: text, in_type: text, min_campaign_price: number, max_campaign_price: number, end_time: number })
export type Campaign = Read<typeof campaign>
const guarantee = patchOf({ title: text, icon: text, content: text })
export type Guarantee = Read<typeof guarantee>

/** Fields that only the detail page gets; money in cents, rates in hundredths of a percent, times in Unix seconds. */
const ranked = patchOf({ activity_goods_id: text, image: text, price: number, title: text, commission_rate: number })
const details = patchOf({
  coupon_price: value => Number(value) || 0,
  open_commission_rate: number,
  /** The same product under a second commission plan. */
  extra_goods_info: optional(selectionGoods),
  order_num_24h: key,
  order_num_24h_format: text,
  talent_count: key,
  has_new_brand_flag: flag,
  reputation_select: flag,
  price_level: number,
  is_favorite: flag,

  comment_count: number,
  /** The percentage of good reviews. */
  score: text,
  comment_list: listOf(patchOf({ tag_name: text, count_number: text })),
  image: listOf(text),

  author_level_threshold: number,
  sales_threshold: number,
  gmv30d_threshold: number,
  fans_threshold: number,
  is_set_ship_sample_spec: flag,
  ship_sample_spec: text,
  other_threshold: text,
  campaign_info: optional(campaign),

  platform_guarantee_data: listOf(guarantee),
  brand_name: text,
  logistics_info: text,
  commission_effect_end_time: number,

  shop_id: text,
  shop_logo: text,
  /** Scores in hundredths of a point. `gap_…` compares each with other shops: 0 is equal, below 0 lower. */
  product_score: number,
  shop_score: number,
  logistics_score: number,
  experience_level: number,
  gap_product: number,
  gap_shop: number,
  gap_logistics: number,
  /** Keeps the whole record, because the commission for advertisements is in one of several fields. */
  shop_rank_info: listOf((value: unknown) => ({ ...fields(value), ...ranked(value) })),
})
export type GoodsDetail = SelectionGoods & Read<typeof details>

/** Rejects with the back end's answer when the product isn't available. */
export async function getGoodsDetail(payload: { product_id: string, activity_goods_id: string }): Promise<GoodsDetail> {
  const answer = await getPromotionGoodsDetail(payload)
  if (!isAccepted(answer) || !answer.data)
    throw answer
  const { goods_info } = answer.data
  return { ...goods_info, ...details(goods_info) }
}

const sku = record({
  specs: listOf(record({ name: text, spec_items: listOf(record({ id: text, name: text })) })),
  /** Keys are the ids of the first variant's items. */
  pictures: value => (value ?? {}) as Record<string, { little_picture?: string } | undefined>,
  /** Keys are the chosen ids, joined with ";". Prices in cents. */
  skus: value => (value ?? {}) as Record<string, { effective_price?: number } | undefined>,
})
export type SkuInfo = Read<typeof sku>
export const getProductSku = (product_id: string | number) =>
  askV2({ url: '/zevo/v2/product_sku', payload: { product_id }, read: sku })

/** Whether the product takes part in the sales kings' activity. */
export const checkSellKing = async (payload: { product_id: string | number, activity_id: string }) =>
  (await askMerchant('product_check', patchOf({ is_exists: flag, platform_id: text }), payload, { ignoreDefaultErrorToast: true })).data

export const getSeedingTasks = (product_id: string | number) =>
  askV2({ url: '/zevo/recommend_task/v1/get_product_task', payload: { product_id }, read: listOf(record({ id: text })) })

const hotVideo = patchOf({
  aweme_id: text,
  cover: text,
  /** Seconds. */
  duration: number,
  title: text,
  avatar: text,
  nickname: text,
  follower_count: number,
  play_count: number,
  digg_count: number,
  /** Cents. */
  sales_amount: number,
})
export type HotVideoItem = Read<typeof hotVideo>
export const getHotVideos = (product_id: string | number) =>
  askV2({ url: '/zevo/v3/selection_detail/hot_video_top10', payload: { product_id }, read: listOf(hotVideo) })

/** A shot of a material. It keeps all its fields for the editor. */
const shot = (value: unknown) => ({ ...value as object, ...record({ url: text, duration: number })(value) })
export async function getMaterialShots(material_id: number) {
  const answer = await askV2({
    url: '/zevo/v1/material/detail',
    payload: { material_id },
    read: record({ storyboard_video: listOf(record({ data: listOf(shot) })) }),
  })
  return answer.storyboard_video[0]?.data ?? []
}

// --- Visits -----------------------------------------------------------------------------------

export const addViewHistory = (payload: { product_id: string | number, activity_goods_id: string }) =>
  askV2({ url: '/zevo/v1/activity_promotion/add_view_history', method: 'POST', payload })

export const addVisit = (activity_goods_id: string) =>
  askV2({ url: '/zevo/v2/selection_detail/add_goods_visit_record', method: 'POST', payload: { activity_goods_id } })

/** Reports a visit through a partner's share. */
export const addShareVisit = (payload: { share_id: string, channel: string, product_id: string }) =>
  askV2({ url: '/zevo/v1/product_share/visit_product_detail', payload })

export const addLinkCopy = (payload: { activity_goods_id: string, goods_id: string, channel: string | number, share_id: string | number }) =>
  askV2({ url: '/zevo/v2/talentsample/add_behavior', method: 'POST', payload: { ...payload, position: 4 } })

// --- Its shop ---------------------------------------------------------------------------------

const shop = patchOf({
  shop_name: text,
  shop_logo: text,
  experience_score: number,
  product_score: number,
  shop_score: number,
  logistics_score: number,
  gap_product: number,
  gap_shop: number,
  gap_logistics: number,
  sell_num30_format: text,
  author_num30: number,
})
export type Shop = Read<typeof shop>
export const getShopDetail = (shop_id: string) =>
  askV2({ url: '/zevo/v1/shop/detail', payload: { shop_id, order_num_format_short: 1 }, read: shop })
