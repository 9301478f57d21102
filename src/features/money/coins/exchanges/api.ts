/*
 * Requests and readers for the records of goods exchanged for coins. A list and a detail request
 * share one field table, so a record from either fits the helpers in exchange.ts. For physical
 * goods, the receiver's address is sent separately, and the detail then carries it along with the
 * time it was submitted.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const area = '/api/user_point/v1/user_point'

/**
 * Kept apart from the reader so that the detail request can spread it and add its own fields.
 */
const shape = {
  id: text,
  order_no: text,
  /** 1 physical, 2 virtual, 3 cash, 4 course. */
  shopping_type: number,
  shopping_title: text,
  shopping_image: text,
  point: number,
  /** 1 waiting for delivery, 2 delivered. */
  status: number,
  /** Unix seconds. */
  created_at: number,
  distribution_time: number,
  logistics_company: text,
  logistics_number: text,
  /** Both contain line breaks as the two characters "\n". */
  distribution_desc: text,
  shopping_exchange_content: text,
  // Strict comparison: 1, "true" or a missing value all count as not submitted.
  has_receive_info: (value: unknown) => value === true,
  customer_service_id: number,
  course_link_snapshot: text,
}
const exchangeRecord = record(shape)
/**
 * Derived from the reader, so a field added to the table above appears in the type as well.
 */
export type CoinExchangeRecord = Read<typeof exchangeRecord>

/**
 * The query is spread last, next to a fixed page size of 15; callers choose the page and the
 * status.
 */
export const listExchangeRecords = (query: { page: number, status: number | '' }) => requestV3({
  url: `${area}/exchange_record`,
  payload: { page_method: 2, page_size: 15, ...query },
  read: record({ list: listOf(exchangeRecord) }),
})

/**
 * The same reader describes what the detail returns and, through its type, what the submission
 * sends.
 */
const receiver = patchOf({ receiver_name: text, receiver_phone: text, receiver_address: text })
type Receiver = Read<typeof receiver>

export const getExchangeRecord = (id: string) => requestV3({
  url: `${area}/exchange_record_detail`,
  payload: { id },
  /** `receive_info_submitted_at`: Unix seconds; 0 until the receiver was submitted. */
  read: record({ ...shape, receive_info: optional(receiver), receive_info_submitted_at: number }),
})

/**
 * Unlike the two read requests, this one opts out of the default error toast, so the caller has to
 * deal with a failure.
 */
export const submitReceiver = (exchange_record_id: string, receive_info: Receiver) =>
  requestV3({ url: `${area}/exchange_receive_info_submit`, method: 'POST', payload: { exchange_record_id, receive_info }, ignoreDefaultErrorToast: true })
