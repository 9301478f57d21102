/*
 * Answers the activity requests: storing reports and handing them back by key, and running a
 * wishing tree per company that users can water, wish on and collect coins from. The state sits in
 * two maps kept per world. Tree requests go through `treeOf`, which creates a company's tree on
 * first use, and then read or change that object in place. Whether something was done today is
 * worked out from stored times at each request, so no daily reset is needed. Refusals meant for
 * the user leave the tree unchanged.
 */
import type { Answers, Call } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { idOrNone, int, text, words } from '../../takes'
import { coinsOf, move } from '../../world/coins'
import { dateOf, DAY, midnightOf } from '../../world/time'
import { perWorld } from '../../world/world'

// --- Reports that are passed on ---------------------------------------------------------------

const reports = perWorld(() => new Map<string, string>())

// --- Trees ------------------------------------------------------------------------------------

interface Tree {
  /** In all. */
  waterings: number
  /** `wateredAt`: the last watering by the owner. `friends`: those by friends. */
  wateredAt: number
  /**
   * One entry per watering. Entries of earlier days stay, so an openid can occur again and counts
   * for today must filter by `time`.
   */
  friends: { openid: string, time: number }[]
  /**
   * Newest first: the first entry is read as the latest wish.
   */
  wishes: { content: string, time: number }[]
  /** Scene → when its coin was taken. */
  coins: Map<number, number>
}

const earlierWishes = ['愿直播间人气越来越旺', '希望新品首播破百单', '老客户常来，新客户不断', '愿每条视频都上热门', '这个月佣金翻一番', '愿粉丝都买得开心', '样品都能选到爆款', '双旦大促稳稳爆单', '直播不卡顿，发货不延迟', '家人健康，生意兴隆', '愿橱窗商品件件好卖', '今年带货破千万']
const trees = perWorld(() => new Map<number, Tree>())

function treeOf({ world }: Pick<Call, 'world'>, company: number): Tree {
  // A new tree starts with one friend's watering dated today and with wishes from 1 to 12 days
  // ago, so `has_wished` is 0 until the company submits one.
  const known = trees(world).get(company) ?? {
    waterings: 128,
    wateredAt: 0,
    friends: [{ openid: 'open-friend', time: midnightOf(Date.now()) }],
    wishes: earlierWishes.map((content, place) => ({ content, time: Date.now() - (place + 1) * DAY })),
    coins: new Map(),
  }
  // Storing the tree matters on first use: callers change the returned object, and their changes
  // would be lost if it were built anew each time.
  trees(world).set(company, known)
  return known
}
const own = (call: Call) => treeOf(call, call.user.company_id)
/**
 * A time of 0 lies before midnight, so it serves as "not yet".
 */
const isToday = (time: number) => time >= midnightOf(Date.now())

const others = ['山野好物', '阿木的厨房', '小满优选', '青禾家居', '一只橘猫', '北北穿搭', '林间茶事', '海风水产', '桃子妈妈', '木头人数码', '晚星美妆']
/** Refusals that the user should read have an HTTP status and a text. */
const refusal = (code: number, message: string) => Response.json({ code, message }, { status: 400 })
const IMPROPER = /违禁|赌/
/** Scene → coins. */
const rewards: Record<number, number> = { 28: 2, 29: 5, 30: 10 }

export default {
  'GET /api/user/v1/activity/params_encode': takes({ params: text }, ({ world, text }) => {
    // Numbering by size (`k1`, `k2`, …) gives unique keys because entries are not removed here.
    // Equal params get a new key each time.
    const key = `k${reports(world).size + 1}`
    reports(world).set(key, text('params'))
    return { key }
  }),
  'GET /api/user/v1/activity/params_decode': takes({ key: text }, open(({ world, text }) => ({ params: reports(world).get(text('key')) ?? refuse(404, '喜报不存在') }))),
  /** In the demo, friends have helped every user who has a company. */
  'GET /api/user/v1/activity/get_firework_help': ({ user }) => ({ has_help: user.company_id > 0 }),
  'POST /api/user/v1/activity/add_firework_help': takes({ company_id: idOrNone }, open(() => null)),

  'GET /api/user/v1/activity/get_wishing_tree': (call) => {
    const { waterings, wateredAt, wishes } = own(call)
    return { water_times: waterings, has_wished: Number(isToday(wishes[0]?.time ?? 0)), has_watered: Number(isToday(wateredAt)) }
  },
  'POST /api/user/v1/activity/wish_tree_info': call => ({ today_water_times: own(call).friends.filter(({ time }) => isToday(time)).length }),
  'POST /api/user/v1/activity/wish_tree_water': takes({ openid: text, company_id: idOrNone }, open((call) => {
    const company = call.number('company_id')
    const tree = treeOf(call, company)
    // An owner may water once a day, tracked by `wateredAt`; others once a day per openid, tracked
    // in `friends`.
    if (call.user?.company_id === company) {
      if (isToday(tree.wateredAt))
        return refusal(210602, '今日已浇灌')
      tree.wateredAt = Date.now()
    }
    else if (tree.friends.some(({ openid, time }) => openid === call.text('openid') && isToday(time))) {
      return refusal(210602, '今日已为该好友浇灌')
    }
    else {
      tree.friends.push({ openid: call.text('openid'), time: Date.now() })
    }
    // Reached when neither refusal applied, so a refused watering doesn't count.
    tree.waterings++
    return null
  })),
  'POST /api/user/v1/activity/wish_tree_water_list': open(() => ({
    list: others.map((company_name, place) => ({ avatar: avatarOf(company_name), company_name, water_times: 980 - place * 73 })),
  })),

  'POST /api/user/v1/activity/submit_wish': takes({ openid: text, wish: words }, (call) => {
    const content = call.text('wish')
    if (IMPROPER.test(content))
      return refusal(210601, '文案内容违规')
    // Added at the front, because `get_wishing_tree` looks at the first wish alone.
    own(call).wishes.unshift({ content, time: Date.now() })
    return null
  }),
  'POST /api/user/v1/activity/get_wish_list': takes({ cursor: text }, call => call.page(own(call).wishes.map(({ content, time }) => ({ content, date: dateOf(time) })))),
  'GET /api/user/v1/activity/get_wish_marquee': () => ({
    list: earlierWishes.map((content, place) => ({ img: avatarOf(others[place % others.length]!), content })),
  }),

  'POST /api/user/v1/activity/get_score_list': call => ({
    list: [...own(call).coins].filter(([scene, time]) => scene === 28 || isToday(time)).map(([scene_id, time]) => ({ scene_id, finish_time: Math.floor(time / 1000) })),
  }),
  'POST /api/user/v1/activity/upload_score': takes({ scene_id: int }, (call) => {
    const scene = call.number('scene_id')
    // Kept in milliseconds for `isToday`; `get_score_list` converts to seconds. A second upload
    // for the same scene replaces its time.
    own(call).coins.set(scene, Date.now())
    // Scene 29 earns 5 coins; a scene without a reward is recorded with 0.
    move(coinsOf(call), { type: 1, point: rewards[scene] ?? 0, description: '爆单许愿树', time: Date.now() })
    return null
  }),
} satisfies Answers
