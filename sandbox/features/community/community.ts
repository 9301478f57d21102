/*
 * Plays the community's back end: posts, comments, follows, circles, topics and search, over state
 * that `communityOf` keeps per world. Handlers narrow the posts or members first, then page them,
 * and turn just the page into records as the asking user sees them. Follows, joined circles and
 * hidden lists are sets of strings joining two parts, so writers and readers must build those
 * strings alike. Posts and comments share one id counter, whose starting value also separates what
 * users publish from what was there before.
 */
import type { Answers, Call } from '../../answers'
import type { Comment, Member, Post } from '../../world/community'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, idOrNone, int, listOf, text, words } from '../../takes'
import { ageText, circleRecord, communityOf, membersOf } from '../../world/community'
import { circles, tags, topics } from '../../world/community-texts'

/**
 * The record builders need just these two parts of a call, which keeps them apart from its
 * parameters and paging.
 */
type Asked = Pick<Call, 'world' | 'user'>
/**
 * Flags built with this are 1 or 2, both truthy, so they must be compared with 1. Fields such as
 * `is_self` and `is_official` remain real booleans.
 */
const yes = (is: boolean) => is ? 1 : 2
/**
 * Tags become spaces rather than nothing, so that neighbouring paragraphs don't run together:
 * "<p>a</p><p>b</p>" gives "a b".
 */
const plain = (content: string) => content.replace(/<[^>]+>/g, ' ').replace(/\s+/g, ' ').trim()

/**
 * A follow is stored as follower, ">", followed. The asking user stands first here, so
 * `is_followed` tells whether they follow this member, not the reverse.
 */
function personRecord({ world, user }: Asked, { user_id, company_id, name, intro, official }: Member) {
  return {
    user_id,
    company_id,
    name,
    intro,
    avatar: avatarOf(name),
    region: '330000',
    is_official: !!official,
    is_self: user_id === user.id,
    is_followed: yes(communityOf(world).follows.has(`${user.id}>${user_id}`)),
  }
}
/**
 * An id without a member refuses the call. As post and comment records look up their author this
 * way, one unknown author makes the whole list fail.
 */
const memberOf = ({ world }: Asked, id: number): Member => membersOf(world).find(({ user_id }) => user_id === id) ?? refuse(404, '用户不存在')
/** Other parts of the back end name people in their own way. */
function baseInfo(call: Asked, id: number) {
  const { user_id, ...person } = personRecord(call, memberOf(call, id))
  return { ...person, users_id: user_id }
}

/**
 * The topic is spread last, so its own fields win over these defaults. The participant count falls
 * by 1730 per id, from 10,870 for topic 1 to 490 for topic 7; a higher id would take the default
 * below zero.
 */
const topicRecord = (topic: (typeof topics)[number]) => {
  const number = Number(topic.id)
  return { is_show: 1, topic_icon: number % 2 ? `/images/community/topic-${topic.id}.png` : '', background: '', participant_count: 12_600 - number * 1730, ...topic }
}
const tagRecord = (tag: (typeof tags)[number]) => ({ is_show: 1, ...tag })

/**
 * Likes and favorites add a fixed starting number to the size of the set of users, so a user's own
 * like shows up at once. Hot comments appear on featured posts alone: the first two top-level
 * comments with more than 25 starting likes, in stored order rather than by likes.
 */
