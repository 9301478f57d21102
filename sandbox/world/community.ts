/*
 * Builds the demo community of a world and derives records from it. create turns the drafts into
 * posts, then writes comment threads under the published ones, and adds follows, circle
 * memberships and hidden lists as sets of strings. The functions below read that state together
 * with the world's people, so a changed nickname or a newly joined circle shows at the next call.
 */
import type { circles, Draft } from './community-texts'
import type { Person } from './people'
import type { World } from './world'
import { avatarOf } from '../pictures'
import { comments, drafts, replies } from './community-texts'
import { companyName } from './company'
import { randomOf } from './random'
import { dateOf } from './time'
import { perWorld } from './world'

export interface Member { user_id: number, company_id: number, name: string, intro: string, official?: boolean }

/**
 * The position gives the ids: the first is user 7001 of company 701, the eighth 7008 of 708. The
 * follows and hidden lists below use these numbers, so new entries go at the end.
 */
const strangers = [
  ['南枝直播间', '每晚八点，聊聊今天卖了什么'],
  ['小满好物社', '只拍自己用过的'],
  ['禾木在厨房', '三餐四季，顺便带货'],
  ['夜航剪辑', '剪辑十年，接稿请私信'],
  ['山茶生活志', ''],
  ['白塔家清测评', '把每一款清洁剂都试一遍'],
  ['晴天妈妈', '两个孩子，一部手机'],
  ['阿禾学带货的第一百零八天从零开始记录', '慢慢来'],
] as const

const helper: Member = { user_id: 7000, company_id: 700, name: '社区小助手', intro: '有问题就来问我', official: true }
/**
 * The helper must stay first: the follows take the first five, which are the helper and four
 * strangers.
 */
const outside: Member[] = [helper, ...strangers.map(([name, intro], index) => ({ user_id: 7001 + index, company_id: 701 + index, name, intro }))]

export interface Post extends Draft {
  /**
   * The key by which comments refer to their post; `id` is a separate number.
   */
  code: string
  id: string
  author: number
  time: number
  /**
   * An invented count, drawn without regard to likedBy, so it can be 0 although someone is in that
   * set.
   */
  likes: number
  favorites: number
  views: number
  likedBy: Set<number>
  favoritedBy: Set<number>
  /** 1: in review, 2: published, 3: refused. */
  audit: number
}

export interface Comment {
  id: string
  /**
   * The post's `code`, not its `id`.
   */
  post: string
  /** The id of the thread's first comment; empty for that comment itself. */
  parent: string
  /** The comment that it answers. */
  answers: string
  author: number
  content: string
  images: string[]
  time: number
  likes: number
  likedBy: Set<number>
  audit: number
  isDeleted?: boolean
}

const HOUR = 60 * 60 * 1000

