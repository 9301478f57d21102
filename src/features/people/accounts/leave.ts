import type { Page } from '@/runtime/page'
import type { PlatformId } from '@/trade/platforms/platforms'
import { back, frontPage } from '@/runtime/navigation'

export const accountsOf = (platform: PlatformId): string => `/subpackages/packageForAccountList/main/main?platformId=${platform}`

/** Goes back to the platform's accounts from a page whose work is done, `after` ms from now; not when the user has left it by then. */
export async function leave(page: Page, platform: PlatformId, after = 0): Promise<void> {
  if (after)
    await new Promise(resolve => setTimeout(resolve, after))
  if (frontPage() === page)
    await back(1, accountsOf(platform))
}
