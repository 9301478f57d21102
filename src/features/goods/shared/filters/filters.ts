import { typedBound } from '@/core/figures/text'

/** An order of a list of goods; `type` is sent. */
export interface SortOption {
  title: string
  type: string
  /** It goes up or down. */
  sort?: boolean
}

export interface KsCategoryTab {
  cat_id: string
  text: string
  /** "recommend": ranked by the operator, and drawn so. */
  slotName?: string
}

interface Group { title: string, key: string }
export type KsFilterGroup = Group & (
  /** Two bounds, sent as `…_low` and `…_up`. */
  | { type: 'input', lowest: string, highest: string, inputmode?: 'numeric' }
  /** One of several, or none. */
  | { type: 'select', options: { id: string, name: string }[] }
)

export const priceRange: KsFilterGroup = { title: '价格', key: 'price', type: 'input', lowest: '最低价（元）', highest: '最高价（元）' }
export const rateRange: KsFilterGroup = { title: '佣金率', key: 'commission_rate', type: 'input', lowest: '最低值（%）', highest: '最高值（%）', inputmode: 'numeric' }

/** What somebody typed or chose, by the names it is sent under. */
export type FilterDraft = Record<string, string>

/** Yuan become cents, percents hundredths; nothing and 0 are no bound. 16.1 gives 1610, not 1610.0000000000002. */
const inHundredths = (typed = '') => Number((Number(typedBound(typed)) * 100).toFixed(6)) || ''

type Bounds<Bound> = [low: Bound, high: Bound]
/** Bounds that were typed the wrong way round are turned. An empty or a negative one is none. */
export const inOrder = <Bound extends string | number>([low, high]: Bounds<Bound>): Bounds<Bound> =>
  high !== '' && Number(high) >= 0 && Number(low) > Number(high) ? [high, low] : [low, high]

/** What a filter sheet asks for; empty: no matter. */
export const filterValues = (groups: readonly KsFilterGroup[], draft: FilterDraft): Record<string, string | number> =>
  Object.fromEntries(groups.flatMap(({ key, type }): [string, string | number][] => {
    if (type === 'select')
      return [[key, draft[key] ?? '']]
    const [low, high] = inOrder([inHundredths(draft[`${key}_low`]), inHundredths(draft[`${key}_up`])])
    return [[`${key}_low`, low], [`${key}_up`, high]]
  }))

/** The order after a tap on an option. A price begins with the lowest, all else with the most. */
export function nextOrder({ type, sort }: SortOption, orderKey: string, orderBy: string): { orderKey: string, orderBy: string } {
  if (type !== orderKey)
    return { orderKey: type, orderBy: type === 'price' ? 'asc' : 'desc' }
  return { orderKey, orderBy: sort ? orderBy === 'asc' ? 'desc' : 'asc' : orderBy }
}
