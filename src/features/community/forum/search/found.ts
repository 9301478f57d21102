/*
 * Turns the answers of five community searches into one row type, `Found`, whose `kind` tells
 * which record a row carries. The tabs in `searchTabs` pair their texts with a search: the four
 * for a single kind go through `searchOne`, which wraps the rows and hands the cursor on
 * unchanged, while the first joins four lists into one answer.
 */
import type { FoundPost } from '../api'
import type { CommunityCircle, CommunityTopic, CommunityUser } from '../records'
import { searchCircles, searchCommunityOverview, searchPosts, searchTopics, searchUsers } from '../api'

export type Found
  = | { kind: 'post', post: FoundPost }
    | { kind: 'circle', circle: CommunityCircle }
    | { kind: 'topic', topic: CommunityTopic }
    | { kind: 'user', user: CommunityUser }

const ofPost = (post: FoundPost): Found => ({ kind: 'post', post })
const ofCircle = (circle: CommunityCircle): Found => ({ kind: 'circle', circle })
const ofTopic = (topic: CommunityTopic): Found => ({ kind: 'topic', topic })
const ofUser = (user: CommunityUser): Found => ({ kind: 'user', user })

export const headings = { post: '帖子', circle: '圈子', topic: '话题', user: '用户' }

type Search<T> = (keyword: string, cursor: string) => Promise<{ list: T[], next_cursor: string }>
const searchOne = <T>(search: Search<T>, found: (row: T) => Found): Search<Found> => async (keyword, cursor) => {
  const { list, next_cursor } = await search(keyword, cursor)
  return { list: list.map(found), next_cursor }
}

/**
 * The rows stay grouped as posts, circles, topics, users. The answer has `has_more: false` where
 * the other tabs give a `next_cursor`, so code that pages through a tab has to handle both shapes.
 */
async function searchAll(keyword: string) {
  const { post, circle, topic, user } = await searchCommunityOverview(keyword)
  return { list: [...post.map(ofPost), ...circle.map(ofCircle), ...topic.map(ofTopic), ...user.map(ofUser)], has_more: false }
}

export const searchTabs = [
  { label: '综合', empty: '暂未找到相关内容', search: searchAll },
  { label: headings.post, empty: '暂未找到相关帖子', search: searchOne(searchPosts, ofPost) },
  { label: headings.circle, empty: '暂未找到相关圈子', search: searchOne(searchCircles, ofCircle) },
  { label: headings.topic, empty: '暂未找到相关话题', search: searchOne(searchTopics, ofTopic) },
  { label: headings.user, empty: '暂未找到相关用户', search: searchOne(searchUsers, ofUser) },
]
