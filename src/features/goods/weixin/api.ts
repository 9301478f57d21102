import type { Read } from '@/core/requests/answer'
import { fields, key, listOf, number, optional, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { adCommissionRateText } from '@/trade/goods/goods-record'

const service = '/api/weixin_product_channel/v1/promotion'

// --- A product --------------------------------------------------------------------------------

export interface WxGoodsIds { product_id: string, plan_id: string, sub_item_id: string }

const skus = record({
  /** `key`: an option of each attribute, in their order, joined with "_". */
  list: listOf(record({ key: text, thumb_img: text, sale_price: number, stock_num: number })),
  attrs: listOf(record({ key: text, value: listOf(text) })),
})
export type WxSkus = Read<typeof skus>

/** Money in cents, rates in millionths. */
const detail = record({
  product_full: record({ title: text, cover: text, price: number, imgs: listOf(text), detail_imgs: listOf(text), skus }),
  /** The promotion that pays for its sales. */
  activity_product_full: optional(record({
    product_id: key,
    goods_id: value => text(value) || undefined,
    item_link: text,
    commission_rate: number,
    /** Unix seconds. */
    end_at: number,
  })),
  commission_amount: number,
  shop_full: record({ shop_id: text, shop_name: text, icon_url: text }),
})

/** The commission rate in percent for sales through advertisements; empty without a separate rate. */
function adRate(value: unknown): string {
  const { activity_product_full, extra_goods_info } = fields(value)
  return adCommissionRateText(activity_product_full ?? extra_goods_info ?? value)
}

const wxGoodsDetail = (value: unknown) => ({ ...detail(value), ad_rate: adRate(value) })
export type WxGoodsDetail = Read<typeof wxGoodsDetail>

export const getWxGoodsDetail = (payload: WxGoodsIds) =>
  requestV3({ url: `${service}/detail`, payload, read: wxGoodsDetail })

export const addWxViewHistory = (payload: WxGoodsIds) =>
  requestV3({ url: `${service}/add_view_history`, method: 'POST', payload, ignoreDefaultErrorToast: true })

// --- Search words -----------------------------------------------------------------------------

const words = record({ list: listOf(record({ id: key, content: text })) })

export const listWxSearches = () => requestV3({ url: `${service}/my_search_history_list`, read: words })

/** Words that all users search for. */
export const listWxHotWords = () => requestV3({ url: `${service}/common_search_history_list`, ignoreDefaultErrorToast: true, read: words })

export const clearWxSearches = (payload: { id: string | number } | { all: true }) =>
  requestV3({ url: `${service}/clear_search_history`, method: 'POST', payload })

/** Sends the words that the phone has kept for a guest. */
export const uploadWxSearches = (payload: { content: string[] }) =>
  requestV3({ url: `${service}/upload_search_history`, method: 'POST', payload, ignoreDefaultErrorToast: true })
