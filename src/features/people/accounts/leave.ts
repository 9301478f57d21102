import type { Page } from '@/runtime/page'
import { back, frontPage } from '@/runtime/navigation'

/** Goes back from a page whose work is done, `after` ms from now; not when the user has left it by then. */
export async function leave(page: Page, after = 0): Promise<void> {
  if (after)
    await new Promise(resolve => setTimeout(resolve, after))
  if (frontPage() === page)
    await back()
}
