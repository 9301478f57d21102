/*
 * Serves tasks for short videos and the sign-ups of accounts to them. Tasks are not stored: they
 * are computed from their id, 1 to 14, and the clock, so they keep their state however long the
 * sandbox runs. Sign-ups are stored per world and hold just ids and a status, and an answer joins
 * them with a freshly computed task and the account. Signing up adds a record, and submitting,
 * cancelling and continuing change its status in place.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { commaList, id, idOrNone, int, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { materialOf } from '../../world/materials'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { accountsOf, isValid } from '../people/accounts'

/** Tasks for short videos, each about one product; the first has not begun, the last is over. */
const COUNT = 14
/**
 * The answers carry whole seconds, while Date.now() and DAY count in milliseconds.
 */
const seconds = (time: number) => Math.floor(time / 1000)
/**
 * Steps through the goods by three so that neighbouring tasks differ: task 1 takes index 3 and
 * task 2 index 6. The remainder keeps the index inside the list.
 */
const productOf = (id: number): Goods => goods[id * 3 % goods.length]!

/**
 * The same id gives the same product, rewards and status on each call, and the times move along
 * with the clock. Any number is accepted, so the detail handler checks the range from 1 to COUNT
 * before calling.
 */
function taskOf(id: number) {
  const product = productOf(id)
  // Task 1 starts 93,784 seconds from now, which is 1 day, 2 hours, 3 minutes and 4 seconds, so a
  // countdown has a value in every unit. Task n after it started n days ago.
  const start = seconds(Date.now()) + (id === 1 ? 93_784 : -id * 86_400)
  // As the button texts below show, 2 means not begun, 3 running and 4 over.
  const status = id === 1 ? 2 : id === COUNT ? 4 : 3
  const requirement = (key: string, value: number | string[], type = '') => ({ key, value, type })
  // Running tasks last 30 days and began at most 13 days ago, so their end lies ahead; task 14
  // ended one second after its start. Sign-ups are 9 times the id, so task 11 has 99 of 100 and
  // tasks 12 to 14 are over the limit. The three reward levels have 15, 10 and 5 of 20 places
  // taken, and level 3 alone also asks for a product category.
  return {
    id,
    name: `${product.title.slice(0, 10)}种草视频征集`,
    cover: product.cover,
    status,
    published_at: start - 86_400,
    start_time: start,
    end_time: start + (status === 4 ? 1 : 30 * 86_400),
    cnt: { signup_cnt: id * 9, signup_cnt_limit: 100 },
    reward: {
      filming_reward_custom_text: id === 5 ? '视频通过即送品牌礼盒一份' : '',
      shooting_min: 3000,
      shooting_max: id % 4 ? 15_000 : 3000,
      shooting_ask: [requirement('follower_count', 1000), requirement('pay_gmv', 500_000)],
      shooting_quota: [1, 2, 3].map(level => ({
        is_open: true,
        level,
        reward_amount: 3000 * level,
        reward_count: 20,
        reward_success_count: 20 - level * 5,
        signup_fill: level === 1,
        quota: [requirement('level', level), requirement('sales', level * 100), ...level === 3 ? [requirement('product_main_type', ['食品', '家居'], 'or')] : []],
      })),
      additional_open: id % 2,
      additional_quota: {
        1: { id: 1, is_open: true, quota: requirement('play_cnt', 10_000), reward_amount: 5000 },
        2: { id: 2, is_open: true, quota: requirement('pay_gmv', 100_000), reward_amount: 20_000 },
      },
    },
    product_info: { ...goodsRecord(product), url: `https://haohuo.jinritemai.com/views/product/item2?id=${product.id}`, is_sample: id % 3 ? 1 : 0, material_id: materialOf(product) },
    product_to_video: id % 2 ? 1 : 2,
    task_requirement: `<p>视频时长<b>15秒以上</b>，露出产品包装。</p><p>带话题 #好物种草 #${product.category.name}推荐</p>`,
    task_requirement_image: ['/images/banner/seeding-rules.png'],
    core_benefit: '<ul><li>源头工厂，价格有优势</li><li>支持7天无理由退换</li></ul>',
    review_guideline: '<p>不得出现虚假宣传和极限词。</p>',
    case_video: [{ url: '/images/video/seeding-1.mp4', duration: 22 }, { url: '/images/video/seeding-2.mp4', duration: 35 }],
    but: status === 3 ? 100 : status === 2 ? 311 : 400,
    button: status === 3 ? '立即领取' : status === 2 ? '活动未开始' : '活动已结束',
  }
}

