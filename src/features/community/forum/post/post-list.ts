import type { WatchSource } from 'vue'
import type { CommunityPost } from '../records'
import type { Page } from '@/runtime/page'
import type { PageAnswer, PagedListState } from '@/ui/lists/paged-list'
import { scrollPage } from '@/runtime/page'
import { usePagedList } from '@/ui/lists/paged-list'
import { isDeletedPost, onPostChanged, takePostPublishedFlag } from '../changes'

export type PostList = PagedListState<CommunityPost>

/** Posts, page by page. The caller loads the first page after the access check. A change of `reloadOn` reloads the list. */
export function usePostList(load: (page: number) => Promise<PageAnswer<CommunityPost>>, reloadOn?: WatchSource[]): PostList {
  const list = usePagedList(async (page) => {
    const answer = await load(page)
    return { ...answer, list: answer.list.filter(({ shareCode }) => !isDeletedPost(shareCode)) }
  }, { keyOf: ({ shareCode }) => shareCode, immediate: false, reloadOn })
  onPostChanged((shareCode, change) => list.update(post => post.shareCode !== shareCode ? post : change === 'deleted' ? undefined : { ...post, ...change }))
  return list
}

/** For a page that is shown again: reloads the list from the top if the user has published a post. */
export async function renewPosts(list: PostList, page: Page, hasPublished = takePostPublishedFlag()): Promise<void> {
  if (hasPublished)
    scrollPage(page, 0, false)
  if (hasPublished || !list.answered.value)
    await list.reload()
}
