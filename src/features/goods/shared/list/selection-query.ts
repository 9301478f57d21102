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

/** A tap on an order with two directions always reverses the direction, even if another order was active. */
export const nextDirection = ({ type, sort }: SortOption, _orderKey: string, orderBy: string) =>
  ({ orderKey: type, orderBy: sort && orderBy !== 'asc' ? 'asc' : 'desc' })

type CategoryId = string | number

/** The filters and the order of a list of goods. */
export interface SelectionListFilters {
  /** The ids of a main category and its sub-categories, exactly as in the back end's answer or the link. */
  categories: readonly CategoryId[]
  orderKey: string
  orderBy: string
  /** Tags from a link for which there is no filter here. */
  tags: string
  filters: GoodsFilterValues
}

/** The keyword may be a pasted link of a product. */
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

/** The categories with these ids, as far as the tree has them. */
export function categoryPath(tree: readonly Category[], [id, ...below]: readonly CategoryId[]): Category[] {
  const found = tree.find(node => node.id === String(id))
  return found ? [found, ...categoryPath(found.child, below)] : []
}

// --- Presets from a link ----------------------------------------------------------------------

/** Tags in links, with the matching tags above the goods. */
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
  /** Tags that are active above the goods. */
  active: readonly QuickTag[]
  /** Values in the input fields of the filter sheet. */
  bounds: Record<string, string>
}
export const noPreset: Preset = { categories: [], tags: '', filters: { is_sample: -1 }, active: [], bounds: {} }

/** If a link has both categories and tags, only the categories count. */
export function presetOf({ cat_id = '', first_cid = '', second_cid = '', commission_amount_min, tags = '' }: Query): Preset {
  const { filters } = noPreset
  if (cat_id || first_cid || second_cid) {
    const bounds = commission_amount_min ? { commission_amount_min } : noPreset.bounds
    return { ...noPreset, categories: [cat_id, first_cid, second_cid], filters: { ...filters, ...bounds }, bounds }
  }
  const tag = presetTags[tags]
  return tag ? { ...noPreset, filters: { ...filters, [tags]: 1 }, active: [tag] } : { ...noPreset, tags }
}
