import type { Read } from '@/core/requests/answer'
import { defineStore } from 'pinia'
import { emptyWithUser } from '@/core/login/user-bound'
import { number, patchOf } from '@/core/requests/answer'
import { askMerchant } from './ask-merchant'

const sellKing = patchOf({ platform_id: number, sign_up: number })

/** The sales-king contests. */
export const useActivityStore = defineStore('activity', {
  state: () => ({
    activitySellKingData: {} as Read<typeof sellKing>,
    /** True when the contest has opened a strategy page; screens then show a way back. */
    returnStrategyShow: false,
  }),
  actions: {
    setReturnStrategyShow(shown: boolean) {
      this.returnStrategyShow = shown
    },
    async getActivitySellKingData() {
      const { data } = await askMerchant('info', sellKing, {}, { ignoreDefaultErrorToast: true })
      this.activitySellKingData = data
      return this.activitySellKingData
    },
  },
})

emptyWithUser(useActivityStore)
