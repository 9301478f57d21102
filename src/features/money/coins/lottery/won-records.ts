/*
 * Prepares won prizes for the record page. Raw codes and times become texts, and the type and the
 * delivery state decide whether a tracking number and a service button appear.
 */
import type { LotteryRecord } from './api'
import { formatUnixSeconds } from '@/core/figures/dates'
import { logoTextOf, LotteryPrizeType, needsCustomer, prizeTypeOf } from './prizes'

const DELIVERED = 2

/**
 * Values 1 and 2 are the status codes of the record; 0 is an extra choice for both together.
 */
export const lotteryRecordStatusOptions = [{ name: '全部', value: 0 }, { name: '已发放', value: DELIVERED }, { name: '待发放', value: 1 }]

/** The texts and the picture of a record's row. */
export function lotteryRecordItem(record: LotteryRecord) {
  // An unknown type counts as physical, so such a record offers the customer service and, once
  // delivered, its tracking number.
  const type = prizeTypeOf(record.prize_type)
  const isDelivered = record.status === DELIVERED
  // A record without an id gets one from its win time in milliseconds and its name. The tracking
  // number stays empty until a physical prize is delivered.
  return {
    id: record.id || `${record.win_time * 1000}-${record.prize_name}`,
    name: record.prize_name || '未知奖品',
    desc: record.prize_intro,
    logoText: logoTextOf(record.prize_name),
    image: record.prize_image,
    isDelivered,
    statusText: isDelivered ? '已发放' : '待发放',
    time: formatUnixSeconds(record.win_time),
    expressNo: isDelivered && type === LotteryPrizeType.Physical ? record.logistics_number : '',
    hasService: needsCustomer({ type }),
  }
}
/**
 * Taken from the function's result, so the row type follows a change there.
 */
export type LotteryRecordItem = ReturnType<typeof lotteryRecordItem>
