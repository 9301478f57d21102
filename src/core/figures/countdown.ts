/*
 * Counts down against a fixed end time, so late or skipped ticks don't add up.
 */
import type { ShallowRef } from 'vue'
import { onScopeDispose, shallowRef } from 'vue'

/** Seconds that run down to 0, also while the page is hidden. */
export function useCountdown(): { left: Readonly<ShallowRef<number>>, start: (seconds: number) => void } {
  const left = shallowRef(0)
  let timer: ReturnType<typeof setInterval> | undefined
  onScopeDispose(() => clearInterval(timer))
  return {
    left,
    start(seconds) {
      const end = Date.now() + seconds * 1000
      // A second start replaces the first; otherwise two intervals would write to `left`.
      clearInterval(timer)
      left.value = seconds
      timer = setInterval(() => {
        // Ticks come slightly late: with 8,997 ms left, rounding gives 9, where cutting off would
        // skip to 8.
        left.value = Math.max(Math.round((end - Date.now()) / 1000), 0)
        if (!left.value)
          clearInterval(timer)
      }, 1000)
    },
  }
}
