import type { Answers, Call } from '../answers'
import type { Person } from '../world/people'
import { open } from '../answers'
import { pictureOf } from '../pictures'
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
const isNewcomer = (person: Person) => person.join_days < NEWCOMER_DAYS
/** Who has claimed the newcomers' gift. */
const claimed = perWorld(() => new Set<number>())
/** "person task" → how often it was done. */
export const finished = perWorld(() => new Map<string, number>())

/** Coins come in with the commission of the order that earned them. */
function coinsOf(call: Call) {
  const orders = ordersOf(call).filter(order => order.user === call.user.id && order.status !== 'refunded')
  const sum = (isSettled: boolean) => orders
    .filter(order => (order.status === 'settled') === isSettled)
    .reduce((coins, order) => coins + order.goods.coins * order.count, 0)
  return { credited: sum(true), expected: sum(false) }
}

/** As long as a phone is high, with the code of whoever hands out the red packets. */
const redPacketOffer = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 1624" width="750" height="1624" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle">
<rect width="750" height="1624" fill="#e8402f"/><circle cx="375" cy="120" r="620" fill="#f0614a"/>
<text x="375" y="340" font-size="84" font-weight="700" fill="#fff3d6">新人专享红包</text><text x="375" y="420" font-size="36" fill="#ffe1b8">添加微信，马上领取</text>
<rect x="95" y="500" width="560" height="720" rx="40" fill="#fff8ea"/><g transform="translate(205 580) scale(1.17)">${pictureOf('/images/qr/red-packet.png')}</g>
<text x="375" y="1010" font-size="40" font-weight="700" fill="#b8321f">长按识别二维码</text><text x="375" y="1080" font-size="30" fill="#8a5a3c">发送“红包”领取带货启动金</text></svg>`

export default {
  'GET /api/user_point/v1/user_point/overview': (call) => {
    const { credited, expected } = coinsOf(call)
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
  'GET /images/new-user/red-packet.png': open(() => new Response(redPacketOffer, { headers: { 'content-type': 'image/svg+xml' } })),
  'GET /zentrova/v1/activity_user/info': () => ({ platform_id: 8, sign_up: 0 }),
} satisfies Answers
