import type { Ref } from 'vue'
import { storage } from '@/phone/storage'
import { onHide, onShow, usePage } from '@/runtime/page'
import { LoginTokenStore } from './login-token'

/** True when both have the same types, at every level. */
const isLike = (kept: unknown, present: unknown): boolean => typeof kept === typeof present
  && (typeof present !== 'object' || (!!kept && Object.entries(present ?? {}).every(([name, value]) => isLike((kept as Record<string, unknown>)[name], value))))

/**
 * Keeps what a guest has typed, and restores it when the page opens again after the login, at the same address. What a
 * logged-in user types is never stored. `name` is part of the storage key.
 */
export function keepTypedForLogin<Typed>(name: string, typed: Ref<Typed>): void {
  const { fullPath } = usePage()
  const isGuests = !LoginTokenStore.getLoginStatus()
  const key = `${name}-last-input`
  const kept = storage.get<{ page?: string, typed?: Typed }>(key)
  // Damaged notes would break the page.
  if (kept?.page === fullPath && isLike(kept.typed, typed.value))
    typed.value = kept.typed as Typed
  onHide(() => {
    if (isGuests)
      storage.set(key, { page: fullPath, typed: typed.value })
  })
  onShow(() => storage.remove(key))
}
