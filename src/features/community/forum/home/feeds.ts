import { listFollowingFeed, listRecommendFeed } from '../api'
import { feedSorts } from '../post/feed-sorts'
import { usePostList } from '../post/post-list'

export const homeTabs = [{ value: 'follow', label: '关注' }, { value: 'recommend', label: '推荐' }] as const

/** Each feed stays loaded while the user looks at another one. */
export const useHomeFeeds = () => ({
  followed: usePostList(listFollowingFeed),
  recommended: feedSorts.map(({ sort_type }) => usePostList(page => listRecommendFeed(page, sort_type))),
})
