import { shallowRef } from 'vue'
import { SystemTools } from '@/core/pages/system-tools'
import { storage } from '@/phone/storage'
import { useUserStore } from '@/trade/people/user'

const MOST = 10

/** The user's earlier searches on this phone, the newest first. */
export function useKeywordHistory() {
  const user = useUserStore()
  const key = () => `community-search-history:${user.id || 'guest'}:${SystemTools.getSysInfo()?.deviceId}`
  const words = shallowRef<string[]>([])

  function keep(next: string[]) {
    words.value = next.slice(0, MOST)
    if (next.length)
      storage.set(key(), words.value)
    else
      storage.remove(key())
  }

  function read() {
    const saved = storage.get<unknown>(key())
    words.value = Array.isArray(saved) ? saved.filter((word): word is string => typeof word === 'string' && !!word.trim()).slice(0, MOST) : []
  }
  /** The user may search before their profile has loaded, so new words wait for it. */
  const known = user.whoIsHere().then(read)

  return {
    words,
    add: (word: string) => known.then(() => keep([word, ...words.value.filter(other => other !== word)])),
    remove: (word: string) => keep(words.value.filter(other => other !== word)),
    clear: () => keep([]),
  }
}
