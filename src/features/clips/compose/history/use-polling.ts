import { watch } from 'vue'
import { usePage } from '@/runtime/page'

const EVERY = 3000

/**
 * Asks at once and then every three seconds, as long as the page is visible and something is waited for. Returns a
 * function that asks immediately, unless a request is running.
 */
export function usePolling(isWaiting: () => boolean, ask: () => Promise<unknown>): () => Promise<void> {
  const page = usePage()
  let isAsking = false

  async function tick() {
    if (isAsking)
      return
    isAsking = true
    // A failed request doesn't matter: the next one follows soon.
    await ask().catch(() => {})
    isAsking = false
  }

  watch(() => page.visible && isWaiting(), (isWanted, _, onCleanup) => {
    if (!isWanted)
      return
    void tick()
    const timer = setInterval(tick, EVERY)
    onCleanup(() => clearInterval(timer))
  }, { immediate: true })

  return tick
}
