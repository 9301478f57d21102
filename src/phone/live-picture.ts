import type { MediaProgress, MediaRequest, MediaWorker } from './media-work'
import { MediaError } from './media-work'
import { hasPlugin, hasStandIn, isNative } from './native'

export const canMakeLivePictures = hasPlugin('VelquarinLivePicture')

/** The result's files are kept until `release` is called. */
export interface MediaResult<T> { data: T, release: () => void }

export interface MediaTask<T> {
  /** Rejects with a `MediaError`; its code is "CANCELLED" after `cancel`, unless the work had already finished. */
  result: Promise<MediaResult<T>>
  cancel: () => void
}

// `DEV` is needed here, too: with `hasStandIn` alone, the build would contain the simulated album.
const getWorker = async (): Promise<MediaWorker> => import.meta.env.DEV && hasStandIn
  ? (await import('./live-picture-stand-in')).standInWorker
  : (await import('./live-picture-native')).nativeWorker

let lastTask = 0

/** `read` converts the answer into the expected type, or throws. */
export function startMediaTask<T>(request: MediaRequest, read: (data: unknown) => T, onProgress: (step: MediaProgress) => void = () => {}): MediaTask<T> {
  const taskId = `live-${Date.now()}-${++lastTask}`
  const worker = getWorker()
  const tell = (what: 'cancel' | 'release') => void worker.then(found => found[what](taskId)).catch(() => {})
  let isOver = false

  async function work(): Promise<MediaResult<T>> {
    try {
      const data = read(await (await worker).run({ ...request, taskId }, onProgress))
      return { data, release: () => tell('release') }
    }
    catch (failure) {
      tell('release')
      const { code, message } = failure as { code?: string, message?: string }
      throw failure instanceof MediaError ? failure : new MediaError(code ?? 'READ_FAILED', code && message)
    }
    finally {
      isOver = true
    }
  }
  return { result: work(), cancel: () => isOver || tell('cancel') }
}

/** Asks the user, if the phone requires it. */
export const requestMediaAccess = async (to: 'read' | 'write'): Promise<boolean> =>
  (await getWorker()).requestAccess(to)

/** An address at which the page can show a file of a result. */
export const mediaFileUrl = (path: string): string =>
  isNative && path.startsWith('/') ? `${location.origin}/_capacitor_file_${path.split('/').map(encodeURIComponent).join('/')}` : path
