// @vitest-environment jsdom
import type { ShowcaseTaskRequest } from './showcase-task-store'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetUser, greetUser } from '@/core/login/user-bound'
import { useShowcaseTaskStore } from './showcase-task-store'

/** The answers for each task, of which the last is repeated; a number is a failure. */
const tasks: Record<string, (object | number)[]> = {}
/**
 * Holds the status requests only; those for the number of products are counted in `counted`.
 */
const asked: [seconds: number, taskId: string][] = []
let counted = 0
let began = 0

vi.stubGlobal('fetch', async (address: string) => {
  const { pathname, searchParams } = new URL(address)
  const reply = (data: object) => new Response(JSON.stringify({ code: 0, http: 200, data }))
  // `++counted` is never 0 here, so it only counts and doesn't affect the condition.
  if (pathname.endsWith('/operation_goods_count') && ++counted)
    return reply(searchParams.get('task_id') === 'uncounted' ? {} : { count: 12 })
  const taskId = searchParams.get('taskId')!
  asked.push([(Date.now() - began) / 1000, taskId])
  const answers = tasks[taskId]!
  // Takes the answers off the front but leaves the last one, so `[running, done]` answers running
  // once and then done for as long as the task is asked about.
  const answer = answers.length > 1 ? answers.shift()! : answers[0]!
  // A number below 600 becomes the HTTP status itself. A higher one, such as 4002, arrives with
  // HTTP 200 and is a failure only by the `code` in the body.
  return typeof answer === 'number' ? new Response(JSON.stringify({ code: answer }), { status: answer < 600 ? answer : 200 }) : reply(answer)
})

const running = { status: 1, operation: 1 }
const done = { status: 2, operation: 1, succeed_count: 3, failed_count: 1 }
/**
 * Rounded, so that a few ms of delay don't matter when the times are compared.
 */
const secondsAsked = (taskId = 't') => asked.filter(([, id]) => id === taskId).map(([seconds]) => Math.round(seconds))
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

let store: ReturnType<typeof useShowcaseTaskStore>
// The fake clock must run before `began` is read and before the store sets its first timer.
// Storage is emptied and the user is logged in before the store is created, so it starts without
// tasks. `tasks` isn't emptied, so a test has to set the answers for the ids it uses.
beforeEach(() => {
  vi.useFakeTimers()
  began = Date.now()
  asked.length = 0
  counted = 0
  localStorage.clear()
  setActivePinia(createPinia())
  vi.spyOn(LoginTokenStore, 'goLogin').mockReturnValue(true)
  LoginTokenStore.saveLoginToken('bearer', 'a')
  greetUser(1)
  store = useShowcaseTaskStore()
})
// The store is destroyed while the fake clock is still in place, because the real `clearTimeout`
// can't cancel timers of the fake one.
afterEach(() => {
  store.destroy()
  vi.useRealTimers()
})

/** Hands over a task and records its results. */
function start(request: Partial<ShowcaseTaskRequest> = {}, ...answers: (object | number)[]) {
  const taskId = request.taskId ?? 't'
  if (answers.length)
    tasks[taskId] = answers
  // Collects in order what the caller learns: the result given to `successCb`, and the `type` of
  // the answer to `createTask`, or 'failed' if that is rejected. As `request` is spread last, a
  // test can replace the callback, and then the result isn't recorded.
  const heard: unknown[] = []
  store.createTask({ taskId, successCb: result => heard.push(result), ...request }).then(answer => heard.push(answer?.type), () => heard.push('failed'))
  return heard
}

test('a task that is done at once is reported, shown, and never polled', async () => {
  const heard = start({}, running, done)
  await pass(10)
  expect(secondsAsked()).toEqual([0, 1])
  // The callback comes before the answer to `createTask`, which for a task that ended during the
  // first checks is 'hideToast'.
  expect(heard).toEqual([expect.objectContaining({ taskId: 't', status: 'success', succeed_count: 3 }), 'hideToast'])
  expect(store.showingTasks).toMatchObject([{ taskId: 't', operation: 1 }])
  expect(store.isShowFloat).toBe(false)
})

