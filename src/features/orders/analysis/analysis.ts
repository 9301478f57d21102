import type { Read } from '@/core/answer'
import type { OnTask } from '@/core/request'
import { listOf, record, text } from '@/core/answer'
import { requestV2 } from '@/core/request'

// Everything comes formatted, and any part may be missing.
const part = <Shape extends Parameters<typeof record>[0]>(shape: Shape) => (value: unknown) => record(shape)(value ?? {})

const ring = part({ total: text, list: listOf(part({ title: text, order_sales: text, ratio: text })) })
const product = part({ product_img: text, product_name: text, category_name: text })

const orderDataAnalysis = part({
  summary: part({ order_sales: text, order_cnt: text, average_order_price: text, growth_trend: text, growth_rate: text, growth_trend_text: text }),
  channel: part({ ratio_data: ring, core_channel: text, channel_rank: listOf(part({ title: text, order_cnt: text, commission: text })) }),
  product: part({
    ratio_data: ring,
    core_category: text,
    order_sales_top5: listOf(part({ product_info: product, order_sales: text, order_cnt: text })),
  }),
  commission: part({
    summary: part({
      commission: text,
      valid_commission: text,
      valid_commission_deduct: text,
      average_valid_commission: text,
      settlement_commission: text,
      unsettled_commission: text,
    }),
    product_top5: listOf(part({ product_info: product, valid_commission: text, valid_order_cnt: text })),
    category_top3: listOf(part({ category_name: text, valid_commission: text, ratio: text })),
    channel_list: listOf(part({ title: text, valid_commission: text, average_order_commission: text })),
    settled_rate: text,
    unsettled_rate: text,
  }),
  summary_and_suggestion: part({
    growth_trend_text: text,
    order_sales: text,
    order_cnt: text,
    core_category: text,
    core_channel: text,
    valid_commission: text,
    settlement_commission: text,
    settled_rate: text,
    weakness_and_suggestion: listOf(part({ weakness: text, suggestion: listOf(text) })),
  }),
})
export type OrderDataAnalysis = Read<typeof orderDataAnalysis>

export const getOrderDataAnalysis = (data_range: string, onTask?: OnTask) =>
  requestV2({ url: '/zevo/api/v1/jingxuan/order_data_analysis', payload: { data_range }, read: orderDataAnalysis }, onTask)
