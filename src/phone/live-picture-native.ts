/*
 * Hands media tasks to the phone's plugin, with one shared progress listener that finds a run's
 * callback by its taskId, and turns failures of run and requestAccess into a MediaError.
 */
import type { MediaProgress, MediaWorker } from './media-work'
import { MediaError } from './media-work'
import { VelquarinLivePicture as plugin } from './native-plugins'

const listeners = new Map<string, (step: MediaProgress) => void>()
let isListening = false

/** When a plugin is missing, Capacitor uses an error code of its own. */
function errorOf(failure: unknown): MediaError {
  const { code = 'UNIMPLEMENTED', message } = failure as { code?: string, message?: string }
  return new MediaError(code === 'UNIMPLEMENTED' ? 'NATIVE_UNAVAILABLE' : code, message)
}

/** The phone's own media module. */
export const nativeWorker: MediaWorker = {
  async run(task, onProgress) {
    if (!isListening) {
      // Set before the listener is added, so that runs started together add only one.
      isListening = true
      void plugin.addListener('progress', ({ taskId, ...step }) => listeners.get(taskId)?.(step))
    }
    // Registered before the task starts, so that no early step is lost.
    listeners.set(task.taskId, onProgress)
    try {
      return await plugin.run(task)
    }
    catch (failure) {
      throw errorOf(failure)
    }
    finally {
      // Steps that arrive later find no callback and are dropped.
      listeners.delete(task.taskId)
    }
  },
  cancel: taskId => void plugin.cancel({ taskId }),
  release: taskId => void plugin.release({ taskId }),
  requestAccess: to => plugin.requestAccess({ to }).then(({ granted }) => granted, (failure) => { throw errorOf(failure) }),
}
