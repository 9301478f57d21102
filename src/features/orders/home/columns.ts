import { PlatformId } from '@/trade/platforms/platforms'
import { applyBrokerageWording } from '../shared/brokerage'
import { visibleLabels } from './commission'
import { useOrderZsStore } from './order-home-store'

export interface OrderTableColumn {
  title: string
  /** Of the row's value; what a sort names. */
  field: string
  isSort: boolean
  /** Chosen again by a reset. */
  isDefault?: boolean
  width?: string
  isFixedLeft?: boolean
  /** The table's owner draws the cell. */
  slotName?: string
}

type Column = [title: string, field: string, note?: 'unsorted' | 'fee']

const tables: Record<number, Column[]> = {
  [PlatformId.DOUYIN]: [
    ['全部销售额', 'order_sales'],
    ['全部单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['全部技术服务费', 'platform_service_fee', 'fee'],
    ['有效销售额', 'valid_order_sales'],
    ['有效单数', 'valid_order_cnt'],
    ['有效佣金', 'valid_commission'],
    ['有效净佣金', 'valid_commission_deduct'],
    ['有效技术服务费', 'valid_platform_service_fee', 'fee'],
    ['退款销售额', 'refund_order_sales'],
    ['退款单数', 'refund_order_cnt'],
    ['退款佣金', 'refund_commission'],
    ['退单率', 'refund_ratio'],
    ['退款率', 'refund_sales_ratio', 'unsorted'],
  ],
  [PlatformId.TAOBAO]: [
    ['全部销售额', 'order_sales'],
    ['全部单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['有效销售额', 'valid_order_sales'],
    ['有效单数', 'valid_order_cnt'],
    ['有效佣金', 'valid_commission'],
    ['有效净佣金', 'valid_net_commission'],
    ['结算销售额', 'settlement_sales_price'],
    ['结算单数', 'settlement_order_cnt'],
    ['结算佣金', 'settlement_commission'],
    ['失效单数', 'refund_order_cnt'],
    ['失效率', 'refund_ratio', 'unsorted'],
  ],
  [PlatformId.KUAISHOU]: [
    ['全部销售额', 'order_sales'],
    ['全部订单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['有效销售额', 'valid_order_sales'],
    ['有效订单数', 'valid_order_cnt'],
    ['有效佣金', 'valid_commission'],
    ['结算销售额', 'settlement_order_sales'],
    ['结算订单数', 'settlement_order_cnt'],
    ['结算佣金', 'settlement_commission'],
    ['失效订单数', 'refund_order_cnt'],
    ['失效佣金', 'refund_commission'],
    ['订单失效率', 'refund_ratio'],
    ['销售额失效率', 'sales_loss_ratio', 'unsorted'],
  ],
  [PlatformId.WEIXIN]: [
    ['全部销售额', 'order_sales'],
    ['全部订单数', 'order_cnt'],
    ['全部佣金', 'commission'],
    ['有效销售额', 'valid_order_sales'],
    ['有效订单数', 'valid_order_cnt'],
    ['有效佣金', 'valid_commission'],
    ['结算销售额', 'settlement_order_sales'],
    ['结算订单数', 'settlement_order_cnt'],
    ['结算佣金', 'settlement_commission'],
    ['失效销售额', 'refund_order_sales'],
    ['失效订单数', 'refund_order_cnt'],
    ['失效佣金', 'refund_commission'],
    ['订单失效率', 'refund_ratio'],
    ['销售额失效率', 'refund_order_sales_rate', 'unsorted'],
  ],
}

/** The metrics that a platform's tables can show to this person. */
export function orderTableColumns(platformId: number): OrderTableColumn[] {
  return visibleLabels(tables[platformId] ?? [], ([title]) => title, ([, , note]) => note === 'fee').map(([title, field, note]) => ({
    title: applyBrokerageWording(title),
    field,
    isSort: note !== 'unsorted',
    isDefault: true,
    ...note === 'fee' && { width: '120px' },
  }))
}

/** Those on offer that this person chose for the platform; all when it chose none of them: names alone tell nothing. */
export function chosenColumns(platformId: number, offered: OrderTableColumn[]): OrderTableColumn[] {
  const stored = useOrderZsStore().orderTableShowFileds[platformId] ?? []
  const chosen = offered.filter(({ field }) => stored.includes(field))
  return chosen.length ? chosen : offered
}

/** On account tables, but for Taobao's: the price of an average order, before the last rate. */
export const averagePriceColumn: OrderTableColumn = { title: '客单价', field: 'average_order_price', isSort: false, isDefault: true }

export function accountTableColumns(platformId: number): OrderTableColumn[] {
  const columns = orderTableColumns(platformId)
  return [...columns.slice(0, -1), averagePriceColumn, ...columns.slice(-1)]
}
