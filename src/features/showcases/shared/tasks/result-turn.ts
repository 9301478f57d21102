import type { ResultQueue } from './result-queue'
import type { Page } from '@/runtime/page'
import { computed, onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { frontPage } from '@/runtime/navigation'
import { onShow, usePage } from '@/runtime/page'
import { useUserHere } from './user-here'

/** A pause of so many ms between two results shows that the second one is new. */
const PAUSE = 500

let lastDrawer = 0
/** Results that stay open on their page while the user looks at another page. */
const leftOpen = shallowReactive(new Set<object>())

/** Results that must not cover the page the user has just opened from a result. They are shown on the next page, or after a newer result was closed. */
const resting = shallowReactive(new Set<object>())
let sparedPage: Page | undefined

/**
 * The result that a drawer shows now. Only the drawer of the front page shows one, and never to guests; a result that
 * wasn't closed is shown again on the next page.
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
  // After a log-out the results are gone.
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
    /** Call it when a result was closed to open another page. */
    letRest() {
      queue.showingTasks.forEach(result => resting.add(result))
      sparedPage = undefined
    },
    /** Call it before another page is opened from which the user comes back to the result. */
    leaveOpen: () => current.value && leftOpen.add(current.value),
  }
}