test('a longer task is checked three times, one second apart, then every two seconds, even after failures', async () => {
  const heard = start({}, running, running, running, running, 500, running, done)
  await pass(2.5)
  expect(heard).toEqual(['showToast'])
  expect([store.isShowFloat, store.runningGoods]).toEqual([true, 12])
  await pass(20)
  // The checks at 0, 1 and 2 s find the task running. Polling starts at once, hence the second 2.
  // The failure at 4 s changes nothing in the rhythm, and the seventh answer ends the task at 8 s.
  expect(secondsAsked()).toEqual([0, 1, 2, 2, 4, 6, 8])
  expect(heard).toHaveLength(2)
  // The finished task no longer counts as running, but its 12 products stay in the total while the
  // float is visible.
  expect([store.pollingTasks.size, store.runningGoods, store.allGoods]).toEqual([0, 0, 12])
})

/**
 * Outlasts the three checks and the first poll, so the task ends in the second poll. `start`
 * collects its answers in a new array each time, so this one isn't used up by `fetch`.
 */
const longer = [running, running, running, running, done]
// A result of adding goods waits for the drawer only if it came during the first checks or the
// caller asked for it. For operation 3 it waits even after polling, and the last row shows that
// the operation in the answer is enough.
test.each<[string, Partial<ShowcaseTaskRequest>, object[], boolean]>([
  ['adding goods, done at once', {}, [done], true],
  ['the caller shows it', { hideSuccessTaskDetail: true }, [done], false],
  ['adding goods takes longer', {}, longer, false],
  ['and the caller wants it', { showResultOnComplete: true }, longer, true],
  ['a manual upgrade', { operation: 3 }, longer, true],
  ['a manual upgrade, says the back end', {}, [...longer.slice(0, 4), { ...done, operation: 3 }], true],
])('whether a result waits for the drawer: %s', async (_, request, answers, isShown) => {
  start(request, ...answers)
  await pass(10)
  expect(store.showingTasks.length).toBe(isShown ? 1 : 0)
})

test('a task is followed to its end even when the first request failed', async () => {
  const heard = start({ operation: 3 }, 500, 500, done)
  await pass(10)
  // The failed first request ends the checks and polling begins in the same second. That poll
  // fails too, and the next one, 2 s later, finds the task done.
  expect(secondsAsked()).toEqual([0, 0, 2])
  // `createTask` isn't rejected by the failure; the caller gets 'showToast' as for any task that
  // takes longer.
  expect(heard).toEqual(['showToast', expect.objectContaining({ status: 'success' })])
  expect(store.showingTasks).toMatchObject([{ taskId: 't' }])
})

test('two hundred tasks are polled a few at a time, and more often as others end', async () => {
  for (let id = 1; id <= 200; id++) {
    tasks[id] = [running]
    start({ taskId: String(id), isCleanRetryTask: true })
  }
  await pass(0)
  expect(asked.length).toBe(200)
  await pass(60)
  // Each task was asked about at 0, 30 and 60 s, which makes 3 × 200 requests.
  expect(asked.length, 'every half minute').toBe(600)
  for (let id = 4; id <= 200; id++)
    tasks[id] = [done]
  await pass(30)
  expect(store.pollingTasks.size).toBe(3)
  // Gives the three remaining tasks time to change to the shorter interval before requests are
  // counted.
  await pass(30)
  const before = asked.length
  await pass(10)
  // Three tasks, each asked about every 2 s, make 3 × 5 requests in 10 s.
  expect(asked.length - before).toBe(15)
})

test('a callback that throws doesn\'t stop the rest', async () => {
  const reported = vi.fn()
  vi.stubGlobal('reportError', reported)
  start({ operation: 3, successCb: () => { throw new Error('oops') } }, ...longer)
  await pass(10)
  // The error is reported instead of being thrown on, so the result is still queued and the task
  // is still removed from polling.
  expect(reported).toHaveBeenCalledOnce()
  expect([store.showingTasks.length, store.pollingTasks.size]).toEqual([1, 0])
})

test('a task is followed only once at a time; a retry for a full showcase only once at all', async () => {
  start({}, running)
  await pass(3)
  expect(start()).toEqual([])
  start({ taskId: 'retry', isCleanRetryTask: true, initialGoodsCount: 5 }, done)
  // The 12 counted products of `t` and the initial 5 of `retry`. No time has passed since `start`,
  // so the number for `retry` hasn't been answered yet.
  expect(store.runningGoods).toBe(17)
  await pass(3)
  expect(secondsAsked('retry')).toEqual([3])
  const again = start({ taskId: 'retry', isCleanRetryTask: true })
  await pass(3)
  // The ended retry is refused without a request: `createTask` resolves to undefined and no result
  // is heard.
  expect(again).toEqual([undefined])
  expect(secondsAsked('retry')).toEqual([3])
})

