import { key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { kuaishouGoods } from '@/trade/goods/kuaishou-goods'

/** The figures of a row; numbers of talents may come as a formatted text. */
const figures = patchOf({
  sold_count_1d: number,
  sold_count_30d: number,
  promoter_1d: key,
  promoter_7d: key,
  promoter_30d: key,
  /** Orders per day, the latest day last. */
  promotion_info: listOf(record({ order_num: number })),
})
const rankedGoods = (value: unknown) => ({ ...kuaishouGoods(value), ...figures(value) })
export type KsRankedGoods = ReturnType<typeof rankedGoods>

interface KsRankQuery {
  rank_type: number
  category_id?: string | number
  order_key: number
  cursor: string
  page_size: number
  price_range: unknown[]
  commission_rate?: unknown
}
export const getKsHotRankList = (payload: KsRankQuery) => requestV3({
  url: '/api/kuaishou_product_channel/v1/activity_promotion/hot_rank_list',
  method: 'POST',
  payload,
  read: record({ list: listOf(rankedGoods), next_cursor: text }),
})
