import { shallowReactive } from 'vue'

/** What became of finished tasks, waiting until the page in front has shown it. */
export function createResultQueue<Result extends { taskId: string }>() {
  const showingTasks = shallowReactive<Result[]>([])
  return {
    showingTasks,
    queueResult(result: Result) {
      if (!showingTasks.some(({ taskId }) => taskId === result.taskId))
        showingTasks.push(result)
    },
    /** Whoever shows it drops it when it is closed. */
    dropResult(result: Result) {
      const place = showingTasks.indexOf(result)
      if (place >= 0)
        showingTasks.splice(place, 1)
    },
  }
}
