import type { Page } from '@/runtime/page'
import type { PlatformId } from '@/trade/platforms/platforms'
import { appEvents } from '@/core/events'
import { showToast } from '@/runtime/feedback'
import { leave } from '../leave'

const READING_TIME = 1500

/** Says what was done, then goes back to the list, which loads anew. Resolves when the page has left. */
export async function sayAndLeave(page: Page, platform: PlatformId, text: string): Promise<void> {
  showToast(text, { duration: READING_TIME, icon: 'success' })
  await new Promise(resolve => setTimeout(resolve, READING_TIME))
  appEvents.emit('pageShow')
  await leave(page, platform)
}
