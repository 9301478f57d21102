import type { SelectionGoods } from '@/trade/goods/selection'

/** Labels of a card's sales figure. */
const salesLabels: Record<string, string> = {
  order_num_7d: '近7日销量',
  order_num_30d: '近30日销量',
  sales: '总销量',
  kol_num_1d: '昨日达人',
  kol_num_7d: '近7日达人',
  kol_num_30d: '近30日达人',
}
export const salesLabel = (orderKey: string): string => salesLabels[orderKey] ?? '昨日销量'

/** Most counts also come as a short text ("1.2w"), which is preferred. Without the count, other sales figures replace it. */
export function salesText(goods: SelectionGoods, orderKey: string): string {
  const counts: { [name: string]: unknown } = { ...goods }
  const found = [`${orderKey}_format`, orderKey, 'order_num_1d_format', 'order_num_7d_format']
    .map(name => counts[name])
    .find(count => count !== undefined && count !== null)
  return String(found ?? 0)
}
