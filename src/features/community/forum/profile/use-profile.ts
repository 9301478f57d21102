/*
 * Loads a user's profile, counts and number of liked posts side by side and keeps them in refs for
 * the page. Two guards keep stale answers out: asked numbers the loads, so that a newer one wins,
 * and word tells whether the user changed the counts since a load began. A follow writes the
 * counts through change, which triggers the second guard.
 */
import type { UserIds } from '../api'
import { shallowRef } from 'vue'
import { useLastWord } from '@/core/requests/last-word'
import { loadAreaList } from '@/trade/people/locations'
import { getCommunityCounts, getCommunityProfile, listLikedPosts } from '../api'
import { toggleFollow } from '../people/follow'
import { mapCommunityUser } from '../records'

export type CommunityCounts = Awaited<ReturnType<typeof getCommunityCounts>>

/** A user's profile and counts. After a failed request, the earlier data stays. */
export function useProfile(who: UserIds) {
  const user = shallowRef(mapCommunityUser(who))
  const province = shallowRef('')
  const counts = shallowRef<CommunityCounts>()
  const likedPosts = shallowRef(0)
  const hasFailed = shallowRef(false)

  let asked = 0
  /** Notes when the user has changed the counts, such as by a follow: answers to earlier requests are outdated then. */
  const word = useLastWord()
  async function load(): Promise<void> {
    const mine = ++asked
    const isLast = word.listen()
    hasFailed.value = false
    // An answer is kept, or a failure noted, just for the latest load: once load 2 has begun, a
    // late answer to load 1 is dropped.
    const take = <T>(answer: Promise<T>, keep: (given: T) => void) => answer.then(
      given => mine === asked && keep(given),
      () => { hasFailed.value ||= mine === asked },
    )
    await Promise.all([
      take(getCommunityProfile(who), (given) => {
        user.value = { ...given, userId: given.userId || who.user_id, companyId: given.companyId || who.company_id }
        if (given.area)
          loadAreaList().then(({ province_list }) => { province.value = province_list[given.area] ?? '' }, () => {})
      }),
      take(getCommunityCounts(who), (given) => {
        // Asks again for everything, since these counts may predate the change; returning the
        // promise makes the outer load wait for it.
        if (!isLast())
          return load()
        counts.value = given
      }),
      take(listLikedPosts(1, who, 1), ({ total }) => { likedPosts.value = total }),
    ])
  }

  function change(changed: CommunityCounts): void {
    word.spoken()
    counts.value = changed
  }

  async function follow(): Promise<void> {
    // Kept from before the request, to compare with the counts after it.
    const isFollowed = !!counts.value?.is_followed
    // Counts that were reloaded meanwhile may already contain the change.
    if (!await toggleFollow({ ...user.value, isFollowed }) || counts.value?.is_followed !== isFollowed)
      return
    // With 12 followers an unfollow gives 11; at 0 it stays 0.
    const followers_count = Math.max(counts.value.followers_count + (isFollowed ? -1 : 1), 0)
    change({ ...counts.value, is_followed: !isFollowed, followers_count })
  }

  return { user, province, counts, likedPosts, hasFailed, load, follow, change }
}
