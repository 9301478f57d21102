import type { Read, Reader } from '@/core/requests/answer'
import { formatCount } from '@/core/figures/numbers'
import { flag, listOf, number, record, text } from '@/core/requests/answer'

/** The tabs of a shelf, with the back end's numbers. Kuaishou calls the showcase of an account its shelf. */
export const shelfTabs = { upgradeable: 1, on_sale: 2, not_listed: 3 } as const
export type ShelfTab = keyof typeof shelfTabs

/** The outcomes for a product of a task; a "pending list" one must be listed again in the Kuaishou app. */
export const shelfOutcomes = { running: 1, success: 2, failed_pending_list: 3, failed: 4 } as const
export type ShelfOutcome = keyof typeof shelfOutcomes

/** The back end sends hundredths of a percent. */
const wholePercent: Reader<number> = value => Math.round(number(value) / 100)

const shelfRow = record({
  kuaishou_uid: text,
  nickname: text,
  avatar: text,
  product_id: text,
  /** The id of the promotion; an upgrade sends it as `pre_activity_id`. */
  activity_id: text,
  pre_activity_id: text,
  title: text,
  cover: text,
  /** Cents. */
  price: number,
  sold_count_30d: number,
  commission_rate: wholePercent,
  /** The commission that the platform offers. */
  platform_commission_rate: wholePercent,
  is_online: flag,
  can_upgrade: flag,
})

export interface KuaishouShelfProduct extends Read<typeof shelfRow> {
  /** The same product may stand on several shelves. */
  id: string
  /** No action is possible with it any more. */
  isInvalid: boolean
  upgradeable: boolean
}

export const shelfProduct: Reader<KuaishouShelfProduct> = (value) => {
  const row = shelfRow(value)
  const isInvalid = !row.is_online && row.commission_rate === 0
  return {
    ...row,
    id: `${row.kuaishou_uid}_${row.product_id}`,
    isInvalid,
    upgradeable: !isInvalid && row.platform_commission_rate > 0 && row.can_upgrade,
  }
}

/** The counts of all tabs, for the requested accounts. */
export const shelfStats = (total: unknown): Record<ShelfTab, number> => {
  const { upgradeable_count, online_count, offline_count } = record({ upgradeable_count: number, online_count: number, offline_count: number })(total ?? {})
  return { upgradeable: upgradeable_count, on_sale: online_count, not_listed: offline_count }
}

/** 20, 19.9: whole yuan, or one decimal. */
export const shelfPrice = (cents: number): string => cents % 100 ? (Math.round(cents / 10) / 10).toFixed(1) : String(formatCount(cents / 100))

// --- Tasks ------------------------------------------------------------------------------------

export type OutcomeCounts = Record<ShelfOutcome, number>
/** The progress of one or more tasks together. */
export interface ShelfTaskProgress { counts: OutcomeCounts, processedCount: number, totalCount: number }

const taskCounts = record({ succeed_count: number, failed_count: number, need_recover_count: number, processing_count: number, total_count: number })

export const shelfProgress: Reader<ShelfTaskProgress> = (value) => {
  const { succeed_count, failed_count, need_recover_count, processing_count, total_count } = taskCounts(value)
  const ended = succeed_count + failed_count + need_recover_count
  const totalCount = total_count || ended + processing_count
  return {
    counts: { running: processing_count, success: succeed_count, failed_pending_list: need_recover_count, failed: failed_count },
    processedCount: processing_count ? Math.min(totalCount, ended) : totalCount,
    totalCount,
  }
}

/** The outcome to show first: products that need the user. */
export const mostUrgent = (counts: OutcomeCounts): ShelfOutcome =>
  (['failed_pending_list', 'failed', 'running'] as const).find(outcome => counts[outcome] > 0) ?? 'success'

const taskRow = record({
  cover: text,
  title: text,
  avatar: text,
  nickname: text,
  /** The commission before the task. */
  before_commission_rate: wholePercent,
  commission_rate: wholePercent,
  reason: text,
})
export const taskRows = record({ list: listOf(taskRow), next_cursor: text })
