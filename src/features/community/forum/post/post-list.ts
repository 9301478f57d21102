import type { WatchSource } from 'vue'
import type { CommunityPost } from '../records'
import type { Page } from '@/runtime/page'
import type { PageAnswer, PagedListState } from '@/ui/paged-list'
import { scrollPage } from '@/runtime/page'
import { usePagedList } from '@/ui/paged-list'
import { refreshChangedPost, takePostPublishedFlag } from '../changes'

export type PostList = PagedListState<CommunityPost>

/** Posts, page by page; the first one waits until the user was let in. A change of `reloadOn` asks anew. */
export const usePostList = (load: (page: number) => Promise<PageAnswer<CommunityPost>>, reloadOn?: WatchSource[]): PostList =>
  usePagedList(load, { keyOf: ({ shareCode }) => shareCode, immediate: false, reloadOn })

/** For a page that shows again: anew from the top after the user has posted something, else with the one post that they changed. */
export function renewPosts(list: PostList, page: Page, hasPublished = takePostPublishedFlag()): Promise<void> {
  if (hasPublished)
    scrollPage(page, 0, false)
  return hasPublished || !list.answered.value ? list.reload() : refreshChangedPost(list)
}
