import type { SortOption } from '../filters/filters'
import type { GoodsFilterValues, QuickTag } from '@/features/goods/search/filters/quick-tags'
import type { Query } from '@/runtime/types'
import type { Category, PromotionQuery } from '@/trade/goods/selection'

export const sortOptions: SortOption[] = [
  { title: '最新上架', type: 'published_at' },
  { title: '7日销量', type: 'order_num_7d', sort: true },
  { title: '佣金率', type: 'commission_rate', sort: true },
  { title: '佣金', type: 'commission_amount', sort: true },
  { title: '价格', type: 'price', sort: true },
]

/** Every tap on an order that has two directions turns the direction, whatever the order was before. */
export const nextDirection = ({ type, sort }: SortOption, _orderKey: string, orderBy: string) =>
  ({ orderKey: type, orderBy: sort && orderBy !== 'asc' ? 'asc' : 'desc' })

type CategoryId = string | number

/** What a list of goods is narrowed to, and its order. */
export interface SelectionListFilters {
  /** Ids of a main category and of those below it, as the back end or a link wrote them. */
  categories: readonly CategoryId[]
  orderKey: string
  orderBy: string
  /** What a link asked for that no filter here knows. */
  tags: string
  filters: GoodsFilterValues
}

/** Somebody pasted the goods' link. */
const detectQueryType = (keyword: string) => /https?:\/\//i.test(keyword) ? 'link' : 'title'

export const PAGE_SIZE = 8
const idParam = (id: CategoryId = '') => id ? [id] : ''

export function promotionQuery(keyword: string, { categories, orderKey, orderBy, tags, filters }: SelectionListFilters, page: number): PromotionQuery {
  const [cat_id, first_cid, second_cid] = categories
  return {
    tags,
    ...filters,
    q: keyword,
    query_type: detectQueryType(keyword),
    cat_id: idParam(cat_id),
    first_cid: idParam(first_cid),
    second_cid: idParam(second_cid),
    order_key: orderKey,
    order_value: orderBy === 'asc' ? 'asc' : 'desc',
    page,
    paginate: PAGE_SIZE,
    page_method: 1,
  }
}

/** The chosen categories, as far as the tree has them. */
export function categoryPath(tree: readonly Category[], [id, ...below]: readonly CategoryId[]): Category[] {
  const found = tree.find(node => node.id === String(id))
  return found ? [found, ...categoryPath(found.child, below)] : []
}

// --- What a link to the library presets -------------------------------------------------------

/** A tag that a link may name → the one that shows it above the goods. */
const presetTags: Record<string, QuickTag> = {
  has_douin_goods_tag: 'has_douin_goods_tag',
  is_assured: 'is_assured',
  has_shop_brand_tag: 'has_brand',
  has_sxt: 'has_sxt',
}

export interface Preset {
  categories: readonly CategoryId[]
  tags: string
  filters: GoodsFilterValues
  /** Shown as chosen above the goods. */
  active: readonly QuickTag[]
  /** Shown as typed in the filter sheet. */
  bounds: Record<string, string>
}
export const noPreset: Preset = { categories: [], tags: '', filters: { is_sample: -1 }, active: [], bounds: {} }

/** Categories go before tags. */
export function presetOf({ cat_id = '', first_cid = '', second_cid = '', commission_amount_min, tags = '' }: Query): Preset {
  const { filters } = noPreset
  if (cat_id || first_cid || second_cid) {
    const bounds = commission_amount_min ? { commission_amount_min } : noPreset.bounds
    return { ...noPreset, categories: [cat_id, first_cid, second_cid], filters: { ...filters, ...bounds }, bounds }
  }
  const tag = presetTags[tags]
  return tag ? { ...noPreset, filters: { ...filters, [tags]: 1 }, active: [tag] } : { ...noPreset, tags }
}
