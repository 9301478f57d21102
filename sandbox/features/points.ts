/*
 * Answers the calls about coins and newcomers' tasks for the user who asks. Balances are worked
 * out from the sales orders on each call, so no coin total is stored here. Two stores per world
 * hold the rest: who has claimed the gift, and how often each task was done. The finished call
 * counts a task up, and the progress call reads that count back.
 */
import type { Answers, Call } from '../answers'
import type { Person } from '../world/people'
import { ordersOf } from '../world/sales'
import { DAY, midnightOf } from '../world/time'
import { perWorld } from '../world/world'

/** Coins for a yuan. */
const EXCHANGE_RATE = 100
/** Days that newcomers have for their tasks. */
const NEWCOMER_DAYS = 7
const newcomerTasks = [
  { id: 2, key: 'add_cite', title: '领取新手带货教程', description: '关注服务号，领取教程和变现手册', icon: '/images/icon/guide.png', point: 100, rule_value: 1 },
  { id: 4, key: 'follow_mp', title: '添加导师', description: '获取更多变现模式', icon: '/images/icon/mentor.png', point: 100, rule_value: 1 },
]
/**
 * With join_days 2 the task countdown runs to five days after the midnight that began today; from
 * day 7 on the list is empty and the time 0.
 */
const isNewcomer = (person: Person) => person.join_days < NEWCOMER_DAYS
/** Who has claimed the newcomers' gift. */
const claimed = perWorld(() => new Set<number>())
/** "person task" → how often it was done. */
export const finished = perWorld(() => new Map<string, number>())

/** Coins come in with the commission of the order that earned them. */
function coinsOf(call: Call) {
  const orders = ordersOf(call).filter(order => order.user === call.user.id && order.status !== 'refunded')
  // Refunded orders are already gone here, so whatever isn't settled counts as expected.
  const sum = (isSettled: boolean) => orders
    .filter(order => (order.status === 'settled') === isSettled)
    .reduce((coins, order) => coins + order.goods.coins * order.count, 0)
  return { credited: sum(true), expected: sum(false) }
}

/**
 * The gift's total is 0 only for a newcomer who isn't in claimed; everybody else gets 1, even
 * without having claimed.
 */
export default {
  'GET /api/user_point/v1/user_point/overview': (call) => {
    const { credited, expected } = coinsOf(call)
    // 250 coins are worth 2.5 yuan, which goes out as 250 hundredths.
    return { point: credited, point_value: credited * 100 / EXCHANGE_RATE, exchange_rate: EXCHANGE_RATE, estimate_income_point: expected }
  },
  'GET /api/user_point/v1/sign/is_sign': () => ({ sign: false }),
  'GET /api/user_point/v1/task/newcomer_task': ({ user }) => isNewcomer(user)
    ? { list: newcomerTasks, time: Math.floor((midnightOf(Date.now()) + (NEWCOMER_DAYS - user.join_days) * DAY - Date.now()) / 1000) }
    : { list: [], time: 0 },
  'POST /api/user_point/v1/user_point/point_scene_finish_list': ({ world, user }) => ({ total: isNewcomer(user) && !claimed(world).has(user.id) ? 0 : 1 }),
  'POST /api/user_point/v1/user_point/point_scene_finish': ({ world, user }) => void claimed(world).add(user.id),
  'GET /api/user_point/v1/task/progress': ({ world, user, text }) => {
    const num = finished(world).get(`${user.id} ${text('id')}`) ?? 0
    return { num, action: num ? 2 : 1 }
  },
  'GET /api/user_point/v1/task/finished': ({ world, user, text }) => {
    const key = `${user.id} ${text('id')}`
    finished(world).set(key, (finished(world).get(key) ?? 0) + 1)
  },
  'GET /zentrova/v1/activity_user/info': () => ({ platform_id: 8, sign_up: 0 }),
} satisfies Answers
