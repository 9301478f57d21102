import { reactive } from 'vue'

const INTERVAL = 600_000
let askedAt = 0

/** Whether a newer version exists; the tab "我的" and the settings show it. */
export const appUpdateStatus = reactive({
  hasUpdate: false,
  resetStatus() {
    this.hasUpdate = false
  },
  /** Checks at most every ten minutes. */
  async onCheckAppUpdateStatus() {
    if (Date.now() - askedAt < INTERVAL)
      return
    askedAt = Date.now()
    // Imported late, because the start of the app needs this file but not the check.
    const code = await import('@/core/updates/update').then(({ findUpdate }) => findUpdate()).then(update => update?.code ?? 0, () => -1)
    if (code)
      this.hasUpdate = code > 0
  },
})