function postRecord(call: Asked, post: Post) {
  const { user, world } = call
  const { comments } = communityOf(world)
  // Deleted comments and those not passed by audit are left out of both the comment count and the
  // hot comments.
  const own = comments.filter(({ post: code, isDeleted, audit }) => code === post.code && !isDeleted && audit === 2)
  const circle = circles.find(({ id }) => id === post.circle)
  return {
    id: post.code,
    share_code: post.code,
    post_id: post.id,
    circle: circle ? { id: circle.id, name: circle.name, thumbnail: avatarOf(circle.name) } : { id: '0' },
    company_base_info: baseInfo(call, post.author),
    title: post.title ?? '',
    content: post.content,
    plain_content: post.article ? plain(post.content) : '',
    content_type: post.article ? 2 : 1,
    published_at_text: ageText(post.time),
    images: post.images ?? [],
    topics: topics.filter(({ id }) => post.topics?.includes(id)).map(topicRecord),
    tags: tags.filter(({ id }) => id === post.tag).map(tagRecord),
    is_liked: yes(post.likedBy.has(user.id)),
    is_favorited: yes(post.favoritedBy.has(user.id)),
    is_followed: yes(communityOf(world).follows.has(`${user.id}>${post.author}`)),
    is_featured: yes(!!post.featured),
    is_pinned: yes(!!post.pinned),
    is_self: post.author === user.id,
    is_official_liked: post.likedBy.has(7000),
    like_count: post.likes + post.likedBy.size,
    favorite_count: post.favorites + post.favoritedBy.size,
    comment_count: own.length,
    view_count: post.views,
    audit_status: post.audit,
    risky_info: post.audit === 3 ? '内容涉及站外引流，请修改后重新发布' : '',
    hot_comments: post.featured
      ? own.filter(({ parent, likes }) => !parent && likes > 25).slice(0, 2).map(comment => ({ comment_id: comment.id, company_base_info: baseInfo(call, comment.author), summary: comment.content.slice(0, 60), summary_type: 1, like_count: comment.likes }))
      : [],
  }
}

/**
 * Audit 2 means passed. The result is a fresh array, so callers may sort it without disturbing the
 * stored posts.
 */
const publicPosts = ({ world }: Asked) => communityOf(world).posts.filter(({ audit }) => audit === 2)
/** Only the author sees what is in review. */
const postsBy = ({ world, user }: Asked, who: number) => communityOf(world).posts.filter(({ author, audit }) => author === who && (audit === 2 || who === user.id))
/**
 * Users in `favoritedBy` are not counted here; the profile's total adds them separately. A post
 * with 10 likes, 2 users in `likedBy` and 3 favorites has a heat of 15.
 */
const heat = ({ likes, likedBy, favorites }: Post) => likes + likedBy.size + favorites
/**
 * In sort 3 the times are compared when both posts are pinned or neither is, since the first
 * difference is then 0.
 */
const sorts: Record<number, (a: Post, b: Post) => number> = {
  1: (a, b) => heat(b) - heat(a),
  2: (a, b) => b.time - a.time,
  3: (a, b) => Number(!!b.pinned) - Number(!!a.pinned) || b.time - a.time,
}
function feed(call: Call, posts: Post[]) {
  const sort = call.number('sort_type')
  // Sort 4 is a filter rather than an order: it keeps featured posts and then, like an absent or
  // unknown sort type, falls back to newest first. Filtering before paging makes `total` count
  // featured posts alone.
  const sorted = posts.filter(({ featured }) => sort !== 4 || featured).sort(sorts[sort] ?? sorts[2])
  const { list, total } = call.page(sorted)
  return { total, list: list.map(post => postRecord(call, post)) }
}

function postOf({ world, text }: Call): Post {
  return communityOf(world).posts.find(({ code }) => code === text('share_code')) ?? refuse(404, '该内容已不存在')
}

/**
 * Sets the membership it is told to instead of flipping it, so repeating a call changes nothing.
 * The cast is needed because `add` on a union of the two set types would accept neither a string
 * nor a number.
 */
const toggle = (set: Set<string> | Set<number>, item: string | number, isIn: boolean) => {
  if (isIn)
    (set as Set<unknown>).add(item)
  else
    (set as Set<unknown>).delete(item)
}
/**
 * Makes the handlers for liking and favoriting and for undoing both. Liking twice leaves one
 * entry, so the count can't grow from repeated calls.
 */
const marking = (name: 'likedBy' | 'favoritedBy', isIn: boolean) => (call: Call) => {
  toggle(postOf(call)[name], call.user.id, isIn)
  return {}
}

/**
 * Calls itself for the first two replies, while `reply_count` tells how many there are. This ends
 * because replies hang on a head and not on one another; a comment that was its own ancestor would
 * make it run forever. A deleted comment keeps its place and author but loses its text and images.
 */
