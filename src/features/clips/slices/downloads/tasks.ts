import type { Id } from '../api'
import type { Reader } from '@/core/requests/answer'
import dayjs from 'dayjs'
import { amount, fields, neededText, text } from '@/core/requests/answer'

/** What the phone is told to download. */
export interface LiveSliceDownloadRequest {
  url: string
  /** Tells materials apart: the slice's id, or that of the task that cut the clip. */
  save_id: string
  period_id: Id
  name: string
}

/** A stretch of a live stream that the user wants to have cut; times in Unix seconds. */
export interface ClipMaterialRequest {
  live_id: Id
  /** When the live stream began. */
  live_time: number
  time_start: number
  time_end: number
  author_id: string
  /** Empty when the stretch was picked from the whole stream. */
  product_id: string
}

const states = ['等待下载', '下载中', '已暂停', '下载失败', '剪辑中', '剪辑失败'] as const
export type LiveSliceTaskState = typeof states[number]

export interface LiveSliceTask {
  id: string
  name: string
  /** Empty while the back end still cuts. */
  url: string
  save_id: string
  /** For the reports; while a clip is being cut, that of its task. */
  period_id: Id
  state: LiveSliceTaskState
  /** Paused by the app, because the network or the log-in was lost: it goes on by itself. */
  isInterrupted: boolean
  /** It has failed because the phone is full. */
  lacksRoom: boolean
  isClip: boolean
  /** Of a clip that isn't cut yet. */
  clipObj?: ClipMaterialRequest
  /** Seconds for which the back end has been cutting. */
  query_time: number
  /** Percent. */
  progress: number
  speed: string
  /** Bytes that had arrived when the speed was measured last, and when that was, in ms. */
  lastBytes: number
  lastTime: number
  /** Bytes; 0: not known yet. */
  totalSize: number
}

const NO_SPEED = '0 KB/s'

export const createTask = (task: Pick<LiveSliceTask, 'id' | 'name' | 'state'> & Partial<LiveSliceTask>): LiveSliceTask => ({
  url: '',
  save_id: task.id,
  period_id: task.id,
  isInterrupted: false,
  lacksRoom: false,
  isClip: false,
  query_time: 0,
  progress: 0,
  speed: NO_SPEED,
  lastBytes: 0,
  lastTime: Date.now(),
  totalSize: 0,
  ...task,
})

/** As the last run has left it on the phone; what ran then waits now. */
export const keptTask: Reader<LiveSliceTask> = (value) => {
  const task = fields(value) as Partial<LiveSliceTask>
  const state = states.find(known => known === task.state) ?? '下载失败'
  return createTask({
    ...task,
    id: neededText(task.id),
    save_id: text(task.save_id ?? task.id),
    name: text(task.name),
    query_time: amount(task.query_time),
    state: state === '下载中' ? '等待下载' : state,
  })
}

export function enter(task: LiveSliceTask, state: LiveSliceTaskState, isInterrupted = false): void {
  Object.assign(task, { state, isInterrupted, speed: NO_SPEED, lastTime: Date.now() })
}

export function speedText(bytesPerSecond: number): string {
  if (bytesPerSecond < 1024)
    return `${bytesPerSecond.toFixed(0)} B/s`
  const inKb = bytesPerSecond / 1024
  return inKb < 1024 ? `${inKb.toFixed(1)} KB/s` : `${(inKb / 1024).toFixed(1)} MB/s`
}

/** The speed is measured twice a second at most, so that it can be read. */
export function follow(task: LiveSliceTask, received: number, total: number, now = Date.now()): void {
  task.totalSize = total
  task.progress = total ? Math.min(Math.round(received / total * 100), 100) : 0
  const seconds = (now - task.lastTime) / 1000
  const bytes = received - task.lastBytes
  if (seconds < 0.5 || bytes <= 0)
    return
  Object.assign(task, { speed: speedText(bytes / seconds), lastBytes: received, lastTime: now })
}

/** "3M", "1.5M" */
export const sizeText = (kb: number): string => `${Number((kb / 1024).toFixed(1))}M`

/** Names a cut in every stage: it tells whether the same one is under way. */
export function clipName({ live_time, time_start, time_end }: ClipMaterialRequest): string {
  const text = (seconds: number, format: string) => dayjs(seconds * 1000).format(format)
  return [text(live_time, 'YYYYMMDD'), text(time_start, 'HHmmss'), text(time_end, 'HHmmss')].join('_')
}

/** A picture out of a video that the operator stores: one second after the place where it begins, as its address says. */
export function thumbnailOf(videoUrl: string): string {
  const [address = '', query = ''] = videoUrl.split('?')
  const start = Number(new URLSearchParams(query).get('v_start')) || 0
  return videoUrl && `${address}?x-oss-process=video/snapshot,t_${start + 1},w_100,format_jpg`
}
