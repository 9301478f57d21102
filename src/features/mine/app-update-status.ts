import { reactive } from 'vue'

/** Whether the mine tab shows that a newer version is there. */
export const appUpdateStatus = reactive({
  hasUpdate: false,
  resetStatus() {
    this.hasUpdate = false
  },
})
