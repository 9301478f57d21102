import type { MediaResult, MediaTask } from '@/phone/live-picture'
import type { MediaProgress, MediaRequest } from '@/phone/media-work'
import { startMediaTask } from '@/phone/live-picture'
import { MediaError } from '@/phone/media-work'

/** Tasks that belong together and their files: `end` stops the tasks and releases the files. */
export function createMediaSession() {
  const tasks = new Set<MediaTask<unknown>>()
  const results = new Set<MediaResult<unknown>>()
  let isOver = false

  function give<T>(result: MediaResult<T>): MediaResult<T> {
    const kept = { data: result.data, release: () => void (results.delete(kept) && result.release()) }
    results.add(kept)
    return kept
  }

  return {
    /** Rejects with "CANCELLED" when the session has ended. `patience` is a timeout in ms. */
    async run<T>(request: MediaRequest, read: (data: unknown) => T, { patience = 0, late = '', onProgress }: { patience?: number, late?: string, onProgress?: (step: MediaProgress) => void } = {}): Promise<MediaResult<T>> {
      const task = startMediaTask(request, read, onProgress)
      tasks.add(task)
      let timer: ReturnType<typeof setTimeout> | undefined
      let isLate = false
      const tooLate = new Promise<never>((_, reject) => {
        if (patience) {
          timer = setTimeout(() => {
            isLate = true
            task.cancel()
            reject(new MediaError('READ_FAILED', late))
          }, patience)
        }
      })
      // Files that arrive after the end or the timeout are released, because nobody uses them.
      task.result.then(result => (isOver || isLate) && result.release(), () => {})
      try {
        const result = await Promise.race([task.result, tooLate])
        if (isOver)
          throw new MediaError('CANCELLED')
        return give(result)
      }
      finally {
        clearTimeout(timer)
        tasks.delete(task)
      }
    },
    isOver: () => isOver,
    end(): void {
      isOver = true
      tasks.forEach(task => task.cancel())
      results.forEach(result => result.release())
    },
  }
}
export type MediaSession = ReturnType<typeof createMediaSession>
