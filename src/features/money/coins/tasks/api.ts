/*
 * Asks the back end for tasks with a deadline and for the overall progress, and claims coins for
 * one task, for a section or for all tasks. The claims describe no answer to read, so new states
 * are seen only by loading the tasks again.
 */
import type { Read } from '@/core/requests/answer'
import { flag, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { coinTask } from '@/trade/coins/points'

const area = '/api/user_point/v1/task'

export const getDeadlineTasks = () =>
  requestV3({ url: `${area}/deadline_task_from_daily_task`, read: record({ list: listOf(coinTask) }) })

const progress = record({
  /** Percent. */
  new_num: number,
  daily_num: number,
  can_claim_new_award: flag,
  can_claim_daily_award: flag,
  /** Linking accounts: one of these tasks is enough. */
  related_task: patchOf({ task_id: listOf(text), is_done: flag }),
})
/**
 * Derived from the reader above, so a field added there joins the type too, and `noProgress` in
 * the board then needs it as well.
 */
export type CoinTaskProgress = Read<typeof progress>

export const getOverallProgress = () => requestV3({ url: `${area}/overall_progress`, method: 'POST', read: progress })

export const claimTask = (id: string) => requestV3({ url: `${area}/claim_point`, payload: { id } })
export const claimAllTasks = () => requestV3({ url: `${area}/claim_all_point`, method: 'POST' })
/** For a whole section: 1 daily tasks, 2 those of new users. */
export const claimSection = (type: 1 | 2) => requestV3({ url: `${area}/extra_done`, method: 'POST', payload: { type } })
