import type { ShallowRef, WatchSource } from 'vue'
import type { OnTask } from '@/core/requests/request'
import { onScopeDispose, shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { debounce } from '@/core/figures/timing'

/** What a card shows of the back end, for `AnswerCard`. */
export interface LatestAnswer<T = unknown> {
  /** Stays while a newer question is under way, and when that fails. */
  answer: Readonly<ShallowRef<T | undefined>>
  /** It belongs to a question that nobody asks any more. */
  outdated: Readonly<ShallowRef<boolean>>
  busy: Readonly<ShallowRef<boolean>>
  /** Why the newest question has no answer. */
  failure: Readonly<ShallowRef<unknown>>
  reload: () => void
}

/**
 * The answer to the newest question: asked at once and whenever one of the sources changes. A newer question ends the
 * requests of the older one, whose late answer counts no more.
 * While something is missing for a question, `ask` returns nothing and is asked again after the next change.
 */
export function useLatestAnswer<T>(
  ask: (onTask: OnTask) => Promise<T> | undefined,
  { on = [], wait = 50 }: { on?: WatchSource[], /** ms in which changes make one question */ wait?: number } = {},
): LatestAnswer<T> {
  const answer = shallowRef<T>()
  const outdated = shallowRef(false)
  const busy = shallowRef(true)
  const failure = shallowRef<unknown>()
  let stop = () => {}
  let isGone = false

  const load = debounce(async () => {
    if (isGone)
      return
    stop()
    let isCurrent = true
    const ends: (() => void)[] = []
    stop = () => {
      isCurrent = false
      ends.forEach(end => end())
    }
    try {
      const asked = ask(task => isCurrent ? ends.push(() => task.abort()) : task.abort())
      if (!asked)
        return
      const given = await asked
      if (!isCurrent)
        return
      answer.value = given
      outdated.value = false
    }
    catch (reason) {
      if (!isCurrent)
        return
      failure.value = reason
    }
    busy.value = false
  }, wait)

  function reload() {
    busy.value = true
    failure.value = undefined
    load()
  }

  reload()
  watch(on, () => {
    outdated.value = true
    reload()
  })
  onAppEvent('userBack', () => void (failure.value !== undefined && reload()))
  onScopeDispose(() => {
    isGone = true
    stop()
  })
  return { answer, outdated, busy, failure, reload }
}
