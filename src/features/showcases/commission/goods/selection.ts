/** Bounds of a price in yuan, or of a commission rate in percent; an open one is -1 for the back end. */
interface Range { name: string, from?: number, to?: number }

const any: Range = { name: '不限' }
const OPEN = -1

export const rangeFilters = [
  {
    key: 'price',
    label: '价格',
    options: [
      any,
      { name: '10元以下', from: 0, to: 9.99 },
      { name: '10-30元', from: 10, to: 29.99 },
      { name: '30-50元', from: 30, to: 49.99 },
      { name: '50-100元', from: 50, to: 99.99 },
      { name: '100元以上', from: 100 },
    ] as Range[],
  },
  {
    key: 'commission_rate',
    label: '佣金率',
    options: [
      any,
      { name: '1-10%', from: 1, to: 9.99 },
      { name: '10-20%', from: 10, to: 19.99 },
      { name: '20-30%', from: 20, to: 29.99 },
      { name: '30-40%', from: 30, to: 39.99 },
      { name: '40-50%', from: 40, to: 49.99 },
      { name: '50%以上', from: 50 },
    ] as Range[],
  },
] as const
export type RangeFilter = typeof rangeFilters[number]

export interface GoodsWish {
  /** Empty: recommended goods from the categories that the company sells most. */
  category: string
  ranges: Partial<Record<RangeFilter['key'], Range>>
  page: number
}

const boundsOf = (key: string, { from, to }: Range) =>
  from === undefined ? {} : { [`${key}_min`]: from, [`${key}_max`]: to ?? OPEN }

/** Only goods with more than a thousand sales in a week. */
export function selectionQuery({ category, ranges, page }: GoodsWish, topCategories: readonly string[]) {
  const categories = category ? [category] : topCategories
  return {
    pallet_id: 0,
    page,
    paginate: 20,
    order_num_format_short: 1,
    query_type: 'title' as const,
    sales_7d_count: 1001,
    is_cursor: 0,
    ...Object.assign({}, ...Object.entries(ranges).map(([key, range]) => boundsOf(key, range))) as Record<string, number>,
    ...categories.length && { cat_id: categories.join() },
  }
}
