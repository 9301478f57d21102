import type { Query } from '@/runtime/types'
import { formatCount } from '@/core/figures/numbers'

/** A coin task of a page: its coins are claimed there, or earned by browsing. */
export interface SidebarCoinTask {
  id: string | number
  key: string
  mode?: 'claim' | 'browse'
  /** Seconds to browse; 20 by default. */
  duration?: number
  /** The task is only offered when the page was opened for it. */
  requireTaskQuery?: boolean
  /** False hides the task for now. */
  visible?: boolean
  rewardText?: string
  rewardPoint?: number | string
}

export const durationOf = (task: SidebarCoinTask): number => task.duration || 20

export const rewardOf = ({ rewardText, rewardPoint }: SidebarCoinTask): string =>
  rewardText || `${formatCount(Number(rewardPoint ?? 20))}金币`

/** Compares the task's id when the query holds one, else its key. */
export function isOpenedFor({ id, key }: SidebarCoinTask, query: Query): boolean {
  const asked = query.point_task_id || query.task_id
  return asked ? asked === String(id) : !!query.point_task_key && query.point_task_key === key
}

/** The state of a task, as the back end numbers it. */
export enum CoinTaskAction { TO_DO = 1, TO_CLAIM = 2 }
