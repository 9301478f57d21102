import type { Read, Reader } from '@/core/requests/answer'
import { flag, key, listOf, number, record, text } from '@/core/requests/answer'

/** Sent back exactly as the back end gave it. */
export type Id = Read<typeof key>
/** Topics and tags that are offline still appear in older posts and lists. */
const isShown: Reader<boolean> = value => [0, 1].includes(number(value))
const trimmed: Reader<string> = value => text(value).trim()

// --- People -----------------------------------------------------------------------------------

/** A user of the community, identified by `userId` and `companyId` together. */
export interface CommunityUser {
  userId: Id
  companyId: Id
  name: string
  intro: string
  avatar: string
  /** A province, by code or name. */
  area: string
  isFollowed: boolean
  /** True for the user of this app. */
  isSelf: boolean
  /** An account of the operator. */
  isOfficial: boolean
}

const sentUser = record({
  users_id: key,
  user_id: key,
  company_id: key,
  name: text,
  intro: text,
  avatar: text,
  region: text,
  is_followed: flag,
  is_self: flag,
  is_official: flag,
})

export const mapCommunityUser: Reader<CommunityUser> = (value) => {
  const { users_id, user_id, company_id, region, is_followed, is_self, is_official, ...shown } = sentUser(value)
  return {
    ...shown,
    userId: users_id || user_id,
    companyId: company_id,
    area: region,
    isFollowed: is_followed,
    isSelf: is_self,
    isOfficial: is_official,
  }
}

export const userKey = ({ companyId, userId }: CommunityUser): string => `${companyId}:${userId}`

// --- Circles, topics and tags, as the back end names their fields ------------------------------

export const communityCircle = record({
  id: key,
  name: text,
  intro: text,
  thumbnail: text,
  background: text,
  member_count: number,
  post_count: number,
  /** 1: running; with any other value the circle can only be read. */
  operation_status: number,
  is_joined: flag,
  /** The owner can't join or leave. */
  is_owner: flag,
})
export type CommunityCircle = Read<typeof communityCircle>

export const communityTopic = record({
  id: key,
  name: text,
  intro: text,
  /** The topic's own picture. */
  topic_icon: trimmed,
  /** A badge after the topic's name. */
  icon: trimmed,
  /** The background of the topic's page; if it is empty, the app uses its own. */
  background: trimmed,
  participant_count: number,
  is_show: isShown,
  auxiliary_info: text,
})
export type CommunityTopic = Read<typeof communityTopic>

export const communityTag = record({
  id: key,
  name: text,
  icon: text,
  /** Opened by a tap on the tag. */
  link: text,
  link_text: text,
  content_count: number,
  is_show: isShown,
})
export type CommunityTag = Read<typeof communityTag>

const circleName = record({ id: key, name: text, thumbnail: text })
export type PostCircle = Read<typeof circleName>

/** Undefined for a post without a circle. */
export const postCircle: Reader<PostCircle | undefined> = (value) => {
  const circle = circleName(value)
  return circle.id && circle.id !== '0' ? circle : undefined
}

// --- Posts ------------------------------------------------------------------------------------

/** Only the author sees a post with the state "pending" or "failed". */
export type AuditStatus = 'pending' | 'failed' | ''
const auditStatus: Reader<AuditStatus> = value => ({ 1: 'pending', 3: 'failed' } as const)[number(value)] ?? ''
export const LONG_ARTICLE = 2

const hotComment = record({ comment_id: key, company_base_info: mapCommunityUser, summary: text })

const sentPost = record({
  id: text,
  share_code: text,
  post_id: text,
  circle: postCircle,
  company_base_info: mapCommunityUser,
  title: trimmed,
  content: text,
  plain_content: text,
  content_type: number,
  published_at_text: text,
  images: listOf(text),
  topics: listOf(communityTopic),
  tags: listOf(communityTag),
  is_liked: flag,
  is_favorited: flag,
  is_followed: flag,
  is_featured: flag,
  is_self: flag,
  is_official_liked: flag,
  is_pinned: flag,
  like_count: number,
  favorite_count: number,
  comment_count: number,
  view_count: number,
  audit_status: auditStatus,
  risky_info: text,
  hot_comments: listOf(hotComment),
})

