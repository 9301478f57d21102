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

/** The operation of a task; its items and `result_items` use other codes. */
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

/** A task that a screen hands over to this store as soon as the back end has sent its id. */
export interface ShowcaseTaskRequest {
  taskId: string
  /** By default the operation that the back end sends. */
  operation?: ShowcaseTaskOperation
  /** Called once when the task has ended; not after a log-out. */
  successCb?: (result: Report) => unknown
  /** The caller itself shows the result when the task is done at once. */
  hideSuccessTaskDetail?: boolean
  /** Shows the result of a longer task; manual upgrades always show theirs. */
  showResultOnComplete?: boolean
  /** The task retries products that failed because a showcase was full. */
  isCleanRetryTask?: boolean
  /** Used until the back end has counted the products. */
  initialGoodsCount?: number
}
interface ShowcaseTask extends ShowcaseTaskRequest { began: number }

const keptTask: Reader<ShowcaseTask> = record({ ...taskFields, operation: optional(number), showResultOnComplete: flag, isCleanRetryTask: flag, initialGoodsCount: number })
const keptResult: Reader<ShowcaseTaskResult> = record({ ...taskReport, ...resultFields, isCleanRetryTask: flag })

const QUICK_CHECKS = 3
const CHECK_GAP = 1000
const POLL_INTERVAL = 2000

/** Follows the tasks for Douyin showcases to their end, independent of the open page. */
export const useShowcaseTaskStore = defineStore('showcaseTask', () => {
  const pollingTasks = shallowReactive(new Map<string, ShowcaseTask>())
  /** New tasks, which may be done in a moment. */
  const checkingTasks = shallowReactive(new Map<string, ShowcaseTask>())
  const cleanRetryTaskIds = shallowReactive<string[]>([])
  const goods = createPendingGoods()
  const results = createResultQueue<ShowcaseTaskResult>()
  const recommendations = createCommissionRecommendations()
  const counts = createTaskCounts()
  const follower = createTaskFollower((taskId: string) => getStoreTask({ taskId }))
  /** Tasks whose products the user wants to see; the drawer of the front page shows them. */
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

  /** Resolves once the products are counted; `inTurn` queues that request. */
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
   * "hideToast": the task is already done. "showToast": it takes longer or its state is unknown, and the drawer will show
   * the result. Undefined: the task is already followed.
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
      // The task has started: if this request's failure were shown, the user would send it again.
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

  /** Clears everything; later answers are ignored. */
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
    // After a restart the screen that wanted to show the result itself is gone.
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