function commentRecord(call: Call, comment: Comment): object {
  const { world, user } = call
  const { comments, posts } = communityOf(world)
  // Undefined when the comment answers none or the answered one has been removed; the field for
  // its author is then undefined too.
  const answered = comments.find(({ id }) => id === comment.answers)
  const replies = comments.filter(({ parent, isDeleted }) => parent === comment.id && !isDeleted)
  return {
    id: comment.id,
    parent_id: comment.parent,
    reply_comment_id: comment.answers,
    company_base_info: baseInfo(call, comment.author),
    reply_company_base_info: answered && baseInfo(call, answered.author),
    content: comment.isDeleted ? '' : comment.content,
    images: comment.isDeleted ? [] : comment.images,
    published_at_text: ageText(comment.time),
    is_placeholder: yes(!!comment.isDeleted),
    placeholder_text: comment.isDeleted ? '该评论已删除' : '',
    is_self: comment.author === user.id,
    is_author: yes(posts.find(({ code }) => code === comment.post)?.author === comment.author),
    audit_status: comment.audit,
    is_liked: yes(comment.likedBy.has(user.id)),
    like_count: comment.likes + comment.likedBy.size,
    reply_count: replies.length,
    list: replies.slice(0, 2).map(reply => commentRecord(call, reply)),
  }
}
const commentOf = ({ world, text }: Call) => communityOf(world).comments.find(({ id }) => id === text('comment_id')) ?? refuse(404, '评论不存在')
const likingComment = (isLiked: boolean) => (call: Call) => {
  toggle(commentOf(call).likedBy, call.user.id, isLiked)
  return {}
}

const following = (isFollowed: boolean) => ({ world, user, number }: Call) => {
  toggle(communityOf(world).follows, `${user.id}>${number('user_id')}`, isFollowed)
  return {}
}
/**
 * `who` is the user the request names, whose follows are listed, while the records show whether
 * the asking user follows each person. Going through the members leaves out pairs that name nobody
 * known.
 */
const people = (find: (follows: Set<string>, who: number, other: number) => boolean) => (call: Call) => {
  const found = membersOf(call.world).filter(({ user_id }) => find(communityOf(call.world).follows, call.number('user_id'), user_id))
  const { list, total } = call.page(found)
  return { total, list: list.map(member => personRecord(call, member)) }
}

/**
 * Owners can still see their own hidden lists; for others a hidden list looks empty.
 */
const isHidden = ({ world, user, number }: Call, list: string) => number('user_id') !== user.id && communityOf(world).hidden.has(`${number('user_id')} ${list}`)
/**
 * `visibility` reports the setting whoever asks, so an owner gets the posts together with 2, and
 * another user gets no posts and 2. Posts that haven't passed audit stay out even for their
 * author.
 */
const kept = (name: 'likedBy' | 'favoritedBy', list: string) => (call: Call) => ({
  ...feed(call, isHidden(call, list) ? [] : publicPosts(call).filter(post => post[name].has(call.number('user_id')))),
  visibility: communityOf(call.world).hidden.has(`${call.number('user_id')} ${list}`) ? 2 : 1,
})
/**
 * The names "favorite" and "liked" must match those used by `kept` and the profile counts. With
 * another name the setting would be stored but the list would stay visible.
 */
const hiding = (list: string) => ({ world, user, number }: Call) => {
  toggle(communityOf(world).hidden, `${user.id} ${list}`, number('visibility') === 2)
  return {}
}

/**
 * Mapping gives a new array at each call, so the circle list can sort it in place without
 * reordering `circles`.
 */
const circleRecords = ({ world, user }: Asked) => circles.map(circle => circleRecord(world, user, circle))
const joining = (isJoined: boolean) => ({ world, user, text }: Call) => {
  toggle(communityOf(world).joined, `${user.id}@${text('circle_id')}`, isJoined)
  return {}
}

/**
 * Matching is case-sensitive and skips missing texts.
 */
const has = (keyword: string, ...texts: (string | undefined)[]) => texts.some(text => text?.includes(keyword))
/**
 * The keys become the section names of the search overview, which runs all four and keeps three
 * results of each. The functions therefore return whole lists and leave paging to `search`.
 */
