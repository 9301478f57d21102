import { shallowReactive, shallowRef } from 'vue'

/** What became of finished tasks, waiting until the page in front has shown it. */
export function createResultQueue<Result extends { taskId: string }>() {
  const showingTasks = shallowReactive<Result[]>([])
  return {
    showingTasks,
    /** The token of the drawer that shows them: that of the page in front. */
    activePage: shallowRef(''),
    queueResult(result: Result) {
      if (!showingTasks.some(({ taskId }) => taskId === result.taskId))
        showingTasks.push(result)
    },
    dropResult(result: Result) {
      const place = showingTasks.indexOf(result)
      if (place >= 0)
        showingTasks.splice(place, 1)
    },
  }
}

export type ResultQueue<Result extends { taskId: string }> = Pick<ReturnType<typeof createResultQueue<Result>>, 'showingTasks' | 'dropResult'> & { activePage: string }
