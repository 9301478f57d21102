/*
 * Loads the four task lists, the progress of their tasks and the overall progress, and offers them
 * as sections that update by themselves. Each load collects all answers first and then replaces
 * the shared refs together, unless a newer load has begun. Claims made on this device are
 * remembered in `claimed` and laid over the answers, so that coins just claimed aren't offered
 * again at once. It must be called inside a Vue scope, whose end stops the clock and drops answers
 * still under way.
 */
import type { BoardTask, TaskLists } from './board'
import type { Recent } from '@/core/requests/recent-results'
import type { CoinTask } from '@/trade/coins/points'
import { computed, onScopeDispose, shallowRef } from 'vue'
import { onAppEvent } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { isRecent, recent } from '@/core/requests/recent-results'
import { getDailyTasks, getNewcomerTasks, getPointTaskProgress } from '@/trade/coins/points'
import { getMerchantActivityTask } from '@/trade/community/merchant'
import { retryWhenBack } from '@/ui/loading/network-return'
import { getDeadlineTasks, getOverallProgress } from './api'
import { ACTIVITY_KEY, CoinTaskStatus, noProgress, sectionsOf } from './board'

const noTasks: TaskLists = { 'new-user': [], daily: [], deadline: [], activity: [] }

/** Adds the user's progress to a task. For guests and after a failure, the task counts as not started. */
async function withProgress(task: CoinTask): Promise<BoardTask> {
  const isAsked = LoginTokenStore.getLoginStatus() && task.id && task.key !== ACTIVITY_KEY
  const state = isAsked ? await getPointTaskProgress({ id: task.id! }).catch(() => undefined) : undefined
  return { ...task, finishedCount: state?.num ?? 0, btnStatus: state?.action || CoinTaskStatus.ToDo }
}

/** All coin tasks. A part that can't be loaded keeps its old data; the others are updated. */
export function useTaskBoard() {
  // Shallow refs notice only a new value, so lists and progress are replaced as a whole and not
  // changed in place.
  const lists = shallowRef(noTasks)
  const progress = shallowRef(noProgress)
  /** Seconds that new users still have. */
  const left = shallowRef(0)
  const loading = shallowRef(true)
  const failed = shallowRef(false)
  // The number of the latest load. A load that finds another number after waiting is outdated.
  let question = 0
  /** What was claimed lately, by the task's id or the section's name. The back end's next answers may still offer it. */
  const claimed = new Map<string | undefined, Recent<true>>()
  // Shows a claimable task as done while its claim is remembered; other states pass unchanged.
  const withClaims = (tasks: BoardTask[]) => tasks.map(task => task.btnStatus === CoinTaskStatus.Claimable && claimed.has(task.id) ? { ...task, btnStatus: CoinTaskStatus.Done } : task)

  const withoutRewards = (progress: typeof noProgress) => ({
    ...progress,
    can_claim_new_award: progress.can_claim_new_award && !claimed.has('new-user'),
    can_claim_daily_award: progress.can_claim_daily_award && !claimed.has('daily'),
  })

  async function load(): Promise<void> {
    const mine = ++question
    // Claims that are no longer recent are dropped first, so the answers of this load count again
    // for them.
    claimed.forEach((claim, id) => isRecent(claim) || claimed.delete(id))
    loading.value = true
    let isIncomplete = false
    /** Tasks whose coins the back end no longer offers. */
    const settled: CoinTask[] = []
    // Turns a failure into undefined, so one failed part doesn't reject the `Promise.all` below,
    // and notes that something is missing.
    const attempt = <T>(asked: Promise<T>) => asked.catch(() => {
      isIncomplete = true
      return undefined
    })
    // An empty answer empties the list, while a failed one returns the list shown so far.
    const read = async (key: keyof TaskLists, asked: Promise<CoinTask[]>) => {
      const tasks = await attempt(asked)
      const known = tasks ? await Promise.all(tasks.map(withProgress)) : []
      settled.push(...known.filter(({ btnStatus }) => btnStatus !== CoinTaskStatus.Claimable))
      return tasks ? known : lists.value[key]
    }
    // Asked once and used twice below, for the list and for the time left. If it fails, the list's
    // `attempt` records that and the time keeps its current value.
    const newcomers = getNewcomerTasks()
    const [newUser, daily, deadline, activity, time, overall] = await Promise.all([
      read('new-user', newcomers.then(({ list }) => list)),
      read('daily', getDailyTasks().then(({ list }) => list)),
      read('deadline', getDeadlineTasks().then(({ list }) => list)),
      read('activity', getMerchantActivityTask().then(({ data }) => data?.id ? [{ ...data, key: ACTIVITY_KEY }] : [])),
      newcomers.then(({ time }) => Math.floor(time), () => left.value),
      LoginTokenStore.getLoginStatus() ? attempt(getOverallProgress()) : noProgress,
    ])
    // The newer load sets `loading` and everything else itself; writing here could replace its
    // data with older data.
    if (mine !== question)
      return
    lists.value = { 'new-user': withClaims(newUser), daily: withClaims(daily), deadline: withClaims(deadline), activity: withClaims(activity) }
    settled.forEach(({ id }) => claimed.delete(id))
    // Without an answer, the old progress stays, but remembered claims are still taken out of it.
    progress.value = withoutRewards(overall ?? progress.value)
    // Once the back end stops offering the reward, the claim is forgotten, so a later offer counts
    // as a new reward and is shown.
    if (overall && !overall.can_claim_new_award)
      claimed.delete('new-user')
    if (overall && !overall.can_claim_daily_award)
      claimed.delete('daily')
    left.value = time
    failed.value = isIncomplete
    loading.value = false
  }

  const clock = setInterval(() => {
    if (left.value > 0)
      left.value--
  }, 1000)
  onScopeDispose(() => {
    // Makes a load that is still waiting outdated, so it writes nothing after the scope has ended.
    question++
    clearInterval(clock)
  })
  void load()
  // Its coins are new ones.
  onAppEvent('integration-center-task-finished', ({ id }) => claimed.delete(id))
  // `failed` is also true when just one part is missing, and the retry loads all parts.
  retryWhenBack(() => failed.value, load)

  /** Call it before `load` when coins were claimed: for one task, a section's reward, or for all tasks. */
  function showClaimed(id?: string): void {
    // Without an id, the claimable tasks are gathered from the lists before anything changes. They
    // must enter `claimed` before the two assignments below, which read it.
    const claimable = Object.values(lists.value).flat().filter(({ btnStatus }) => btnStatus === CoinTaskStatus.Claimable)
    for (const key of id === undefined ? claimable.map(task => task.id) : [id])
      claimed.set(key, recent(true))
    progress.value = withoutRewards(progress.value)
    lists.value = { 'new-user': withClaims(lists.value['new-user']), daily: withClaims(lists.value.daily), deadline: withClaims(lists.value.deadline), activity: withClaims(lists.value.activity) }
  }

  return { showClaimed, sections: computed(() => sectionsOf(lists.value, progress.value)), left, loading, failed, load }
}
