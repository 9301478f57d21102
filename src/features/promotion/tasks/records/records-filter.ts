import type { Query } from '@/runtime/types'

/** The vouchers that a reminder is about. */
export interface RecordsFilter {
  apply_status: number
  /** 1: works were reported for it, 2: none yet. */
  has_refill: number
  /** When they were reviewed, in ms. */
  reviewed?: readonly [start: number, end: number]
  /** The voucher whose form opens at once. */
  recordId: string
}

/** Times come as unix seconds. */
export function recordsFilterOf({ apply_status, has_refill, start_at, end_at, record_id = '' }: Query): RecordsFilter {
  const [start, end] = [Number(start_at), Number(end_at)]
  return {
    apply_status: Number(apply_status) || 0,
    has_refill: Number(has_refill) || 0,
    reviewed: start && end ? [start * 1000, end * 1000] : undefined,
    recordId: record_id,
  }
}
