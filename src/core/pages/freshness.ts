import type { ShallowRef } from 'vue'
import { onScopeDispose, readonly, shallowRef } from 'vue'
import { onShow, usePage } from '@/runtime/page'
import { todayText } from '../figures/dates'

/* Pages stay open overnight. Use `useToday` for what says "today", and `keepFresh` for data that gets old. */

const SECOND = 1000
const MINUTE = 60 * SECOND

/** Today's date. Changes at midnight, or when a hidden page is shown again. */
export function useToday(dayOf: () => string = todayText): Readonly<ShallowRef<string>> {
  const page = usePage()
  const today = shallowRef(dayOf())
  const look = () => {
    if (page.visible)
      today.value = dayOf()
  }
  onShow(look)
  // A timer set for midnight would stand still while the phone sleeps.
  const clock = setInterval(look, SECOND)
  onScopeDispose(() => clearInterval(clock))
  return readonly(today)
}

/** Asks again when the page is shown and the last answer is older than a minute. Lists keep the user's place. */
export function keepFresh({ isOlderThan, reload }: { isOlderThan: (ms: number) => boolean, reload: () => unknown }): void {
  onShow(() => {
    if (isOlderThan(MINUTE))
      void reload()
  })
}