const searches = {
  post: (call: Call) => publicPosts(call).filter(post => has(call.text('keyword'), post.title, post.content)).map((post) => {
    const { share_code, company_base_info, title, content_type, images, circle } = postRecord(call, post)
    return { share_code, company_base_info, title, content_type, content_summary: post.content.slice(0, 200), published_at: Math.floor(post.time / 1000), thumbnail: images[0] ?? '', circle }
  }),
  circle: (call: Call) => circleRecords(call).filter(({ name, intro }) => has(call.text('keyword'), name, intro)),
  topic: (call: Call) => topics.filter(({ name }) => has(call.text('keyword'), name)).map(topicRecord),
  // The ">" in the ending keeps ids apart: a pair ending in ">112" doesn't count as a follower of
  // user 12.
  user: (call: Call) => membersOf(call.world).filter(({ name }) => has(call.text('keyword'), name)).map(member => ({
    ...personRecord(call, member),
    nickname: member.name,
    followers_count: [...communityOf(call.world).follows].filter(pair => pair.endsWith(`>${member.user_id}`)).length,
    post_count: publicPosts(call).filter(({ author }) => author === member.user_id).length,
  })),
}
const search = (find: (call: Call) => unknown[]) => (call: Call) => call.page(find(call))

/**
 * Shared by posts and comments in all worlds and raised before use, so the first new id is 800001.
 * Ids above 800,000 mark what was published here, and the checks for a first post or comment
 * depend on that; existing data must stay at or below it.
 */
let lastId = 800_000

// --- What they take --------------------------------------------------------------------------
const page = { page_method: 2, page: int, page_size: int }
const post = { share_code: text }
const member = { user_id: id, company_id: id }
const searchQuery = { keyword: words, page_size: int, 'cursor?': text }

/**
 * Feeds start from public posts and differ in their filter. The list of one person's posts uses
 * `postsBy` instead, so authors also find their own posts that haven't passed audit.
 */
