import type { ToolQuotaKey, ToolUsageQuota } from './api'
import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { onShow } from '@/runtime/page'
import { getToolUsageTotal } from './api'

/** Each is taken while one of the tools that share it is writing: they take no further order meanwhile. */
export const takenLocks = shallowReactive(new Set<string>())

/** How often the user may still use a tool; the page asks whenever it shows, and when what shares `lock` has written. */
export function useToolUsage(source: ToolQuotaKey, lock = '') {
  const quota = shallowRef<ToolUsageQuota>()
  let question = 0

  async function reload(): Promise<void> {
    if (!LoginTokenStore.getLoginStatus())
      return
    const mine = ++question
    const answer = await getToolUsageTotal(source).catch(() => undefined)
    if (answer && mine === question)
      quota.value = answer
  }
  onShow(reload)
  const isWriting = computed(() => takenLocks.has(lock))
  watch(isWriting, isStill => isStill || void reload())

  return {
    source,
    quota,
    isWriting,
    /** Nothing is known before the first answer; the back end decides then. */
    isUsedUp: computed(() => !!quota.value && quota.value.free + quota.value.packaged === 0),
    reload,
  }
}

export type ToolUsage = ReturnType<typeof useToolUsage>
