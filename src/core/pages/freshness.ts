import type { ShallowRef, WritableComputedRef } from 'vue'
import { computed, onScopeDispose, readonly, shallowRef } from 'vue'
import { onShow, usePage } from '@/runtime/page'
import { todayText } from '../figures/dates'
import { LoginTokenStore } from '../login/login-token'

/*
 * Pages stay open overnight. Use `useToday` for everything that depends on today's date, `untilChosen` for days that the
 * user can change, and `keepFresh` for data that gets old.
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

/** A default such as today or the last month. It changes with the date until the user chooses other days. */
export function untilChosen<Days extends string | readonly string[]>(usual: () => Days): WritableComputedRef<Days> {
  const chosen = shallowRef<Days>()
  return computed({
    get: () => chosen.value ?? usual(),
    set(days) { chosen.value = String(days) === String(usual()) ? undefined : days },
  })
}

/**
 * Whether the user is logged in, updated only when the page is shown. So when the login expires, the page stays as it is
 * until the user returns from the login page.
 */
export function useLoggedIn(): Readonly<ShallowRef<boolean>> {
  const isLoggedIn = shallowRef(LoginTokenStore.getLoginStatus())
  onShow(() => { isLoggedIn.value = LoginTokenStore.getLoginStatus() })
  return readonly(isLoggedIn)
}

/** Reloads when the page is shown and its data is older than a minute. Lists keep the user's position. */
export function keepFresh({ isOlderThan, reload }: { isOlderThan: (ms: number) => boolean, reload: () => unknown }): void {
  onShow(() => {
    if (isOlderThan(MINUTE))
      void reload()
  })
}
