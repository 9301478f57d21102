import type { Read } from '@/core/requests/answer'
import type { SortOption } from '@/features/goods/shared/filters/filters'
import { key, number, record, text } from '@/core/requests/answer'
import { priceRange, rateRange } from '@/features/goods/shared/filters/filters'

/** Storage key of the words that the search page hands over. */
export const SEARCH_KEY = 'wx_zevo_home_search'
/** Storage key: the next visit resets search and filters. */
export const RESET_KEY = 'wx_zevo_home_filter_reset'
/** Storage key: the next visit is a return from a product's details. */
export const DETAIL_KEY = 'weixinIsOpenDetail'

/** A product for WeChat Channels with its promotion. Money in cents, rates in millionths. */
export const wxGoods = record({
  product_id: text,
  base_product: record({ cover: text, title: text, price: number }),
  activity_product: record({
    product_id: key,
    goods_id: value => text(value) || undefined,
    plan_id: text,
    sub_item_id: text,
    item_link: text,
    commission_rate: number,
  }),
  commission_amount: number,
  shop: record({ shop_name: text }),
})
export type WxGoods = Read<typeof wxGoods>

export const WX_PLATFORM = 'weixin-video'

export const filtersMap = [priceRange, rateRange]

const noBounds = { price_low: '', price_up: '', commission_rate_low: '', commission_rate_up: '' }

/** The filter gives rates in hundredths of a percent, the back end wants millionths. */
export const boundsOf = (values: Record<string, string | number>): typeof noBounds => ({
  ...noBounds,
  ...Object.fromEntries(Object.entries(values).map(([key, value]) =>
    [key, String(Math.round(Number(value) * (key.startsWith('commission_rate') ? 100 : 1)) || '')])),
})

/** The back end's own order. */
const RECOMMENDED = 'model'
export const screenList: SortOption[] = [
  { title: '推荐', type: RECOMMENDED },
  { title: '最新发布', type: 'published_at' },
  { title: '佣金率', type: 'commission_rate', sort: true },
  { title: '佣金', type: 'commission_amount', sort: true },
  { title: '价格', type: 'price', sort: true },
]

export interface GoodsQuery {
  q: string
  /** Undefined until the user chooses a category; empty for all. */
  category_id?: string
  /** 0 after the user has chosen a category. */
  recommend?: 0
  order_key: string
  order_value: string
  bounds: typeof noBounds
}

export const firstQuery = (): GoodsQuery => ({ q: '', order_key: RECOMMENDED, order_value: '', bounds: noBounds })

export function askedGoods({ order_key, order_value, bounds, ...query }: GoodsQuery, cursor: string) {
  const isRecommended = order_key === RECOMMENDED
  return { ...query, ...bounds, cursor, ...isRecommended ? { model: 1, order_key: '', order_value: '' } : { model: '', order_key, order_value } }
}
