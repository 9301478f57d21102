/*
 * Checks a picked video and gets its diagnosis from the server. The requests form a chain:
 * `getVideoDialog` turns the address of an uploaded video into its spoken text, `diagnose` turns
 * that text into the id of a report, and `getReport` reads the report for the id. All three set
 * `ignoreDefaultErrorToast`, which leaves the message for a failure to the caller.
 */
import { getFileExtension } from '@/core/figures/text'
import { neededText, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { AiResultSource } from '@/features/tools/writing/api'
import { shareImage } from '@/settings'
import { parseDiagnosisReport } from './report'

/**
 * Begins with a slash because these are paths to navigate to; the keys in `pages.ts` name the same
 * folder without it.
 */
const FOLDER = '/subpackages/packageForToolbox/video-diagnosis/'
export const MAIN_PATH = `${FOLDER}main`
export const LOADING_PATH = `${FOLDER}loading`
export const RESULT_PATH = `${FOLDER}result`
export const SERVICE = 310
export const BUSY = '当前用户访问火爆，请稍后再试'
export const shareCard = { title: '邀请你使用带货视频诊断神器～', path: MAIN_PATH, imageUrl: shareImage }

/** What the first page hands over to the loading page. */
export interface PickedVideo { video: File }

const MAX_SECONDS = 300
/**
 * 104,857,600 bytes; a file of exactly this size is still accepted.
 */
const MAX_BYTES = 100 * 1024 * 1024

/** An unknown duration counts as short enough. */
export const isValidDiagnosisVideo = ({ name, size }: Pick<File, 'name' | 'size'>, seconds: number): boolean =>
  ['mp4', 'mov'].includes(getFileExtension(name).toLowerCase()) && size <= MAX_BYTES && seconds <= MAX_SECONDS

/** 0 when the duration is unknown. */
export function durationOf(video: Blob): Promise<number> {
  return new Promise((resolve) => {
    const player = document.createElement('video')
    const src = URL.createObjectURL(video)
    // Serves success and failure alike, so an unreadable video resolves too: its duration is NaN,
    // which becomes 0, as does an infinite one. The object URL is released in both cases.
    const done = () => {
      URL.revokeObjectURL(src)
      resolve(Number.isFinite(player.duration) ? player.duration : 0)
    }
    player.preload = 'metadata'
    // Set before `src`, so that neither event can be missed.
    player.onloadedmetadata = player.onerror = done
    player.src = src
  })
}

const TOOLS = '/api/creative_assistant/v1/tools/'

/** The spoken text of a video. */
export const getVideoDialog = (video_url: string) => requestV3({
  url: `${TOOLS}get_video_dialog`,
  method: 'POST',
  payload: { video_url },
  ignoreDefaultErrorToast: true,
  read: record({ dialog: value => neededText(text(value).trim()) }),
}).then(({ dialog }) => dialog)

/** Returns the report's id. */
export const diagnose = (content: string) => requestV3({
  url: `${TOOLS}dialog_extract_generate`,
  method: 'POST',
  payload: { content, source: AiResultSource.VideoDiagnosis },
  timeout: 30_000,
  ignoreDefaultErrorToast: true,
  read: record({ detail: record({ id: neededText }) }),
}).then(({ detail }) => detail.id)

/**
 * Resolves with undefined when the text holds no readable report, so callers must handle that
 * besides a rejection.
 */
export const getReport = (id: string) => requestV3({
  url: `${TOOLS}dialog_extract_info`,
  payload: { id },
  ignoreDefaultErrorToast: true,
  read: record({ detail: record({ gpt_text: text }) }),
}).then(({ detail }) => parseDiagnosisReport(detail.gpt_text))
