import { shallowRef } from 'vue'
import { todayText } from '@/core/figures/dates'
import { storage } from '@/phone/storage'

/** Tips that stay hidden for the rest of the day after the user has closed them. */
export function useTipsOfToday(key: string) {
  const isShown = shallowRef(storage.get(key) !== todayText())
  return {
    isShown,
    close() {
      isShown.value = false
      storage.set(key, todayText())
    },
  }
}
