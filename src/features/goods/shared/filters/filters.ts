import { typedBound } from '@/core/figures/text'

/** An order of a list of goods; `type` is the value for the back end. */
export interface SortOption {
  title: string
  type: string
  /** The order can be ascending or descending. */
  sort?: boolean
}

export interface KsCategoryTab {
  cat_id: string
  text: string
  /** "recommend" marks a list by the operator, which looks different. */
  slotName?: string
}

interface Group { title: string, key: string }
export type KsFilterGroup = Group & (
  /** Two limits, sent as `…_low` and `…_up`. */
  | { type: 'input', lowest: string, highest: string, inputmode?: 'numeric' }
  /** At most one option can be chosen. */
  | { type: 'select', options: { id: string, name: string }[] }
)

export const priceRange: KsFilterGroup = { title: '价格', key: 'price', type: 'input', lowest: '最低价（元）', highest: '最高价（元）' }
export const rateRange: KsFilterGroup = { title: '佣金率', key: 'commission_rate', type: 'input', lowest: '最低值（%）', highest: '最高值（%）', inputmode: 'numeric' }

/** The user's values by the names under which they are sent. */
export type FilterDraft = Record<string, string>

/** Turns yuan and percent into hundredths; empty and 0 mean no limit. 16.1 gives 1610, not 1610.0000000000002. */
const inHundredths = (typed = '') => Number((Number(typedBound(typed)) * 100).toFixed(6)) || ''

type Bounds<Bound> = [low: Bound, high: Bound]
/** Swaps limits that were entered the wrong way round. An empty or negative one is no limit. */
export const inOrder = <Bound extends string | number>([low, high]: Bounds<Bound>): Bounds<Bound> =>
  high !== '' && Number(high) >= 0 && Number(low) > Number(high) ? [high, low] : [low, high]

/** The sheet's values as they are sent; empty ones don't filter. */
export const filterValues = (groups: readonly KsFilterGroup[], draft: FilterDraft): Record<string, string | number> =>
  Object.fromEntries(groups.flatMap(({ key, type }): [string, string | number][] => {
    if (type === 'select')
      return [[key, draft[key] ?? '']]
    const [low, high] = inOrder([inHundredths(draft[`${key}_low`]), inHundredths(draft[`${key}_up`])])
    return [[`${key}_low`, low], [`${key}_up`, high]]
  }))

/** The order after a tap on an option. Prices start with the lowest, all others with the highest. */
export function nextOrder({ type, sort }: SortOption, orderKey: string, orderBy: string): { orderKey: string, orderBy: string } {
  if (type !== orderKey)
    return { orderKey: type, orderBy: type === 'price' ? 'asc' : 'desc' }
  return { orderKey, orderBy: sort ? orderBy === 'asc' ? 'desc' : 'asc' : orderBy }
}
