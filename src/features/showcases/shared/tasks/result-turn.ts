import type { ResultQueue } from './result-queue'
import type { Page } from '@/runtime/page'
import { computed, onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { frontPage } from '@/runtime/navigation'
import { onShow, usePage } from '@/runtime/page'
import { useUserHere } from './user-here'

/** Between two results, so that the eye sees that it is another one. */
const PAUSE = 500

let lastDrawer = 0
/** Left open on a page to which the user comes back. */
const leftOpen = shallowReactive(new Set<object>())

/** Results that don't cover the page for which the user has left another one; they come on the next page, or after a newer result. */
const resting = shallowReactive(new Set<object>())
let sparedPage: Page | undefined

/**
 * Which finished task a drawer has on the screen. Of all drawers only that of the page in front shows one, and none to
 * guests; a result that nobody has closed moves on with the user.
 */
export function useResultTurn<Result extends { taskId: string }>(queue: ResultQueue<Result>, isBlocked: () => boolean = () => false) {
  const page = usePage()
  const isUserHere = useUserHere()
  const token = String(++lastDrawer)
  const current = shallowRef<Result>()
  const pausing = shallowRef(false)
  let pauseTimer: ReturnType<typeof setTimeout> | undefined

  onShow(() => {
    queue.activePage = token
    sparedPage ??= page
    if (sparedPage !== page)
      resting.clear()
  })
  const isActive = computed(() => isUserHere.value && frontPage() === page && queue.activePage === token)

  watch(isActive, (active) => {
    if (active && current.value)
      leftOpen.delete(current.value)
    else if (!active && current.value && !leftOpen.has(current.value))
      current.value = undefined
  })
  watch(
    () => isActive.value && !current.value && !pausing.value && !isBlocked() && queue.showingTasks.find(result => !leftOpen.has(result) && !resting.has(result)),
    next => next && (current.value = next),
    { immediate: true },
  )
  // The user may have gone, and their results with them.
  watch(() => current.value && queue.showingTasks.includes(current.value), isThere => isThere || (current.value = undefined))

  onScopeDispose(() => {
    clearTimeout(pauseTimer)
    if (current.value)
      leftOpen.delete(current.value)
  })

  return {
    isActive,
    current,
    close() {
      if (!current.value)
        return
      queue.dropResult(current.value)
      current.value = undefined
      resting.clear()
      pausing.value = true
      clearTimeout(pauseTimer)
      pauseTimer = setTimeout(() => pausing.value = false, PAUSE)
    },
    /** After the last one was closed for another page. */
    letRest() {
      queue.showingTasks.forEach(result => resting.add(result))
      sparedPage = undefined
    },
    /** Before a look at another page. */
    leaveOpen: () => current.value && leftOpen.add(current.value),
  }
}