function create() {
  const now = Date.now()
  // The demo company writes too: two notes of the founder's wait for their review.
  const authorOf = (index: number) => index === 0 ? 7000 : index === 4 || index === 16 || index === 18 ? 1001 : index % 6 === 2 ? 1002 : 7001 + index * 5 % strangers.length
  // Position 0 is 40 days old. The others grow older ever faster: position 1 is 46 minutes old,
  // position 2 almost three hours, position 25 about 18 days.
  const posts = drafts.map((draft, index): Post => {
    const random = randomOf(`post ${index}`)
    return {
      ...draft,
      code: `p${(index + 1) * 7919}`,
      id: String(90_001 + index),
      author: authorOf(index),
      time: now - (index ? index * index * 0.7 * HOUR + 4 * 60_000 : 40 * 24 * HOUR),
      likes: random.between(0, index % 3 ? 60 : 900),
      favorites: random.between(0, 120),
      views: random.between(300, 26_000),
      likedBy: new Set(index % 5 === 1 ? [1001] : index === 11 ? [7000] : []),
      favoritedBy: new Set(index % 7 === 2 ? [1001] : []),
      audit: index === 16 ? 1 : index === 18 ? 3 : 2,
    }
  })
  // The comments of all posts in one list. Its length gives the next id, so each comment must be
  // added before the next is made.
  const said: Comment[] = []
  // Without a parent it starts a thread, and `answers` is empty as well. Times count from the post
  // or the thread's first comment, in steps of 100 or 40 seconds, and end a minute before now at
  // the latest.
  const say = (post: Post, index: number, parent = '', answers = parent): Comment => {
    const random = randomOf(`comment ${post.code} ${said.length}`)
    const comment: Comment = {
      id: String(500_001 + said.length),
      post: post.code,
      parent,
      answers,
      author: parent && random.chance(0.4) ? post.author : 7001 + random.between(0, strangers.length - 1),
      content: random.pick(parent ? replies : comments),
      images: !parent && index % 6 === 1 ? ['/images/goods/food/answer-1.png', '/images/goods/food/answer-2.png'] : [],
      time: Math.min((said.find(({ id }) => id === parent)?.time ?? post.time) + (index + 1) * (parent ? 40_000 : 100_000), now - 60_000),
      likes: random.between(0, parent ? 5 : 40),
      likedBy: new Set(),
      audit: 2,
    }
    said.push(comment)
    return comment
  }
  posts.forEach((post, index) => {
    // Position 1 gets 23 threads, for lists of several pages; the others take turns by position,
    // so position 7 gets 6. The loop's condition keeps posts in review or refused without
    // comments.
    const heads = index === 1 ? 23 : [3, 0, 6, 1, 12][index % 5]!
    for (let place = 0; place < heads && post.audit === 2; place++) {
      const head = say(post, place)
      // The first thread gets 14 answers; after it, places 1, 5, 9 get two, places 3, 7, 11 four,
      // and even places none.
      const answers = place === 0 ? 14 : place % 4 === 1 ? 2 : place % 4 === 3 ? 4 : 0
      // Answers 1, 4, 7 and so on reply to the answer before them, the rest to the first comment.
      // The parent is the first comment in both cases, so threads are only one level deep.
      let last = head
      for (let reply = 0; reply < answers; reply++)
        last = say(post, reply, head.id, reply % 3 === 1 ? last.id : head.id)
      // Only marked, not removed, because its four answers still refer to it.
      head.isDeleted = place === 3
    }
  })
  const follow = (user: number, of: number[]) => of.map(other => `${user}>${other}`)
  // Pairs are joined into strings because a Set compares arrays by identity and would never find
  // an equal pair.
  return {
    posts,
    comments: said,
    /** "follower>followed" */
    follows: new Set([...follow(1001, [7000, 7001, 7002, 7003, 7004, 7005, 7006, 7008]), ...follow(1002, [1001]), ...outside.slice(0, 5).flatMap(({ user_id }) => follow(user_id, [1001]))]),
    /** "member@circle" */
    joined: new Set(['1001@301', '1001@303', '1001@308']),
    /** Of lists that only their owner sees: "member favorite", "member liked". */
    hidden: new Set(['7003 favorite', '7004 liked']),
    reports: 0,
  }
}
export const communityOf = perWorld(create)
export type Community = ReturnType<typeof communityOf>

/**
 * People without a company are left out. Their own entries are made anew at each call, while those
 * in `outside` are shared by all worlds and must not be changed.
 */
export function membersOf(world: World): Member[] {
  const own = world.people.filter(({ company_id }) => company_id).map(({ id, company_id, nickname }) =>
    ({ user_id: id, company_id, name: nickname, intro: `来自${companyName(world, company_id)}` }))
  return [...outside, ...own]
}

export const circleRecord = (world: World, user: Person, { id, name, intro, members, stopped, ownerCompany }: (typeof circles)[number] & { stopped?: boolean, ownerCompany?: number }) => {
  const { joined, posts } = communityOf(world)
  // Counts the asking user on top of the fixed number: circle 301 has 8642 members, and 8643 for a
  // user who joined.
  const isMember = joined.has(`${user.id}@${id}`)
  return {
    id,
    name,
    intro,
    thumbnail: avatarOf(name),
    background: '',
    member_count: members + Number(isMember),
    post_count: posts.filter(post => post.circle === id && post.audit === 2).length,
    operation_status: stopped ? 2 : 1,
    is_joined: isMember ? 1 : 2,
    is_owner: ownerCompany === user.company_id && user.role_name === '公司负责人',
  }
}

/**
 * 59 minutes still count as minutes, 90 give one hour, and from 24 hours on the date appears
 * without its first five characters. A time in the future counts as just now.
 */
export function ageText(time: number): string {
  const minutes = Math.floor((Date.now() - time) / 60_000)
  if (minutes < 1)
    return '刚刚'
  return minutes < 60 ? `${minutes}分钟前` : minutes < 24 * 60 ? `${Math.floor(minutes / 60)}小时前` : dateOf(time).slice(5)
}
