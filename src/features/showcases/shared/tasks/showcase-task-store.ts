import type { Reported } from './task-follower'
import type { Reader } from '@/core/requests/answer'
import { defineStore } from 'pinia'
import { shallowReactive, shallowRef } from 'vue'
import { endWithUser, isUserHere } from '@/core/login/user-bound'
import { flag, number, optional, record } from '@/core/requests/answer'
import { createCommissionRecommendations } from '@/features/showcases/shared/upgrades/commission-recommendation'
import { callAll } from '@/runtime/bus'
import { getStoreTask, taskReport } from '@/trade/showcases/showcase'
import { getOperationGoodsCount } from './api'
import { keepTasks, resultFields, taskFields } from './kept-tasks'
import { createPendingGoods, keepLast } from './pending-goods'
import { createResultQueue } from './result-queue'
import { createTaskCounts } from './task-counts'
import { createTaskFollower } from './task-follower'
import { SHOWCASE_TASKS } from './work-keys'

/** What a task does; its items and `result_items` have scales of their own. */
export enum ShowcaseTaskOperation {
  ADD = 1,
  AUTO_UPGRADE = 2,
  MANUAL_UPGRADE = 3,
  PIN = 4,
  REMOVE = 5,
  HIDE = 6,
  ADD_TO_CART = 7,
}

type Report = Reported<Awaited<ReturnType<typeof getStoreTask>>>

export interface ShowcaseTaskResult extends Report { isCleanRetryTask: boolean, began: number }

/** What a screen hands over once the back end has given it a task id; it may forget the task then. */
export interface ShowcaseTaskRequest {
  taskId: string
  /** By default what the back end calls it. */
  operation?: ShowcaseTaskOperation
  /** Hears once how the task ended; not when its user has gone. */
  successCb?: (result: Report) => unknown
  /** The caller shows the result of a task that is done at once. */
  hideSuccessTaskDetail?: boolean
  /** Results of tasks that take longer are shown after manual upgrades; after others only with this. */
  showResultOnComplete?: boolean
  /** Tries again what failed in a full showcase. */
  isCleanRetryTask?: boolean
  /** Until the back end has counted. */
  initialGoodsCount?: number
}
interface ShowcaseTask extends ShowcaseTaskRequest { began: number }

const keptTask: Reader<ShowcaseTask> = record({ ...taskFields, operation: optional(number), showResultOnComplete: flag, isCleanRetryTask: flag, initialGoodsCount: number })
const keptResult: Reader<ShowcaseTaskResult> = record({ ...taskReport, ...resultFields, isCleanRetryTask: flag })

const QUICK_CHECKS = 3
const CHECK_GAP = 1000
const POLL_INTERVAL = 2000

/** Follows the operations on Douyin showcases to their end, whatever page is in front. */
export const useShowcaseTaskStore = defineStore('showcaseTask', () => {
  const pollingTasks = shallowReactive(new Map<string, ShowcaseTask>())
  /** Those that may be done in a moment. */
  const checkingTasks = shallowReactive(new Map<string, ShowcaseTask>())
  const cleanRetryTaskIds = shallowReactive<string[]>([])
  const goods = createPendingGoods()
  const results = createResultQueue<ShowcaseTaskResult>()
  const recommendations = createCommissionRecommendations()
  const counts = createTaskCounts()
  const follower = createTaskFollower((taskId: string) => getStoreTask({ taskId }))
  /** Tasks whose goods somebody wants to see; the drawer of the page in front shows them. */
  const wantedDetails = shallowRef<string[]>()

  function finish({ operation, successCb, isCleanRetryTask = false, began }: ShowcaseTask, report: Report, isShown: boolean) {
    if (successCb)
      callAll([successCb], report)
    if (isShown)
      results.queueResult({ ...report, operation: operation ?? report.operation, isCleanRetryTask, began })
  }

  async function poll(task: ShowcaseTask) {
    const { taskId, operation, showResultOnComplete = false } = task
    const report = await follower.poll(taskId, POLL_INTERVAL, task.began)
    if (pollingTasks.get(taskId) !== task)
      return
    if (report)
      finish(task, report, showResultOnComplete || Number(operation ?? report.operation) === ShowcaseTaskOperation.MANUAL_UPGRADE)
    pollingTasks.delete(taskId)
    goods.endGoods(taskId)
  }

  /** Resolves once the goods are counted; `inTurn`: when that is asked. */
  async function follow(task: ShowcaseTask, inTurn = follower.inTurn) {
    const { taskId, initialGoodsCount } = task
    pollingTasks.set(taskId, task)
    goods.beginGoods(taskId, Math.max(Number(initialGoodsCount) || 0, 0))
    void poll(task)
    const isFollowed = () => pollingTasks.get(taskId) === task
    const answer = await inTurn(() => isFollowed() && isUserHere() ? getOperationGoodsCount({ task_id: taskId }) : undefined).catch(() => undefined)
    const count = answer?.count
    if (count !== undefined && Number.isFinite(count) && isFollowed())
      goods.countGoods(taskId, count)
  }

  /**
   * "hideToast": done already. "showToast": it takes longer, or nobody can say how it stands, and the drawer will tell.
   * Nothing: it is followed already.
   */
  async function createTask(request: ShowcaseTaskRequest): Promise<{ type: 'hideToast' | 'showToast' } | undefined> {
    const { taskId, operation, isCleanRetryTask = false, hideSuccessTaskDetail = false } = request
    if (pollingTasks.has(taskId) || (isCleanRetryTask && cleanRetryTaskIds.includes(taskId)))
      return
    const task = { ...request, began: Date.now() }
    if (isCleanRetryTask) {
      keepLast(cleanRetryTaskIds, taskId)
    }
    else {
      if (Number(operation) === ShowcaseTaskOperation.MANUAL_UPGRADE)
        recommendations.registerManualCommissionTask(taskId)
      checkingTasks.set(taskId, task)
      // The back end has begun: whoever heard of a failure now would send it again.
      const report = await follower.check(taskId, QUICK_CHECKS, CHECK_GAP).catch(() => ({ status: 'pending' as const }))
      checkingTasks.delete(taskId)
      if (!report || pollingTasks.has(taskId))
        return
      if (report.status === 'success') {
        finish(task, report, !hideSuccessTaskDetail)
        return { type: 'hideToast' }
      }
    }
    await follow(task, follower.inFirstTurn)
    return { type: 'showToast' }
  }

  /** Nothing of it stays, and what is still on its way changes nothing. */
  function destroy() {
    follower.forgetAll()
    checkingTasks.clear()
    pollingTasks.clear()
    cleanRetryTaskIds.length = 0
    results.showingTasks.length = 0
    goods.hideFloat()
    counts.forgetCounts()
    recommendations.clearManualCommissionRecommendation()
  }

  const kept = keepTasks(SHOWCASE_TASKS, [keptTask, keptResult], () => ({
    // Whoever wanted to show the result themselves is gone after a restart.
    running: [...[...checkingTasks.values()].map(task => ({ ...task, showResultOnComplete: true })), ...pollingTasks.values()],
    results: [...results.showingTasks],
  }))
  results.showingTasks.push(...kept.results)
  for (const task of kept.running)
    void follow(task)

  return {
    pollingTasks,
    cleanRetryTaskIds,
    ...goods,
    ...results,
    ...recommendations,
    ...counts,
    wantedDetails,
    createTask,
    destroy,
  }
})

endWithUser(() => useShowcaseTaskStore().destroy())
