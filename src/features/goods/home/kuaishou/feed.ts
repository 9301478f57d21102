import type { KsCategoryTab, KsFilterGroup, SortOption } from '@/features/goods/shared/filters/filters'
import { filterValues, priceRange, rateRange } from '@/features/goods/shared/filters/filters'

/** Storage key of the words that the search page hands over. */
export const SEARCH_KEY = 'ks_zevo_home_search'

/** The parameters of the feed's request; undefined ones aren't sent. */
export interface KsPromotionQuery {
  q: string
  /** A channel's id; empty for all channels, undefined for a recommendation. */
  category_id?: string
  /** A recommendation's id, or 0. */
  recommend: number
  order_key: string
  order_value: string
  /** Values of the filter sheet. */
  [filter: string]: string | number | undefined
}

/** A list that the operator has put together, with its default order. */
interface Recommendation { id: number, text: string, order_key: string }
export const recommendations: Record<'tab' | 'page', [Recommendation, ...Recommendation[]]> = {
  tab: [
    { id: 2, text: '综合推荐', order_key: 'sold_count_7d' },
    { id: 3, text: '3日热销', order_key: 'sold_count_3d' },
    { id: 4, text: '低价好物', order_key: 'sold_count_7d' },
  ],
  page: [{ id: 1, text: '推荐', order_key: 'sold_count_7d' }],
}
const HOT_OF_3_DAYS = 3
const tabIdOf = (id: number) => `recommend_${id}`

export const all: KsCategoryTab = { cat_id: '', text: '全部', slotName: 'all' }

export const categoryTabs = (recommended: Recommendation[], channels: { channel_id: string | number, channel_name: string }[] = []): KsCategoryTab[] => [
  ...recommended.map(({ id, text }) => ({ cat_id: tabIdOf(id), text, slotName: 'recommend' })),
  all,
  ...channels.map(({ channel_id, channel_name }, index) => ({ cat_id: String(channel_id), text: channel_name, slotName: `${channel_id}-${index}` })),
]

/** The parameters that a category tab sets. */
export function categoryQuery({ cat_id }: KsCategoryTab): Partial<KsPromotionQuery> {
  const recommendation = Object.values(recommendations).flat().find(({ id }) => tabIdOf(id) === cat_id)
  return {
    recommend: recommendation?.id ?? 0,
    category_id: recommendation ? undefined : cat_id,
    order_key: recommendation?.order_key ?? 'sold_count_7d',
    order_value: 'desc',
  }
}

/** The list of the hottest goods can't be sorted; another order switches to all goods. */
export const hasFixedOrder = ({ recommend }: KsPromotionQuery): boolean => recommend === HOT_OF_3_DAYS

export const screenList: SortOption[] = [
  { title: '最新发布', type: 'published_at' },
  { title: '7日销量', type: 'sold_count_7d', sort: true },
  { title: '佣金率', type: 'commission_rate', sort: true },
  { title: '佣金', type: 'commission_amount', sort: true },
  { title: '价格', type: 'price', sort: true },
]

const choice = (title: string, key: string, options: Record<string, string>): KsFilterGroup =>
  ({ title, key, type: 'select', options: Object.entries(options).map(([name, id]) => ({ id, name })) })

export const kuaishouFilterMap: KsFilterGroup[] = [
  priceRange,
  rateRange,
  choice('7日销量', 'sold_count_7d', { '>1000': '1000', '>5000': '5000', '>1w': '10000', '>5w': '50000' }),
  choice('7日关联达人', 'promoter_7d', { '>100': '100', '>500': '500', '>1000': '1000', '>5000': '5000' }),
  choice('7日浏览量', 'pv_7d', { '>1000': '1000', '>1w': '10000', '>10w': '100000', '>20w': '200000' }),
  choice('7日出单率', 'order_rate_7d', { '≥20%': '2000', '≥40%': '4000', '≥60%': '6000', '≥80%': '8000' }),
]

export const firstQuery = ([{ id, order_key }]: [Recommendation, ...Recommendation[]]): KsPromotionQuery => ({
  q: '',
  recommend: id,
  order_key,
  order_value: 'desc',
  ...filterValues(kuaishouFilterMap, {}),
})
