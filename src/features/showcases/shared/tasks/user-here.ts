import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { onAppEvent } from '@/core/events'
import { isUserHere } from '@/core/login/user-bound'

/** A reactive `isUserHere`: guests must not see the tasks of the last user, which are kept when a login has only expired. */
export function useUserHere(): Readonly<ShallowRef<boolean>> {
  const isHere = shallowRef(isUserHere())
  onAppEvent('loginTokenCleared', () => isHere.value = false)
  onAppEvent('userKnown', () => isHere.value = true)
  return isHere
}
