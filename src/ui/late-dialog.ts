import { shallowRef } from 'vue'

/**
 * A dialog whose code is fetched when it is first opened; that opening waits for it.
 * `<Sheet v-if="isWanted" :ref="attach" />`
 */
export function useLateDialog<Args extends unknown[] = []>() {
  interface Dialog { open: (...args: Args) => unknown }
  const isWanted = shallowRef(false)
  let dialog: Dialog | null = null
  let pending: Args | undefined

  return {
    isWanted,
    /** Vue hands over any component, and null when it goes. */
    attach(found: unknown): void {
      dialog = found as Dialog | null
      if (!dialog || !pending)
        return
      const args = pending
      pending = undefined
      dialog.open(...args)
    },
    open(...args: Args): void {
      isWanted.value = true
      if (dialog)
        dialog.open(...args)
      else
        pending = args
    },
  }
}
