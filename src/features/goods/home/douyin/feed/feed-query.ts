import { emptyFilter, filterFields } from '@/features/goods/shared/filters/douyin-filter'

/** How the recommended goods can be sorted and narrowed from their bar. */
export const sorts = [
  { title: '最新上架', order_key: 'published_at', order: 'desc' },
  { title: '7日销量倒序', order_key: 'order_num_7d', order: 'desc' },
  { title: '佣金倒序', order_key: 'commission_amount', order: 'desc' },
  { title: '价格倒序', order_key: 'price', order: 'desc' },
  { title: '价格正序', order_key: 'price', order: 'asc' },
  { title: '金币倒序', order_key: 'estimate_rebate', order: 'desc', needsCoins: true },
] as const
export type Sort = (typeof sorts)[number]

/** The back end takes all of them with every filter; the bar offers those with a title. */
export const goodsTags = [
  { key: 'rebate_product_type', title: '金币奖励', needsCoins: true },
  { key: 'is_sample', title: '可免费领样' },
  { key: 'sample_low_entry_requirement' },
  { key: 'has_material_tag', title: '免费素材' },
  { key: 'has_douin_goods_tag' },
  { key: 'has_brand' },
  { key: 'has_sxt', title: '随心推' },
] as const
export type GoodsTag = (typeof goodsTags)[number]['key']

export interface PalletChoice { id: number | '', name: string }
/** Of what the back end recommends to everybody. */
export const EVERYTHING: PalletChoice = { id: '', name: '综合推荐' }
const EVERYTHING_ID = -3

interface FeedChoice {
  sort: Sort
  pallet: PalletChoice
  tags: readonly GoodsTag[]
  /** What the filter sheet confirmed last. */
  filters?: Record<string, string>
}

export function feedQuery({ sort, pallet, tags, filters }: FeedChoice) {
  return {
    order_key: sort.order_key,
    order_value: sort.order,
    by: sort.order,
    pallet_id: pallet.id || EVERYTHING_ID,
    query_type: 'title' as const,
    // Tags are part of the filter, which travels as a whole.
    ...(filters || tags.length) && {
      ...filters ?? filterFields(emptyFilter()),
      ...Object.fromEntries(goodsTags.map(({ key }) => [key, tags.includes(key) ? 1 : ''])),
    },
  }
}