/**
 * Task and account are ids. Status 0 is joined, 1 has a video submitted, 2 is done, 3 has a video
 * that must be changed and 4 is cancelled. The starting record with status 0 has no video, because
 * spreading 0 adds no field.
 */
interface Signup { id: number, task: number, account: number, status: number, video?: string }
/** The tasks that the accounts have joined; at first there is one in each state. */
const signupsOf = perWorld(() => [[0, 3], [1, 4], [3, 6], [2, 7], [4, 8]].map(([status, task], index): Signup =>
  ({ id: 500 + index, task: task!, account: 70_001, status: status!, ...status && { video: `v${index}` } })))

/**
 * Gives the stored record, not a copy, and the handlers for cancelling, continuing and submitting
 * write straight to it. An unknown id is refused with 404.
 */
function signupOf({ world, number }: Pick<Call, 'world' | 'number'>) {
  return signupsOf(world).find(({ id }) => id === number('signup_id')) ?? refuse(404, '任务不存在')
}

/**
 * Joins a stored sign-up with its task and account for both the list and the detail call, so the
 * two agree.
 */
function signupAnswer({ world }: Pick<Call, 'world'>, { id, task: taskId, account, status, video }: Signup) {
  const task = taskOf(taskId)
  // An account that is not found yields an empty nickname and level 0 instead of an error.
  const { nickname = '', level = 0 } = world.accounts.find(one => one.id === account) ?? {}
  const done = status === 2
  // The status drives the variable parts. Only a cancelled sign-up gets continue_button 2, and
  // without a video aweme is null. The middle progress step succeeds at status 2, fails at 3 or 4
  // and is otherwise open. Its text for status 3 contains a backslash followed by an n, not a real
  // line break.
  return {
    signup_id: id,
    task_id: taskId,
    status,
    close_reason: status === 4 ? '已取消报名' : '',
    reward: '预计可得#30元#现金奖励',
    quota: { reward_success_count: 12, reward_count: 40 },
    task: { ...task, need_douyin_coop_code: taskId % 2 },
    author: { nickname, avatar: avatarOf(nickname), level, open_expires_in: seconds(Date.now() + DAY), is_expires3: 0, douyin_coop_code: '' },
    button_status: { continue_button: status === 4 ? 2 : 0 },
    opus: { aweme_id: video ?? '', opus_status: status === 3 ? 3 : video ? 1 : 0, video_deleted_at: 0, valid_pay_gmv: 25_000, valid_commission: 120_000, valid_play_cnt: 0 },
    aweme: video ? { cover: task.cover, title: '这个零食我回购了三次', create_time: seconds(Date.now() - 9 * DAY), digg_count: 812, play_count: 25_000 } : null,
    progress: [
      { icon: 'success', title: '领取任务', desc: '已报名成功', additional_quota: {}, additional_quota_reward: {} },
      { icon: done ? 'success' : status === 3 || status === 4 ? 'fail' : '2', title: '提交视频', desc: status === 3 ? '视频未露出产品包装\\n请修改后重新提交' : '活动结束前提交', additional_quota: {}, additional_quota_reward: {} },
      {
        icon: done ? 'success' : '3',
        title: '附加奖励',
        desc: '活动结束后结算',
        additional_quota: task.reward.additional_quota,
        additional_quota_reward: { 1: { quota_id: 1, status: 2, real_amount: 5000, reason: '' }, 2: { quota_id: 2, status: 4, real_amount: 0, reason: '订单存在异常' } },
      },
    ],
  }
}

/**
 * In get_author_list the order of the tests for sign matters: an account that has already joined
 * is shown as joined even with under 10,000 followers, and a cancelled sign-up does not count as
 * joined. Above that limit the quota is the account's level, capped at 3.
 */
