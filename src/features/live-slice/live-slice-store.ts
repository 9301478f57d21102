/*
 * Holds the list of clip downloads and changes the tasks' states in bulk; when the user's data is
 * forgotten, the list is emptied too.
 */
import { defineStore } from 'pinia'
import { forgetWithUser } from '@/core/user-bound'

export interface DownloadTask { id: string, status: 'waiting' | 'downloading' | 'paused' | 'done' | 'failed' }

/** Downloads of clips; one runs at a time. */
export const useLiveSliceStoreStore = defineStore('LiveSliceStoreStore', {
  state: () => ({ downloadTasks: [] as DownloadTask[] }),
  actions: {
    pauseAllTasks() {
      for (const task of this.downloadTasks) {
        if (task.status === 'downloading' || task.status === 'waiting')
          task.status = 'paused'
      }
    },
    resumeAllPausedTasks() {
      const paused = this.downloadTasks.filter(task => task.status === 'paused')
      // Of three paused tasks, the one at place 0 starts downloading and the other two wait, which
      // keeps to one at a time.
      paused.forEach((task, place) => task.status = place ? 'waiting' : 'downloading')
    },
    clearAllDownloadTasks() {
      this.downloadTasks = []
    },
  },
})

forgetWithUser(() => useLiveSliceStoreStore().clearAllDownloadTasks())
