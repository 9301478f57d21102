/*
 * Runs one sales contest: its page, tracks, rankings, and the accounts that can join. The contest
 * dates are counted from today's midnight, so it is under way on any day. The one thing stored is
 * a set of account ids per world, which signing up fills. The sign-up state, the author list and
 * the user's rows in the ranking are all derived from that set.
 */
import type { Answers, Call } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { flag, id, idOrNone, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { talentCompanies } from '../../world/talents'
import { DAY, midnightOf } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'

/** The present contest; `activity_user/info` names it too. */
const CONTEST = 8
const name = '年货节带货王'

/** Accounts that take part. */
const signedUp = perWorld(() => new Set<number>())

/**
 * Builds the prize sections of the contest page. The user may be absent, and then the sections
 * remain but their progress lists are empty.
 */
function quotaItems({ world, user }: Pick<Call, 'world'> & Partial<Pick<Call, 'user'>>) {
  // At most three valid accounts are shown, which keeps the percentages below positive.
  const mine = (user ? accountsOf({ world, user }, 8) : []).filter(isValid).slice(0, 3)
  const author = ({ nickname, level }: typeof mine[number]) => ({ avatar: avatarOf(nickname), nickname, level })
  // The extra fields are spread last so that they can add to or replace the shared ones. The name
  // follows the lower level: a track from level 1 gets the newcomers' name. The author list splits
  // at the same point, below level 4.
  const track = (id: number, low: number, high: number, more = {}) => ({
    id,
    target_group: 20,
    target_name: `${low === 1 ? '新锐' : '实力'}赛道`,
    target_rules: '活动期间按有效销售额排名，前10名瓜分奖励',
    target_image: `/images/banner/contest-track-${id}.png`,
    reward_title: '排名奖励',
    author_level_low: low,
    author_level_high: high,
    ...more,
  })
  // Tracks 811 and 812 cover levels 1 to 3 and 4 to 7 without overlap. In the pool, three accounts
  // show 100, 65 and 30 percent, and the first alone has reached the goal. In the sign-up rewards
  // each account has status 2 for quota type 7 and 1 for type 8.
  return [
    track(811, 1, 3, { selected: 1 }),
    track(812, 4, 7),
    {
      id: 813,
      target_group: 22,
      target_name: '瓜分奖金池',
      target_rules: '有效销售额满500元即可参与瓜分',
      target_image: '/images/banner/contest-pool.png',
      progress: { percent: 46 },
      my_progress: mine.map((account, index) => ({ author: author(account), percent: 100 - index * 35, award_result: { desc: index ? '进行中' : '已达标' } })),
    },
    {
      id: 814,
      target_group: 23,
      target_name: '报名奖励',
      target_rules: '报名即得金币，首单再得',
      target_image: '/images/banner/contest-sign-up.png',
      section_show: 1,
      target_award: [[7, 50], [8, 100]].map(([quota_type, point_award]) =>
        ({ quota_type, point_award, author_range: 0, my_progress: mine.map(account => ({ author: author(account), status: quota_type === 7 ? 2 : 1 })) })),
    },
  ]
}

/**
 * In author_list an account can apply when it is above level 2 and not yet in the set. Reason,
 * quota text and can_apply all read the same set, so they change together right after signing up.
 */
export default {
  'GET /zentrova/v1/activity_user/activity_detail': takes({ id }, open((call) => {
    // There is just one contest, so any other id is refused before the page is built.
    if (call.number('id') !== CONTEST)
      refuse(404, '活动不存在')
    // Starting at midnight five days ago makes sign-up begin eight days ago and the contest end
    // ten days after today's midnight.
    const start = midnightOf(Date.now()) - 5 * DAY
    const seconds = (time: number) => Math.floor(time / 1000)
    return {
      id: CONTEST,
      name,
      color_system: '#d9432f',
      detail_top_images: { images: '/images/banner/contest.png' },
      recommend_friends_images: { images: '/images/share/contest.png' },
      quota_items: quotaItems(call),
      product_type: 2,
      plans: goods.filter(product => product.adRate).slice(0, 12).map(product =>
        ({ product_img: product.cover, product_price: product.price, commission_rate: product.rate, ad_commission_rate: product.adRate })),
      sign_start_time: seconds(start - 3 * DAY),
      start_time: seconds(start),
      end_time: seconds(start + 15 * DAY),
      mission_demand: '<p>1. 活动期间产生的有效订单计入排名。</p><p>2. 退款订单不计入。</p>',
    }
  })),
  'GET /zentrova/v1/activity_user/activity_task': open(() =>
    ({ id: CONTEST, title: name, description: '报名参赛，赢排名奖励', point: 50, rule_value: 1 })),
  'GET /zentrova/v1/activity_user/sign_info': takes({ id }, open(({ world, user }) =>
    ({ id: CONTEST, sign_info: { sign_status: user && signedUp(world).size ? 3 : 2 } }))),
  'GET /zentrova/v1/activity_user/activity_quota_rank': takes({ quota_id: id, page: 1, paginate: int, page_method: 2 }, open(({ world, number }) => {
    // Place 0 stands for an account outside the ranking: it shows a text instead of a number and
    // gets no cash, which also avoids dividing by zero. The cash is rounded before multiplying, so
    // it is a multiple of 100: place 3 gives 3,333 times 100, or 333,300.
    const entry = (place: number, nickname: string, cents: number) => ({
      rank: place || '未上榜',
      author: { avatar: avatarOf(nickname), nickname },
      pay_gmv_finished: cents,
      estimate_cash_money: place ? Math.round(10_000 / place) * 100 : 0,
      estimate_launch_money: place < 4 ? 50_000 : 0,
      matter_award: place === 1 ? '补光灯套装' : '',
      matter_money: 39_900,
      point_award: 500,
    })
    // Track 811 ranks the first ten companies, and any other quota id ranks the next six, so the
    // two boards share no names.
    const isFirst = number('quota_id') === 811
    // Sales fall with the place: 98,765,400 for the first and 49,382,700 for the second. Of the
    // accounts that signed up, the first stands at place 34 with sales and the others are unranked
    // with 0. With nobody signed up, my_progress is empty.
    return {
      info: { quota_type: 1, quota_basic: { threshold: 0 } },
      rank: talentCompanies.slice(isFirst ? 0 : 10, isFirst ? 10 : 16).map(({ name }, index) => entry(index + 1, name, Math.round(98_765_400 / (index + 1)))),
      my_progress: world.accounts.filter(({ id }) => signedUp(world).has(id)).map(({ nickname }, index) => entry(index ? 0 : 34, nickname, index ? 0 : 1_234_550)),
    }
  })),
  'GET /zentrova/v1/activity_user/author_list': takes({ platform_id: id, keywords: words }, call => ({
    rows: accountsOf(call, 8).filter(({ nickname }) => nickname.includes(call.text('keywords'))).map((account, index) => ({
      id: index === 4 ? 0 : account.id,
      nick_name: account.nickname,
      avatar_url: avatarOf(account.nickname),
      level: account.level,
      follower_count: account.followers,
      can_apply: !signedUp(call.world).has(account.id) && account.level > 2 ? 1 : 0,
      reason: signedUp(call.world).has(account.id) ? 3 : 0,
      quota_desc: signedUp(call.world).has(account.id) ? '已报名' : `${account.level < 4 ? '新锐' : '实力'}赛道`,
      open_expires_in: Math.floor((Date.now() + account.validDays * DAY) / 1000),
    })),
  })),
  'POST /zentrova/v1/activity_user/sign_up_for_activity': takes({ platform_id: id, author_id: listOf(id), push_admin_id: idOrNone, auto_next: flag }, ({ world, list }) => {
    // The set must hold numbers, since the lookups use the accounts' numeric ids and a Set does
    // not match "5" with 5. Signing up the same account twice has no further effect.
    list('author_id').forEach(id => signedUp(world).add(Number(id)))
    const today = Math.floor(midnightOf(Date.now()) / 1000)
    // The range covers the 30 days up to today's midnight, in seconds like the other times.
    return { inc_time: [today - 86_400 * 30, today] }
  }),
  'POST /zentrova/v1/platform_author/platform_bury_point_do': takes({ platform_id: id, author_id: listOf(id), push_admin_id: idOrNone, min_type: 1, source: text, type: text }, () => null),
  'GET /zentrova/v1/activity_user/product_list_banner': takes({ platform_id: id }, open(() => [{ images: '/images/banner/contest-goods.png' }])),
} satisfies Answers
