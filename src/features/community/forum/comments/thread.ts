import type { CommunityComment } from '../records'
import { computed, shallowRef, watch } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { listReplies } from '../api'

/** The number of replies that come with the comment. */
const FIRST_REPLIES = 2

/** The first replies to a comment, and more on demand. */
export function useReplies(comment: () => CommunityComment) {
  const replies = shallowRef<CommunityComment[]>([])
  const total = shallowRef(0)
  const page = shallowRef(1)
  // After a reload, only the first replies are shown again.
  watch(comment, (head) => {
    replies.value = head.replies
    total.value = head.replyCount
    page.value = 1
  }, { immediate: true })

  const hasMore = computed(() => total.value > replies.value.length && (total.value > FIRST_REPLIES || page.value > 1))

  return {
    replies,
    hasMore,
    moreText: computed(() => page.value > 1 ? '展开更多回复' : `展开${total.value - replies.value.length}条回复`),
    more: guarded(async () => {
      const head = comment()
      const asked = page.value
      const answer = await listReplies(page.value, head.id).catch(failure => tellFailure(failure, '加载失败，请重试'))
      // The replies may have been folded meanwhile. After a deletion, the answer may still contain the deleted reply.
      if (!answer || asked !== page.value || comment().replyCount < head.replyCount)
        return
      const known = new Set(replies.value.map(({ id }) => id))
      replies.value = [...replies.value, ...answer.list.filter(({ id }) => !known.has(id))]
      total.value = answer.total || total.value
      page.value++
    }),
  }
}
