/*
 * Describes the post lists of a profile as data, each entry joining a label and a loader with
 * texts for an empty list and, where the owner can hide it, the visibility field.
 */
import type { CommunityCounts } from './use-profile'
import { formatCount } from '@/core/figures/numbers'
import { listFavoritePosts, listLikedPosts, listUserPosts } from '../api'

interface ProfileTab {
  label: (counts: CommunityCounts | undefined, likedPosts: number) => string
  load: typeof listUserPosts
  /** The texts for an empty list: for its owner, for others, and for others when the owner hides the list. */
  empty: { own: string, others: string, hidden?: string }
  visibility?: 'favorite_visibility' | 'liked_visibility'
}

export const profileTabs: ProfileTab[] = [
  {
    label: counts => `笔记 ${counts ? formatCount(counts.post_count) : '--'}`,
    load: listUserPosts,
    empty: { own: '暂无笔记，快去发布你的第一条内容吧', others: '该用户暂未发布内容' },
  },
  {
    label: counts => `收藏 ${counts ? formatCount(counts.favorite_post_count) : '--'}`,
    load: listFavoritePosts,
    empty: { own: '暂无收藏，看到有价值的内容，可以点击收藏，方便以后查看', others: '该用户暂未收藏内容', hidden: '该用户已设置收藏内容仅个人可见' },
    visibility: 'favorite_visibility',
  },
  {
    // The number comes from a request apart from the counts; at 0, its starting value, no number
    // is shown.
    label: (_counts, likedPosts) => likedPosts ? `点赞 ${likedPosts}` : '点赞',
    load: (page, who) => listLikedPosts(page, who),
    empty: { own: '暂无点赞，看到喜欢的内容，点个赞支持一下吧', others: '该用户暂未点赞内容', hidden: '该用户已设置点赞内容仅个人可见' },
    visibility: 'liked_visibility',
  },
]
/**
 * The index of 收藏 in profileTabs; it must change if the entries are reordered.
 */
export const FAVORITES = 1
