import { shallowReactive, shallowRef } from 'vue'

/** Results of finished tasks that wait until the front page has shown them. */
export function createResultQueue<Result extends { taskId: string }>() {
  const showingTasks = shallowReactive<Result[]>([])
  return {
    showingTasks,
    /** The token of the drawer that shows them, which is the one on the front page. */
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
