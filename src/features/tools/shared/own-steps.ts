import { countAsTouched, LoginTokenStore } from '@/core/login/login-token'
import { hasLoginEnded } from '@/core/login/within-login'
import { frontPage } from '@/runtime/navigation'
import { onShow, onUnload, usePage } from '@/runtime/page'

/**
 * For a page that works and then opens the next page by itself. Each step waits until the page is in front, so that it
 * doesn't close or cover another page, and is dropped when the user has left the page.
 */
export function useOwnSteps() {
  const page = usePage()
  countAsTouched(page)
  let isLeft = false
  let next: (() => unknown) | undefined
  onUnload(() => { isLeft = true })
  onShow(() => {
    const step = next
    next = undefined
    step?.()
  })

  return {
    isLeft: () => isLeft,
    step(take: () => unknown): void {
      if (isLeft)
        return
      if (frontPage() === page)
        take()
      else
        next = take
    },
    /** True when the login has expired. Then `goOn` is called after a new log-in, or `giveUp` for a guest. */
    isInterrupted(failure: unknown, goOn: () => unknown, giveUp: () => unknown): boolean {
      if (!hasLoginEnded(failure))
        return false
      next = () => LoginTokenStore.getLoginStatus() ? goOn() : giveUp()
      return true
    },
  }
}
