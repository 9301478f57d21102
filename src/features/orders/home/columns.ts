import { PlatformId } from '@/trade/platforms/platforms'
import { applyBrokerageWording } from '../shared/brokerage'
import { visibleLabels } from './commission'
import { figureName } from './figure-names'
import { useOrderZsStore } from './order-home-store'

export interface OrderTableColumn {
  title: string
  /** The row's field with the value; also the sort key. */
  field: string
  isSort: boolean
  /** A reset selects this column again. */
  isDefault?: boolean
  width?: string
  isFixedLeft?: boolean
  /** The parent draws the cell in this slot. */
  slotName?: string
}

type Column = [field: string, note?: 'unsorted' | 'fee']

const tables: Record<number, Column[]> = {
  [PlatformId.DOUYIN]: [
    ['order_sales'],
    ['order_cnt'],
    ['commission'],
    ['platform_service_fee', 'fee'],
    ['valid_order_sales'],
    ['valid_order_cnt'],
    ['valid_commission'],
    ['valid_commission_deduct'],
    ['valid_platform_service_fee', 'fee'],
    ['refund_order_sales'],
    ['refund_order_cnt'],
    ['refund_commission'],
    ['refund_ratio'],
    ['refund_sales_ratio', 'unsorted'],
  ],
  [PlatformId.TAOBAO]: [
    ['order_sales'],
    ['order_cnt'],
    ['commission'],
    ['valid_order_sales'],
    ['valid_order_cnt'],
    ['valid_commission'],
    ['valid_net_commission'],
    ['settlement_sales_price'],
    ['settlement_order_cnt'],
    ['settlement_commission'],
    ['refund_order_cnt'],
    ['refund_ratio', 'unsorted'],
  ],
  [PlatformId.KUAISHOU]: [
    ['order_sales'],
    ['order_cnt'],
    ['commission'],
    ['valid_order_sales'],
    ['valid_order_cnt'],
    ['valid_commission'],
    ['settlement_order_sales'],
    ['settlement_order_cnt'],
    ['settlement_commission'],
    ['refund_order_cnt'],
    ['refund_commission'],
    ['refund_ratio'],
    ['sales_loss_ratio', 'unsorted'],
  ],
  [PlatformId.WEIXIN]: [
    ['order_sales'],
    ['order_cnt'],
    ['commission'],
    ['valid_order_sales'],
    ['valid_order_cnt'],
    ['valid_commission'],
    ['settlement_order_sales'],
    ['settlement_order_cnt'],
    ['settlement_commission'],
    ['refund_order_sales'],
    ['refund_order_cnt'],
    ['refund_commission'],
    ['refund_ratio'],
    ['refund_order_sales_rate', 'unsorted'],
  ],
}

/** The metrics that the user may see in a platform's tables. */
export function orderTableColumns(platformId: number): OrderTableColumn[] {
  return visibleLabels(tables[platformId] ?? [], ([field]) => figureName(platformId, field), ([, note]) => note === 'fee').map(([field, note]) => ({
    title: applyBrokerageWording(figureName(platformId, field)),
    field,
    isSort: note !== 'unsorted',
    isDefault: true,
    ...note === 'fee' && { width: '120px' },
  }))
}

/** The offered columns that the user has chosen; all of them when none is chosen. */
export function chosenColumns(platformId: number, offered: OrderTableColumn[]): OrderTableColumn[] {
  const stored = useOrderZsStore().orderTableShowFileds[platformId] ?? []
  const chosen = offered.filter(({ field }) => stored.includes(field))
  return chosen.length ? chosen : offered
}

/** The average price of an order. All account tables except Taobao's show it, before the last rate. */
export const averagePriceColumn: OrderTableColumn = { title: '客单价', field: 'average_order_price', isSort: false, isDefault: true }

export function accountTableColumns(platformId: number): OrderTableColumn[] {
  const columns = orderTableColumns(platformId)
  return [...columns.slice(0, -1), averagePriceColumn, ...columns.slice(-1)]
}
