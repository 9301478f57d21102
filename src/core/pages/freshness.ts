import type { ShallowRef } from 'vue'
import { onScopeDispose, readonly, shallowRef } from 'vue'
import { onShow, usePage } from '@/runtime/page'
import { todayText } from '../figures/dates'

/*
Pages stay open for hours, and overnight. What says "today" follows `useToday`; what tells of the present is asked for
again by `keepFresh` as somebody comes back to it.
*/

const SECOND = 1000
const MINUTE = 60 * SECOND

/** The day, by the phone's calendar or another one: it moves on at midnight, while nobody looks at the page as it is shown again. */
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

/** Asks again when the page is shown and the last answer is older than a minute, or than `patience` says. */
export function keepFresh(ask: () => void, patience = (): number => MINUTE): void {
  let askedAt = Date.now()
  onShow(() => {
    if (Date.now() - askedAt <= patience())
      return
    askedAt = Date.now()
    ask()
  })
}

/** The same for a list. Who has read on to further pages finds their place again, but for after a long while. */
export function keepListFresh(list: { pages: readonly unknown[], reload: () => unknown, restart: () => unknown }): void {
  const hasReadOn = () => list.pages.length > 1
  keepFresh(() => hasReadOn() ? list.restart() : list.reload(), () => hasReadOn() ? 15 * MINUTE : MINUTE)
}
