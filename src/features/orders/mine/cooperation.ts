import type { FilterAccount } from './accounts'
import type { OrderView } from '@/features/orders/home/lists/views'
import type { OverviewCell } from '@/features/orders/home/overview/metrics'
import type { PageAnswer } from '@/ui/lists/paged-list'

/** What the cooperation orders of all platforms have in common. */

export type CooperationView = 'orders' | 'products' | 'authors'

export interface CooperationFilters {
  /** The label of the date chip; its days are computed for each request. */
  date: string
  time_type: 'pay_time' | 'settle_time'
  /** 0: all of them. */
  order_status: number
  accounts: FilterAccount[]
}

export interface CooperationOrder {
  /** The back end's id of the row, as one order may contain several products. */
  id?: string
  order: OrderView
  /** The order earns nothing any more. */
  isVoid: boolean
  /** The account must be authorised again. */
  isExpired: boolean
  coins: number
}

/** Why a list is empty. */
export type EmptyReason = 'forbidden' | 'no_authorization' | 'no_account' | 'no_orders' | ''

export interface OrderPage extends PageAnswer<CooperationOrder> { emptyReason: EmptyReason }

export interface CooperationPlatform {
  id: number
  dates: string[]
  statuses: { id: number, name: string }[]
  /** The names of the totals, in their order. */
  totals: string[]
  loadTotals: (filters: CooperationFilters, view: CooperationView) => Promise<OverviewCell[]>
  loadOrders: (filters: CooperationFilters, at: { page: number, cursor: string }) => Promise<OrderPage>
}

/** The text and the button of an empty list. */
export const emptyLists: Record<EmptyReason, { text: string, action?: '去授权' | '去选品' }> = {
  forbidden: { text: '此处为该机构与velquarin合作的所有订单\n普通员工不可查看' },
  no_authorization: { text: '授权账号可查看和velquarin的合作订单', action: '去授权' },
  no_account: { text: '暂无快手授权账号~', action: '去授权' },
  no_orders: { text: '暂无数据~' },
  '': { text: '暂无合作订单，快去选择高佣爆品吧～', action: '去选品' },
}

export const timeTypes = [
  { id: 'pay_time', name: '付款时间' },
  { id: 'settle_time', name: '结算时间' },
] as const
