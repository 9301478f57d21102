/** Tasks on the album's videos that only the phone can do; times in ms, sizes in px. */
export type MediaRequest
  = | { operation: 'albumList', offset: number, limit: number }
    | { operation: 'albumThumbnail' | 'albumImport', assetId: string }
    | { operation: 'inspect', filePath: string }
    | { operation: 'thumbnail', filePath: string, timeMs: number }
    | { operation: 'export', filePath: string, startMs: number, durationMs: number, coverMs: number }

export interface MediaProgress {
  /** "analyzing", "generating" or "saving". */
  stage?: string
  /** In percent of the stage. */
  progress?: number
}

/** `code`: "PERMISSION_DENIED", "NO_SPACE", "UNSUPPORTED" … */
export class MediaError extends Error {
  constructor(readonly code: string, message = '') {
    super(message)
  }
}

export interface MediaWorker {
  run: (task: MediaRequest & { taskId: string }, onProgress: (step: MediaProgress) => void) => Promise<unknown>
  cancel: (taskId: string) => void
  release: (taskId: string) => void
  requestAccess: (to: 'read' | 'write') => Promise<boolean>
}
