import type { CommunityPost } from './records'
import { onScopeDispose } from 'vue'
import { todayText } from '@/core/figures/dates'
import { storage } from '@/phone/storage'
import { callAll } from '@/runtime/bus'

const publishedKey = 'community_post_published'
const taskKey = 'community_post_publish_status_tips'
const dismissedKey = 'community_coin_task_dismissed_date'

type PostChange = Partial<CommunityPost> | 'deleted'
const listeners = new Set<(shareCode: string, change: PostChange) => void>()
/** The back end may still list deleted posts for a while. */
const deleted = new Set<string>()
export const isDeletedPost = (shareCode: string): boolean => deleted.has(shareCode)

/** Updates the post at once in all lists, also on pages below the current one. */
export function tellPostChanged(shareCode: string, change: PostChange): void {
  if (change === 'deleted')
    deleted.add(shareCode)
  callAll(listeners, shareCode, change)
}

/** The listener is removed when the caller's page closes. */
export function onPostChanged(listener: (shareCode: string, change: PostChange) => void): void {
  listeners.add(listener)
  onScopeDispose(() => listeners.delete(listener))
}

const take = (key: string): boolean => {
  const isSet = storage.get(key) !== undefined
  storage.remove(key)
  return isSet
}

/** Called by the editor, for the page that is shown next. `taskCompleted`: the post has earned coins. */
export function markPostPublished({ taskCompleted }: { taskCompleted: boolean }): void {
  const now = String(Date.now())
  storage.set(publishedKey, now)
  if (taskCompleted)
    storage.set(taskKey, now)
}
export const takePostPublishedFlag = () => take(publishedKey)
export const takePostTaskFlag = () => take(taskKey)

/** Hides the coin task for the rest of the day. */
export const dismissCoinTask = () => storage.set(dismissedKey, todayText())
export const isCoinTaskDismissedToday = (): boolean => storage.get(dismissedKey) === todayText()
