/*
 * Runs the coin tasks, the awards for finishing a whole section, and the daily sign-in. All
 * progress is in the account that coinsOf returns: counts in done, paid items in claimed, and the
 * midnights of sign-ins in signedOn. A finished request raises a count, a task whose count reaches
 * its rule_value waits to be claimed, and claiming marks it and pays through move. Signing in pays
 * at once, so that task never waits for a claim.
 */
import type { Answers, Call } from '../../answers'
import { open, refuse, takes } from '../../answers'
import { id, int } from '../../takes'
import { coinsOf, move } from '../../world/coins'
import { DAY, midnightOf } from '../../world/time'

// --- Tasks ------------------------------------------------------------------------------------

interface Task { id: number, key: string, title: string, description: string, icon: string, point: number, rule_value: number }
/**
 * rule_value is how many times the task must be finished before it pays, once unless given.
 */
const task = (id: number, key: string, title: string, description: string, point: number, rule_value = 1): Task =>
  ({ id, key, title, description, icon: `/images/icon/coin-task-${id}.png`, point, rule_value })

/** The number of days in which new users can do their tasks. */
const NEWCOMER_DAYS = 30
/**
 * Strings, because they are compared with the string keys in claimed. One claimed account task is
 * enough for related_task to be done.
 */
const ACCOUNT_TASKS = ['1', '17', '18']
const SECTION_COINS = 300

const newcomerTasks = [
  task(2, 'follow_wechat_account', '关注velquarin服务号', '领取教程和变现手册', 100),
  task(1, 'first_add_douyin_site', '授权抖音达人号', '扫码授权抖音达人号即可完成', 200),
  task(17, 'first_add_kuaishou_site', '授权快手达人号', '扫码授权快手达人号即可完成', 200),
  task(18, 'first_add_weixin_site', '授权微信达人号', '', 200),
  task(4, 'is_add_vqrfk', '添加专属客服', '一对一指导，获取更多变现模式', 100),
  task(12, 'is_open_auto_shopwindow', '开通橱窗升佣', '佣金自动升到最高', 50),
]
/** Tasks that can be done every day, some several times. */
const dailyTasks = [
  task(3, 'daily_sign', '每日签到', '连续签到奖励更多', 6),
  task(5, 'add_shopwindow', '添加商品到橱窗', '选一件好货加入橱窗', 20),
  task(6, 'apply_sample', '申请样品', '成功申请一次免费样品', 50),
  task(8, 'share_with_friends', '分享给好友', '把velquarin分享给微信好友', 10, 3),
  task(9, 'used_work_box', '使用创作工具', '使用任意一个创作工具', 10),
  task(14, 'browse_earn_points', '逛一逛得金币', '浏览选品页面20秒', 10, 3),
  task(19, 'browse_hot_product_library', '浏览爆品榜单', '浏览爆品榜单20秒', 10),
  task(20, 'browse_toolbox', '浏览工具箱', '浏览工具箱20秒', 10),
]
const deadlineTasks = [task(21, 'add_product_to_kuaishou_shelf', '添加一件商品到快手货架', '本周日 24 点前完成，奖励翻倍', 60)]
/**
 * Ids must be unique across the three lists, since done and claimed are keyed by id alone.
 */
const allTasks = [...newcomerTasks, ...dailyTasks, ...deadlineTasks]

/**
 * The sign-in task has no counter: it is 1 if the last sign-in is today's midnight and otherwise
 * 0, also when there are no sign-ins.
 */
const timesDone = (call: Call, { id, key }: Task) =>
  key === 'daily_sign' ? Number(coinsOf(call).signedOn.at(-1) === midnightOf(Date.now())) : coinsOf(call).done.get(String(id)) ?? 0
/**
 * Extra finishes do no harm: task 8 needs 3, so 2 is not done while 3 and 4 both are.
 */
const isDone = (call: Call, task: Task) => timesDone(call, task) >= task.rule_value
const isClaimed = (call: Call, task: Task) => task.key === 'daily_sign' ? isDone(call, task) : coinsOf(call).claimed.has(String(task.id))
const waiting = (call: Call) => allTasks.filter(task => isDone(call, task) && !isClaimed(call, task))

/**
 * Checks nothing itself, so callers must pass a task taken from waiting. Claiming all works
 * because waiting returns a finished array, which marking tasks as claimed does not alter.
 */
function claim(call: Call, task: Task) {
  coinsOf(call).claimed.add(String(task.id))
  move(coinsOf(call), { type: 1, point: task.point, description: task.title, time: Date.now() })
}

const sections = { 1: { name: '每日任务', tasks: dailyTasks }, 2: { name: '新人任务', tasks: newcomerTasks } }
/**
 * Rounding down means 100 appears only when every task is done: 7 of 8 daily tasks give 87.
 * Claiming the single tasks is not required.
 */
const percent = (call: Call, tasks: Task[]) => Math.floor(100 * tasks.filter(task => isDone(call, task)).length / tasks.length)
/**
 * The key `section 1` shares the set with task ids but cannot match one, as those are plain
 * digits.
 */
const canClaim = (call: Call, type: 1 | 2) => percent(call, sections[type].tasks) === 100 && !coinsOf(call).claimed.has(`section ${type}`)

// --- Signing in -------------------------------------------------------------------------------

