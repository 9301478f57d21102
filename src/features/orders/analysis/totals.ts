/*
 * Turns the totals of one platform into cells ready to be shown. The platform's metric list sets
 * the order, the visible metrics give the names and tell rates from amounts, and a field that
 * misses either source is left out.
 */
import type { OverviewPlatform } from './platforms'
import type { Totals } from '@/features/orders/home/overview/api'
import type { OverviewCell } from '@/features/orders/home/overview/metrics'
import { visibleMetrics } from '@/features/orders/home/overview/metrics'
import { PlatformId } from '@/trade/platforms/platforms'

export interface MetricCell extends OverviewCell { field: string }

/** Ranges that can be compared with the range before. */
const comparable = ['today', 'yesterday', '7d', '30d', 'current_month', 'last_month', 'quick_month']

/** The totals that were sent and that the user may see. */
export function metricCells({ id, metrics }: Pick<OverviewPlatform, 'id' | 'metrics'>, { values, changes }: Pick<Totals, 'values' | 'changes'>, rangeType: string): MetricCell[] {
  const visible = new Map(visibleMetrics(id).map(metric => [metric.key, metric]))
  return metrics.flatMap((field) => {
    const metric = visible.get(field)
    if (!metric || values[field] === undefined)
      return []
    // An empty text counts as zero, so a rate sent as '' becomes 0%, whereas a field that wasn't
    // sent has no cell.
    const value = values[field] || '0'
    const unit = id === PlatformId.KUAISHOU && field === 'order_sales' ? '￥' : ''
    const change = changes[field]
    // Spreading false adds nothing: a cell without a comparison has no change key at all.
    const isCompared = !metric.isRate && !!change?.trend && comparable.includes(rangeType)
    return [{ field, name: metric.name, value: metric.isRate && value === '0' ? '0%' : unit + value, ...isCompared && { change } }]
  })
}