export const mapCommunityPost = (value: unknown) => {
  const post = sentPost(value)
  return {
    /** Identifies the post in requests. */
    shareCode: post.share_code || post.id,
    /** Identifies the post when a user reports it. */
    postId: post.post_id,
    circle: post.circle,
    author: { ...post.company_base_info, isFollowed: post.is_followed, isSelf: post.is_self },
    title: post.title,
    /** HTML for a long article, else a text with emojis. */
    content: post.content,
    /** The same without HTML. */
    text: post.plain_content || (post.content_type === LONG_ARTICLE ? '' : post.content),
    isArticle: post.content_type === LONG_ARTICLE,
    timeText: post.published_at_text,
    images: post.images.filter(Boolean),
    topics: post.topics,
    tag: post.tags[0],
    liked: post.is_liked,
    favorited: post.is_favorited,
    /** An account of the operator likes the post. */
    officialLiked: post.is_official_liked,
    likes: post.like_count,
    favorites: post.favorite_count,
    comments: post.comment_count,
    views: post.view_count,
    isFeatured: post.is_featured,
    isPinned: post.is_pinned,
    isSelf: post.is_self,
    auditStatus: post.audit_status,
    /** Why the review failed. */
    riskyInfo: post.risky_info,
    hotComments: post.hot_comments.map(({ comment_id, company_base_info, summary }) => ({ id: comment_id, name: company_base_info.name, summary })),
  }
}
export type CommunityPost = ReturnType<typeof mapCommunityPost>

/** Nobody else can see the post yet, so likes, shares and comments are off. */
export const isOwnPostInReview = ({ isSelf, auditStatus }: CommunityPost): boolean => isSelf && auditStatus !== ''

// --- Comments ---------------------------------------------------------------------------------

export interface CommunityComment {
  id: Id
  user: CommunityUser
  /** The user whom a reply answers; undefined if it answers the first comment of the thread. */
  replyToUser: CommunityUser | undefined
  content: string
  images: string[]
  timeText: string
  /** Replaces a deleted comment, so that its replies stay together. */
  isPlaceholder: boolean
  isSelf: boolean
  /** Written by the post's author. */
  isAuthor: boolean
  auditStatus: AuditStatus
  liked: boolean
  likes: number
  /** The number of all replies; the first two come with the comment. */
  replyCount: number
  replies: CommunityComment[]
}

const sentComment = record({
  id: key,
  parent_id: key,
  reply_comment_id: key,
  company_base_info: mapCommunityUser,
  content: text,
  images: value => Array.isArray(value) ? value.map(text) : [],
  published_at_text: text,
  is_placeholder: flag,
  placeholder_text: text,
  is_self: flag,
  is_author: flag,
  audit_status: auditStatus,
  is_liked: flag,
  like_count: number,
  reply_count: number,
})

export const mapCommunityComment: Reader<CommunityComment> = (value) => {
  const comment = sentComment(value)
  const { reply_company_base_info: answered, list, replies: alsoReplies } = value as Record<string, unknown>
  const answersHead = comment.parent_id !== '' && comment.parent_id === comment.reply_comment_id
  const replies = listOf(mapCommunityComment)(list ?? alsoReplies)
  return {
    id: comment.id,
    user: comment.company_base_info,
    replyToUser: answered && !answersHead ? mapCommunityUser(answered) : undefined,
    content: comment.is_placeholder ? comment.placeholder_text : comment.content,
    images: comment.images,
    timeText: comment.published_at_text,
    isPlaceholder: comment.is_placeholder,
    isSelf: comment.is_self,
    isAuthor: comment.is_author,
    auditStatus: comment.audit_status,
    liked: comment.is_liked,
    likes: comment.like_count,
    replyCount: comment.reply_count || replies.length,
    replies,
  }
}
