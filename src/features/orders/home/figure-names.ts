/*
 * Turns an order field into the label shown for it, with platform-specific wording laid over a
 * common table. The wording has effects beyond display: the table columns pass these labels to
 * visibleLabels, which hides those containing 佣金 from users who may not see commissions.
 */
import { PlatformId } from '@/trade/platforms/platforms'

/** The names of the order figures in the totals and the tables. */
const names: Record<string, string> = {
  order_sales: '全部销售额',
  order_cnt: '全部单数',
  commission: '全部佣金',
  platform_service_fee: '全部技术服务费',
  valid_order_sales: '有效销售额',
  valid_order_cnt: '有效单数',
  valid_commission: '有效佣金',
  valid_commission_deduct: '有效净佣金',
  valid_platform_service_fee: '有效技术服务费',
  refund_order_sales: '退款销售额',
  refund_order_cnt: '失效订单数',
  refund_commission: '失效佣金',
  refund_ratio: '订单失效率',
  refund_sales_ratio: '退款率',
  settlement_commission: '结算佣金',
  actual_settlement_commission: '实际结算佣金',
  average_order_price: '客单价',
  valid_net_commission: '有效净佣金',
  settlement_sales_price: '结算销售额',
  settlement_order_cnt: '结算单数',
  settlement_order_sales: '结算销售额',
  sales_loss_ratio: '销售额失效率',
  refund_order_sales_rate: '销售额失效率',
}

/** Names that differ on some platforms. */
const ownNames: Record<number, Record<string, string>> = {
  [PlatformId.DOUYIN]: {
    settlement_commission: '已结算佣金',
    refund_order_cnt: '退款单数',
    refund_commission: '退款佣金',
    refund_ratio: '退单率',
  },
  [PlatformId.TAOBAO]: {
    refund_order_cnt: '失效单数',
    refund_ratio: '失效率',
  },
  [PlatformId.KUAISHOU]: {
    order_cnt: '全部订单数',
    valid_order_cnt: '有效订单数',
    settlement_order_cnt: '结算订单数',
  },
  [PlatformId.WEIXIN]: {
    order_cnt: '全部订单数',
    valid_order_cnt: '有效订单数',
    settlement_order_cnt: '结算订单数',
    refund_order_sales: '失效销售额',
  },
}

/**
 * The platform's own name wins, then the common one, then an empty string. For refund_order_cnt,
 * Douyin gives 退款单数, while Kuaishou has no entry of its own and falls back to 失效订单数.
 */
export const figureName = (platformId: number, field: string): string => ownNames[platformId]?.[field] ?? names[field] ?? ''
