import { appEvents } from '@/core/events'
import { isUserHere } from '@/core/login/user-bound'
import { createTurns } from '@/core/requests/turns'

export type TaskStatus = 'pending' | 'success' | 'error'
export type Reported<Report> = Omit<Report, 'status'> & { taskId: string, status: TaskStatus }

/** As the back end numbers them. One that we don't know ends a task too, or it would be followed for ever. */
const statuses: Record<number, TaskStatus> = { 0: 'pending', 1: 'pending', 2: 'success' }

const DAY = 24 * 60 * 60 * 1000
/** After a day the back end has lost a task, or nobody is concerned about it any more. `began`: ms. */
export const isOutdated = (began: number): boolean => Date.now() - began > DAY

// --- Waiting, until the tasks are forgotten ---------------------------------------------------

/** `begin` gets the end of the wait and gives the way to call it off. */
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

/** So many questions at once, however many tasks there are; and so many tasks are asked about without a longer pause. */
const FEW = 5
const LONGEST_PAUSE = 30_000

/**
 * Asks the back end about its tasks until they are finished, with one question at a time for each.
 * An answer that comes after `forgetAll` is nobody's: `check` and `poll` then give nothing.
 */
export function createTaskFollower<Report extends { status: number }>(ask: (taskId: string) => Promise<Report>) {
  let life = new AbortController()
  /** Who has just begun a task waits for it: its first questions don't stand behind those about all others. */
  const [inTurn, inFirstTurn] = [createTurns(FEW), createTurns(FEW)]
  /** Tasks that are polled. */
  let followed = 0

  async function queryTaskStatus(taskId: string): Promise<Reported<Report>> {
    if (!isUserHere())
      throw new Error('nobody is logged in')
    const report = await ask(taskId)
    return { ...report, taskId, status: statuses[report.status] ?? 'error' }
  }

  return {
    /** The last answer to a few questions, for tasks that are done in a moment. Rejects as soon as one fails. */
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

    /** What else is asked about each of the tasks takes its turn with their questions, once somebody is logged in. */
    async inTurn<T>(ask: () => T | Promise<T>): Promise<T> {
      if (!isUserHere())
        await userKnown(life.signal)
      return inTurn(ask)
    },
    /** Before all that, for a task that somebody has just begun. */
    inFirstTurn,

    /** Until the task is finished or outdated, however often a question fails. The more tasks there are, the longer is the pause. */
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
