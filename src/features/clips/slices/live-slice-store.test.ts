// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, onTestFinished, test, vi } from 'vitest'
import { LoginTokenStore } from '@/core/login/login-token'
import { greetUser } from '@/core/login/user-bound'
import { keepAlive } from '@/phone/keep-alive'
import { useLiveSliceStore } from './live-slice-store'

/**
 * Both are set anew by each call of the mocked `downloadFile`, so they settle the latest download
 * only.
 */
let arrive: (file: Blob) => void
let breakOff: (reason: Error) => void

vi.mock('@/phone/keep-alive', () => ({ keepAlive: vi.fn() }))
vi.mock('@/phone/downloads', () => ({
  // The download stays pending until a test calls `arrive` or `breakOff`. The abort signal is
  // ignored here, so a paused or deleted download simply never settles.
  downloadFile: () => new Promise<Blob>((resolve, reject) => [arrive, breakOff] = [resolve, reject]),
  forgetDownload: () => Promise.resolve(),
  forgetAllDownloads: () => Promise.resolve(),
}))
/**
 * Read at the moment of each request, so a test changes the back end's answer by assigning to it.
 */
let data: object = {}
vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify({ code: 0, http: 200, data }))))

type Store = ReturnType<typeof useLiveSliceStore>

// `outcome` lists the values passed to `keepAlive`, in order. After an interruption `isAtWork`
// returns undefined, which the store's watcher ignores, so no false follows the true.
test.each<[string, (store: Store) => void, outcome: boolean[]]>([
  ['saved', () => arrive(new Blob()), [true, false]],
  ['paused', store => store.pauseAllTasks(), [true, false]],
  ['deleted', store => store.deleteDownloadTask(store.taskList[0]!.id), [true, false]],
  ['broken', () => breakOff(new Error('404')), [true, false]],
  ['interrupted by a lost network, and continues afterwards', store => store.interrupt(), [true]],
])('the app is kept alive for a slice until it is %s', async (_, end, outcome) => {
  // The interrupted case leaves its task in the storage, and a new store takes up whatever it
  // finds there.
  localStorage.clear()
  vi.mocked(keepAlive).mockClear()
  setActivePinia(createPinia())
  // The queue starts a task only while `isUserHere()` holds, so the login has to come before the
  // download.
  LoginTokenStore.saveLoginToken('bearer', 'a')
  greetUser(1)
  const store = useLiveSliceStore()
  await store.createDownloadTask({ url: 'https://cdn.example/a.mp4', save_id: '1', period_id: '1', name: 'a' })
  await vi.waitFor(() => expect(keepAlive).toHaveBeenCalledWith(true))
  end(store)
  await vi.waitFor(() => expect(store.downloadingCount).toBe(0))
  // Gives outstanding promises and watchers one more turn, so that a late or superfluous call of
  // `keepAlive` shows up in the comparison.
  await new Promise(resolve => setTimeout(resolve))
  expect(vi.mocked(keepAlive).mock.calls.flat()).toEqual(outcome)
})

test('a cut that the back end never finishes fails after a quarter of an hour, even if the app was restarted', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  LoginTokenStore.saveLoginToken('bearer', 'a')
  greetUser(1)
  localStorage.setItem('live-slice-tasks', JSON.stringify([{ id: 'cut', name: 'a', state: '剪辑中', isClip: true }]))
  const seen: string[] = []
  // Each round is a restart: a new store over the same storage. `query_time` is stored with the
  // task, so the rounds add up: 7 + 7 minutes make 840 seconds, below the limit of 900, and the
  // last two minutes pass it.
  for (const minutes of [7, 7, 2]) {
    setActivePinia(createPinia())
    const store = useLiveSliceStore()
    store.initPlusDownloader()
    await vi.advanceTimersByTimeAsync(minutes * 60_000)
    seen.push(store.taskList[0]!.state)
    // Stops this store's watchers; otherwise the old list could go on overwriting what the next
    // round stores.
    store.$dispose()
  }
  expect(seen).toEqual(['剪辑中', '剪辑中', '剪辑失败'])
})

test('of two clips that are ready at once, the one that the user deletes is removed', async () => {
  vi.useFakeTimers()
  onTestFinished(() => {
    vi.useRealTimers()
    data = {}
  })
  LoginTokenStore.saveLoginToken('bearer', 'a')
  greetUser(1)
  const clips = ['1', '2']
  localStorage.setItem('live-slice-tasks', JSON.stringify(clips.map(id => ({ id, name: id, state: '剪辑中', isClip: true }))))
  // Both clips are finished in the same answer, so both downloads are created at the same faked
  // millisecond. Only the counter in their ids tells them apart.
  data = { list: clips.map(task_id => ({ task_id, video_url: `https://cdn.example/${task_id}.mp4` })) }
  setActivePinia(createPinia())
  const store = useLiveSliceStore()
  store.initPlusDownloader()
  // One interval of the polling, after which the first clip is being downloaded and the second
  // waits, as downloads run one at a time.
  await vi.advanceTimersByTimeAsync(2000)
  expect(store.taskList.map(({ state }) => state)).toEqual(['下载中', '等待下载'])
  // With equal ids, the search by id would hit the first task and remove the wrong clip.
  store.deleteDownloadTask(store.taskList[1]!.id)
  expect(store.taskList.map(({ name }) => name)).toEqual(['1'])
})
