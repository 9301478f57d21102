/*
 * Turns a slice order into labelled rows for display, and holds the texts for its states and its
 * help dialogs. `figuresOf` leaves amounts in cents for the caller to format, while `detailsOf`
 * returns finished text. A row's `help` is a key into `helps`.
 */
import type { SliceOrder } from './api'
import { formatUnixSeconds } from '@/core/figures/dates'

/**
 * A state that isn't listed gives undefined, although the type says string.
 */
export const orderStates: Record<string, string> = { pay_succ: '已付款', confirm: '已收货', settle: '已结算', refund: '退货退款' }
/** Whether the income has reached the wallet. */
export const enterStates: Record<number, string> = { 1: '已入账', 2: '不入账', 3: '待结算', 4: '待入账' }

/**
 * `as const` keeps the `help` values as literals, so they can index `helps` without a cast.
 */
export const figuresOf = (order: SliceOrder) => [
  { label: '计佣金额', cents: order.pay_goods_amount },
  { label: '预估收入', cents: order.estimated_all_amount, help: 'income' },
  { label: '入账金额', cents: order.enter_account_amount, help: 'entered' },
] as const
export type HelpName = 'income' | 'entered'

export const helps: Record<HelpName, { title: string, content: string }> = {
  income: { title: '预估收入说明', content: '订单计佣金额乘以达人的佣金分成比例，再扣除抖音技术服务费' },
  entered: { title: '入账金额说明', content: '线下结算场景中入账velquarin钱包的金额\n以下几种场景订单不入账：\n1、线上结算\n2、订单退货退款\n3、非IP货盘商品的订单\n4、结算异常的订单' },
}

const time = (seconds: string) => formatUnixSeconds(seconds) || '-'
/**
 * Each half falls back on its own: an author with only a nickname is shown as "-/nickname".
 */
const author = ({ unique_id, nickname }: SliceOrder['koc_author_info']) => `${unique_id || '-'}/${nickname || '-'}`

export const detailsOf = (order: SliceOrder) => [
  { label: '付款时间', text: time(order.pay_success_time) },
  { label: '结算时间', text: time(order.settle_time) },
  { label: '入账时间', text: time(order.enter_account_at) },
  { label: '抖音号/昵称', text: author(order.koc_author_info) },
  { label: '绑定IP', text: author(order.ip_author_info) },
]
