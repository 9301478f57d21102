import type { CommunityPost } from '../records'
import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { markTapped } from '@/runtime/taps'
import { favoritePost, likePost, unfavoritePost, unlikePost } from '../api'

/** What is on its way, by kind and post: a second tap waits for the answer to the first. */
const underWay = new Set<string>()

/** True once the back end has taken the change; else the person has read why not. */
export async function once(key: string, change: () => Promise<unknown>): Promise<boolean> {
  if (underWay.has(key))
    return false
  underWay.add(key)
  const settle = markTapped()
  try {
    await change()
    return true
  }
  catch (failure) {
    tellFailure(failure)
    return false
  }
  finally {
    underWay.delete(key)
    settle()
  }
}

const moved = (count: number, isUp: boolean) => Math.max(count + (isUp ? 1 : -1), 0)

/** What has changed about the post; nothing when the back end didn't take it. */
export async function toggleLike({ shareCode, liked, likes }: CommunityPost): Promise<Partial<CommunityPost> | undefined> {
  if (await once(`like ${shareCode}`, () => liked ? unlikePost(shareCode) : likePost(shareCode)))
    return { liked: !liked, likes: moved(likes, !liked) }
}

export async function toggleFavorite({ shareCode, favorited, favorites }: CommunityPost): Promise<Partial<CommunityPost> | undefined> {
  if (!await once(`favorite ${shareCode}`, () => favorited ? unfavoritePost(shareCode) : favoritePost(shareCode)))
    return
  showToast(favorited ? '已取消收藏' : '收藏成功')
  return { favorited: !favorited, favorites: moved(favorites, !favorited) }
}
