import type { ShallowRef, WritableComputedRef } from 'vue'
import { computed, onScopeDispose, readonly, shallowRef } from 'vue'
import { onShow, usePage } from '@/runtime/page'
import { todayText } from '../figures/dates'
import { LoginTokenStore } from '../login/login-token'

/*
Pages stay open overnight. Use `useToday` for what says "today", `untilChosen` for days that somebody may change, and
`keepFresh` for data that gets old.
*/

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

/** Days such as today or the last month, by `usual`: they move on with it until somebody chooses others. */
export function untilChosen<Days extends string | readonly string[]>(usual: () => Days): WritableComputedRef<Days> {
  const chosen = shallowRef<Days>()
  return computed({
    get: () => chosen.value ?? usual(),
    set(days) { chosen.value = String(days) === String(usual()) ? undefined : days },
  })
}

/**
 * Whether somebody is logged in, asked again when the page is shown. When the login has expired, the page stays as it is
 * until the person has logged in again, or has come back without.
 */
export function useLoggedIn(): Readonly<ShallowRef<boolean>> {
  const isLoggedIn = shallowRef(LoginTokenStore.getLoginStatus())
  onShow(() => { isLoggedIn.value = LoginTokenStore.getLoginStatus() })
  return readonly(isLoggedIn)
}

/** Asks again when the page is shown and the last answer is older than a minute. Lists keep the user's place. */
export function keepFresh({ isOlderThan, reload }: { isOlderThan: (ms: number) => boolean, reload: () => unknown }): void {
  onShow(() => {
    if (isOlderThan(MINUTE))
      void reload()
  })
}
