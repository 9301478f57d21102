import type { CommunityPost } from './records'
import type { PagedListState } from '@/ui/paged-list'
import { todayText } from '@/core/dates'
import { storage } from '@/phone/storage'
import { getPost } from './api'

/*
 * How the lists learn what was changed on the pages above them: a note is left in storage, and the first list that it
 * concerns takes it when it shows again.
 */
const changedKey = 'community_post_refresh_share_code'
const actionKey = 'community_post_refresh_action'
const publishedKey = 'community_post_published'
const taskKey = 'community_post_publish_status_tips'
const dismissedKey = 'community_coin_task_dismissed_date'

/** `favoriteRemoved`: the post is no longer one of the user's favourites. */
export function markPostChanged(shareCode: string, action?: 'favoriteRemoved'): void {
  if (!shareCode)
    return
  storage.set(changedKey, shareCode)
  storage.set(actionKey, action)
}

export const readChangedPost = () => ({ shareCode: storage.get<string>(changedKey) ?? '', action: storage.get<string>(actionKey) })

export function clearChangedPost(): void {
  storage.remove(changedKey)
  storage.remove(actionKey)
}

/** Loads the changed post anew, when it stands in this list. */
export async function refreshChangedPost(list: PagedListState<CommunityPost>): Promise<void> {
  const { shareCode } = readChangedPost()
  if (!shareCode || !list.rows.value.some(post => post.shareCode === shareCode))
    return
  const fresh = await getPost(shareCode).catch(() => undefined)
  if (!fresh)
    return
  list.update(post => post.shareCode === shareCode ? fresh : post)
  clearChangedPost()
}

const take = (key: string): boolean => {
  const isSet = storage.get(key) !== undefined
  storage.remove(key)
  return isSet
}

/** Left by the editor. `taskCompleted`: the post has earned coins. */
export function markPostPublished({ taskCompleted }: { taskCompleted: boolean }): void {
  const now = String(Date.now())
  storage.set(publishedKey, now)
  if (taskCompleted)
    storage.set(taskKey, now)
}
export const takePostPublishedFlag = () => take(publishedKey)
export const takePostTaskFlag = () => take(taskKey)

/** For the rest of the day. */
export const dismissCoinTask = () => storage.set(dismissedKey, todayText())
export const isCoinTaskDismissedToday = (): boolean => storage.get(dismissedKey) === todayText()
