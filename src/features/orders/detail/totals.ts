import type { Total, Totals } from './platforms/platform'
import type { OverviewCell } from '@/features/orders/home/overview/metrics'
import { inSixes, visibleMetrics } from '@/features/orders/home/overview/metrics'
import { PlatformId } from '@/trade/platforms/platforms'

/** The services have them only for the whole company. */
const notOfOne = ['average_order_price', 'actual_settlement_commission']
/** Douyin's metrics get the app's own names. */
const ownNames = ['settlement_commission', 'refund_sales_ratio']
const isOwnName = (platformId: number, key: string) =>
  platformId === PlatformId.KUAISHOU || (platformId === PlatformId.DOUYIN && ownNames.includes(key))

const trends: Record<string, 'up' | 'down'> = { 1: 'up', 2: 'down' }

function shownValue(platformId: number, key: string, { value }: Total): string {
  return (platformId === PlatformId.KUAISHOU && key === 'order_sales' ? '￥' : '') + (value || 0)
}

/** The metrics that were sent and that the user may see, in pages of six. */
export function totalPages(platformId: number, totals: Totals, isCompared: boolean): OverviewCell[][] {
  return inSixes(visibleMetrics(platformId).flatMap(({ name, key }): OverviewCell[] => {
    const total = totals[key]
    if (!total || notOfOne.includes(key))
      return []
    return [{
      name: (!isOwnName(platformId, key) && total.label) || name,
      value: shownValue(platformId, key, total),
      change: isCompared && total.ratio ? { ratio: total.ratio, trend: trends[total.trend] ?? '' } : undefined,
    }]
  }))
}
