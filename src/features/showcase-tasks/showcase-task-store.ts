import type { Reported } from './task-follower'
import { defineStore } from 'pinia'
import { shallowReactive, watch } from 'vue'
import { getStoreTask } from '@/core/api/showcase'
import { forgetWithUser } from '@/core/user-bound'
import { storage } from '@/phone/storage'
import { callAll } from '@/runtime/bus'
import { getOperationGoodsCount } from './api'
import { createCommissionRecommendations } from './commission-recommendation'
import { createPendingGoods, keepLast } from './pending-goods'
import { createResultQueue } from './result-queue'
import { createTaskCounts } from './task-counts'
import { createTaskFollower } from './task-follower'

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

export interface ShowcaseTaskResult extends Report { isCleanRetryTask: boolean }

/** What a screen hands over once the back end has given it a task id; it may forget the task then. */
export interface ShowcaseTaskRequest {
  taskId: string
  /** By default what the back end calls it. */
  operation?: ShowcaseTaskOperation
  /** Hears once how the task ended. */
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

export interface ShowcaseTask extends ShowcaseTaskRequest { startedAt: number }

const QUICK_CHECKS = 3
const CHECK_GAP = 1000
const POLL_INTERVAL = 2000

/** The phone may restart the app while tasks run; a task that is a day old is no longer anybody's concern. */
const runningKey = 'showcase-tasks-running'
const DAY = 24 * 60 * 60 * 1000

/** Follows the operations on Douyin showcases to their end, whatever page is in front. */
export const useShowcaseTaskStore = defineStore('showcaseTask', () => {
  const pollingTasks = shallowReactive(new Map<string, ShowcaseTask>())
  const cleanRetryTaskIds = shallowReactive<string[]>([])
  const goods = createPendingGoods()
  const results = createResultQueue<ShowcaseTaskResult>()
  const recommendations = createCommissionRecommendations()
  const follower = createTaskFollower((taskId: string) => getStoreTask({ taskId }))

  function finish({ operation, successCb, isCleanRetryTask = false }: ShowcaseTaskRequest, report: Report, isShown: boolean) {
    if (report.status === 'success' && successCb)
      callAll([successCb], report)
    if (isShown)
      results.queueResult({ ...report, operation: operation ?? report.operation, isCleanRetryTask })
  }

  watch(() => [...pollingTasks.values()], running => running.length ? storage.set(runningKey, running) : storage.remove(runningKey))

  async function poll(task: ShowcaseTask) {
    const { taskId, operation, showResultOnComplete = false } = task
    const report = await follower.poll(taskId, POLL_INTERVAL)
    if (!report)
      return
    finish(task, report, showResultOnComplete || Number(operation ?? report.operation) === ShowcaseTaskOperation.MANUAL_UPGRADE)
    pollingTasks.delete(taskId)
    goods.endGoods(taskId)
  }

  /** Resolves once the goods are counted. */
  async function follow(task: ShowcaseTask) {
    const { taskId, initialGoodsCount } = task
    pollingTasks.set(taskId, task)
    goods.beginGoods(taskId, Math.max(Number(initialGoodsCount) || 0, 0))
    void poll(task)
    const answer = await getOperationGoodsCount({ task_id: taskId }).catch(() => undefined)
    if (answer && pollingTasks.get(taskId) === task)
      goods.countGoods(taskId, answer.count)
  }

  /**
   * "hideToast": done already. "showToast": it takes longer, and the drawer will tell. Nothing: it is followed already.
   * Rejects when the back end can't say how the task stands.
   */
  async function createTask(task: ShowcaseTaskRequest): Promise<{ type: 'hideToast' | 'showToast' } | undefined> {
    const { taskId, operation, isCleanRetryTask = false, hideSuccessTaskDetail = false } = task
    if (pollingTasks.has(taskId) || (isCleanRetryTask && cleanRetryTaskIds.includes(taskId)))
      return
    if (isCleanRetryTask) {
      keepLast(cleanRetryTaskIds, taskId)
    }
    else {
      if (Number(operation) === ShowcaseTaskOperation.MANUAL_UPGRADE)
        recommendations.registerManualCommissionTask(taskId)
      const report = await follower.check(taskId, QUICK_CHECKS, CHECK_GAP)
      if (!report || pollingTasks.has(taskId))
        return
      if (report.status === 'success') {
        finish(task, report, !hideSuccessTaskDetail)
        return { type: 'hideToast' }
      }
    }
    await follow({ ...task, startedAt: Date.now() })
    return { type: 'showToast' }
  }

  /** Nothing of it stays, and what is still on its way changes nothing. */
  function destroy() {
    follower.forgetAll()
    pollingTasks.clear()
    cleanRetryTaskIds.length = 0
    results.showingTasks.length = 0
    goods.hideFloat()
    recommendations.clearManualCommissionRecommendation()
  }

  for (const task of storage.get<ShowcaseTask[]>(runningKey) ?? []) {
    if (Date.now() - task.startedAt < DAY)
      void follow(task)
  }

  return {
    pollingTasks,
    cleanRetryTaskIds,
    ...goods,
    ...results,
    ...recommendations,
    ...createTaskCounts(),
    createTask,
    destroy,
  }
})

forgetWithUser(() => useShowcaseTaskStore().destroy())
