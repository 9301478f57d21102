/*
 * Requests a list of slice orders and reads the answer field by field into typed records.
 * `SliceOrder` is derived from the reader itself, so a field added to or removed from `sliceOrder`
 * changes the type as well.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const author = patchOf({ unique_id: text, nickname: text })
const sliceOrder = record({
  id: text,
  order_id: text,
  enter_status: number,
  flow_point: text,
  /** Contains 1 when the order was settled after its refund. */
  special_mark: listOf(number),
  can_not_enter_reason: number,
  product_img: text,
  product_name: text,
  pay_goods_amount: number,
  estimated_all_amount: number,
  enter_account_amount: number,
  /** These three are Unix seconds; "0" until it has happened. */
  pay_success_time: text,
  settle_time: text,
  enter_account_at: text,
  // A null or absent author is read as an empty object, so the author reader is never handed null.
  koc_author_info: value => author(value ?? {}),
  ip_author_info: value => author(value ?? {}),
})
export type SliceOrder = Read<typeof sliceOrder>

/**
 * `query` is spread last and overrides the defaults, even with a key that is present but
 * undefined.
 */
export const listSliceOrders = (query: Record<string, string | number | undefined>) => requestV3({
  url: '/api/slice/v1/order/list',
  payload: { pageSize: 10, cursor: '', order_value: 'desc', order_key: 'pay_success_time', ...query },
  read: record({ list: listOf(sliceOrder), total: number }),
})
