import { shallowRef } from 'vue'
import { appEvents } from '@/core/events'

export interface UploadWatch {
  /** At 100 percent the upload can't be cancelled any more. */
  tell: (percent: number) => void
  stopped: AbortSignal
}

/** The progress for an upload's popup, and the function to cancel the upload. */
export function useUploadProgress() {
  const progress = shallowRef<number>()
  let upload = new AbortController()
  const cancel = () => upload.abort()

  /** Resolves to undefined at once when the user cancels, without waiting for the current request. */
  async function follow<Stored>(store: (watch: UploadWatch) => Promise<Stored>): Promise<Stored | undefined> {
    upload = new AbortController()
    const { signal: stopped } = upload
    const calledOff = new Promise<undefined>(resolve => stopped.addEventListener('abort', () => resolve(undefined)))
    const tell = (percent: number) => {
      if (!stopped.aborted)
        progress.value = Math.max(progress.value ?? 0, percent)
    }
    progress.value = 0
    // The rest would be sent as the next user.
    const stopListening = appEvents.on('loginTokenCleared', cancel)
    try {
      return await Promise.race([store({ tell, stopped }), calledOff])
    }
    finally {
      stopListening()
      progress.value = undefined
    }
  }

  return { progress, follow, cancel }
}