export default {
  'GET /zevo/recommend_task/v1/list': takes({ page_method: 1, page: int, paginate: int, order_key: text, order_value: text, query_signup: [0, 1] }, open(({ text, number, page }) => {
    // With query_signup set, tasks 1 to 11 remain, as the others have no places left.
    const tasks = Array.from({ length: COUNT }, (_, index) => taskOf(index + 1))
      .filter(({ cnt }) => !number('query_signup') || cnt.signup_cnt < cnt.signup_cnt_limit)
    // Sorts from most to fewest sign-ups. Any other key leaves the tasks by id, which is also
    // latest start first.
    if (text('order_key') === 'signup_cnt')
      tasks.sort((a, b) => b.cnt.signup_cnt - a.cnt.signup_cnt)
    // Both orders above are descending, so ascending is just the reverse. This must come after the
    // sort, which would otherwise undo it.
    if (text('order_value') === 'asc')
      tasks.reverse()
    return page(tasks)
  })),
  'GET /zevo/recommend_task/v1/detail': takes({ task_id: idOrNone, is_preview: [0, 1] }, open(({ number }) =>
    number('task_id') > 0 && number('task_id') <= COUNT ? taskOf(number('task_id')) : refuse(404, '任务不存在'))),
  'GET /zevo/recommend_task/v1/get_author_list': takes({ query_q: words, task_id: id }, call => accountsOf(call, 8)
    .filter(({ nickname }) => nickname.includes(call.text('query_q')))
    .map(account => ({
      author_id: account.uid,
      site_info_id: account.id,
      nick_name: account.nickname,
      avatar_url: avatarOf(account.nickname),
      level: account.level,
      follower_count: account.followers,
      open_expires_in: isValid(account) ? seconds(Date.now() + account.validDays * DAY) : 0,
      is_expires3: 0,
      sign: signupsOf(call.world).some(({ task, account: id, status }) => task === call.number('task_id') && id === account.id && status !== 4)
        ? { level: 2, title: '已报名', content: '', quota_id: '' }
        : account.followers < 10_000
          ? { level: 3, title: '不符合要求', content: '粉丝不足1万', quota_id: '' }
          : { level: 1, title: `T${Math.min(3, account.level)}`, content: '', quota_id: String(Math.min(3, account.level)) },
    }))),
  'POST /zevo/recommend_task/v1/signup': takes({ task_id: id, product_id: id, author_id: commaList(id), quota_id: text }, ({ world, number, list }) => {
    // The request names the author by uid, but the record needs the account's own id, which the
    // other handlers compare with. The first author in the list is the one signed up.
    const account = world.accounts.find(({ uid }) => uid === list('author_id')[0]) ?? refuse(4015, '账号不存在')
    // The newest sign-up goes first in the list. Its id is 600 plus the count so far, so the first
    // one added to the 5 starting records is 605. Ids do not repeat, because cancelling keeps the
    // record.
    signupsOf(world).unshift({ id: 600 + signupsOf(world).length, task: number('task_id'), account: account.id, status: 0 })
  }),
  'POST /zevo/recommend_task/v1/signup_cancel': takes({ signup_id: id }, (call) => { signupOf(call).status = 4 }),
  'POST /zevo/recommend_task/v1/signup_continue': takes({ signup_id: id }, (call) => { signupOf(call).status = 0 }),
  'GET /zevo/recommend_task/v1/my_task_list': takes({ status: int, page_method: 1, page: int, paginate: int, 'task_id?': id }, (call) => {
    const { world, number, text, page } = call
    // A status of -1 asks for all. It is compared as text, while the other values are compared as
    // numbers because 0 is a real status. A missing task_id sets no limit.
    const answer = page(signupsOf(world).filter(({ status, task }) =>
      (text('status') === '-1' || number('status') === status) && (!number('task_id') || number('task_id') === task)))
    // Full answers are built after paging, for the rows of this page alone, and the other paging
    // fields are passed on as they are.
    return { ...answer, list: answer.list.map(signup => signupAnswer(call, signup)) }
  }),
  'GET /zevo/recommend_task/v1/my_task_detail': takes({ signup_id: id }, call => signupAnswer(call, signupOf(call))),
  'GET /zevo/recommend_task/v1/video_list': takes({ signup_id: id, cursor: text, limit: int }, ({ page }) => {
    // Seventeen videos, newest first and one day apart. The third carries a log with a rejection,
    // so a list holds both kinds. The goods list must have at least 17 entries.
    const { list, has_more, next_cursor } = page(Array.from({ length: 17 }, (_, index) => ({
      video_id: `video-${index}`,
      cover: goods[index]!.cover,
      title: `${goods[index]!.title.slice(0, 12)}开箱`,
      create_time: seconds(Date.now() - index * DAY),
      opus_log: index === 2 ? { opus_status: 3, reason: '画面模糊' } : null,
    })))
    return { list, cursor: next_cursor, has_more }
  }),
  'POST /zevo/recommend_task/v1/submit_opus': takes({ signup_id: id, video_id: id, 'douyin_coop_code?': text }, (call) => {
    // Both fields change together, so a new video after a rejection replaces the old one and moves
    // status 3 back to 1.
    Object.assign(signupOf(call), { status: 1, video: call.text('video_id') })
  }),
} satisfies Answers
