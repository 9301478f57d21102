import type { ToolQuotaKey, ToolUsageQuota } from './api'
import { computed, shallowRef, watch } from 'vue'
import { LoginTokenStore } from '@/core/login-token'
import { onShow } from '@/runtime/page'
import { getToolUsageTotal } from './api'

/** True while the first text of any tool is being written. */
export const aiGenerationInProgress = shallowRef(false)

/** How often the user may still use a tool; the page asks whenever it shows and a text was written. */
export function useToolUsage(source: ToolQuotaKey) {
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
  watch(aiGenerationInProgress, isWriting => isWriting || void reload())

  return {
    source,
    quota,
    /** Nothing is known before the first answer; the back end decides then. */
    isUsedUp: computed(() => !!quota.value && quota.value.free + quota.value.packaged === 0),
    reload,
  }
}

export type ToolUsage = ReturnType<typeof useToolUsage>
