import type { Id, LONG_ARTICLE } from './records'
import type { Reader } from '@/core/requests/answer'
import { fields, flag, key, listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { reportTrackEvents, unixSecondsText } from '@/trade/operator/track-events'
import { communityCircle, communityTag, communityTopic, mapCommunityComment, mapCommunityPost, mapCommunityUser, postCircle } from './records'

const BASE = '/api/social_media/v1/'

const get = <T>(path: string, payload: object, read: Reader<T>) => requestV3({ url: BASE + path, payload, read })
const post = <T>(path: string, payload: object, read?: Reader<T>) => requestV3({ url: BASE + path, method: 'POST', payload, read })
const send = (path: string, payload: object) => post(path, payload).then(() => {})
const listIn = <T>(read: Reader<T>) => record({ list: listOf(read) })

/** Lists by page number: `total` tells whether more follows. Unreadable rows count as sent, too. */
async function pageOf<Row>(path: string, read: Reader<Row>, page: number, query: object, page_size = 10) {
  const answer = (value: unknown) => ({
    ...record({ total: number, list: listOf(read), visibility: number })(value),
    sent: listOf(row => row)(fields(value).list).length,
  })
  const { total, list, visibility, sent } = await post(path, { page_method: 2, page, page_size, ...query }, answer)
  return { list, total, has_more: sent === page_size && page * page_size < total, visibility: visibility || 1 }
}

/** Lists by cursor; the request for the first page has none. */
const cursorPageOf = <Row>(path: string, read: Reader<Row>, cursor: string, query: object, page_size = 10) =>
  post(path, { ...query, page_size, ...cursor && { cursor } }, record({ list: listOf(read), next_cursor: text }))

/** Both ids together identify a user. */
export interface UserIds { user_id: Id, company_id: Id }

// --- Posts ------------------------------------------------------------------------------------

/** With `circle_id`, only posts in that circle. */
export const listRecommendFeed = (page: number, sort_type: number, circle_id?: Id) =>
  pageOf('feed/recommend', mapCommunityPost, page, { sort_type, ...circle_id && { circle_id } })
export const listFollowingFeed = (page: number) => pageOf('feed/following', mapCommunityPost, page, {})
export const listTopicFeed = (page: number, sort_type: number, topic_id: Id) =>
  pageOf('feed/topic', mapCommunityPost, page, { topic_id, sort_type })
export const listUserPosts = (page: number, who: UserIds) => pageOf('post/list', mapCommunityPost, page, who)
/** `visibility` 1: everybody can see the list; 2: only its owner. */
export const listFavoritePosts = (page: number, who: UserIds) => pageOf('post/favorite_list', mapCommunityPost, page, who)
export const listLikedPosts = (page: number, who: UserIds, page_size?: number) => pageOf('post/liked_list', mapCommunityPost, page, who, page_size)

export const getPost = (share_code: string) => get('post/get', { share_code }, (value) => {
  const post = fields(fields(value).detail ?? value)
  return mapCommunityPost({ ...post, share_code: post.share_code || share_code })
})
/** Liking a post or opening its pictures also counts as reading it. The back end counts requests for the post. */
export const countAsRead = (share_code: string) =>
  requestV3({ url: `${BASE}post/get`, payload: { share_code }, ignoreDefaultErrorToast: true }).then(() => {}, () => {})

export const likePost = (share_code: string) => send('post/like', { share_code })
export const unlikePost = (share_code: string) => send('post/unlike', { share_code })
export const favoritePost = (share_code: string) => send('post/favorite', { share_code })
export const unfavoritePost = (share_code: string) => send('post/unfavorite', { share_code })
export const deletePost = (share_code: string) => send('post/delete', { share_code })

export interface NewPost {
  /** Only for a long article. */
  title: string
  /** HTML for a long article, else a text with emojis. */
  content: string
  /** Only for a short post; a long article has its pictures in the text. */
  images: string[]
  topic_ids: Id[]
  /** At most one. */
  tag_ids: Id[]
  /** 1: short, 2: a long article. */
  content_type: 1 | typeof LONG_ARTICLE
  /** "0" for no circle. */
  circle_id: string
}
/** Shows no error by itself. `post_task_completed`: the author has earned coins. */
export const publishPost = (payload: NewPost) => requestV3({
  url: `${BASE}post/publish`,
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ post_task_completed: flag }),
})
/** Whether a post would earn coins now. */
export const canEarnByPosting = () => get('post/reward_task_status', {}, record({ eligible: flag })).then(({ eligible }) => eligible)

// --- Comments ---------------------------------------------------------------------------------

export const listComments = (page: number, share_code: string) => pageOf('comment/list', mapCommunityComment, page, { share_code })
export const listReplies = (page: number, parent_comment_id: Id) => pageOf('comment/replies', mapCommunityComment, page, { parent_comment_id })
export const likeComment = (comment_id: Id) => send('comment/like', { comment_id })
export const unlikeComment = (comment_id: Id) => send('comment/unlike', { comment_id })
export const deleteComment = (comment_id: Id) => send('comment/delete', { comment_id })

export interface NewComment {
  share_code: string
  content: string
  images?: string[]
  /** The first comment of the thread that a reply belongs to. */
  parent_comment_id?: Id
  /** The comment that a reply answers, and its author. */
  reply_comment_id?: Id
  reply_company_id?: Id
  reply_user_id?: Id
}
/** Shows no error by itself. `comment_task_completed`: the author has earned coins. */
export const publishComment = (payload: NewComment) => requestV3({
  url: `${BASE}comment/publish`,
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ id: key, comment_task_completed: flag }),
})

// --- People -----------------------------------------------------------------------------------

