/*
 * Simulates the media worker in the browser, with sample videos as its album. A request passes
 * through `run`, which plays the stages of an export, and then `answer`, which builds the result.
 * Frames are drawn from the real video files, while an export is merely recorded.
 */
import type { MediaRequest, MediaWorker } from './media-work'
import { MediaError } from './media-work'
import { phoneSetup, record } from './stand-in'

/** A simulated album of three videos; all show the same film, repeated to these lengths in ms. */
const lengths = [10_000, 1500, 65_000]
const [width, height] = [720, 1280]
const sourceOf = (assetId: string) => `/images/album/${assetId}.mp4`

async function frameOf(source: string, timeMs: number): Promise<string> {
  const film = document.createElement('video')
  Object.assign(film, { muted: true, preload: 'auto', src: source })
  const until = (event: string) => new Promise<void>((resolve, reject) => {
    film.addEventListener(event, () => resolve(), { once: true })
    film.addEventListener('error', () => reject(new MediaError('READ_FAILED')), { once: true })
  })
  await until('loadeddata')
  // Wraps around, as the claimed length may exceed the film's: 12,500 ms in a film of 5 s gives
  // 2.5 s. The duration is known only after loading.
  film.currentTime = timeMs / 1000 % film.duration
  await until('seeked')
  const canvas = Object.assign(document.createElement('canvas'), { width: film.videoWidth, height: film.videoHeight })
  canvas.getContext('2d')!.drawImage(film, 0, 0)
  return canvas.toDataURL('image/jpeg')
}

const cancelled = new Set<string>()
const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

async function answer(request: MediaRequest): Promise<object> {
  switch (request.operation) {
    case 'albumList':
      return { items: lengths.map((durationMs, place) => ({ assetId: String(place + 1), durationMs, width, height })), nextOffset: lengths.length, hasMore: false, limited: false }
    case 'albumThumbnail':
      return { framePath: await frameOf(sourceOf(request.assetId), 0) }
    case 'albumImport':
      return { sourcePath: sourceOf(request.assetId) }
    case 'inspect':
      // The number in the path selects the length: "2.mp4" gives lengths[1], 1500 ms. A path
      // without such a number throws.
      return { sourcePath: request.filePath, durationMs: lengths[Number(/(\d+)\.mp4/.exec(request.filePath)![1]) - 1], width, height, thumbnails: [] }
    case 'thumbnail':
      return { framePath: await frameOf(request.filePath, request.timeMs), timeMs: request.timeMs }
    case 'export':
      // Reached only after all stages, so a cancelled export leaves no record.
      record('saveToAlbum', { kind: 'live', startMs: request.startMs, durationMs: request.durationMs, coverMs: request.coverMs })
      return { assetId: 'live-1', format: 'motion-photo' }
  }
}

export const standInWorker: MediaWorker = {
  async run({ taskId, ...request }, onProgress) {
    for (const stage of request.operation === 'export' ? ['analyzing', 'generating', 'saving'] : []) {
      onProgress({ stage, progress: 50 })
      await pause(300)
      // Checked after each pause, so cancelling takes effect within 300 ms; operations other than
      // an export have no stages and ignore it.
      if (cancelled.has(taskId))
        throw new MediaError('CANCELLED')
    }
    return answer(request)
  },
  cancel: taskId => void cancelled.add(taskId),
  release() {},
  requestAccess: async () => phoneSetup().permissions.album,
}
