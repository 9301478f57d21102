import type { WatchSource } from 'vue'
import type { CommunityPost } from '../records'
import type { Page } from '@/runtime/page'
import type { PageAnswer, PagedListState } from '@/ui/lists/paged-list'
import { scrollPage } from '@/runtime/page'
import { usePagedList } from '@/ui/lists/paged-list'
import { isDeletedPost, onPostChanged, takePostPublishedFlag } from '../changes'

export type PostList = PagedListState<CommunityPost>

/** Posts, page by page; the first one waits until the user was let in. A change of `reloadOn` asks anew. */
export function usePostList(load: (page: number) => Promise<PageAnswer<CommunityPost>>, reloadOn?: WatchSource[]): PostList {
  const list = usePagedList(async (page) => {
    const answer = await load(page)
    return { ...answer, list: answer.list.filter(({ shareCode }) => !isDeletedPost(shareCode)) }
  }, { keyOf: ({ shareCode }) => shareCode, immediate: false, reloadOn })
  onPostChanged((shareCode, change) => list.update(post => post.shareCode !== shareCode ? post : change === 'deleted' ? undefined : { ...post, ...change }))
  return list
}

/** For a page that shows again: anew from the top after the user has posted something. */
export async function renewPosts(list: PostList, page: Page, hasPublished = takePostPublishedFlag()): Promise<void> {
  if (hasPublished)
    scrollPage(page, 0, false)
  if (hasPublished || !list.answered.value)
    await list.reload()
}
