import type { WatchSource } from 'vue'
import { computed } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { onShow, usePage } from '@/runtime/page'
import { useLatestAnswer } from '@/ui/loading/latest-answer'

/**
 * An answer about the logged-in user, requested whenever the page is shown. Guests request nothing. Nor does a hidden
 * page: another user may have logged in meanwhile.
 */
export function usePersonalAnswer<T>(ask: () => Promise<T> | undefined, on: WatchSource[] = []) {
  const page = usePage()
  const latest = useLatestAnswer(
    () => page.visible && LoginTokenStore.getLoginStatus() ? ask() : undefined,
    { on: [() => LoginTokenStore.accessToken, ...on], wait: 0 },
  )
  onShow(latest.reload)
  const { answer, outdated, busy, failure } = latest
  /** Stays true while the request is repeated, so that the old answer doesn't appear for a moment. */
  const hasFailed = computed<boolean>(before => !!failure.value || (busy.value && !!before))
  return {
    ...latest,
    /** True since the first answer or failure. */
    isKnown: computed<boolean>(before => !!before || !busy.value),
    /** Undefined after a failure, and after another login. */
    shown: computed(() => hasFailed.value || outdated.value ? undefined : answer.value),
  }
}
