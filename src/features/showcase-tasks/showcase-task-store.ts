import { defineStore } from 'pinia'
import { forgetWithUser } from '@/core/user-bound'

/** A showcase operation that runs on the back end. */
export interface ShowcaseTask { task_id: string, operation: number, status: 'pending' | 'success' | 'error' }

export const useShowcaseTaskStore = defineStore('showcaseTask', {
  state: () => ({ tasks: [] as ShowcaseTask[], initialized: false }),
  actions: {
    /** Forgets every task. */
    destroy() {
      this.tasks = []
      this.initialized = false
    },
  },
})

forgetWithUser(() => {
  useShowcaseTaskStore().destroy()
  useShowcaseTaskStore().$reset()
})
