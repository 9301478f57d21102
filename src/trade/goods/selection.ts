import type { Read } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import { fields, flag, key, listOf, MalformedAnswer, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'
import { goodsWith, toFiniteNumber } from './goods-record'

/** The selection library: all goods that users can promote. */

// --- Search words -----------------------------------------------------------------------------

const words = record({ list: listOf(patchOf({ id: key, keyword: text, title: text })) })

export const getGoodsHotWords = () =>
  requestV2({ url: '/zevo/v1/selection/goods_hot_word_list', payload: { page: 1, paginate: 10, page_method: 1 }, read: words })

export const getStrictSelectHotWords = () =>
  requestV2({ url: '/zevo/v1/strict_select/get_hot_word_list', payload: { page: 1, paginate: 10, type: 1 }, read: words })

/** `user_id` is that of the company. */
export const addGoodsHotWords = (payload: { user_id: number, keyword: { title: string, is_update: 0 | 1 }[] }) =>
  requestV2({ url: '/zevo/v1/selection/add_goods_hot_words', method: 'POST', payload })

/** Without an id, deletes all words. */
export const deleteGoodsHotWords = (payload: { id?: string | number } = {}) =>
  requestV2({ url: '/zevo/v1/selection/del_goods_hot_words', method: 'POST', payload })

// --- Lists of goods ---------------------------------------------------------------------------

/** The sales of one day. Some lists send only numbers, with the latest day last. */
export interface TrendPoint { date: string, sales: number }
const trendPoint = (value: unknown): TrendPoint => {
  const { date, order_num, kol_num } = typeof value === 'object' && value ? value as Record<string, unknown> : { order_num: value }
  return { date: text(date), sales: toFiniteNumber(order_num ?? kol_num) }
}
const pictures = (value: unknown) => Array.isArray(value) ? value.map(text) : []

/** `price` is in cents. Each record keeps all its other fields. Counts may be formatted texts, such as "1.2w". */
export const selectionGoods = goodsWith(patchOf({
  title: text,
  cover: text,
  images: pictures,
  pic_url: text,
  url: text,
  price: number,
  share_id: key,
  channel: key,
  product_focus_id: text,
  goods_id: text,
  shop_name: text,
  /** The shop's score, in hundredths of a point. */
  experience_score: number,
  img_min: pictures,
  img_min_pic: text,
  order_num_2h_format: text,
  order_num_7d_format: text,
  order_num_30d_format: text,
  kol_num_30d: text,
  goods_trend: listOf(trendPoint),
  has_douin_goods_tag: flag,
  has_sxt: flag,
  has_shop_brand_tag: flag,
  is_assured: flag,
  /** True when free samples are available. */
  is_sample: flag,
  /** True when the promotion has ended. */
  is_activity_status: flag,
  /** 0 means that only `stock` pieces are left. */
  is_unlimited: number,
  stock: number,
}))
export type SelectionGoods = Read<typeof selectionGoods>

const goodsPage = record({ list: listOf(selectionGoods), has_more: flag, cursor: text })

/** Popular goods, shown beside a search. */
export const getWechatRankList = () => requestV2({
  url: '/zevo/v1/activity_promotion/wechat_rank_list',
  method: 'POST',
  payload: { cat_id: '', platform: '', has_more: false, is_allshow: 1, is_sample: 0, page: 1, page_method: 1, paginate: 50, status: 3, type: 1 },
  read: goodsPage,
})

export const getRecommendList = () => requestV2({ url: '/zevo/v1/activity_promotion/recommend_list', read: goodsPage })

export interface PromotionQuery {
  /** Search words, or the link of a product. */
  q: string
  query_type: 'link' | 'title'
  page: number
  paginate: number
  page_method: 1
  order_key: string
  order_value: 'asc' | 'desc'
  /** Further filters: categories, tags, limits, a shop. */
  [filter: string]: unknown
}
/** Shows no message, as the lists show failures themselves. */
export const listPromotionGoods = (payload: PromotionQuery) => askV2({
  url: '/zevo/v1/activity_promotion/wechat_promotion_list',
  method: 'POST',
  payload: { ...payload, by: payload.order_value, next_page: payload.page > 1 },
  read: record({ list: listOf(selectionGoods), total: number, has_more: flag }),
})

interface HomeQuery {
  cursor?: string
  paginate?: number
  /** Use "link" to search by address. */
  query_type?: 'link' | 'title'
  /** -3 means none. */
  pallet_id?: number
  [filter: string]: unknown
}
export const getHomeCollection = (payload: HomeQuery) =>
  requestV2({ url: '/zevo/v2/activity_promotion/home_collection', payload, read: goodsPage })

interface RankQuery {
  page: number
  paginate: number
  type: number
  order_key: string
  order_value: 'desc'
  /** As in the category tree; an empty value means all. */
  cat_id: string | number
  first_cid: string | number
  cus_filter: { price: unknown, commission_rate: unknown }
  order_num_format_short: 1
}
export const getHotRankList = (payload: RankQuery) =>
  requestV2({ url: '/zevo/v1/activity_promotion/hot_rank_list', method: 'POST', payload, read: goodsPage })

const filterOption = patchOf({ label: text, text, value: value => value })
export type RankFilterOption = Read<typeof filterOption>

export const getHotRankFilterOptions = () => askV2({
  url: '/zevo/v1/activity_promotion/hot_rank_select_list',
  read: record({ price: listOf(filterOption), commission_rate: listOf(filterOption) }),
})

// --- Categories and personal recommendations --------------------------------------------------

/** `givenId` is the id as the back end sent it; requests must send it back unchanged. */
export interface Category { id: string, givenId: string | number, text: string, parent_id: string, child: Category[] }
const category = (value: unknown): Category =>
  ({ ...record({ id: text, text, parent_id: text, child: listOf(category) })(value), givenId: key(fields(value).id) })

/**
 * `level` sets the depth of the tree. With `ignoreDefaultErrorToast`, a refusal shows no message and rejects with the
 * whole answer.
 */
export function getCategoryTree(payload: { level: 0 | 1 | 2 | 3 }, { ignoreDefaultErrorToast: isSilent = false } = {}) {
  const request = { url: '/zevo/v2/common/get_category_tree_list', payload, read: record({ list: listOf(category) }) }
  return isSilent ? askV2(request) : requestV2(request)
}

/** The branches of the tree that match a word. */
export const searchCategory = (category_name: string, onTask?: OnTask) =>
  requestV2({ url: '/zevo/v2/common/search_category', payload: { category_name }, read: record({ list: listOf(category) }) }, onTask)

/** Negative ids belong to the built-in ones. `config` is stored as the settings screen has written it. */
const pallet = record({ id: number, pallet_name: text, describe: text, is_default: flag, config: value => value })
export type Pallet = Read<typeof pallet>
type PalletDraft = Pick<Pallet, 'pallet_name' | 'config'>

export const getPalletList = () => askV2({ url: '/zevo/v1/product_recommend/pallet/list', read: listOf(pallet) })

export const createPallet = (payload: PalletDraft) =>
  requestV2({ url: '/zevo/v1/product_recommend/pallet/create', method: 'POST', payload })

export const updatePallet = (payload: PalletDraft & { id: number }) =>
  requestV2({ url: '/zevo/v1/product_recommend/pallet/update', method: 'POST', payload })

export const deletePallet = (payload: { id: number }) =>
  requestV2({ url: '/zevo/v1/product_recommend/pallet/delete', method: 'POST', payload })

// --- One product ------------------------------------------------------------------------------

/** Returns the whole answer, as the product may have left its promotion. */
export const getPromotionGoodsDetail = (payload: { product_id?: string | number, activity_goods_id: string }) => requestV2({
  url: '/zevo/v1/activity_promotion/wechat_activity_detail',
  payload: { ...payload, order_num_format_short: 1 },
  ignoreDefaultErrorToast: true,
  read: record({ goods_info: (value) => {
    if (!Object.keys(fields(value)).length)
      throw new MalformedAnswer('no product')
    return selectionGoods(value)
  } }),
})

/** Goods that a partner of the operator shares in a channel. Returns the whole answer, as a share can expire. */
export const getProductShareInfo = (payload: { channel: string, share_id: string }) => requestV2({
  url: '/zevo/v3/product_share/info',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ image: text, admin: text, total_cnt: number, album_name: text }),
})

