/*
 * Adds up products for a float, once for the running tasks and once for those followed while it is
 * visible. `beginGoods` shows the float and enters a task in both maps; `countGoods` replaces its
 * number, and `endGoods` takes it out of the running map only. When no running task is left, a
 * timer empties everything after five minutes, unless another task begins first.
 */
import { computed, shallowReactive, shallowRef } from 'vue'

/** ms that the float stays visible after the last task. */
const FLOAT_STAYS = 300_000
export const MOST_KEPT = 100

const sum = (counts: Map<string, number>) => [...counts.values()].reduce((total, count) => total + count, 0)

/** The number of products in the tasks, for the float. */
export function createPendingGoods() {
  const taskGoodsTotalData = shallowReactive(new Map<string, number>())
  /** Includes finished tasks as long as the float is visible. */
  const taskGoodsTotalDataAll = shallowReactive(new Map<string, number>())
  const task100Ids = shallowReactive<string[]>([])
  const isShowFloat = shallowRef(false)
  let hideTimer: ReturnType<typeof setTimeout> | undefined

  function hideFloat() {
    clearTimeout(hideTimer)
    isShowFloat.value = false
    task100Ids.length = 0
    taskGoodsTotalData.clear()
    taskGoodsTotalDataAll.clear()
  }

  function countGoods(taskId: string, count: number) {
    taskGoodsTotalData.set(taskId, count)
    taskGoodsTotalDataAll.set(taskId, count)
  }

  return {
    task100Ids,
    isShowFloat,
    runningGoods: computed(() => sum(taskGoodsTotalData)),
    allGoods: computed(() => sum(taskGoodsTotalDataAll)),

    countGoods,
    beginGoods(taskId: string, count: number) {
      clearTimeout(hideTimer)
      isShowFloat.value = true
      keepLast(task100Ids, taskId)
      // A map keeps the order of insertion, so its first key is the oldest task. With 100 tasks a
      // new one displaces it, while a known id only gets a new number and needs no room.
      if (!taskGoodsTotalDataAll.has(taskId) && taskGoodsTotalDataAll.size >= MOST_KEPT)
        taskGoodsTotalDataAll.delete(taskGoodsTotalDataAll.keys().next().value!)
      countGoods(taskId, count)
    },
    endGoods(taskId: string) {
      taskGoodsTotalData.delete(taskId)
      if (!taskGoodsTotalData.size)
        hideTimer = setTimeout(hideFloat, FLOAT_STAYS)
    },
    hideFloat,
  }
}

/** Keeps the newest hundred ids. */
export function keepLast(ids: string[], id: string): void {
  if (ids.length >= MOST_KEPT)
    ids.shift()
  ids.push(id)
}
