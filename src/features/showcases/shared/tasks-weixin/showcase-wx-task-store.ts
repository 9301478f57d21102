/*
 * Polls each task until it ends, then moves it from `pollingTasks` to the queue of results to be
 * shown. Running tasks and unseen results are saved through `keepTasks` and picked up again when
 * the store is created. The end of the user's session calls `destroy`, which stops the polling and
 * empties both.
 */
import type { Reported } from '@/features/showcases/shared/tasks/task-follower'
import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import { endWithUser } from '@/core/login/user-bound'
import { record } from '@/core/requests/answer'
import { keepTasks, resultFields, taskFields } from '@/features/showcases/shared/tasks/kept-tasks'
import { createResultQueue } from '@/features/showcases/shared/tasks/result-queue'
import { createTaskFollower } from '@/features/showcases/shared/tasks/task-follower'
import { SHOWCASE_WX_TASKS } from '@/features/showcases/shared/tasks/work-keys'
import { callAll } from '@/runtime/bus'
import { getProductWindowTaskResult, windowTaskReport } from '@/trade/showcases/product-window'

type Report = Reported<Awaited<ReturnType<typeof getProductWindowTaskResult>>>
export interface ShowcaseWxTaskResult extends Report { began: number }

export interface ShowcaseWxTask {
  taskId: string
  successCb?: (result: Report) => unknown
}
interface FollowedTask extends ShowcaseWxTask { began: number }

const POLL_INTERVAL = 5000

/** Follows the tasks for the product windows of WeChat Channels; every result is shown. */
export const useShowcaseWxTaskStore = defineStore('showcaseWxTask', () => {
  const pollingTasks = shallowReactive(new Map<string, FollowedTask>())
  const results = createResultQueue<ShowcaseWxTaskResult>()
  const follower = createTaskFollower((taskId: string) => getProductWindowTaskResult({ taskId }))

  // Passes the start time on, so a restored task keeps its original `began` instead of starting
  // afresh.
  async function poll(task: FollowedTask) {
    const report = await follower.poll(task.taskId, POLL_INTERVAL, task.began)
    // Compares the object and not just the id: after `destroy`, or when the same id is followed
    // anew, an old poll must neither call back nor remove the newer entry.
    if (pollingTasks.get(task.taskId) !== task)
      return
    if (report?.status === 'success' && task.successCb)
      callAll([task.successCb], report)
    // Also done without a report, so a task whose polling was given up doesn't stay listed as
    // running.
    pollingTasks.delete(task.taskId)
    if (report)
      results.queueResult({ ...report, began: task.began })
  }

  function follow(task: FollowedTask) {
    // The entry must be in the map before the poll ends, or the check in `poll` would discard the
    // result.
    pollingTasks.set(task.taskId, task)
    void poll(task)
  }

  function createTask(task: ShowcaseWxTask) {
    if (!pollingTasks.has(task.taskId))
      follow({ ...task, began: Date.now() })
  }

  const kept = keepTasks(SHOWCASE_WX_TASKS, [record(taskFields), record({ ...windowTaskReport, ...resultFields })], () => ({ running: [...pollingTasks.values()], results: [...results.showingTasks] }))
  // Unseen results go back into the queue before the restored tasks can add new ones.
  results.showingTasks.push(...kept.results)
  kept.running.forEach(follow)

  return {
    pollingTasks,
    ...results,
    createTask,
    destroy() {
      follower.forgetAll()
      pollingTasks.clear()
      // Emptied in place, because the same array is handed out by the store and read by
      // `keepTasks`.
      results.showingTasks.length = 0
    },
  }
})

endWithUser(() => useShowcaseWxTaskStore().destroy())
