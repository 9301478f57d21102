import { watch } from 'vue'
import { storage } from '@/phone/storage'

interface Kept<Task, Result> { at: number, running: Task[], results: Result[] }

/** What is a day old is nobody's concern any more. */
const DAY = 24 * 60 * 60 * 1000

/**
 * The phone may restart the app at any moment: tasks that run, and results that nobody has seen, are there again
 * afterwards. Gives those of the last run.
 */
export function keepTasks<Task, Result>(key: string, current: () => { running: Task[], results: Result[] }): Omit<Kept<Task, Result>, 'at'> {
  const kept = storage.get<Kept<Task, Result>>(key)
  watch(current, ({ running, results }) => {
    if (running.length || results.length)
      storage.set(key, { at: Date.now(), running, results } satisfies Kept<Task, Result>)
    else
      storage.remove(key)
  })
  return kept && Date.now() - kept.at < DAY ? kept : { running: [], results: [] }
}
