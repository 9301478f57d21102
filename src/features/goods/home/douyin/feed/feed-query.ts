import { emptyFilter, filterFields } from '@/features/goods/shared/filters/douyin-filter'

/** The orders that the bar of the recommended goods offers. */
export const sorts = [
  { title: '最新上架', order_key: 'published_at', order: 'desc' },
  { title: '7日销量倒序', order_key: 'order_num_7d', order: 'desc' },
  { title: '佣金倒序', order_key: 'commission_amount', order: 'desc' },
  { title: '价格倒序', order_key: 'price', order: 'desc' },
  { title: '价格正序', order_key: 'price', order: 'asc' },
  { title: '金币倒序', order_key: 'estimate_rebate', order: 'desc', needsCoins: true },
] as const
export type Sort = (typeof sorts)[number]

/** Every request with filters sends all of these tags; the bar offers those with a title. */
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
/** The pallet of goods that are recommended to all users. */
export const EVERYTHING: PalletChoice = { id: '', name: '综合推荐' }
const EVERYTHING_ID = -3

interface FeedChoice {
  sort: Sort
  pallet: PalletChoice
  tags: readonly GoodsTag[]
  /** The filters that the user confirmed last. */
  filters?: Record<string, string>
}

export function feedQuery({ sort, pallet, tags, filters }: FeedChoice) {
  return {
    order_key: sort.order_key,
    order_value: sort.order,
    by: sort.order,
    pallet_id: pallet.id || EVERYTHING_ID,
    query_type: 'title' as const,
    // The back end wants tags and filters together, or none of them.
    ...(filters || tags.length) && {
      ...filters ?? filterFields(emptyFilter()),
      ...Object.fromEntries(goodsTags.map(({ key }) => [key, tags.includes(key) ? 1 : ''])),
    },
  }
}
