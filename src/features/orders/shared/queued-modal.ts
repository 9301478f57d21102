import { onScopeDispose, shallowRef, watch } from 'vue'
import { OrderHomeModalQueue } from './order-modals'

/**
 * A popup that takes its turn among those of the orders tab. `check` asks anew whether it is due; whatever comes of
 * that, and however the popup goes, the queue goes on.
 */
export function useQueuedModal(key: string, isDue: () => boolean | Promise<boolean>) {
  const shown = shallowRef(false)
  const turn = OrderHomeModalQueue.listenModalBykey(key)
  let latest = 0
  // One that went with its platform has let the queue go on; this one is asked anew.
  OrderHomeModalQueue.makeDueAgain(key)

  async function check(): Promise<void> {
    const mine = ++latest
    const due = await Promise.resolve().then(isDue).catch(() => false)
    if (mine !== latest || shown.value)
      return
    if (due)
      turn.ready(() => { shown.value = true })
    else
      turn.closed()
  }

  watch(shown, isShown => isShown || turn.closed())
  onScopeDispose(() => {
    latest++
    turn.closed()
  })

  return { shown, check }
}