export const getCommunityProfile = (who: UserIds, ignoreDefaultErrorToast = false) =>
  requestV3({ url: `${BASE}user_center/profile`, payload: who, ignoreDefaultErrorToast, read: mapCommunityUser })

const visibility: Reader<number> = value => number(value) || 1
export const getCommunityCounts = (who: UserIds) => get('user_center/community', who, record({
  following_count: number,
  followers_count: number,
  like_favorite_count: number,
  post_count: number,
  favorite_post_count: number,
  is_followed: flag,
  is_self: flag,
  /** 1: everybody can see the list; 2: only its owner. */
  favorite_visibility: visibility,
  liked_visibility: visibility,
}))
export const setFavoriteVisibility = (visibility: 1 | 2) => send('user_center/set_favorite_visibility', { visibility })
export const setLikedVisibility = (visibility: 1 | 2) => send('user_center/set_liked_visibility', { visibility })

/** The accounts that a user follows, or the user's followers. */
export const listCommunityUsers = (list: 'following' | 'followers', page: number, who: UserIds) =>
  pageOf(`user_center/${list}`, mapCommunityUser, page, who, 20)
/** Some of the accounts that the user follows. */
export const listFollowingShortcuts = () =>
  get('user_center/following_shortcuts', {}, record({ list: listOf(mapCommunityUser), has_more: flag }))
export const followCommunityUser = (who: UserIds) => send('user_center/follow', who)
export const unfollowCommunityUser = (who: UserIds) => send('user_center/unfollow', who)

// --- Circles, topics and tags -----------------------------------------------------------------

/** `sort_type` 0: all, 1: by members, 2: by activity. */
export const listCircles = (sort_type: number, cursor = '') =>
  cursorPageOf('circle/list', communityCircle, cursor, { sort_type }, 20)
export const listFeaturedCircles = () => get('circle/featured', {}, listIn(communityCircle)).then(({ list }) => list)
export const getCircle = (id: Id) => get('circle/get', { id }, record({ detail: communityCircle })).then(({ detail }) => detail)
export const joinCircle = (circle_id: Id) => send('circle/join', { circle_id })
export const exitCircle = (circle_id: Id) => send('circle/exit', { circle_id })

export const listTopics = () => get('topic/list', {}, listIn(communityTopic)).then(({ list }) => list)
export const listTopTopics = () => get('topic/top', {}, listIn(communityTopic)).then(({ list }) => list)
/** The background of the top topics; if it is empty, the app uses its own. */
export const getTopicPanelImage = () => get('topic/module_config', {}, record({ title_image: text })).then(({ title_image }) => title_image.trim())
export const getTopic = (id: Id) => get('topic/get', { id }, record({ topic: communityTopic })).then(({ topic }) => topic)

export const listTags = (page: number) => pageOf('tag/list', communityTag, page, {}, 20)
/** Taps on a tag are counted by the back end. */
export const countTagTap = (id: Id) =>
  requestV3({ url: `${BASE}tag/get`, payload: { id }, ignoreDefaultErrorToast: true }).then(() => {}, () => {})

// --- Search -----------------------------------------------------------------------------------

const foundPost = record({
  share_code: text,
  company_base_info: mapCommunityUser,
  title: text,
  content_type: number,
  /** HTML for a long article, else a text with emojis. */
  content_summary: text,
  /** A unix time or a date. */
  published_at: text,
  thumbnail: text,
  circle: postCircle,
})
export type FoundPost = ReturnType<typeof foundPost>

const foundUserFacts = record({ nickname: text, followers_count: number, post_count: number })
const foundUser = (value: unknown) => {
  const { nickname, followers_count, post_count } = foundUserFacts(value)
  return { ...mapCommunityUser(value), name: nickname, intro: `${followers_count}粉丝 · ${post_count}帖子` }
}

/** The search may leave out the state of a circle; it then counts as running. */
const foundCircle = (value: unknown) => communityCircle({ operation_status: 1, ...fields(value) })

export const searchPosts = (keyword: string, cursor = '') => cursorPageOf('search/post', foundPost, cursor, { keyword })
export const searchCircles = (keyword: string, cursor = '', pageSize = 10) => cursorPageOf('search/circle', foundCircle, cursor, { keyword }, pageSize)
export const searchTopics = (keyword: string, cursor = '') => cursorPageOf('search/topic', communityTopic, cursor, { keyword })
export const searchUsers = (keyword: string, cursor = '') => cursorPageOf('search/user', foundUser, cursor, { keyword })

const some = <T>(read: Reader<T>): Reader<T[]> => value => listIn(read)(value).list
/** The best results of each kind. */
export const searchCommunityOverview = (keyword: string) => post('search/overview', { keyword }, record({
  post: some(foundPost),
  circle: some(foundCircle),
  topic: some(communityTopic),
  user: some(foundUser),
}))

// --- Reports and events -----------------------------------------------------------------------

export const ReportTarget = { post: 1, comment: 2 } as const

export interface CommunityReport {
  target_type: (typeof ReportTarget)[keyof typeof ReportTarget]
  target_id: string
  description: string
  image_urls: string[]
}
/** Shows no error by itself. */
export const createCommunityReport = (payload: CommunityReport) =>
  requestV3({ url: `${BASE}report/create`, method: 'POST', payload, ignoreDefaultErrorToast: true }).then(() => {})

/** Reports an action in the community for the back end's statistics. It never rejects. */
export async function reportCommunityEvent(event_id: string | undefined, data_type: string, data_id: string, more?: object): Promise<void> {
  const event = { event_id, event_time: unixSecondsText(), data_type, data_id, ...more && { stack_paylode: JSON.stringify(more) } }
  if (event_id)
    await reportTrackEvents([event]).catch(() => {})
}
