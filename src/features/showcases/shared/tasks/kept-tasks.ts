import type { TaskStatus } from './task-follower'
import type { Reader } from '@/core/requests/answer'
import { watch } from 'vue'
import { amount, fields, listOf, neededText } from '@/core/requests/answer'
import { recall } from '@/core/requests/recall'
import { storage } from '@/phone/storage'
import { isOutdated } from './task-follower'

/** The stored fields that tasks and results share. */
export const taskFields = {
  taskId: neededText,
  /** ms */
  began: amount,
}
export const resultFields = { ...taskFields, status: (value: unknown): TaskStatus => value === 'error' ? 'error' : 'success' }

interface Kept<Task, Result> { running: Task[], results: Result[] }

/**
 * The phone may restart the app at any moment, so running tasks and unseen results are stored. Returns those of the
 * last run.
 */
export function keepTasks<Task extends { began: number }, Result extends { began: number }>(
  key: string,
  [readTask, readResult]: [Reader<Task>, Reader<Result>],
  current: () => Kept<Task, Result>,
): Kept<Task, Result> {
  const kept = recall(key, (value) => {
    const { at, running, results } = fields(value)
    // Earlier versions stored one time for all rows.
    const recent = <Row extends { began: number }>(rows: unknown, read: Reader<Row>) =>
      listOf(row => read({ began: at, ...fields(row) }))(rows).filter(({ began }) => !isOutdated(began))
    return { running: recent(running, readTask), results: recent(results, readResult) }
  })
  watch(current, ({ running, results }) => {
    if (running.length || results.length)
      storage.set(key, { running, results })
    else
      storage.remove(key)
  })
  return kept ?? { running: [], results: [] }
}
