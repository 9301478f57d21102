import { appEvents } from '@/core/events'
import { showToast } from '@/runtime/feedback'
import { back } from '@/runtime/navigation'

const READING_TIME = 1500

/** Says what was done, then goes back to the list, which loads anew. Resolves when the page has left. */
export async function sayAndLeave(text: string): Promise<void> {
  showToast(text, { duration: READING_TIME })
  await new Promise(resolve => setTimeout(resolve, READING_TIME))
  appEvents.emit('pageShow')
  await back()
}
