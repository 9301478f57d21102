/*
 * Keeps the back end's review flag, which is requested and applied only on iOS. `isAppChecking`
 * therefore stays false on other platforms, and on iOS until `loadStuas` has stored a true flag.
 */
import { defineStore } from 'pinia'
import { flag, record } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { getSystemInfo } from '@/phone/system'

/** Whether the iOS build is under store review. */
export const useAppCheckStatusStore = defineStore('AppCheckStatusStore', {
  state: () => ({ ios: false }),
  getters: {
    isAppChecking: state => getSystemInfo().platform === 'ios' && state.ios,
  },
  actions: {
    async loadStuas() {
      if (getSystemInfo().platform === 'ios')
        this.ios = (await requestV2({ url: '/zevo/api/v1/app/check_status', read: record({ check_status: flag }) })).check_status
    },
  },
})
