import type { Reported } from '@/features/showcases/shared/tasks/task-follower'
import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import { endWithUser } from '@/core/login/user-bound'
import { keepTasks } from '@/features/showcases/shared/tasks/kept-tasks'
import { createResultQueue } from '@/features/showcases/shared/tasks/result-queue'
import { createTaskFollower } from '@/features/showcases/shared/tasks/task-follower'
import { SHOWCASE_WX_TASKS } from '@/features/showcases/shared/tasks/work-keys'
import { callAll } from '@/runtime/bus'
import { getProductWindowTaskResult } from '@/trade/showcases/product-window'

export type ShowcaseWxTaskResult = Reported<Awaited<ReturnType<typeof getProductWindowTaskResult>>>

export interface ShowcaseWxTask {
  taskId: string
  successCb?: (result: ShowcaseWxTaskResult) => unknown
}

const POLL_INTERVAL = 5000

/** Follows what happens to the product windows of WeChat Channels; every result is shown. */
export const useShowcaseWxTaskStore = defineStore('showcaseWxTask', () => {
  const pollingTasks = shallowReactive(new Map<string, ShowcaseWxTask>())
  const results = createResultQueue<ShowcaseWxTaskResult>()
  const follower = createTaskFollower((taskId: string) => getProductWindowTaskResult({ taskId }))

  async function poll(task: ShowcaseWxTask) {
    const report = await follower.poll(task.taskId, POLL_INTERVAL)
    if (!report)
      return
    if (report.status === 'success' && task.successCb)
      callAll([task.successCb], report)
    pollingTasks.delete(task.taskId)
    results.queueResult(report)
  }

  function createTask(task: ShowcaseWxTask) {
    if (pollingTasks.has(task.taskId))
      return
    pollingTasks.set(task.taskId, task)
    void poll(task)
  }

  const kept = keepTasks(SHOWCASE_WX_TASKS, () => ({ running: [...pollingTasks.values()], results: [...results.showingTasks] }))
  results.showingTasks.push(...kept.results)
  kept.running.forEach(createTask)

  return {
    pollingTasks,
    ...results,
    createTask,
    destroy() {
      follower.forgetAll()
      pollingTasks.clear()
      results.showingTasks.length = 0
    },
  }
})

endWithUser(() => useShowcaseWxTaskStore().destroy())
