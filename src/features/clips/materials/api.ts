import type { Read, Reader } from '@/core/requests/answer'
import { flag, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'
import { adCommissionRateText, goodsWith } from '@/trade/goods/goods-record'
import { selectionGoods } from '@/trade/goods/selection'

/** Amounts in cents. */
const materialGoods = (value: unknown) => ({
  ...selectionGoods(value ?? {}),
  ...patchOf({ coupon_price: number, order_num_24h: key })(value ?? {}),
})
export type MaterialGoods = Read<typeof materialGoods>

/** The back end sends a single avatar without a list around it. */
const avatars: Reader<string[]> = value => (Array.isArray(value) ? value : [value]).map(text)
/** Random avatars, shown where the app says how many people take part. */
export const getRandomAvatars = (n: number) =>
  askV2({ url: '/zevo/api/login/random_avatar', payload: { n }, read: avatars })

// --- The library ------------------------------------------------------------------------------

const totals = record({ update_date: text, total_users: number, sales_number: number, sales_volume: number, commission: number })
/** Sums of money in cents. */
export type LibraryTotals = Read<typeof totals>
export const getLibraryTotals = () => askV2({ url: '/zevo/v1/material/total', read: totals })

const categories = listOf(record({ cat_id: text, text }))
export const listCategories = () => askV2({
  url: '/zevo/v1/material/category_list',
  read: value => categories(Array.isArray(value) ? value : record({ list: given => given })(value).list),
})

const materialFields = record({
  id: number,
  index_pic: text,
  storyboard_video_count: number,
  download_users: number,
  /** The user has saved some of its files. */
  button_status: flag,
  /** Seconds until the material opens; below 0: it has been open for so long. */
  subtime: number,
  publish_time: number,
  product: materialGoods,
})
/** The commission may stand beside the product's record or inside it. */
const promoted = goodsWith(() => ({}))
const materialItem = (value: unknown) => {
  const { commission_rate_all, estimate_rebate } = promoted(value)
  return { ...materialFields(value), commission_rate_all, estimate_rebate, ad_rate: adCommissionRateText(value) }
}
export type MaterialItem = Read<typeof materialItem>

export interface MaterialQuery {
  page: number
  sort_content: string
  /** 2 videos, 3 pictures. */
  resource_type: 2 | 3
  q: string
  /** Left out: all categories. */
  product_cate_id?: string
}
export const listMaterials = (query: MaterialQuery) => askV2({
  url: '/zevo/v1/material/list',
  payload: { ...query, paginate: 10, page_method: 1, query_type: 'title', order_num_format_short: 1 },
  read: record({ list: listOf(materialItem), has_more: flag }),
})

// --- A material -------------------------------------------------------------------------------

/** `size` in bytes, `duration` in seconds. */
const resource = record({ id: number, url: text, size: number, duration: number })
export type MaterialResource = Read<typeof resource>
const groups = listOf(record({ title: text, data: listOf(resource) }))
const lines = listOf(record({ content: text }))

const materialRecord = record({
  id: number,
  product: materialGoods,
  storyboard_video: groups,
  storyboard_imgs: groups,
  script_title: lines,
  script_words: lines,
  /** The files that the user has saved. */
  download_resource_id: listOf(number),
})
export type MaterialDetailRecord = Read<typeof materialRecord>

export const TAKEN_DOWN = 6003
/** Rejects with the whole answer; its code is `TAKEN_DOWN` when the material is no longer offered. */
export const getMaterialDetail = (material_id: number) =>
  askV2({ url: '/zevo/v1/material/detail', payload: { material_id }, read: materialRecord })

export const reportDownload = (payload: { material_id: number, resource_id: number, author_id: string }) =>
  requestV2({ url: '/zevo/v1/material/complete_download', payload })

// --- Hot videos of its product ----------------------------------------------------------------

const author = patchOf({ avatar: text, nickname: text, format_follower_count: text })
const hotVideo = record({
  aweme_id: text,
  cover: text,
  /** ms */
  duration: number,
  title: text,
  digg_count: number,
  sale_low: number,
  sale_high: number,
  author: optional(author),
  /** The user has had the video's lines extracted, or rewritten. */
  is_extract: flag,
  is_imitate: flag,
})
export type MaterialHotVideo = Read<typeof hotVideo>
export const listHotVideos = (product_id: string | number) =>
  askV2({ url: '/zevo/v1/material/hot_video', payload: { product_id }, read: record({ list: listOf(hotVideo) }) })

const hotVideoDetail = record({
  aweme_id: text,
  product_id: text,
  product: materialGoods,
  author,
  create_time: number,
  sale_low: number,
  sale_high: number,
  title: text,
  forward_count: number,
  comment_count: number,
  digg_count: number,
  extract_dialog: text,
  ai_imitate: listOf(text),
  /** How often the user may still have the lines rewritten today. */
  ai_imitate_count: number,
})
export type HotVideoRecord = Read<typeof hotVideoDetail>

interface VideoOfMaterial { material_id: number, aweme_id: string }
export const getHotVideo = (payload: VideoOfMaterial) =>
  askV2({ url: '/zevo/v1/material/hot_video_detail', payload, read: hotVideoDetail })
export const extractLines = (payload: VideoOfMaterial) =>
  askV2({ url: '/zevo/v1/material/video_extract_dialog', method: 'POST', payload, read: text })
export const imitateLines = (payload: VideoOfMaterial) =>
  askV2({ url: '/zevo/v1/material/video_ai_imitate', method: 'POST', payload, read: listOf(text) })

// --- A video that was copied elsewhere --------------------------------------------------------

/** Amounts in yuan. */
const identifiedGoods = record({ product_id: text, activity_goods_id: text, cover: text, title: text, price: text, sales_30d: text, commission_rate: text, fee: text })
export type IdentifiedGoods = Read<typeof identifiedGoods>
const identifiedVideo = record({ aweme_id: text, cover: text, duration: number, title: text, nickname: text, real_url: text })

/** The goods tab's answer for a copied link. */
export const identifiedAnswer = record({
  video_info: identifiedVideo,
  product_info: identifiedGoods,
})

/** How many texts the user may extract today. */
export const getExtractNumber = () => requestV2({ url: '/zevo/api/tools/extract_num', read: record({ num: number }) })

const comment = record({ text, digg_count: number })
export const listVideoComments = (payload: { aweme_id: string, cursor: number }) => askV2({
  url: '/zevo/premium_center/v1/goods_identify/video_comment',
  method: 'POST',
  payload,
  read: record({ comments: listOf(comment), cursor: text, total: number, has_more: flag }),
})

export const getIdentifiedGoods = (product_id: string) => askV2({
  url: '/zevo/premium_center/v1/goods_identify/product_info',
  method: 'POST',
  payload: { product_id },
  read: record({ product_info: identifiedGoods, similar_products: listOf(identifiedGoods) }),
})