test('until the back end has counted, the initial number of products is used', async () => {
  start({ taskId: 'uncounted', isCleanRetryTask: true, initialGoodsCount: 5 }, running)
  await pass(3)
  expect(store.runningGoods).toBe(5)
})

test('the float stays five minutes after the last task', async () => {
  start({ taskId: 'a' }, ...longer)
  start({ taskId: 'b' }, running, ...longer)
  await pass(100)
  start({ taskId: 'c' }, ...longer)
  // Now at 390 s. The first two tasks ended within seconds, so their five minutes would be over,
  // but `c` cancelled that timer when it began at 100 s. Its own end starts a new one, which runs
  // out shortly after 400 s, between the two checks.
  await pass(290)
  expect([store.isShowFloat, store.task100Ids]).toEqual([true, ['a', 'b', 'c']])
  await pass(20)
  expect([store.isShowFloat, store.task100Ids, store.allGoods]).toEqual([false, [], 0])
})

test.each([
  ['HTTP 401', 401],
  ['a deleted user', 4002],
])('after %s polling waits until the same user logs in again; another user\'s login ends the task', async (_, refusal) => {
  const heard = start({ operation: 3 }, running, running, running, refusal, done)
  await pass(30)
  // Three checks and the one poll that was refused; in the rest of the 30 s nothing more is asked.
  expect(secondsAsked().length).toBe(4)
  // A new token alone doesn't resume polling. Only `greetUser` tells whose login it is, and with
  // the same user the fifth answer ends the task.
  LoginTokenStore.saveLoginToken('bearer', 'b')
  await pass(10)
  expect(secondsAsked().length).toBe(4)
  greetUser(1)
  await pass(1)
  expect(secondsAsked().length).toBe(5)
  expect(heard).toHaveLength(2)

  start({ taskId: 'left', operation: 3 }, running)
  await pass(10)
  const before = secondsAsked('left').length
  LoginTokenStore.clearLoginToken()
  LoginTokenStore.saveLoginToken('bearer', 'c')
  greetUser(2)
  await pass(10)
  expect([secondsAsked('left').length, store.pollingTasks.size]).toEqual([before, 0])
})

test('a log-out removes the tasks, and late answers change nothing', async () => {
  // The log-out at 0.5 s hits this task between its first two checks, and the other one after it
  // was handed to polling. So the first caller gets undefined, the second has already heard
  // 'showToast', and neither hears a result.
  const checking = start({ taskId: 'checking', operation: 3 }, running, done)
  const polled = start({ taskId: 'polled', isCleanRetryTask: true }, running, done)
  store.hintCounts = { upgradable: 5, reduced: 0, cleanable: 0 }
  await pass(0.5)
  forgetUser()
  await pass(0) // the storage reports its changes
  // No check, poll or hiding of the float may still be scheduled after the log-out.
  expect(vi.getTimerCount()).toBe(0)
  await pass(60)
  expect([checking, polled]).toEqual([[undefined], ['showToast']])
  expect([store.pollingTasks.size, store.showingTasks.length, store.isShowFloat, store.pendingManualCommissionRecommendationTaskId, store.hintCounts]).toEqual([0, 0, false, '', undefined])
})

test('a restart of the app continues running tasks and keeps unseen results', async () => {
  start({ taskId: 'seen' }, done)
  start({ taskId: 'polled', operation: 3 }, running)
  await pass(5)
  start({ taskId: 'checked', hideSuccessTaskDetail: true }, running)
  await pass(0.5)
  // Kept to be destroyed at the end. Until then both stores exist, and the new one has only the
  // stored value to start from.
  const old = store
  setActivePinia(createPinia())
  tasks.polled = [done]
  tasks.checked = [done]
  store = useShowcaseTaskStore()
  await pass(0.1)
  // `checked` is shown although its caller wanted to show the result itself: callbacks can't be
  // stored, so after a restart nobody else would show it.
  expect(store.showingTasks.map(({ taskId }) => taskId)).toEqual(['seen', 'checked', 'polled'])
  store.destroy()
  old.destroy()
  // The stored value is removed by a watcher, which runs only after the current code.
  await nextTick()
  expect(localStorage.getItem('showcase-tasks')).toBeNull()
})

