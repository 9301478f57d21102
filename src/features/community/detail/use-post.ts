/*
 * Keeps one post in reactive state for its page and runs the user's actions on it against the API.
 * Loading fills `post`; liking, saving and following await their call and then put a changed copy
 * in its place, because a `shallowRef` doesn't notice changes inside the object. Deleting leaves
 * the page.
 */
import type { CommunityPost } from '../records'
import { shallowRef } from 'vue'
import { guarded } from '@/core/guarded'
import { showModal, showToast } from '@/runtime/feedback'
import { back, getPages, relaunch } from '@/runtime/navigation'
import { deletePost, followCommunityUser, getPost, unfollowCommunityUser } from '../api'
import { markPostChanged } from '../changes'
import { toggleFavorite, toggleLike } from '../post/reactions'
import { isOwnPostInReview } from '../records'
import { communityPages } from '../routes'

/** The post of a page, and what the user does with it there; the lists behind learn of that. */
export function usePost(shareCode: () => string) {
  const post = shallowRef<CommunityPost>()
  const hasFailed = shallowRef(false)

  async function load() {
    hasFailed.value = false
    const answer = await getPost(shareCode()).catch(() => undefined)
    // A failed reload keeps the post that was loaded before, so `hasFailed` can be true while
    // `post` still has a value.
    post.value = answer ?? post.value
    hasFailed.value = !answer
  }

  async function react(toggle: typeof toggleLike) {
    const change = post.value && !isOwnPostInReview(post.value) && await toggle(post.value)
    if (!change)
      return
    post.value = { ...post.value!, ...change }
    // Compared with `false` itself, since a change without `favorited` must not count as a removed
    // favorite.
    markPostChanged(shareCode(), change.favorited === false ? 'favoriteRemoved' : undefined)
  }

  const follow = guarded(async () => {
    const { userId: user_id, companyId: company_id, isFollowed } = post.value!.author
    if (!user_id || !company_id)
      return
    const hasChanged = await (isFollowed ? unfollowCommunityUser : followCommunityUser)({ user_id, company_id }).then(() => true, () => false)
    if (!hasChanged)
      return
    // `isFollowed` was read before the request, so its opposite is what the back end has just
    // accepted.
    post.value = { ...post.value!, author: { ...post.value!.author, isFollowed: !isFollowed } }
    if (isFollowed)
      showToast('已取消关注')
  })

  const remove = guarded(async () => {
    if (await showModal({ title: '确认删除该帖子？', content: '删除后将无法恢复，请谨慎操作', confirmText: '删除' }) !== 'confirm')
      return
    try {
      await deletePost(shareCode())
    }
    catch {
      return showToast('删除失败，请稍后重试')
    }
    showToast('删除成功')
    // A page that was opened directly has none below it to go back to, so home is opened instead.
    await (getPages().length > 1 ? back() : relaunch(communityPages.home))
  })

  return { post, hasFailed, load, like: () => react(toggleLike), favorite: () => react(toggleFavorite), follow, remove }
}
