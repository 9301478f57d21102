// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, expect, test, vi } from 'vitest'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetUser, greetUser } from '@/core/login/user-bound'
import { useShowcaseWxTaskStore } from './showcase-wx-task-store'

// Fake timers left on would stop the timers of later tests.
afterEach(() => { vi.useRealTimers() })

test('a product-window task is polled every five seconds; its result is always shown, except after a log-out', async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  LoginTokenStore.saveLoginToken('bearer', 'a')
  greetUser(1)
  // One reply per request: running, a failed request, done. The last one stays in the array and
  // answers whatever is asked afterwards, so task b never ends by itself.
  const replies = [1, undefined, 2, 1]
  const asked = vi.fn(() => {
    const status = replies.length > 1 ? replies.shift() : replies[0]
    return Promise.resolve(status ? new Response(JSON.stringify({ code: 0, http: 200, data: { status, operation: 2 } })) : new Response('', { status: 500 }))
  })
  vi.stubGlobal('fetch', asked)

  const store = useShowcaseWxTaskStore()
  const successCb = vi.fn()
  store.createTask({ taskId: 'a', successCb })
  // The second call with the same id is ignored; otherwise there would be more requests and a
  // second callback.
  store.createTask({ taskId: 'a', successCb })
  await vi.advanceTimersByTimeAsync(9900)
  // The requests went out at 0 and 5 seconds. The third, at 10 seconds, brings the end, which also
  // shows that the failed second one didn't stop the polling.
  expect([asked.mock.calls.length, successCb.mock.calls.length]).toEqual([2, 0])
  await vi.advanceTimersByTimeAsync(200)
  expect(successCb).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ taskId: 'a', operation: 2 }))
  expect(store.showingTasks).toMatchObject([{ taskId: 'a' }])

  store.createTask({ taskId: 'b' })
  forgetUser()
  await vi.advanceTimersByTimeAsync(20_000)
  // The fourth request is the first one for task b. Logging out empties the store, and no request
  // follows in the next 20 seconds.
  expect([asked.mock.calls.length, store.showingTasks.length, store.pollingTasks.size]).toEqual([4, 0, 0])
})

test('a restart restores the tasks and results of the last day', () => {
  // 25 hours lies just beyond the limit of one day.
  const [now, earlier] = [Date.now(), Date.now() - 25 * 3_600_000]
  const kept = (id: string) => [{ taskId: id, began: now }, { taskId: `${id}-old`, began: earlier }]
  // Has to be stored before the store is created, since that is when it reads the saved tasks.
  localStorage.setItem('showcase-wx-tasks', JSON.stringify({ running: kept('a'), results: kept('b') }))
  setActivePinia(createPinia())
  const store = useShowcaseWxTaskStore()
  // The saved result had neither a status nor a failure count; both are filled in while reading.
  expect([[...store.pollingTasks.keys()], store.showingTasks]).toEqual([['a'], [expect.objectContaining({ taskId: 'b', status: 'success', failed_count: 0 })]])
  store.destroy()
})
