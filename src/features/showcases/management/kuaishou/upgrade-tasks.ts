import type { ShelfTaskProgress } from './shelf'
import { computed, onScopeDispose, shallowRef } from 'vue'
import { debounce } from '@/core/figures/timing'
import { createTaskFollower } from '@/features/showcases/shared/tasks/task-follower'
import { getKsPickResult } from '@/trade/goods/kuaishou-goods'
import { fetchKsPickResultBatch } from './api'
import { shelfProgress } from './shelf'

const DONE = 2
const POLL_GAP = 1500
const SHOWN_AFTERWARDS = 120_000

/**
 * Follows commission upgrades while their screen is open. An upgrade that starts while others are running joins
 * them, and they are shown as one. `onDone` is called when all have ended.
 */
export function useUpgradeTasks(onDone: () => unknown) {
  const taskIds = shallowRef<string[]>([])
  const running = shallowRef<string[]>([])
  const progress = shallowRef<ShelfTaskProgress>(shelfProgress({}))
  const isShown = shallowRef(false)
  const isRunning = computed(() => running.value.length > 0)

  const follower = createTaskFollower(async () => {
    const [asked, pending] = [taskIds.value, running.value]
    const [all, ...results] = await Promise.all([fetchKsPickResultBatch(asked), ...pending.map(task_id => getKsPickResult({ task_id }))])
    // Another task may have joined meanwhile.
    if (asked === taskIds.value) {
      progress.value = all
      running.value = pending.filter((_, index) => results[index]!.status !== DONE)
    }
    return { status: running.value.length ? 1 : DONE }
  })
  onScopeDispose(follower.forgetAll)

  /** The result stays visible for a while after the end, or after the user last opened it. */
  const hideLater = debounce(() => { isShown.value = isRunning.value }, SHOWN_AFTERWARDS)

  async function follow(taskId: string) {
    follower.forgetAll()
    if (!isRunning.value) {
      taskIds.value = []
      progress.value = shelfProgress({})
    }
    taskIds.value = [...new Set([...taskIds.value, taskId])]
    running.value = [...new Set([...running.value, taskId])]
    isShown.value = true
    if (!await follower.poll(taskId, POLL_GAP))
      return
    hideLater()
    onDone()
  }

  return { taskIds, progress, isRunning, isShown, hideLater, follow }
}