export default {
  'POST /api/social_media/v1/feed/recommend': takes({ ...page, 'sort_type?': int, 'circle_id?': text }, call => feed(call, publicPosts(call).filter(({ circle }) => !call.text('circle_id') || circle === call.text('circle_id')))),
  'POST /api/social_media/v1/feed/following': takes({ ...page, 'sort_type?': int }, call => feed(call, publicPosts(call).filter(({ author }) => communityOf(call.world).follows.has(`${call.user.id}>${author}`)))),
  'POST /api/social_media/v1/feed/topic': takes({ ...page, topic_id: text, sort_type: int }, call => feed(call, publicPosts(call).filter(({ topics = [] }) => topics.includes(call.text('topic_id'))))),
  'POST /api/social_media/v1/post/list': takes({ ...page, ...member }, call => feed(call, postsBy(call, call.number('user_id')))),
  'POST /api/social_media/v1/post/favorite_list': takes({ ...page, ...member }, kept('favoritedBy', 'favorite')),
  'POST /api/social_media/v1/post/liked_list': takes({ ...page, ...member }, kept('likedBy', 'liked')),
  'GET /api/social_media/v1/post/get': takes(post, (call) => {
    const post = postOf(call)
    // Counting before the record is built includes this visit in the number returned.
    post.views++
    return { detail: postRecord(call, post) }
  }),
  'POST /api/social_media/v1/post/like': takes(post, marking('likedBy', true)),
  'POST /api/social_media/v1/post/unlike': takes(post, marking('likedBy', false)),
  'POST /api/social_media/v1/post/favorite': takes(post, marking('favoritedBy', true)),
  'POST /api/social_media/v1/post/unfavorite': takes(post, marking('favoritedBy', false)),
  'POST /api/social_media/v1/post/delete': takes(post, (call) => {
    const { posts } = communityOf(call.world)
    const post = postOf(call)
    if (post.author !== call.user.id)
      refuse(403, '只能删除自己的帖子')
    // Must come after the author check, which relies on `refuse` ending the call. It changes the
    // stored array itself, so the post is gone for later calls.
    posts.splice(posts.indexOf(post), 1)
    return {}
  }),
  'POST /api/social_media/v1/post/publish': takes({ title: words, content: words, images: listOf(text), topic_ids: listOf(id), tag_ids: listOf(id), content_type: [1, 2], circle_id: text }, ({ world, user, text, list, number }) => {
    const { posts } = communityOf(world)
    // Has to be worked out before the new post is added, which would otherwise count as an earlier
    // one. The reward status uses the same test.
    const isFirst = !posts.some(({ author, id }) => author === user.id && Number(id) > 800_000)
    const id = String(++lastId)
    // New posts go in front and pass audit at once, so others see them immediately. Several tag
    // ids may be sent, but the first alone is kept.
    posts.unshift({
      code: `n${id}`,
      id,
      author: user.id,
      title: text('title'),
      content: text('content'),
      images: list('images'),
      topics: list('topic_ids'),
      tag: list('tag_ids')[0],
      circle: text('circle_id'),
      article: number('content_type') === 2,
      time: Date.now(),
      likes: 0,
      favorites: 0,
      views: 1,
      likedBy: new Set(),
      favoritedBy: new Set(),
      audit: 2,
    })
    return { post_task_completed: isFirst }
  }),
  'GET /api/social_media/v1/post/reward_task_status': ({ world, user }) =>
    ({ eligible: !communityOf(world).posts.some(({ author, id }) => author === user.id && Number(id) > 800_000) }),

  'POST /api/social_media/v1/comment/list': takes({ ...page, ...post }, (call) => {
    // Comments that haven't passed audit are shown to their author alone. Deleted heads stay in,
    // so their replies still have a place.
    const heads = communityOf(call.world).comments.filter(({ post, parent, audit, author }) => post === call.text('share_code') && !parent && (audit === 2 || author === call.user.id))
    // Ids are strings, so they are compared as numbers; as text, "9" would rank above "800001".
    const { list, total } = call.page(heads.sort((a, b) => Number(b.id) - Number(a.id)))
    return { total, list: list.map(comment => commentRecord(call, comment)) }
  }),
  'POST /api/social_media/v1/comment/replies': takes({ ...page, parent_comment_id: id }, (call) => {
    const { list, total } = call.page(communityOf(call.world).comments.filter(({ parent, isDeleted }) => parent === call.text('parent_comment_id') && !isDeleted))
    return { total, list: list.map(comment => commentRecord(call, comment)) }
  }),
  'POST /api/social_media/v1/comment/publish': takes({ ...post, content: words, 'images?': listOf(text), 'parent_comment_id?': id, 'reply_comment_id?': id, 'reply_company_id?': idOrNone, 'reply_user_id?': idOrNone }, ({ world, user, text, list }) => {
    const { comments } = communityOf(world)
    const isFirst = !comments.some(({ author, id }) => author === user.id && Number(id) > 800_000)
    const id = String(++lastId)
    // `parent` is the head under which a reply is listed, `answers` the comment it responds to.
    // New comments go to the end, so replies, which are listed in stored order, show the newest
    // last.
    comments.push({
      id,
      post: text('share_code'),
      parent: text('parent_comment_id'),
      answers: text('reply_comment_id'),
      author: user.id,
      content: text('content'),
      images: list('images'),
      time: Date.now(),
      likes: 0,
      likedBy: new Set(),
      audit: 2,
    })
    return { id, comment_task_completed: isFirst }
  }),
  'POST /api/social_media/v1/comment/delete': takes({ comment_id: id }, (call) => {
    const { comments } = communityOf(call.world)
    const comment = commentOf(call)
    // A comment with answers stays as their head, marked as deleted.
    if (comments.some(({ parent }) => parent === comment.id))
      comment.isDeleted = true
    else
      comments.splice(comments.indexOf(comment), 1)
    return {}
  }),
  'POST /api/social_media/v1/comment/like': takes({ comment_id: id }, likingComment(true)),
  'POST /api/social_media/v1/comment/unlike': takes({ comment_id: id }, likingComment(false)),

  'GET /api/social_media/v1/user_center/profile': takes(member, call => personRecord(call, memberOf(call, call.number('user_id')))),
  'GET /api/social_media/v1/user_center/community': takes(member, (call) => {
    const who = call.number('user_id')
    const { follows, hidden } = communityOf(call.world)
    const posts = publicPosts(call)
    const own = posts.filter(({ author }) => author === who)
    // Following counts pairs that start with the person, followers pairs that end with them.
    // `post_count` includes the author's own posts outside public view, but likes and favorites
    // are summed over public posts. The two visibilities use the same 1 and 2 that the setters
    // take.
    return {
      following_count: [...follows].filter(pair => pair.startsWith(`${who}>`)).length,
      followers_count: [...follows].filter(pair => pair.endsWith(`>${who}`)).length,
      like_favorite_count: own.reduce((sum, post) => sum + heat(post) + post.favoritedBy.size, 0),
      post_count: postsBy(call, who).length,
      favorite_post_count: posts.filter(({ favoritedBy }) => favoritedBy.has(who)).length,
      is_followed: yes(follows.has(`${call.user.id}>${who}`)),
      is_self: who === call.user.id,
      favorite_visibility: yes(!hidden.has(`${who} favorite`)),
      liked_visibility: yes(!hidden.has(`${who} liked`)),
    }
  }),
  'POST /api/social_media/v1/user_center/set_favorite_visibility': takes({ visibility: [1, 2] }, hiding('favorite')),
  'POST /api/social_media/v1/user_center/set_liked_visibility': takes({ visibility: [1, 2] }, hiding('liked')),
  'POST /api/social_media/v1/user_center/following': takes({ ...page, ...member }, people((follows, who, other) => follows.has(`${who}>${other}`))),
  'POST /api/social_media/v1/user_center/followers': takes({ ...page, ...member }, people((follows, who, other) => follows.has(`${other}>${who}`))),
  'GET /api/social_media/v1/user_center/following_shortcuts': (call) => {
    const followed = membersOf(call.world).filter(({ user_id }) => communityOf(call.world).follows.has(`${call.user.id}>${user_id}`))
    return { list: followed.slice(0, 6).map(member => personRecord(call, member)), has_more: followed.length > 6 }
  },
  'POST /api/social_media/v1/user_center/follow': takes(member, following(true)),
  'POST /api/social_media/v1/user_center/unfollow': takes(member, following(false)),

  'POST /api/social_media/v1/circle/list': takes({ sort_type: int, page_size: int, 'cursor?': text }, (call) => {
    // The sort type is a place in this array: 0 keeps the given order, 1 puts the most members
    // first, 2 the most posts.
    const order = [() => 0, (a: { member_count: number }, b: { member_count: number }) => b.member_count - a.member_count, (a: { post_count: number }, b: { post_count: number }) => b.post_count - a.post_count][call.number('sort_type')]
    return call.page(circleRecords(call).sort(order))
  }),
  'GET /api/social_media/v1/circle/featured': call => ({ list: circleRecords(call).slice(0, 3) }),
  'GET /api/social_media/v1/circle/get': takes({ id }, call => ({ detail: circleRecords(call).find(({ id }) => id === call.text('id')) ?? refuse(404, '圈子不存在') })),
  'POST /api/social_media/v1/circle/join': takes({ circle_id: id }, joining(true)),
  'POST /api/social_media/v1/circle/exit': takes({ circle_id: id }, joining(false)),

  'GET /api/social_media/v1/topic/list': () => ({ list: topics.map(topicRecord) }),
  'GET /api/social_media/v1/topic/top': () => ({ list: topics.slice(0, 3).map(topicRecord) }),
  'GET /api/social_media/v1/topic/module_config': () => ({ title_image: '' }),
  'GET /api/social_media/v1/topic/get': takes({ id }, ({ text }) => {
    const topic = topics.find(({ id }) => id === text('id')) ?? refuse(404, '话题不存在')
    return { topic: topicRecord(topic) }
  }),
  'POST /api/social_media/v1/tag/list': takes(page, ({ page }) => page(tags.map(tagRecord))),
  'GET /api/social_media/v1/tag/get': takes({ id }, () => ({})),

  'POST /api/social_media/v1/search/post': takes(searchQuery, search(searches.post)),
  'POST /api/social_media/v1/search/circle': takes(searchQuery, search(searches.circle)),
  'POST /api/social_media/v1/search/topic': takes(searchQuery, search(searches.topic)),
  'POST /api/social_media/v1/search/user': takes(searchQuery, search(searches.user)),
  'POST /api/social_media/v1/search/overview': takes({ keyword: words }, call =>
    Object.fromEntries(Object.entries(searches).map(([kind, find]) => [kind, { list: find(call).slice(0, 3) }]))),
  'POST /api/social_media/v1/report/create': takes({ target_type: [1, 2], target_id: text, description: words, image_urls: listOf(text) }, ({ world }) => {
    // Reports are merely counted; their target, description and images are not kept.
    communityOf(world).reports++
    return {}
  }),
} satisfies Answers
