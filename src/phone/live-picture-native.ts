import type { MediaProgress, MediaWorker } from './live-picture'
import { VelquarinLivePicture as plugin } from './native-plugins'

const listeners = new Map<string, (step: MediaProgress) => void>()
let isListening = false

/** The phone's own media module. */
export const nativeWorker: MediaWorker = {
  async run(task, onProgress) {
    if (!isListening) {
      isListening = true
      void plugin.addListener('progress', ({ taskId, ...step }) => listeners.get(taskId)?.(step))
    }
    listeners.set(task.taskId, onProgress)
    try {
      return await plugin.run(task)
    }
    catch (failure) {
      // What Capacitor says of a plugin that the installed app doesn't have.
      throw Object.assign(new Error((failure as Error).message), { code: (failure as { code?: string }).code?.replace('UNIMPLEMENTED', 'NATIVE_UNAVAILABLE') ?? 'NATIVE_UNAVAILABLE' })
    }
    finally {
      listeners.delete(task.taskId)
    }
  },
  cancel: taskId => void plugin.cancel({ taskId }),
  release: taskId => void plugin.release({ taskId }),
  requestAccess: async to => (await plugin.requestAccess({ to })).granted,
}
