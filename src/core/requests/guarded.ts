import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { hideOldToast, toastNumber } from '@/runtime/feedback'
import { markTapped } from '@/runtime/taps'

type Guarded<Args extends unknown[]> = ((...args: Args) => Promise<void>) & { busy: Readonly<ShallowRef<boolean>> }

/**
 * Allows one run at a time: further calls do nothing until it has ended. The tapped control shows that it is working;
 * screens disable it while `busy`. With `keyOf`, one run at a time for each key: a row's request doesn't stop the taps on
 * other rows.
 */
export function guarded<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>, keyOf: (...args: Args) => unknown = () => ''): Guarded<Args> {
  const running = new Set<unknown>()
  const busy = shallowRef(false)
  /** The last toast of the previous run. It would contradict a second try that succeeds. */
  let oldToast = -1
  const run = async (...args: Args) => {
    const key = keyOf(...args)
    if (running.has(key))
      return
    running.add(key)
    busy.value = true
    const settle = markTapped()
    hideOldToast(oldToast)
    const before = toastNumber.value
    try {
      await action(...args)
    }
    finally {
      oldToast = toastNumber.value === before ? -1 : toastNumber.value
      running.delete(key)
      busy.value = running.size > 0
      settle()
    }
  }
  return Object.assign(run, { busy })
}
