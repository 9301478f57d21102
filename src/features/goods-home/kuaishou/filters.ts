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
  /** A lower and an upper bound, each sent under its own key. */
  | { type: 'input', data: { key: string, value: string, placeholder: string }[] }
  /** One of several, or none. */
  | { type: 'select', value: string, data: { title: string, value: string }[] }
)

/** Yuan become cents, percents hundredths; nothing and 0 are no bound. 16.1 gives 1610, not 1610.0000000000002. */
const inHundredths = (typed: string) => Number((Number(typed) * 100).toFixed(6)) || ''

/** What a filter sheet asks for, by the names it is sent under; empty: no matter. */
export const filterValues = (groups: KsFilterGroup[]): Record<string, string | number> => Object.fromEntries(groups.flatMap(group =>
  group.type === 'input'
    ? group.data.map(({ key, value }) => [key, inHundredths(value)])
    : [[group.key, group.value]]))

/** The order after a tap on an option. A price begins with the lowest, all else with the most. */
export function nextOrder({ type, sort }: SortOption, orderKey: string, orderBy: string): { orderKey: string, orderBy: string } {
  if (type !== orderKey)
    return { orderKey: type, orderBy: type === 'price' ? 'asc' : 'desc' }
  return { orderKey, orderBy: sort ? orderBy === 'asc' ? 'desc' : 'asc' : orderBy }
}
