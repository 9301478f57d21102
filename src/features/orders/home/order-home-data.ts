import { reactive } from 'vue'
import { forgetWithUser } from '@/core/login/user-bound'

/** State that the parts of the orders tab share, in addition to the store. */
export const orderHomePageData = reactive({
  /** The user has a linked account on the current platform. */
  hasAccount: true,
  /** The highlighted date chip, for the detail pages that a row opens; empty when there is none. */
  pageRangeType: '',
  /** Accounts with a full showcase. */
  fullShowcases: [] as { site_info_id: number, author_id: string }[],
})

forgetWithUser(() => Object.assign(orderHomePageData, { hasAccount: true, fullShowcases: [] }))
