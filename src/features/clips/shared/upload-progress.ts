import { shallowRef } from 'vue'

export interface UploadWatch {
  /** In percent. At 100 nothing can be called off any more. */
  tell: (percent: number) => void
  stopped: AbortSignal
}

/** What an upload's popup shows, and its way out. */
export function useUploadProgress() {
  const progress = shallowRef<number>()
  let upload = new AbortController()

  /** Nothing when the person has called it off; they needn't wait until it has ended. */
  async function follow<Stored>(store: (watch: UploadWatch) => Promise<Stored>): Promise<Stored | undefined> {
    upload = new AbortController()
    const { signal: stopped } = upload
    const calledOff = new Promise<undefined>(resolve => stopped.addEventListener('abort', () => resolve(undefined)))
    const tell = (percent: number) => {
      if (!stopped.aborted)
        progress.value = Math.max(progress.value ?? 0, percent)
    }
    progress.value = 0
    try {
      return await Promise.race([store({ tell, stopped }), calledOff])
    }
    finally {
      progress.value = undefined
    }
  }

  return { progress, follow, cancel: () => upload.abort() }
}
