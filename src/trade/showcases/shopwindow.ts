import type { AuthorGain, ReducedProduct } from './showcase'
import { defineStore } from 'pinia'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetWithUser } from '@/core/login/user-bound'
import { formatMicrosWan } from '../commissions/gains'
import { getDiffCommission, getReducedProducts } from './showcase'

/** The start of the last successful load, in ms. */
let loadedAt = 0
/** The additional commission that the user's showcases could earn. */
export const useShopwindowStore = defineStore('shopwindow', {
  state: () => ({
    /** False until the fields below have loaded; before that, their empty values mean nothing. */
    isKnown: false,
    hasHighTotalData: {
      totalAuthor: 0,
      totalProduct: 0,
      /** The gain as a formatted text. */
      totalAmount: '' as string | number,
      /** The gain in yuan. */
      totalAmountNum: 0,
      scene: '',
      estimate_rebate: '',
    },
    hasHighSiteList: [] as (AuthorGain & { totalProduct: number, totalAmount: string })[],
    companyCommissionReduceProducts: [] as ReducedProduct[],
  }),
  actions: {
    /** Sends at most one request in 5 seconds, unless `throttled` is false. */
    async getHasHighData(throttled = true) {
      const now = Date.now()
      if (!LoginTokenStore.getLoginStatus() || (throttled && now - loadedAt < 5000))
        return
      const answer = await getDiffCommission({ author_id: [] })
      const micros = answer.commission_diff_display_amount_micros
      this.hasHighTotalData = {
        totalAuthor: answer.total_author,
        totalProduct: answer.total_product,
        totalAmount: formatMicrosWan(micros),
        totalAmountNum: micros / 1_000_000,
        scene: answer.scene,
        estimate_rebate: answer.estimate_rebate,
      }
      this.hasHighSiteList = answer.authors.map(author => ({
        ...author,
        totalProduct: author.total_product,
        totalAmount: formatMicrosWan(author.commission_diff_display_amount_micros),
      }))
      this.isKnown = true
      loadedAt = now
    },
    async getReduceProducts() {
      const answer = await getReducedProducts()
      this.companyCommissionReduceProducts = answer.list
      return answer
    },
  },
})

forgetWithUser(() => {
  loadedAt = 0
  useShopwindowStore().$reset()
})
