import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'

type Guarded<Args extends unknown[]> = ((...args: Args) => Promise<void>) & { busy: Readonly<ShallowRef<boolean>> }

/** One run at a time: a call while another is under way does nothing. Screens disable the button while `busy`. */
export function guarded<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>): Guarded<Args> {
  const busy = shallowRef(false)
  const run = async (...args: Args) => {
    if (busy.value)
      return
    busy.value = true
    try {
      await action(...args)
    }
    finally {
      busy.value = false
    }
  }
  return Object.assign(run, { busy })
}
