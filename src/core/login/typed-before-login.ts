import type { Ref } from 'vue'
import { storage } from '@/phone/storage'
import { onHide, onShow, usePage } from '@/runtime/page'
import { LoginTokenStore } from './login-token'

/** Texts where there are texts, through all records and lists. */
const isLike = (kept: unknown, present: unknown): boolean => typeof kept === typeof present
  && (typeof present !== 'object' || (!!kept && Object.entries(present ?? {}).every(([name, value]) => isLike((kept as Record<string, unknown>)[name], value))))

/**
 * Some pages are open to guests, and open anew after they have logged in, perhaps with the whole app: what they had
 * typed is there again, unless the page was opened to work on something else. `name` tells the page's notes on this phone
 * apart. Whose login has only expired comes back to the page itself; nobody else gets to see what they wrote.
 */
export function keepTypedForLogin<Typed>(name: string, typed: Ref<Typed>): void {
  const { fullPath } = usePage()
  const isGuests = !LoginTokenStore.getLoginStatus()
  const key = `${name}-last-input`
  const kept = storage.get<{ page?: string, typed?: Typed }>(key)
  // With what was damaged on the way, the page couldn't be drawn.
  if (kept?.page === fullPath && isLike(kept.typed, typed.value))
    typed.value = kept.typed as Typed
  onHide(() => {
    if (isGuests)
      storage.set(key, { page: fullPath, typed: typed.value })
  })
  onShow(() => storage.remove(key))
}