const WEEK = [6, 6, 12, 12, 12, 12, 30]
/** `before`: the days in a row until yesterday, in the current series of seven. `isToday`: whether the user has signed in today. */
function daysInRow(call: Call): { before: number, isToday: boolean } {
  const today = midnightOf(Date.now())
  const signed = new Set(coinsOf(call).signedOn)
  let before = 0
  // Walks back from yesterday and stops at the first missing day. It finds a sign-in only if the
  // stored time is exactly a midnight, a whole number of DAY steps before today's.
  while (signed.has(today - (before + 1) * DAY))
    before++
  // After 7 days in a row the remainder is 0 and the series starts over; after 9 it is 2. The
  // result is therefore always a valid index into WEEK.
  return { before: before % WEEK.length, isToday: signed.has(today) }
}

/**
 * The newcomer countdown ends at a midnight: with join_days 29 at 18:00, one day is left from
 * today's midnight, which gives 6 hours or 21600 seconds. Without a user, or from day 30 on, the
 * list is empty.
 */
export default {
  'GET /api/user_point/v1/task/newcomer_task': open(({ user }) => user && user.join_days < NEWCOMER_DAYS
    ? { list: newcomerTasks, time: Math.floor((midnightOf(Date.now()) + (NEWCOMER_DAYS - user.join_days) * DAY - Date.now()) / 1000) }
    : { list: [], time: 0 }),
  'GET /api/user_point/v1/task/daily_task': open(() => ({ list: dailyTasks })),
  'GET /api/user_point/v1/task/deadline_task_from_daily_task': open(() => ({ list: deadlineTasks })),
  'POST /api/user_point/v1/task/overall_progress': call => ({
    new_num: percent(call, newcomerTasks),
    daily_num: percent(call, dailyTasks),
    can_claim_new_award: canClaim(call, 2),
    can_claim_daily_award: canClaim(call, 1),
    related_task: { task_id: ACCOUNT_TASKS, is_done: ACCOUNT_TASKS.some(id => coinsOf(call).claimed.has(id)) },
  }),
  'GET /api/user_point/v1/task/progress': takes({ id }, (call) => {
    // An id outside the lists still gets its count, because finished counts any id it is sent.
    const asked = allTasks.find(({ id }) => id === call.number('id'))
    if (!asked)
      return { num: coinsOf(call).done.get(call.text('id')) ?? 0, action: 1, point: 0 }
    // Action 3 is claimed, 2 ready to claim, 1 still open. Claimed is tested first because a
    // claimed task is also done.
    return { num: timesDone(call, asked), action: isClaimed(call, asked) ? 3 : isDone(call, asked) ? 2 : 1, point: asked.point }
  }),
  'GET /api/user_point/v1/task/finished': takes({ id, source_id: int }, (call) => {
    const { done } = coinsOf(call)
    done.set(call.text('id'), (done.get(call.text('id')) ?? 0) + 1)
  }),
  'GET /api/user_point/v1/task/claim_point': takes({ id }, call =>
    claim(call, waiting(call).find(({ id }) => id === call.number('id')) ?? refuse(5801, '没有可领取的金币'))),
  'POST /api/user_point/v1/task/claim_all_point': call => waiting(call).forEach(task => claim(call, task)),
  'POST /api/user_point/v1/task/extra_done': takes({ type: [1, 2] }, (call) => {
    const type = call.number('type') === 2 ? 2 : 1
    // Also refuses a second claim, since canClaim turns false once the section is marked below.
    if (!canClaim(call, type))
      refuse(5802, '任务还没有全部完成')
    coinsOf(call).claimed.add(`section ${type}`)
    move(coinsOf(call), { type: 1, point: SECTION_COINS, description: `${sections[type].name}全部完成`, time: Date.now() })
  }),
  'GET /api/user_point/v1/user_point/wait_claim': takes({ type: 0, is_include_sign: [1, 2] }, call => ({ point: waiting(call).reduce((sum, { point }) => sum + point, 0) })),

  'GET /api/user_point/v1/sign/sign_progress': (call) => {
    // With before 2 and no sign-in yet, the first two days show as signed, the third as today and
    // the fourth as tomorrow. After signing in, the third shows as signed too.
    const { before, isToday } = daysInRow(call)
    return {
      list: WEEK.map((point, day) => ({
        point,
        type: day < before || (day === before && isToday) ? 3 : day === before ? 2 : 1,
        day_text: day < before || (day === before && isToday) ? '已签到' : day === before ? '今天' : day === before + 1 ? '明天' : `第${day + 1}天`,
      })),
    }
  },
  'POST /api/user_point/v1/sign/sign': (call) => {
    const { before, isToday } = daysInRow(call)
    if (isToday)
      refuse(5803, '今天已经签到过了')
    // Added at the end, because timesDone takes the last entry as the latest sign-in.
    coinsOf(call).signedOn.push(midnightOf(Date.now()))
    // The amount comes from WEEK, not from the task's own point: the first day pays 6, the seventh
    // 30.
    move(coinsOf(call), { type: 1, point: WEEK[before]!, description: '每日签到', time: Date.now() })
  },
  'POST /api/user_point/v1/sign/user_sign_config': call => ({ sign_reminder: coinsOf(call).isReminded ? 1 : 2 }),
  'POST /api/user_point/v1/sign/user_sign_reminder_edit': takes({ open: [1, 2] }, (call) => {
    coinsOf(call).isReminded = call.number('open') === 1
  }),
} satisfies Answers
