/*
 * Builds the rows of figures about a subject's whole history. The platform picks a list of fields,
 * `visibleLabels` drops those that the user may not see, and the remaining ones are paired with
 * the service's values and, where a meaning is given, with an explanation. An unlisted platform
 * yields no rows.
 */
import type { Cumulative } from './platforms/platform'
import type { OrderDetailSubject } from '@/trade/orders/order-detail'
import { formatAmountText } from '@/core/figures/numbers'
import { parseNumericText } from '@/features/orders/analysis/charts/composition'
import { visibleLabels } from '@/features/orders/home/commission'
import { PlatformId } from '@/trade/platforms/platforms'
import { applyBrokerageWording } from '../shared/brokerage'

/** `meaning`: what the figure sums up, after "in the data that you may see". */
type SummaryField = [title: string, field: string, meaning?: string]

/**
 * Spread at the start of each platform's list, so sales and order count lead everywhere.
 */
const sales: SummaryField[] = [['累计销售额', 'order_sales'], ['累计订单', 'order_cnt']]
const summaryFieldTable: Record<number, SummaryField[]> = {
  [PlatformId.KUAISHOU]: [
    ...sales,
    ['累计预收入', 'commission', '全部预估收入（含失效佣金）'],
    ['累计结算', 'settlement_commission', '累计结算佣金之和'],
  ],
  [PlatformId.DOUYIN]: [
    ...sales,
    ['累计佣金', 'commission'],
    ['有效净佣金', 'valid_commission_deduct'],
    ['有效技术服务费', 'valid_platform_service_fee'],
  ],
  [PlatformId.TAOBAO]: [
    ...sales,
    ['累计佣金', 'commission'],
    ['平均犹豫时长', 'hesitation_time'],
  ],
  [PlatformId.WEIXIN]: [
    ...sales,
    ['累计佣金', 'commission', '全部佣金（含失效佣金）'],
    ['累计结算佣金', 'settlement_commission', '累计结算佣金之和。'],
  ],
}

/**
 * Platforms that aren't listed, such as Douyin, fall back to the general word for an account in
 * `nounOf`.
 */
const accountNames: Record<number, string> = { [PlatformId.KUAISHOU]: '快手号', [PlatformId.WEIXIN]: '视频号达人' }
const nounOf = (platformId: number, subject: OrderDetailSubject) =>
  ({ goods: '商品', account: accountNames[platformId] ?? '账号', shop: '店铺', user: '员工', group: '' })[subject]

/** The service sends 0 while a figure is unknown. */
function knownAmount(value = ''): string {
  // An amount of 0 counts as unknown and shows as '--', as does an absent value. `summaryRows`
  // puts '￥' before the result for `order_sales`, and leaves `hesitation_time` out of this
  // function, so that its empty value shows as '0' instead.
  const amount = parseNumericText(value)
  return amount ? formatAmountText(amount) : '--'
}

/** The figures of a subject's whole history that the user may see. */
export const summaryRows = (platformId: number, subject: OrderDetailSubject, figures: Cumulative) =>
  visibleLabels(summaryFieldTable[platformId] ?? [], ([title]) => title).map(([title, field, meaning]) => ({
    title: applyBrokerageWording(title),
    value: field === 'hesitation_time' ? figures[field] || '0' : (field === 'order_sales' ? '￥' : '') + knownAmount(figures[field]),
    explanation: meaning && [`${title}：`, `统计的是该${nounOf(platformId, subject)}在你可查看的数据范围内的${meaning}`],
  }))