export const favorGoods = (payload: { product_id: string | number, activity_goods_id: string }) =>
  requestV2({ url: '/zevo/v2/promotion_collect/favor', method: 'POST', payload: { ...payload, position: 13 } })

/** Identified by its entry in the collection, or by the goods. */
export const unfavorGoods = (payload: { id: string | number } | { product_id: string | number, activity_goods_id: string }) =>
  requestV2({ url: '/zevo/v2/promotion_collect/disfavor', method: 'POST', payload })

export const getSelectionDataOverview = (payload: { id: string | number, days: number }) => askV2({
  url: '/zevo/v1/selection_detail/data_overview',
  payload: { ...payload, order_num_format_short: 1 },
  read: record({
    total_sale_num: number,
    total_sale_num_format: text,
    total_view_num: text,
    total_kol_num: text,
    total_video_num: text,
    total_issue_rate: text,
    /** One entry for each day. */
    list: listOf(record({
      statistics_time: text,
      order_num: number,
      view_num: number,
      kol_num: number,
      video_count: number,
      issue_rate: number,
      order_num_format: text,
      issue_rate_format: text,
    })),
  }),
})

/** Labels, with their values in the same order. */
const distribution = record({ x: listOf(text), y: listOf(number) })

/** The buyers' gender, age and region. */
export const getPromotionDataPortrait = async (product_id: string | number) => (await askV2({
  url: '/zevo/v1/selection_detail/promotion_data_portrait',
  method: 'POST',
  payload: { product_id, date_type: 1, portrait_type: 0 },
  read: record({
    data: record({
      gender_distribution: distribution,
      age_distribution: distribution,
      city_distribution: distribution,
      province_distribution: distribution,
      /** The largest groups. */
      max_data: record({ gender_max: listOf(text), age_max: listOf(text), province_max: listOf(text), city_max: listOf(text) }),
    }),
  }),
})).data

// --- Others -----------------------------------------------------------------------------------

/** Reasons that the user can choose from. Types 7 and 18 are for samples. */
export const listDict = (payload: { type: number }) =>
  requestV2({ url: '/zevo/admin/v1/dict/list_dict', payload, read: record({ list: listOf(record({ content: text })) }) })
