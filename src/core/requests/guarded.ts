import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { markTapped } from '@/runtime/taps'

type Guarded<Args extends unknown[]> = ((...args: Args) => Promise<void>) & { busy: Readonly<ShallowRef<boolean>> }

/**
 * One run at a time: a call while another is under way does nothing. The control that was tapped shows that it was heard;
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
