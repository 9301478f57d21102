import type { PromotionPlatform } from '../codes'
import type { PromotionAccount } from './platform-accounts'
import type { Page } from '@/runtime/page'
import { back, redirect, stayingOn } from '@/runtime/navigation'

declare module '@/core/events' {
  interface AppEvents {
    'promotion-account-added': void
    /** `id` is the account's `openingId`. */
    'promotion-account-deleted': { platform: PromotionPlatform, id: string }
    /** Called with each account of a list, it returns the account as it was saved. */
    'promotion-account-saved': (account: PromotionAccount) => PromotionAccount
  }
}

const AFTER = 500

const accountsOf = (platform: PromotionPlatform) => `/subpackages/packageForPromotion/account/main?platform=${platform}`
export const goToAccounts = (platform: PromotionPlatform) => redirect(accountsOf(platform))

/** Goes back to the accounts after the success message could be read, unless the user has already left the page. */
export async function leaveForAccounts(page: Page, platform: PromotionPlatform): Promise<void> {
  const isHere = stayingOn(page)
  await new Promise(resolve => setTimeout(resolve, AFTER))
  if (isHere())
    await back(1, accountsOf(platform))
}
