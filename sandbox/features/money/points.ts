/*
 * Reports a user's coins: balance, history, expected coins from orders, and whether the newcomer
 * gift is still open. The history has two sources, the movements stored in the account and the
 * rewards worked out from orders by ordersWithCoins, which the record route merges. The gift is
 * tracked apart from these, in a set of user ids for each world.
 */
import type { Answers } from '../../answers'
import type { Person } from '../../world/people'
import { open, takes } from '../../answers'
import { idOrNone, int, listOf } from '../../takes'
import { balanceOf, coinsOf, ordersWithCoins, sumOf } from '../../world/coins'
import { perWorld } from '../../world/world'

/** Coins for a yuan. */
const EXCHANGE_RATE = 100
/** The number of days in which new users can claim their gift. */
const GIFT_DAYS = 7
const isNewcomer = (person: Person) => person.join_days < GIFT_DAYS
/** The users who have claimed that gift. */
const claimed = perWorld(() => new Set<number>())
const seconds = (time: number) => Math.floor(time / 1000)

/**
 * point_scene_finish_list gives total 0 only while the gift can be claimed: with join_days 6 and
 * no claim it is 0, from day 7 or after a claim it is 1. In point_scene_finish, void drops the Set
 * that add returns, so the reply carries no data.
 */
export default {
  'GET /api/user_point/v1/user_point/overview': (call) => {
    const point = balanceOf(call)
    // point_value is in hundredths of a yuan: 250 coins are 2.5 yuan, so 250.
    return { point, point_value: point * 100 / EXCHANGE_RATE, exchange_rate: EXCHANGE_RATE, estimate_income_point: sumOf(ordersWithCoins(call.user, false)) }
  },
  'GET /api/user_point/v1/user_point/record': takes({ page_method: 2, page_size: int, page: int, type: [1, 2] }, (call) => {
    const type = call.number('type')
    // Order rewards count as income, so they join type 1 only, dated by when the order was
    // settled.
    const earned = type === 1
      ? ordersWithCoins(call.user, true).map(({ order, point }) => ({ type: 1, point, description: `带货奖励：${order.goods.title}`, time: order.settledAt }))
      : []
    // Sorting has to come before the map, which replaces time with situation_time in seconds.
    return call.page([...coinsOf(call).movements.filter(movement => movement.type === type), ...earned]
      .sort((a, b) => b.time - a.time)
      .map(({ time, ...movement }) => ({ ...movement, situation_time: seconds(time) })))
  }),
  'POST /api/user_point/v1/user_estimate_point/list': takes({ page_method: 2, page_size: int, page: int, query_time_type: 'created_at', query_time_value: listOf(int) }, (call) => {
    // A single value stands for one day, as last then equals first. Adding 24 hours below includes
    // the whole last day.
    const [first = 0, last = first] = call.list('query_time_value').map(Number)
    return call.page(ordersWithCoins(call.user, false)
      .filter(({ order }) => order.paidAt >= first && order.paidAt < last + 24 * 60 * 60 * 1000)
      .map(({ order, point }) => ({ scene_title: '带货奖励', description: order.goods.title, point, situation_time: seconds(order.paidAt) })))
  }),
  'GET /api/user_point/v1/config/display_rule': () => ({ key: 2, value: 3 }),

  'GET /api/user_point/v1/sign/is_sign': open(({ world, user }) => {
    // Sign-ins are stored as midnights, so less than 24 hours since the last one means it was
    // today. No user or no sign-in gives false.
    const last = user && coinsOf({ world, user }).signedOn.at(-1)
    return { sign: !!last && last + 24 * 60 * 60 * 1000 > Date.now() }
  }),
  'POST /api/user_point/v1/user_point/point_scene_finish_list': takes({ scene_id: 25 }, ({ world, user }) => ({ total: isNewcomer(user) && !claimed(world).has(user.id) ? 0 : 1 })),
  'POST /api/user_point/v1/user_point/point_scene_finish': takes({ scene_id: 25, business_id: idOrNone }, ({ world, user }) => void claimed(world).add(user.id)),
  'GET /zentrova/v1/activity_user/info': open(() => ({ platform_id: 8, sign_up: 0 })),
} satisfies Answers
