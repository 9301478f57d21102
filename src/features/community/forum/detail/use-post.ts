import type { CommunityPost } from '../records'
import { shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { refusalText, statusOf } from '@/core/requests/refusal'
import { tellFailure } from '@/core/requests/tell-failure'
import { showModal, showToast } from '@/runtime/feedback'
import { back, stayingOn } from '@/runtime/navigation'
import { deletePost, getPost } from '../api'
import { tellPostChanged } from '../changes'
import { toggleFollow } from '../people/follow'
import { toggleFavorite, toggleLike } from '../post/reactions'
import { isOwnPostInReview } from '../records'
import { communityPages } from '../routes'

/** An expired login, a timeout, too many requests: the same request may succeed later. */
const PASSING = [401, 408, 429]

/** The post of a page, and the user's actions on it. The lists on other pages are updated, too. */
export function usePost(shareCode: () => string) {
  const post = shallowRef<CommunityPost>()
  /** Why the post can't be shown. With `isGone`, a retry won't help. */
  const failure = shallowRef<{ text: string, isGone: boolean }>()
  /** Counts the user's changes to the post: an answer to an earlier request doesn't contain them yet. */
  let changes = 0

  async function load(): Promise<void> {
    failure.value = undefined
    const before = changes
    try {
      const answer = await getPost(shareCode())
      if (before !== changes)
        return load()
      post.value = answer
      tellPostChanged(shareCode(), answer)
    }
    catch (reason) {
      const status = statusOf(reason)
      const isGone = status >= 400 && status < 500 && !PASSING.includes(status)
      failure.value = { isGone, text: refusalText(reason) || (isGone ? '该内容已不存在' : '加载失败') }
    }
  }

  async function react(toggle: typeof toggleLike) {
    const change = post.value && !isOwnPostInReview(post.value) && await toggle(post.value)
    if (!change)
      return
    changes++
    post.value = { ...post.value!, ...change }
    tellPostChanged(shareCode(), change)
  }

  async function follow() {
    const { author } = post.value!
    if (!await toggleFollow(author))
      return
    changes++
    post.value = { ...post.value!, author: { ...author, isFollowed: !author.isFollowed } }
  }

  const remove = guarded(async () => {
    if (await showModal({ title: '确认删除该帖子？', content: '删除后将无法恢复，请谨慎操作', confirmText: '删除', warning: true }) !== 'confirm')
      return
    const isHere = stayingOn()
    try {
      await deletePost(shareCode())
    }
    catch (failure) {
      return tellFailure(failure, '删除失败，请稍后重试')
    }
    tellPostChanged(shareCode(), 'deleted')
    showToast('删除成功')
    if (isHere())
      await back(1, communityPages.home)
  })

  return { post, failure, load, like: () => react(toggleLike), favorite: () => react(toggleFavorite), follow, remove }
}
