import { reactive } from 'vue'
import { forgetWithUser } from '@/core/login/user-bound'

/** What the pieces of the orders tab share beside the store. */
export const orderHomePageData = reactive({
  /** The user has a linked account on the current platform. */
  hasAccount: true,
  /** The highlighted date chip, for the detail pages that a row opens; empty when there is none. */
  pageRangeType: '',
  /** Accounts whose showcase takes no more goods. */
  fullShowcases: [] as { site_info_id: number, author_id: string }[],
})

forgetWithUser(() => Object.assign(orderHomePageData, { hasAccount: true, fullShowcases: [] }))
