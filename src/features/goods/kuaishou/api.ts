import type { Read, Reader } from '@/core/requests/answer'
import type { KuaishouGoodsIds } from '@/trade/goods/kuaishou-goods'
import { key, listOf, number, orNone, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { kuaishouGoods } from '@/trade/goods/kuaishou-goods'

const service = '/api/kuaishou_product_channel/v1'

// --- A product --------------------------------------------------------------------------------

const offer = (value: unknown) => ({ ...kuaishouGoods(value), ...record({ selling_point: text, special_offers: text })(value) })

/** Money in cents, rates in hundredths of a percent, scores in hundredths of a point. */
const ksGoodsDetail = record({
  /** The product as its promotion offers it. */
  activity_product_full: offer,
  product_full: record({
    product_id: text,
    title: text,
    price: number,
    cover: text,
    imgs: listOf(text),
    detail_imgs: listOf(text),
    sku_info: listOf(record({ sku_id: text, specification: text, sku_price: number })),
    sold_count_7d: number,
    sold_count_30d: number,
    pv_7d: number,
    pv_30d: number,
    promoter_7d: number,
    promoter_30d: number,
    order_rate_7d: number,
    order_rate_30d: number,
    shelf_promoter_count: number,
    stock: number,
    evaluation_count: number,
  }),
  /** Levels: see `shopLevelMap`. */
  shop_full: record({
    shop_id: text,
    shop_title: text,
    shop_logo: text,
    shop_score: number,
    product_score: number,
    logistics_score: number,
    serve_score: number,
    shop_level: number,
    product_level: number,
    logistics_level: number,
    serve_level: number,
  }),
  express_info: record({ delivery_text: text, postage_text: text }),
  /** Day by day; `date` in Unix seconds. */
  trend: listOf(record({ date: number, sold_count: number, pv: number, promoter: number, order_rate: number })),
  /** The id of the entry in the selection cart; 0 or empty when the product isn't in it. */
  other: record({ cart_id: orNone(key) }),
})
export type KsGoodsDetail = Read<typeof ksGoodsDetail>

export const getKsGoodsDetail = (payload: KuaishouGoodsIds, options: { ignoreDefaultErrorToast?: boolean } = {}) =>
  requestV3({ url: `${service}/promotion/detail`, payload, read: ksGoodsDetail, ...options })

export const addKsViewHistory = (payload: KuaishouGoodsIds) =>
  requestV3({ url: `${service}/promotion/add_view_history`, method: 'POST', payload, ignoreDefaultErrorToast: true })

/** Other goods of the shop that sell best. */
export const getShopRecommendations = (payload: Pick<KuaishouGoodsIds, 'activity_id' | 'product_id'> & { shop_id: string }) =>
  requestV3({ url: `${service}/promotion/shop_recommend_top3`, payload, read: record({ list: listOf(kuaishouGoods) }) })

// --- Topics -----------------------------------------------------------------------------------

/** The picture is in one of three fields. */
function preview(value: unknown) {
  const { cover, cover_image, image_url } = record({ cover: text, cover_image: text, image_url: text })(value)
  return { ...kuaishouGoods(value), cover: cover || cover_image || image_url }
}

const topic = record({
  id: text,
  title: text,
  sub_title: text,
  category_name: text,
  cover_image: text,
  activity_count: number,
  top_goods: listOf(preview),
  goods: listOf(preview),
})
export type KsFocusCollection = Read<typeof topic>

/** Some answers have `total` beside the list, others inside `page`. */
const counted = <T extends object>(reader: Reader<T>): Reader<T & { total: number }> => (value) => {
  const { total, page } = record({ total: number, page: record({ total: number }) })(value)
  return { ...reader(value), total: total || page.total }
}

/** `category_id` 0 stands for all categories. */
export const listKsTopics = (payload: { category_id: number, page: number, page_size: number }) => requestV3({
  url: `${service}/focus/collection`,
  payload,
  read: counted(record({ list: listOf(topic), category_list: listOf(record({ id: number, category_name: text })) })),
})

export const getKsTopic = (payload: { id: string, order_key: number, page: number, page_size: number }) => requestV3({
  url: `${service}/focus/detail`,
  payload: { ...payload, isTokenNotRequired: true },
  read: counted(record({ focus: topic, list: listOf(kuaishouGoods) })),
})
