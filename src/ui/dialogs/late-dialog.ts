import { nextTick, shallowRef } from 'vue'

/** Loads a dialog's code when it is first opened, then opens it. */
export function useLateDialog<Args extends unknown[] = []>() {
  interface Dialog { open: (...args: Args) => unknown }
  const isWanted = shallowRef(false)
  let dialog: Dialog | null = null
  let pending: Args | undefined

  async function openPending() {
    // Vue passes the component before that one's own refs are set.
    await nextTick()
    if (!dialog || !pending)
      return
    const args = pending
    pending = undefined
    dialog.open(...args)
  }

  return {
    isWanted,
    /** A template ref: Vue passes the component, or null when it is removed. */
    attach(found: unknown): void {
      dialog = found as Dialog | null
      if (pending)
        void openPending()
    },
    open(...args: Args): void {
      isWanted.value = true
      pending = args
      void openPending()
    },
  }
}
