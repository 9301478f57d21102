import type { Id } from './api'
import type { LiveSliceDownloadRequest, LiveSliceTask, LiveSliceTaskState } from './downloads/tasks'
import { defineStore } from 'pinia'
import { computed, reactive, shallowRef, toRaw, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { endWithUser, forgetWithUser, isUserHere } from '@/core/login/user-bound'
import { listOf } from '@/core/requests/answer'
import { recall } from '@/core/requests/recall'
import { tellFailure } from '@/core/requests/tell-failure'
import { saveToAlbum } from '@/phone/album'
import { downloadFile, forgetAllDownloads, forgetDownload } from '@/phone/downloads'
import { keepAlive } from '@/phone/keep-alive'
import { getNetworkType } from '@/phone/network'
import { NoRoom } from '@/phone/no-room'
import { storage } from '@/phone/storage'
import { showToast } from '@/runtime/feedback'
import { checkPeriodDownload, listCompanyIpAuthors, reportDownload, reportPeriodDownloaded } from './api'
import { KNOWN, useClips } from './downloads/clips'
import { createTask, enter, follow, keptTask } from './downloads/tasks'
import { CLIP_TASKS } from './work-keys'

export interface DownloadBatchResult {
  success: number
  /** The number left out, as they were on the list already or had no address. */
  skip: number
}

/** Downloads slices and clips of live streams to the album, one at a time. */
export const useLiveSliceStore = defineStore('LiveSliceStoreStore', () => {
  /** In the order of the requests; saved downloads are removed from the list. */
  const taskList = reactive<LiveSliceTask[]>([])
  /** The number of downloads saved since the user last looked at the list. */
  const downSuccessCount = shallowRef(0)
  /** The number of saved downloads that the back end knows of, and lists for the user. */
  const reportedCount = shallowRef(0)

  const find = (id: string) => taskList.find(task => task.id === id)
  const inState = (...states: LiveSliceTaskState[]) => taskList.filter(({ state }) => states.includes(state))
  const downloadingCount = computed(() => inState('下载中').length)
  const waitingTasks = computed(() => inState('等待下载'))

  function removeTaskFromList(id: string) {
    const place = taskList.findIndex(task => task.id === id)
    if (place >= 0)
      taskList.splice(place, 1)
  }

  // --- One download ---------------------------------------------------------------------------

  const running = new Map<string, AbortController>()
  /** Downloaded and being saved to the album, which can't be stopped any more. */
  const saving = new Set<string>()

  async function run(task: LiveSliceTask) {
    const { id, url } = task
    const controller = new AbortController()
    running.get(id)?.abort()
    running.set(id, controller)
    enter(task, '下载中')
    let isFirst = true
    function onProgress(received: number, total: number) {
      // Bytes from an earlier attempt must not count for the speed.
      if (isFirst)
        task.lastBytes = received
      isFirst = false
      follow(task, received, total)
    }
    try {
      const blob = await downloadFile({ id, url, signal: controller.signal, onProgress })
      if (controller.signal.aborted)
        return
      saving.add(id)
      await saveToAlbum({ kind: 'video', blob })
      finish(task)
    }
    catch (failure) {
      // A download that failed without a network continues when the network is back.
      const isOffline = await getNetworkType() === 'none'
      if (controller.signal.aborted)
        return
      enter(task, isOffline ? '已暂停' : '下载失败', isOffline)
      task.lacksRoom = failure instanceof NoRoom
      if (!isOffline)
        autoStartNextWaitingTask()
    }
    finally {
      saving.delete(id)
      if (running.get(id) === controller)
        running.delete(id)
    }
  }

  function finish(task: LiveSliceTask) {
    const { id, period_id, name, isClip } = task
    forgetDownload(id).catch(() => {})
    if (!find(id))
      return
    downSuccessCount.value++
    if (!isClip)
      reportPeriodDownloaded(period_id).catch(() => {})
    reportDownload({ live_period_id: period_id, name, type: isClip ? 2 : 1 }).then(() => reportedCount.value++, () => {})
    removeTaskFromList(id)
    autoStartNextWaitingTask()
  }

  /** False: the download is already being saved to the album. */
  function pause(task: LiveSliceTask, isInterrupted = false): boolean {
    if (saving.has(task.id))
      return false
    running.get(task.id)?.abort()
    enter(task, '已暂停', isInterrupted)
    return true
  }

  // --- The queue ------------------------------------------------------------------------------

  function startWaitingTask(id: string) {
    const task = find(id)
    if (!task)
      return showToast('任务不存在')
    if (!['等待下载', '下载失败', '已暂停'].includes(task.state))
      return showToast(`任务当前状态：${task.state}，无法开始`)
    inState('下载中').forEach(other => pause(other))
    void run(task)
  }

  function autoStartNextWaitingTask() {
    const [next] = waitingTasks.value
    if (next && !downloadingCount.value && isUserHere())
      startWaitingTask(next.id)
  }

  function pauseDownloadTask(id: string) {
    const task = find(id)
    if (!task)
      return showToast('任务不存在')
    if (pause(task))
      autoStartNextWaitingTask()
  }

  /** Includes interrupted downloads, so that they don't continue by themselves. */
  const pauseAllTasks = () => inState('下载中', '等待下载', '已暂停').forEach(task => pause(task))

  function resume(tasks: LiveSliceTask[]) {
    tasks.forEach(task => enter(task, '等待下载'))
    autoStartNextWaitingTask()
  }
  const resumeAllPausedTasks = () => resume(inState('已暂停'))

  /** Downloads that the user has paused stay paused; the others continue with `goOn`. */
  const interrupt = () => inState('下载中', '等待下载').forEach(task => pause(task, true))
  const goOn = () => resume(inState('已暂停').filter(({ isInterrupted }) => isInterrupted))

  function deleteDownloadTask(id: string) {
    running.get(id)?.abort()
    removeTaskFromList(id)
    forgetDownload(id).catch(() => {})
  }

  function clearAllDownloadTasks() {
    running.forEach(controller => controller.abort())
    taskList.length = 0
    forgetAllDownloads().catch(() => {})
  }

  // --- New downloads --------------------------------------------------------------------------

  const checkDuplicateTask = ({ url, save_id }: LiveSliceDownloadRequest) => taskList.some(task => task.url === url && task.save_id === save_id)

  /** Only grows, as several downloads may begin in the same millisecond while others leave the list. */
  let created = 0

  function createSingleDownloadTask({ url, save_id, period_id, name }: LiveSliceDownloadRequest, isClip = false) {
    const id = `${Date.now()}-${++created}`
    taskList.push(createTask({ id, url, save_id, period_id, isClip, name: name || `任务-${id.slice(-6)}`, state: '等待下载' }))
    autoStartNextWaitingTask()
  }

  /** Whether the company may download these slices; if not, the user was told why. */
  async function createCheckTask(period_ids: Id[]): Promise<boolean> {
    try {
      await checkPeriodDownload(period_ids)
      return true
    }
    catch (reason) {
      tellFailure(reason, '服务器又开小差了，请稍后再试')
      return false
    }
  }

  /** False: nothing was added, and the user was told why. */
  async function createBatchDownloadTasks(requests: LiveSliceDownloadRequest[]): Promise<DownloadBatchResult | false> {
    if (!requests.length) {
      showToast('批量任务列表不能为空')
      return false
    }
    if (!await createCheckTask(requests.map(({ period_id }) => period_id)))
      return false
    const result = { success: 0, skip: 0 }
    for (const request of requests) {
      const isNew = request.url && request.save_id && !checkDuplicateTask(request)
      if (isNew)
        createSingleDownloadTask(request)
      result[isNew ? 'success' : 'skip']++
    }
    return result
  }

  /** Like `createBatchDownloadTasks`, but refuses a download that is on the list already. */
  async function createDownloadTask(request: LiveSliceDownloadRequest): Promise<DownloadBatchResult | false> {
    const flaw = !request.url || !request.save_id ? '下载素材不能为空' : checkDuplicateTask(request) ? KNOWN : ''
    if (flaw) {
      showToast(flaw)
      return false
    }
    return createBatchDownloadTasks([request])
  }

  const { clipMaterial, batchClipTaskQuery } = useClips({ taskList, inState, removeTaskFromList, createSingleDownloadTask })

  // --- While another app is in front ------------------------------------------------------------

  /** Undefined (no change) while downloads only wait for the network: an app that is still kept alive can continue them. */
  function isAtWork(): boolean | undefined {
    if (inState('下载中', '剪辑中').length)
      return true
    return taskList.some(({ isInterrupted }) => isInterrupted) && isUserHere() ? undefined : false
  }
  watch(isAtWork, isWanted => isWanted !== undefined && void keepAlive(isWanted))

  // --- After a restart ------------------------------------------------------------------------

  taskList.push(...recall(CLIP_TASKS, listOf(keptTask)) ?? [])
  // Written when a task comes, goes or changes its state, and while the back end cuts, but not with every byte.
  watch(() => taskList.map(({ id, state, isInterrupted, query_time }) => id + state + isInterrupted + query_time).join(), () => {
    if (taskList.length)
      storage.set(CLIP_TASKS, toRaw(taskList))
    else
      storage.remove(CLIP_TASKS)
  })

  /** Continues the downloads from before the restart, once there is a network. */
  function initPlusDownloader() {
    goOn()
    if (inState('剪辑中').length)
      batchClipTaskQuery()
  }

  // Each download is reported under the login of its owner, so it can't continue without that login.
  onAppEvent('loginTokenCleared', interrupt)
  onAppEvent('userKnown', goOn)

  // --- Whether the company has a streamer at all ------------------------------------------------

  const hasBindIp = shallowRef(false)

  function resetState() {
    clearAllDownloadTasks()
    downSuccessCount.value = 0
  }

  async function loadHasBindIp() {
    if (!LoginTokenStore.getLoginStatus()) {
      hasBindIp.value = false
      return
    }
    try {
      const { list } = await listCompanyIpAuthors()
      hasBindIp.value = !!list[0]?.author_info.id
    }
    catch {}
  }

  return {
    taskList,
    downSuccessCount,
    reportedCount,
    downloadingCount,
    hasBindIp,
    loadHasBindIp,
    resetState,
    initPlusDownloader,
    startWaitingTask,
    pauseDownloadTask,
    interrupt,
    goOn,
    pauseAllTasks,
    resumeAllPausedTasks,
    deleteDownloadTask,
    clearAllDownloadTasks,
    createDownloadTask,
    createBatchDownloadTasks,
    clipMaterial,
    clearReadState: () => { downSuccessCount.value = 0 },
  }
})

forgetWithUser(() => { useLiveSliceStore().hasBindIp = false })
endWithUser(() => useLiveSliceStore().resetState())
