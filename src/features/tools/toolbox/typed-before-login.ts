import type { Ref } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { storage } from '@/phone/storage'
import { onHide, onShow } from '@/runtime/page'

/** Texts where there are texts, through all records and lists. */
const isLike = (kept: unknown, present: unknown): boolean => typeof kept === typeof present
  && (typeof present !== 'object' || (!!kept && Object.entries(present ?? {}).every(([name, value]) => isLike((kept as Record<string, unknown>)[name], value))))

/**
 * A tool's page is open to guests, and opens anew after they have logged in, perhaps with the whole app: what they had
 * typed is there again. `name` tells the page's notes on this phone apart.
 */
export function keepTypedForLogin<Typed>(name: string, typed: Ref<Typed>): void {
  const key = `${name}-last-input`
  const kept = storage.get<Typed>(key)
  // With what was damaged on the way, the page couldn't be drawn.
  if (kept && isLike(kept, typed.value))
    typed.value = kept
  onHide(() => {
    if (!LoginTokenStore.getLoginStatus())
      storage.set(key, typed.value)
  })
  onShow(() => storage.remove(key))
}
