import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { onAppEvent } from '@/core/events'
import { isUserHere } from '@/core/login/user-bound'

/** Like `isUserHere`, for screens: guests see nothing of the tasks of the last user, whose login may only have expired. */
export function useUserHere(): Readonly<ShallowRef<boolean>> {
  const isHere = shallowRef(isUserHere())
  onAppEvent('loginTokenCleared', () => isHere.value = false)
  onAppEvent('userKnown', () => isHere.value = true)
  return isHere
}
