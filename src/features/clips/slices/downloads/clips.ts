import type { Id } from '../api'
import type { ClipMaterialRequest, LiveSliceDownloadRequest, LiveSliceTask, LiveSliceTaskState } from './tasks'
import { isUserHere } from '@/core/login/user-bound'
import { refusalText } from '@/core/requests/refusal'
import { showToast } from '@/runtime/feedback'
import { clipLivePeriod, queryClipTasks } from '../api'
import { clipName, createTask, enter } from './tasks'

export const KNOWN = '当前素材已经在下载啦～换点其他素材试试吧'
/** The back end's codes for a stretch that can't be cut; its message says why. */
const CLIP_REFUSALS = [360_101, 360_102, 360_103]
/** Seconds. */
const CLIP_PACE = 2
const LONGEST_CLIP = 900

interface DownloadList {
  taskList: LiveSliceTask[]
  inState: (...states: LiveSliceTaskState[]) => LiveSliceTask[]
  removeTaskFromList: (id: string) => void
  createSingleDownloadTask: (request: LiveSliceDownloadRequest, isClip: boolean) => void
}

/** Has the back end cut stretches of live streams, and downloads the finished clips like slices. */
export function useClips({ taskList, inState, removeTaskFromList, createSingleDownloadTask }: DownloadList) {
  /** Names of clips whose request the back end hasn't answered yet. */
  const asked = new Set<string>()

  /** Queues the download of a finished clip. */
  const downloadClip = (task_id: Id, url: string, name: string) =>
    createSingleDownloadTask({ url, save_id: String(task_id), period_id: task_id, name }, true)

  /** True when the clip is on the list now, even as a failure that the user can cut again. */
  async function clipMaterial(request: ClipMaterialRequest): Promise<boolean> {
    const name = clipName(request)
    const sameName = taskList.filter(task => task.name === name)
    if (asked.has(name) || sameName.some(({ state }) => state !== '剪辑失败')) {
      showToast(KNOWN)
      return false
    }
    const { live_id, live_time, time_start, time_end } = request
    const clipObj = { ...request }
    asked.add(name)
    try {
      const { task_id, video_url } = await clipLivePeriod({ live_id, time_start, time_end })
      sameName.forEach(({ id }) => removeTaskFromList(id))
      if (video_url) {
        downloadClip(task_id, video_url, name)
      }
      else {
        taskList.push(createTask({ id: String(task_id), period_id: task_id, name, state: '剪辑中', isClip: true, clipObj }))
        batchClipTaskQuery()
      }
    }
    catch (reason) {
      const { data } = reason as { data?: { code?: unknown } | null }
      if (CLIP_REFUSALS.includes(Number(data?.code))) {
        showToast(refusalText(reason))
        return false
      }
      sameName.forEach(({ id }) => removeTaskFromList(id))
      taskList.push(createTask({ id: [live_id, live_time, time_start, time_end].join('_'), name, state: '剪辑失败', isClip: true, clipObj }))
    }
    finally {
      asked.delete(name)
    }
    return true
  }

  let clock: ReturnType<typeof setInterval> | undefined

  /** Asks the back end regularly until all cuts are finished. */
  function batchClipTaskQuery() {
    clock ??= setInterval(queryClips, CLIP_PACE * 1000)
  }

  async function queryClips() {
    if (!isUserHere())
      return
    for (const task of inState('剪辑中')) {
      task.query_time += CLIP_PACE
      if (task.query_time > LONGEST_CLIP)
        enter(task, '剪辑失败')
    }
    const ids = inState('剪辑中').map(({ period_id }) => period_id)
    if (!ids.length) {
      clearInterval(clock)
      clock = undefined
      return
    }
    const answer = await queryClipTasks(ids).catch(() => undefined)
    for (const { task_id, video_url } of answer?.list ?? []) {
      const task = taskList.find(({ id }) => id === String(task_id))
      if (!video_url || task?.state !== '剪辑中')
        continue
      removeTaskFromList(task.id)
      downloadClip(task_id, video_url, task.name)
    }
  }

  return { clipMaterial, batchClipTaskQuery }
}
