/*
 * Asks the back end for the opposite of the user's present follow state. The passed record isn't
 * changed; callers update their own copy on `true`.
 */
import type { CommunityUser } from '../records'
import { showToast } from '@/runtime/feedback'
import { followCommunityUser, unfollowCommunityUser } from '../api'
import { once } from '../post/reactions'
import { userKey } from '../records'

/** True when the back end has accepted the change. */
export async function toggleFollow(user: CommunityUser): Promise<boolean> {
  const { userId: user_id, companyId: company_id, isFollowed } = user
  const change = () => (isFollowed ? unfollowCommunityUser : followCommunityUser)({ user_id, company_id })
  // Without both ids, no request is sent.
  if (!user_id || !company_id || !await once(`follow ${userKey(user)}`, change))
    return false
  if (isFollowed)
    showToast('已取消关注')
  return true
}
