import { appEvents } from '@/core/events'
import { isUserHere } from '@/core/login/user-bound'
import { createTurns } from '@/core/requests/turns'

export type TaskStatus = 'pending' | 'success' | 'error'
export type Reported<Report> = Omit<Report, 'status'> & { taskId: string, status: TaskStatus }

/** The back end's codes. An unknown code also ends a task, otherwise it would be followed for ever. */
const statuses: Record<number, TaskStatus> = { 0: 'pending', 1: 'pending', 2: 'success' }

const DAY = 24 * 60 * 60 * 1000
/** After a day a task is given up: the back end may have lost it, and its result no longer matters. `began`: ms. */
export const isOutdated = (began: number): boolean => Date.now() - began > DAY

// --- Waiting, until the tasks are forgotten ---------------------------------------------------

/** `begin` gets the function that ends the wait, and returns the one that cleans up. */
function wait(signal: AbortSignal, begin: (end: () => void) => () => void): Promise<void> {
  return new Promise((resolve) => {
    const callOff = begin(end)
    function end() {
      callOff()
      signal.removeEventListener('abort', end)
      resolve()
    }
    signal.addEventListener('abort', end)
  })
}

const sleep = (signal: AbortSignal, ms: number) => wait(signal, (end) => {
  const timer = setTimeout(end, ms)
  return () => clearTimeout(timer)
})
const userKnown = (signal: AbortSignal) => wait(signal, end => appEvents.on('userKnown', end))

/** The most requests at the same time; with more tasks than this, the pauses between requests get longer. */
const FEW = 5
const LONGEST_PAUSE = 30_000

/**
 * Polls the back end until its tasks are finished, with one request at a time for each task.
 * Answers that arrive after `forgetAll` are ignored: `check` and `poll` then resolve to undefined.
 */
export function createTaskFollower<Report extends { status: number }>(ask: (taskId: string) => Promise<Report>) {
  let life = new AbortController()
  /** The user is waiting for a task just started, so its first requests have a queue of their own. */
  const [inTurn, inFirstTurn] = [createTurns(FEW), createTurns(FEW)]
  /** The number of polled tasks. */
  let followed = 0

  async function queryTaskStatus(taskId: string): Promise<Reported<Report>> {
    if (!isUserHere())
      throw new Error('nobody is logged in')
    const report = await ask(taskId)
    return { ...report, taskId, status: statuses[report.status] ?? 'error' }
  }

  return {
    /** Sends a few requests and resolves to the last answer, for tasks that are done in a moment. Rejects as soon as one fails. */
    async check(taskId: string, times: number, gap: number): Promise<Reported<Report> | undefined> {
      const { signal } = life
      const query = () => inFirstTurn(() => queryTaskStatus(taskId))
      let report = await query()
      for (let asked = 1; asked < times && report.status !== 'success' && !signal.aborted; asked++) {
        await sleep(signal, gap)
        if (!signal.aborted)
          report = await query()
      }
      return signal.aborted ? undefined : report
    },

    /** Queues another request about a task with the polling requests, once a user is logged in. */
    async inTurn<T>(ask: () => T | Promise<T>): Promise<T> {
      if (!isUserHere())
        await userKnown(life.signal)
      return inTurn(ask)
    },
    /** The faster queue, for a task just started. */
    inFirstTurn,

    /** Polls until the task is finished or outdated, even when requests fail. The more tasks there are, the longer the pauses. */
    async poll(taskId: string, interval: number, began = Date.now()): Promise<Reported<Report> | undefined> {
      const { signal } = life
      followed++
      try {
        while (!signal.aborted && !isOutdated(began)) {
          if (!isUserHere()) {
            await userKnown(signal)
            continue
          }
          const report = await inTurn(() => signal.aborted ? undefined : queryTaskStatus(taskId)).catch(() => undefined)
          if (signal.aborted)
            return
          if (report && report.status !== 'pending')
            return report
          await sleep(signal, Math.min(interval * Math.max(followed / FEW, 1), LONGEST_PAUSE))
        }
      }
      finally {
        followed--
      }
    },

    forgetAll() {
      life.abort()
      life = new AbortController()
    },
  }
}
