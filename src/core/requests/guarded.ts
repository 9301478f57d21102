import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { markTapped } from '@/runtime/taps'

type Guarded<Args extends unknown[]> = ((...args: Args) => Promise<void>) & { busy: Readonly<ShallowRef<boolean>> }

/**
 * Allows one run at a time: further calls do nothing until it has ended. The tapped control shows that it is working;
 * screens disable it while `busy`.
 */
export function guarded<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>): Guarded<Args> {
  const busy = shallowRef(false)
  const run = async (...args: Args) => {
    if (busy.value)
      return
    busy.value = true
    const settle = markTapped()
    try {
      await action(...args)
    }
    finally {
      busy.value = false
      settle()
    }
  }
  return Object.assign(run, { busy })
}
