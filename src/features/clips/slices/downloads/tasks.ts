import type { Id } from '../api'
import type { Reader } from '@/core/requests/answer'
import dayjs from 'dayjs'
import { amount, fields, neededText, text } from '@/core/requests/answer'

/** A request to download a slice or a clip. */
export interface LiveSliceDownloadRequest {
  url: string
  /** Identifies the material: the slice's id, or the id of the task that cut the clip. */
  save_id: string
  period_id: Id
  name: string
}

/** A stretch of a live stream that is to be cut; times in Unix seconds. */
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
  /** Empty while the back end is still cutting. */
  url: string
  save_id: string
  /** The id for the reports; while a clip is being cut, the id of its task. */
  period_id: Id
  state: LiveSliceTaskState
  /** Paused by the app, because the network or the login was lost: it continues by itself. */
  isInterrupted: boolean
  /** The download failed because the phone is full. */
  lacksRoom: boolean
  isClip: boolean
  /** The request for a clip that isn't cut yet. */
  clipObj?: ClipMaterialRequest
  /** Seconds for which the back end has been cutting. */
  query_time: number
  /** Percent. */
  progress: number
  speed: string
  /** The bytes received at the last measurement of the speed, and its time in ms. */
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

/** A task as stored on the phone before a restart; a download that was running then is waiting now. */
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

/** The same cut always gets the same name, which shows whether it is on the list already. */
export function clipName({ live_time, time_start, time_end }: ClipMaterialRequest): string {
  const text = (seconds: number, format: string) => dayjs(seconds * 1000).format(format)
  return [text(live_time, 'YYYYMMDD'), text(time_start, 'HHmmss'), text(time_end, 'HHmmss')].join('_')
}

/** A frame of a video stored by the operator, one second after the start time in its address. */
export function thumbnailOf(videoUrl: string): string {
  const [address = '', query = ''] = videoUrl.split('?')
  const start = Number(new URLSearchParams(query).get('v_start')) || 0
  return videoUrl && `${address}?x-oss-process=video/snapshot,t_${start + 1},w_100,format_jpg`
}
