import type { ShallowRef, WatchSource } from 'vue'
import type { Recent } from '@/core/requests/recent-results'
import type { OnTask } from '@/core/requests/request'
import { onScopeDispose, shallowRef, watch } from 'vue'
import { debounce } from '@/core/figures/timing'
import { isRecent, recent } from '@/core/requests/recent-results'
import { retryWhenBack } from './network-return'

/** The state of a request, for `AnswerCard`. */
export interface LatestAnswer<T = unknown> {
  /** Keeps the last answer while a newer request is running, and after that one has failed. */
  answer: Readonly<ShallowRef<T | undefined>>
  /** True when a source has changed since the answer was requested. */
  outdated: Readonly<ShallowRef<boolean>>
  busy: Readonly<ShallowRef<boolean>>
  /** The reason why the latest request failed. */
  failure: Readonly<ShallowRef<unknown>>
  reload: () => void
  /** False while loading, always true after a failure. */
  isOlderThan: (ms: number) => boolean
}

/** The same for the page that owns it. */
export interface OwnAnswer<T> extends LatestAnswer<T> {
  /**
   * Call it after an accepted deed, in place of `reload`. `result` makes the known answer the new one. It is also applied
   * to the next answer, which may still be the old one, so twice must come to the same as once. Without `result`, the
   * known answer counts as outdated until the next one.
   */
  changed: (result?: (known: T) => T) => void
}

/**
 * Loads an answer at once and whenever a source changes. A new request cancels the older one. If `ask` returns nothing,
 * it is called again after the next change.
 */
export function useLatestAnswer<T>(
  ask: (onTask: OnTask) => Promise<T> | undefined,
  { on = [], wait = 50 }: { on?: WatchSource[], /** ms in which changes make one question */ wait?: number } = {},
): OwnAnswer<T> {
  const answer = shallowRef<T>()
  const outdated = shallowRef(false)
  const busy = shallowRef(true)
  const failure = shallowRef<unknown>()
  let stop = () => {}
  let isGone = false
  let answeredAt = 0
  /** The results of deeds that the back end's answers may not contain yet. */
  let results: Recent<(known: T) => T>[] = []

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
    results = results.filter(isRecent)
    try {
      const asked = ask(task => isCurrent ? ends.push(() => task.abort()) : task.abort())
      if (!asked)
        return
      const given = await asked
      if (!isCurrent)
        return
      answer.value = results.reduce<T>((known, { result }) => result(known), given)
      results = []
      answeredAt = Date.now()
      outdated.value = false
    }
    catch (reason) {
      if (!isCurrent)
        return
      failure.value = reason ?? new Error('failed')
    }
    busy.value = false
  }, wait)

  function reload() {
    // Its answer would count as the new one.
    stop()
    busy.value = true
    failure.value = undefined
    load()
  }

  reload()
  watch(on, () => {
    outdated.value = true
    results = []
    reload()
  })
  retryWhenBack(() => failure.value, reload)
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
    changed(result) {
      if (result)
        results.push(recent(result))
      if (!result)
        outdated.value = true
      else if (answer.value !== undefined)
        answer.value = result(answer.value)
      reload()
    },
    isOlderThan: ms => !busy.value && (failure.value !== undefined || Date.now() - answeredAt > ms),
  }
}
