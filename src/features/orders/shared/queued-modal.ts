import { onScopeDispose, shallowRef, watch } from 'vue'
import { OrderHomeModalQueue } from './order-modals'

/**
 * A popup in the queue of the orders tab. `check` asks again whether it is due. The queue continues when it isn't,
 * when the check fails, and when the popup closes or is removed.
 */
export function useQueuedModal(key: string, isDue: () => boolean | Promise<boolean>) {
  const shown = shallowRef(false)
  const turn = OrderHomeModalQueue.listenModalBykey(key)
  let latest = 0
  // An earlier instance may have left the queue when the platform changed, so this one joins it again.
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
