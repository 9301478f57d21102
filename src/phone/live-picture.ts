import { hasPlugin, isNative } from './native'

export const canMakeLivePictures = hasPlugin('VelquarinLivePicture')

/** Work on the album's videos that only the phone can do; times in ms, sizes in px. */
export type MediaRequest
  = | { operation: 'albumList', offset: number, limit: number }
    | { operation: 'albumThumbnail' | 'albumImport', assetId: string }
    | { operation: 'inspect', filePath: string }
    | { operation: 'thumbnail', filePath: string, timeMs: number }
    | { operation: 'export', filePath: string, startMs: number, durationMs: number, coverMs: number }

export interface MediaProgress {
  /** "analyzing", "generating" or "saving". */
  stage?: string
  /** Percent of the stage. */
  progress?: number
}

/** `code`: "PERMISSION_DENIED", "NO_SPACE", "UNSUPPORTED" … */
export class MediaError extends Error {
  constructor(readonly code: string, message = '') {
    super(message)
  }
}

/** A result, whose files stay until it is released. */
export interface MediaResult<T> { data: T, release: () => void }

export interface MediaTask<T> {
  /** Rejects with a `MediaError`; "CANCELLED" after `cancel`, unless the work was done already. */
  result: Promise<MediaResult<T>>
  cancel: () => void
}

export interface MediaWorker {
  run: (task: MediaRequest & { taskId: string }, onProgress: (step: MediaProgress) => void) => Promise<unknown>
  cancel: (taskId: string) => void
  release: (taskId: string) => void
  requestAccess: (to: 'read' | 'write') => Promise<boolean>
}

const getWorker = async (): Promise<MediaWorker> => isNative
  ? (await import('./live-picture-native')).nativeWorker
  : (await import('./live-picture-stand-in')).standInWorker

let lastTask = 0

/** `read` turns the answer into what is expected, or throws. */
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

/** Asks the person, where the phone wants that. */
export const requestMediaAccess = async (to: 'read' | 'write'): Promise<boolean> =>
  (await getWorker()).requestAccess(to)

/** Shows a file of a result. */
export const mediaFileUrl = (path: string): string =>
  isNative && path.startsWith('/') ? `${location.origin}/_capacitor_file_${path.split('/').map(encodeURIComponent).join('/')}` : path
