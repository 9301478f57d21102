/*
 * Describes the answer of the order analysis as nested readers and asks for it with
 * `getOrderDataAnalysis`. `requestV2` gets the finished reader along with the address, and
 * `OrderDataAnalysis` is derived from the same reader, so the type and the reading can't drift
 * apart.
 */
import type { Read } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import { listOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

// The back end sends all figures as formatted texts.
const ring = record({ total: text, list: listOf(record({ title: text, order_sales: text, ratio: text })) })
/**
 * Shared by the two product rankings, `order_sales_top5` and `product_top5`. A field added here
 * appears in both.
 */
const product = record({ product_img: text, product_name: text, category_name: text })

/**
 * The keys are the back end's own names, so renaming one means that its value is no longer found.
 * Both `ratio_data` entries use `ring`, whose shares carry `order_sales`.
 */
const orderDataAnalysis = record({
  summary: record({ order_sales: text, order_cnt: text, average_order_price: text, growth_trend: text, growth_rate: text, growth_trend_text: text }),
  channel: record({ ratio_data: ring, core_channel: text, channel_rank: listOf(record({ title: text, order_cnt: text, commission: text })) }),
  product: record({
    ratio_data: ring,
    core_category: text,
    order_sales_top5: listOf(record({ product_info: product, order_sales: text, order_cnt: text })),
  }),
  commission: record({
    summary: record({
      commission: text,
      valid_commission: text,
      valid_commission_deduct: text,
      average_valid_commission: text,
      settlement_commission: text,
      unsettled_commission: text,
    }),
    product_top5: listOf(record({ product_info: product, valid_commission: text, valid_order_cnt: text })),
    category_top3: listOf(record({ category_name: text, valid_commission: text, ratio: text })),
    channel_list: listOf(record({ title: text, valid_commission: text, average_order_commission: text })),
    settled_rate: text,
    unsettled_rate: text,
  }),
  summary_and_suggestion: record({
    growth_trend_text: text,
    order_sales: text,
    order_cnt: text,
    core_category: text,
    core_channel: text,
    valid_commission: text,
    settlement_commission: text,
    settled_rate: text,
    weakness_and_suggestion: listOf(record({ weakness: text, suggestion: listOf(text) })),
  }),
})
export type OrderDataAnalysis = Read<typeof orderDataAnalysis>

/**
 * `data_range` is sent as it is given, with values such as `near7d` and `near30d`.
 */
export const getOrderDataAnalysis = (data_range: string, onTask?: OnTask) =>
  requestV2({ url: '/zevo/api/v1/jingxuan/order_data_analysis', payload: { data_range }, read: orderDataAnalysis }, onTask)
