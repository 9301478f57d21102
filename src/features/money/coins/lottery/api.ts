/*
 * Requests for drawing lottery prizes and for listing what was won. A draw answers with a list,
 * since one press may draw several times, and wonPrize in prizes.ts completes each result. The
 * record list is paged by a cursor instead of page numbers.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const area = '/api/user_point/v1/lottery'

/**
 * Fields may be missing from a result, so users of this type need fallbacks, such as the known
 * prizes of the wheel.
 */
const drawResult = patchOf({
  prize_id: text,
  prize_name: text,
  prize_intro: text,
  prize_type: number,
  prize_image: text,
  draw_record_id: text,
  draw_index: number,
})
export type LotteryDrawResult = Read<typeof drawResult>

/** Spends coins and draws; one press may draw several times. */
export const drawPrizes = (payload: { activity_id: string, draw_type: string }) => requestV3({
  url: `${area}/draw_v2`,
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ result_list: listOf(drawResult), total_cost_gold: optional(number) }),
})

/**
 * Rows of the record page; lotteryRecordItem in won-records.ts turns them into texts. The prize
 * type stays a plain number here and is narrowed there.
 */
const lotteryRecord = record({
  id: text,
  prize_name: text,
  prize_intro: text,
  prize_type: number,
  prize_image: text,
  /** 1 waiting for delivery, 2 delivered. */
  status: number,
  /** Unix seconds. */
  win_time: number,
  logistics_number: text,
})
/**
 * Follows the reader, so both change together.
 */
export type LotteryRecord = Read<typeof lotteryRecord>

/** `win_time`: start and end of the range in Unix seconds. */
export const listLotteryRecords = (payload: { page_size: number, cursor: string, win_time: [string, string], status?: number }) =>
  requestV3({ url: `${area}/record`, method: 'POST', payload, read: record({ list: listOf(lotteryRecord), next_cursor: text }) })
