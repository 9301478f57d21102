import type { SelectionGoods } from '@/trade/goods/selection'

/** What the sales figure of a card counts. */
const salesLabels: Record<string, string> = {
  order_num_7d: '近7日销量',
  order_num_30d: '近30日销量',
  sales: '总销量',
  kol_num_1d: '昨日达人',
  kol_num_7d: '近7日达人',
  kol_num_30d: '近30日达人',
}
export const salesLabel = (orderKey: string): string => salesLabels[orderKey] ?? '昨日销量'

/** The back end has short texts ("1.2w") of most counts; yesterday's sales stand in for a count that it didn't send. */
export function salesText(goods: SelectionGoods, orderKey: string): string {
  const counts: { [name: string]: unknown } = { ...goods }
  const found = [`${orderKey}_format`, orderKey, 'order_num_1d_format', 'order_num_7d_format']
    .map(name => counts[name])
    .find(count => count !== undefined && count !== null)
  return String(found ?? 0)
}
