import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { refusalText } from '@/core/requests/refusal'
import { showToast } from '@/runtime/feedback'

export interface Loaded<T> {
  /** The last answer; a failed request leaves it. */
  value: Readonly<ShallowRef<T | undefined>>
  failed: Readonly<ShallowRef<boolean>>
  /** Only the answer to the latest request counts. Never rejects. */
  reload: () => Promise<void>
  /** The question is another one: the old answer goes at once. */
  restart: () => Promise<void>
}

/** What one request brings, for pages that show it as a whole. */
export function useLoaded<T>(load: () => Promise<T>, failureText: string): Loaded<T> {
  const value = shallowRef<T>()
  const failed = shallowRef(false)
  let question = 0

  async function reload() {
    const mine = ++question
    failed.value = false
    try {
      const answer = await load()
      if (mine === question)
        value.value = answer
    }
    catch {
      if (mine !== question)
        return
      failed.value = true
      showToast(failureText)
    }
  }

  function restart() {
    value.value = undefined
    return reload()
  }

  return { value, failed, reload, restart }
}

/** "更新失败：分组不存在" */
export const failureText = (text: string, failure: unknown): string => [text, refusalText(failure)].filter(Boolean).join('：')
