import type { ShallowRef, WatchSource } from 'vue'
import type { OnTask } from '@/core/requests/request'
import { onScopeDispose, shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { debounce } from '@/core/figures/timing'
import { isLostOnTheWay, networkReturns } from './network-return'

/** What a card shows of the back end, for `AnswerCard`. */
export interface LatestAnswer<T = unknown> {
  /** Stays while a newer question is under way, and when that fails. */
  answer: Readonly<ShallowRef<T | undefined>>
  /** A source has changed since, so it answers an old question. */
  outdated: Readonly<ShallowRef<boolean>>
  busy: Readonly<ShallowRef<boolean>>
  /** Why the newest question has no answer. */
  failure: Readonly<ShallowRef<unknown>>
  reload: () => void
  /** False while it is asked for. What couldn't be had is older than anything. */
  isOlderThan: (ms: number) => boolean
}

/**
 * Loads an answer at once and whenever a source changes. A new request ends the older one, whose answer is ignored. If
 * `ask` returns nothing, it is called again after the next change.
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
  let answeredAt = 0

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
      answeredAt = Date.now()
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
  watch(networkReturns, () => void (isLostOnTheWay(failure.value) && reload()))
  onScopeDispose(() => {
    isGone = true
    stop()
  })
  return {
    answer,
    outdated,
    busy,
    failure,
    reload,
    isOlderThan: ms => !busy.value && (failure.value !== undefined || Date.now() - answeredAt > ms),
  }
}
