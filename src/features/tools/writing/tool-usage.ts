import type { ToolQuotaKey, ToolUsageQuota } from './api'
import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { onShow } from '@/runtime/page'
import { getToolUsageTotal } from './api'

/** A lock is taken while one of its tools is writing; meanwhile none of them accepts another order. */
export const takenLocks = shallowReactive(new Set<string>())

/** The remaining uses of a tool, loaded whenever the page is shown and after a tool with the same `lock` has finished. */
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
    /** False before the first answer; then the back end decides. */
    isUsedUp: computed(() => !!quota.value && quota.value.free + quota.value.packaged === 0),
    reload,
  }
}

export type ToolUsage = ReturnType<typeof useToolUsage>
