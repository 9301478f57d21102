import { defineStore } from 'pinia'
import { record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

const builtInVersion = 2
let running: Promise<void> | undefined

/** While an app store reviews a build, screens hide content that must not be visible then. */
export const useSystemStore = defineStore('system', {
  state: () => ({ version: builtInVersion, isChecking: false }),
  actions: {
    /** Calls at the same time share one request. */
    loadCheckStatus(): Promise<void> {
      running ??= requestV2({ url: '/zevo/api/v1/applet/get_version', read: record({ version: text }) })
        .then(({ version }) => { this.isChecking = this.version > Number.parseInt(version) })
        .finally(() => running = undefined)
      return running
    },
  },
})
