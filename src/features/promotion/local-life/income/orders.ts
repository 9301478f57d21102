/*
 * Loads takeaway orders and their totals for two platforms, and turns the numbers in them into
 * labels and coloured tags. The platform id runs through all of it: it picks the service in the
 * request path, and later the wording, because the same status reads differently on each platform.
 * Orders come in pages: the `next_cursor` of one answer is the `cursor` for the next call.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { url } from '../api'

/** Platform ids of the order endpoints. */
export const MEITUAN = 1
export const ELE = 2

const order = patchOf({
  order_id: text,
  product_name: text,
  product_image: text,
  pay_price: number,
  profit: number,
  status: number,
  /** 3 and 5: the money went back. */
  order_item_status: number,
  pay_time: number,
  finish_time: number,
  settle_time: number,
  entry_time: number,
  /** The state of a complaint. */
  explain_status: number,
  refund_amount: number,
  refund_expense: number,
  explain_end_time: number,
})
export type WaimaiOrder = Read<typeof order>
export interface OrderQuery { date: string, status: string }

/**
 * Only 1 and 2 have a path here. The `Waimai` enum in the API file numbers the same platforms 11
 * and 12, so its values must not be passed to these functions; the type would let them through.
 */
const services: Record<number, string> = { [MEITUAN]: 'meituan_waimai', [ELE]: 'eleme_waimai' }
export async function listOrders(platform: number, isComplaints: boolean, { date, status }: OrderQuery, cursor: string) {
  const name = isComplaints ? 'explain_order_list' : 'order_list'
  // Spreading `false` adds nothing, so a request for complaints carries no `status` at all, not
  // even an empty one.
  const { list, next_cursor } = await requestV3({
    url: url(`${services[platform]}/${name}`),
    payload: { date, cursor, ...!isComplaints && { status } },
    read: record({ list: listOf(order), next_cursor: text }),
  })
  return { list, next_cursor }
}
/**
 * No default toast appears on failure, so the caller has to show it.
 */
export const getOrderSummary = (platform: number, date: string) => requestV3({
  url: url(`${services[platform]}/order_summary`),
  payload: { date, status: '', cursor: '' },
  ignoreDefaultErrorToast: true,
  read: record({ order_count: number, valid_order_count: number, valid_profit: number, settle_profit: number }),
})

// --- As texts ---------------------------------------------------------------------------------

export const ranges = [{ type: 'today', label: '今天' }, { type: 'yesterday', label: '昨日' }, { type: 'month', label: '本月' }, { type: 'last_month', label: '上月' }]
/**
 * Ids are texts because they are sent as the `status` of an `OrderQuery`, where '' asks for all
 * orders. A tab may be worded differently from the tag: for MEITUAN, 3 is '待结算' here and '已完成' on
 * the order.
 */
export const statusTabs = (platform: number) => [
  { id: '', label: '全部' },
  { id: '2', label: '已付款' },
  { id: '3', label: platform === MEITUAN ? '待结算' : '已收货' },
  { id: '6', label: '已结算' },
  { id: '107', label: '已入账' },
  { id: '104', label: '已失效' },
]

export interface Tag { text: string, look: 'warm' | 'good' | 'brand' | 'bad' | 'grey' }
const tag = (text: string, look: Tag['look']): Tag => ({ text, look })
const statuses: Partial<Record<number, (platform: number) => Tag>> = {
  2: () => tag('已付款', 'warm'),
  3: platform => tag(platform === MEITUAN ? '已完成' : '已收货', 'good'),
  6: () => tag('已结算', 'brand'),
  104: () => tag('已失效', 'bad'),
  107: platform => platform === MEITUAN ? tag('已结算', 'brand') : tag('已入账', 'grey'),
}
const complaints: Partial<Record<number, Tag>> = { 1: tag('已付款', 'brand'), 99: tag('维权成功', 'good'), 2: tag('维权关闭', 'grey'), 3: tag('维权失败', 'bad') }
const refunds: Partial<Record<number, Tag>> = { 3: tag('售中退款', 'bad'), 5: tag('售后退款', 'bad') }

/**
 * A complaint shows only its own state. For other orders a refund tag, which only ELE has, comes
 * before the status. Missing fields count as 0, which no table holds, and codes without an entry
 * are dropped, so the result may be empty. Status 3 with item status 5 gives '售后退款' and '已收货' for
 * ELE, but just '已完成' for MEITUAN.
 */
export function tagsOf({ status = 0, explain_status = 0, order_item_status = 0 }: WaimaiOrder, platform: number, isComplaint: boolean): Tag[] {
  return (isComplaint
    ? [complaints[explain_status]]
    : [platform === ELE ? refunds[order_item_status] : undefined, statuses[status]?.(platform)]).filter(one => one !== undefined)
}

/**
 * Pairs of a term and its meaning, in the order of the four figures that `getOrderSummary` reads.
 */
export const explanations = (platform: number) => platform === MEITUAN
  ? [
      ['总订单数', '所有状态的订单总数'],
      ['有效订单数', '除失效订单外，所有状态的订单总数'],
      ['总成交预估收入', '除失效订单外，所有状态的订单预估收益'],
      ['总结算预估收入', '所有已结算订单的收益之和'],
    ]
  : [
      ['总订单数', '统计时间内，饿了么订单状态为已付款、已收货、已失效的订单数量'],
      ['有效订单数', '统计时间内，饿了么订单状态为已付款、已收货的订单数量'],
      ['有效预估收入', '统计时间内，饿了么已付款、已收货订单的预估佣金之和-维权应返还商家金额之和-技术服务费'],
      ['结算预估收入', '统计时间内，饿了么已结算、已入账订单的结算佣金之和-维权应返还商家金额之和-技术服务费'],
    ]

/**
 * In seconds, like `profit_time` and `now`. With a `profit_time` of 100, rule 2 is open up to and
 * including 100 + 24 × 86,400 = 2,073,700; other rules, or none, stay open whatever the time.
 */
const DAY = 86_400
/** A higher commission lasts 24 days; after that its task is closed. */
export const isUpgradeOpen = ({ profit_rule_id, profit_time = 0 }: { profit_rule_id?: number, profit_time?: number }, now = Date.now() / 1000): boolean =>
  profit_rule_id !== 2 || now - profit_time <= 24 * DAY
