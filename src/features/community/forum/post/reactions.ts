import type { CommunityPost } from '../records'
import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { markTapped } from '@/runtime/taps'
import { favoritePost, likePost, unfavoritePost, unlikePost } from '../api'

/** Requests without an answer yet, by kind and post: a second tap is ignored until the first is answered. */
const underWay = new Set<string>()

/** True when the back end has accepted the change. After a failure, the user sees the reason. */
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

/** The changed fields of the post; undefined when the back end didn't accept the change. */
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