/** The phone ends the app and starts it again. */
function restart() {
  // Must come before `destroy`: it stops the store's watchers, so emptying the lists doesn't
  // remove the stored tasks that the next store is to find.
  store.$dispose()
  store.destroy()
  setActivePinia(createPinia())
  store = useShowcaseTaskStore()
}

test('after a login has expired its tasks aren\'t polled; they continue when the same user logs in again', async () => {
  start({ taskId: 'seen' }, done)
  start({ taskId: 'polled' }, running)
  await pass(5)
  LoginTokenStore.clearLoginToken()
  restart()
  const before = [asked.length, counted]
  await pass(30)
  expect([asked.length, counted]).toEqual(before)
  // The unseen result and the task are both kept, but without a login the number of products isn't
  // asked for either, so it stays 0.
  expect([store.showingTasks.length, store.pollingTasks.size, store.runningGoods]).toEqual([1, 1, 0])
  LoginTokenStore.saveLoginToken('bearer', 'b')
  greetUser(1)
  await pass(1)
  expect([asked.length, store.runningGoods]).toEqual([before[0]! + 1, 12])
})

test.each([
  ['is started every few hours', () => restart()],
  ['stays open', () => {}],
])('a task that the back end has lost is polled for a day, in an app that %s', async (_, next) => {
  start({ operation: 3 }, 404)
  await pass(5)
  const seen: unknown[] = []
  for (const _ of [7, 14, 21, 28]) {
    // Moves the clock by 7 hours without running the timers in between. The task is thus about 21
    // hours old in the third round and still polled, and 28 in the fourth, where it is dropped.
    vi.setSystemTime(Date.now() + 7 * 3_600_000)
    next()
    // Longer than the five minutes of the float, so that it has also vanished in the round in
    // which the task is dropped.
    await pass(310)
    seen.push([store.pollingTasks.size, store.isShowFloat])
  }
  expect(seen).toEqual([[1, true], [1, true], [1, true], [0, false]])
})

// Whatever isn't a list counts as an empty one, and a row that can't be read is left out without
// losing its neighbours. Rows without `began` take the common `at`. The times are taken when the
// tests are collected, just before the fake clock starts, so no row is outdated.
test.each<[string, unknown, running: number, results: number]>([
  ['a text', 'x', 0, 0],
  ['other lists', { at: Date.now(), running: 5, results: { a: 1 } }, 0, 0],
  ['other rows', { running: [null, { taskId: 'polled', began: Date.now() }], results: [7, { taskId: 'seen', began: Date.now(), result_items: null }] }, 1, 1],
  ['an earlier version\'s value', { at: Date.now(), running: [{ taskId: 'polled' }], results: [{ taskId: 'seen', status: 'success' }] }, 1, 1],
])('tasks stored in another format: %s', (_, stored, running, results) => {
  tasks.polled = [done]
  localStorage.setItem('showcase-tasks', JSON.stringify(stored))
  restart()
  // Checked before any answer can arrive, so `polled` still counts as running although its answer
  // is `done`.
  expect([store.pollingTasks.size, store.showingTasks.length]).toEqual([running, results])
  expect(store.showingTasks.every(({ result_items }) => result_items.length === 0)).toBe(true)
})

test('an automatic upgrade is recommended 3 s after a manual one, or once its result is closed; one at a time', async () => {
  store.registerManualCommissionTask('a')
  store.registerManualCommissionTask('b')
  await pass(2)
  // The visible result holds back the recommendation for `b`, so after 7 s only `a` is pending.
  // The request for `b` then queues behind it, and `b` can't start until `a` is completed.
  store.markManualCommissionResultVisible('b')
  expect(store.hasManualCommissionRecommendationBlocking).toBe(false)
  await pass(5)
  expect(store.pendingManualCommissionRecommendationTaskId).toBe('a')
  store.requestManualCommissionRecommendation('b')
  expect([store.startManualCommissionRecommendation('a'), store.startManualCommissionRecommendation('b')]).toEqual([true, false])
  store.completeManualCommissionRecommendation('a')
  expect(store.pendingManualCommissionRecommendationTaskId).toBe('b')
})
