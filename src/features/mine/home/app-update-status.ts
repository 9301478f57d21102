import { reactive } from 'vue'
import { findUpdate } from '@/core/update'

const INTERVAL = 600_000
let askedAt = 0

/** Whether a newer version is there: the tab "我的" and the settings show it. */
export const appUpdateStatus = reactive({
  hasUpdate: false,
  resetStatus() {
    this.hasUpdate = false
  },
  /** At most every ten minutes. */
  async onCheckAppUpdateStatus() {
    if (Date.now() - askedAt < INTERVAL)
      return
    askedAt = Date.now()
    const code = await findUpdate().then(update => update?.code ?? 0, () => -1)
    if (code)
      this.hasUpdate = code > 0
  },
})
