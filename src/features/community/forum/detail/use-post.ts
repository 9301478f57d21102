import type { CommunityPost } from '../records'
import { shallowRef } from 'vue'
import { guarded } from '@/core/guarded'
import { showModal, showToast } from '@/runtime/feedback'
import { back, getPages, relaunch } from '@/runtime/navigation'
import { deletePost, getPost } from '../api'
import { markPostChanged } from '../changes'
import { toggleFollow } from '../people/follow'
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
    post.value = answer ?? post.value
    hasFailed.value = !answer
  }

  async function react(toggle: typeof toggleLike) {
    const change = post.value && !isOwnPostInReview(post.value) && await toggle(post.value)
    if (!change)
      return
    post.value = { ...post.value!, ...change }
    markPostChanged(shareCode(), change.favorited === false ? 'favoriteRemoved' : undefined)
  }

  async function follow() {
    const { author } = post.value!
    if (await toggleFollow(author))
      post.value = { ...post.value!, author: { ...author, isFollowed: !author.isFollowed } }
  }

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
    await (getPages().length > 1 ? back() : relaunch(communityPages.home))
  })

  return { post, hasFailed, load, like: () => react(toggleLike), favorite: () => react(toggleFavorite), follow, remove }
}
