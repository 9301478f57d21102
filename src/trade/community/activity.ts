import type { Read } from '@/core/requests/answer'
import { defineStore } from 'pinia'
import { emptyWithUser } from '@/core/login/user-bound'
import { number, patchOf, record } from '@/core/requests/answer'
import { rawRequest } from '@/core/requests/request'
import { merchantApiBase } from '@/settings'

const sellKing = patchOf({ platform_id: number, sign_up: number })

/** The sales-king contests. */
export const useActivityStore = defineStore('activity', {
  state: () => ({
    activitySellKingData: {} as Read<typeof sellKing>,
    /** A strategy page was opened from the contest; screens then show the way back. */
    returnStrategyShow: false,
  }),
  actions: {
    setReturnStrategyShow(shown: boolean) {
      this.returnStrategyShow = shown
    },
    async getActivitySellKingData() {
      const body = await rawRequest({ url: `${merchantApiBase}/zentrova/v1/activity_user/info`, ignoreDefaultErrorToast: true })
      this.activitySellKingData = record({ data: sellKing })(body).data
      return this.activitySellKingData
    },
  },
})

emptyWithUser(useActivityStore)
