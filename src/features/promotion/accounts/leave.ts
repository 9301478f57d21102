import type { PromotionPlatform } from '../codes'
import type { Page } from '@/runtime/page'
import { back, redirect, stayingOn } from '@/runtime/navigation'

const AFTER = 500

export const goToAccounts = (platform: PromotionPlatform) => redirect(`/subpackages/packageForPromotion/account/main?platform=${platform}`)

/** Back to the accounts, once it can be read that all went well. Who has left the page by himself stays where he is. */
export async function leaveForAccounts(page: Page, platform: PromotionPlatform): Promise<void> {
  const isHere = stayingOn(page)
  await new Promise(resolve => setTimeout(resolve, AFTER))
  if (isHere() && !(await back()).ok)
    await goToAccounts(platform)
}
