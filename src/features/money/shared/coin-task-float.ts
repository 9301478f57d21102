import type { Query } from '@/runtime/types'
import { formatCount } from '@/core/figures/numbers'

/** What a page offers for coins: to claim them there, or to earn them by browsing. */
export interface SidebarCoinTask {
  id: string | number
  key: string
  mode?: 'claim' | 'browse'
  /** Seconds to browse; 20 without it. */
  duration?: number
  /** Only when the page was opened for this task. */
  requireTaskQuery?: boolean
  /** False: not now. */
  visible?: boolean
  rewardText?: string
  rewardPoint?: number | string
}

export const durationOf = (task: SidebarCoinTask): number => task.duration || 20

export const rewardOf = ({ rewardText, rewardPoint }: SidebarCoinTask): string =>
  rewardText || `${formatCount(Number(rewardPoint ?? 20))}金币`

/** By its id where the page's address names one, else by its key. */
export function isOpenedFor({ id, key }: SidebarCoinTask, query: Query): boolean {
  const asked = query.point_task_id || query.task_id
  return asked ? asked === String(id) : !!query.point_task_key && query.point_task_key === key
}

/** As the back end says how far a task is. */
export enum CoinTaskAction { TO_DO = 1, TO_CLAIM = 2 }
