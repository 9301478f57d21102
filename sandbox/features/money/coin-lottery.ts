/*
 * Lets users spend coins on prize draws and look up what they won. A draw checks the activity, the
 * number of draws and the balance, takes the full price, and only then adds the wins one at a time
 * to the account. That array, newest first, also feeds the remaining count, the user's own lines
 * among the recent winners, and the paged record.
 */
import type { Answers } from '../../answers'
import type { Prize } from '../../world/coins'
import { open, refuse, takes } from '../../answers'
import { idOrNone, int, listOf, text } from '../../takes'
import { balanceOf, coinsOf, move } from '../../world/coins'
import { randomOf } from '../../world/random'
import { midnightOf } from '../../world/time'

/**
 * Id and image number come from the position, so moving an entry renumbers the ones after it.
 */
const prizes: Prize[] = ([
  ['10金币', '直接到账', 4],
  ['剪映VIP卡', '联系客服领取', 1],
  ['100金币', '直接到账', 4],
  ['5元红包', '到账钱包', 3],
  ['选品课程', '联系客服领取', 1],
  ['直播补光灯', '联系客服填写地址', 2],
] as const).map(([name, intro, type], index) => ({ id: index + 1, name, intro, type, image: `/images/icon/prize-${index + 1}.png` }))

const DAILY_DRAWS = 50
/**
 * The options are listed in this order; at a cost of 20 they come to 20, 100 and 200 coins.
 */
const draws = { LOTTERY_DRAW_TYPE_SINGLE: 1, LOTTERY_DRAW_TYPE_FIVE: 5, LOTTERY_DRAW_TYPE_TEN: 10 }
const activities = ['天天抽奖', '好物抽奖'].map((name, index) => ({ id: 31 + index, name, image: `/images/banner/lottery-${index + 1}.png`, cost: 20 * (index + 1) }))
const seconds = (time: number) => Math.floor(time / 1000)

const others = ['阿布带好货', '小鹿日常', '山茶剪辑', '半夏', '麦田食集']

export default {
  'GET /api/user_point/v1/lottery/activity_v2': open(({ world, user }) => {
    // The page also opens without a user, who then simply has no wins. The later user! relies on
    // this, as it is reached only for an own win.
    const own = user ? coinsOf({ world, user }).wins : []
    // Each draw leaves one win, so the wins since midnight are today's draws, counted over both
    // activities together: 10 of them leave 40.
    return {
      activity_list: activities.map(({ cost, ...activity }) => ({
        ...activity,
        draw_options: Object.entries(draws).map(([draw_type, draw_count]) => ({ draw_type, draw_count, cost_gold: cost * draw_count })),
        daily_draw_limit: DAILY_DRAWS,
        remaining_draw_count: DAILY_DRAWS - own.filter(({ time }) => time >= midnightOf(Date.now())).length,
        prize_list: prizes,
        win_record_list: [
          ...own.slice(0, 3).map(win => ({ user_nickname: user!.nickname, prize_name: win.prize.name, prize_image: win.prize.image, win_time: seconds(win.time), cost_gold: win.cost })),
          ...others.map((user_nickname, order) => {
            // There must be at least as many prizes as names in others; now it is six to five.
            const prize = prizes[order]!
            return { user_nickname, prize_name: prize.name, prize_image: prize.image, win_time: seconds(Date.now()) - (order + 1) * 700, cost_gold: cost }
          }),
        ],
      })),
    }
  }),
  'POST /api/user_point/v1/lottery/draw_v2': takes({ activity_id: idOrNone, draw_type: text }, (call) => {
    const account = coinsOf(call)
    const activity = activities.find(({ id }) => id === call.number('activity_id')) ?? refuse(5821, '活动已结束')
    const count = draws[call.text('draw_type') as keyof typeof draws] ?? refuse(5822, '抽奖档位不存在')
    const total_cost_gold = activity.cost * count
    // Compared with the price of the whole batch, so coins won during it cannot help to pay for
    // it. A balance equal to the price is enough.
    if (balanceOf(call) < total_cost_gold)
      refuse(5814, '金币不足')
    move(account, { type: 2, point: total_cost_gold, description: `${activity.name}：抽奖 ${count} 次`, time: Date.now() })
    const result_list = Array.from({ length: count }, (_, draw_index) => {
      // The number of wins before the insertion gives the id and the argument to randomOf, so
      // every draw of a batch gets its own. Inserting first would shift both.
      const win = { id: 7001 + account.wins.length, prize: randomOf(account.wins.length).pick(prizes), cost: activity.cost, time: Date.now() }
      account.wins.unshift(win)
      const { prize } = win
      // Type 4 is paid out in coins at once, with the amount read from the start of the name:
      // "100金币" gives 100. The name of such a prize must therefore begin with its number.
      if (prize.type === 4)
        move(account, { type: 1, point: Number.parseInt(prize.name), description: `抽奖：${prize.name}`, time: Date.now() })
      return { prize_id: prize.id, prize_name: prize.name, prize_intro: prize.intro, prize_type: prize.type, prize_image: prize.image, draw_record_id: win.id, draw_index }
    })
    return { result_list, total_cost_gold }
  }),
  'POST /api/user_point/v1/lottery/record': takes({ page_size: int, cursor: text, 'win_time?': listOf(text), 'status?': [1, 2] }, (call) => {
    // Both limits are in seconds and inclusive; without win_time everything from 0 to Infinity
    // passes.
    const [first = 0, last = Infinity] = call.list('win_time').map(Number)
    // Status is derived from the prize: types 3 and 4 give 2, types 1 and 2 give 1. Filtering
    // comes before paging so that the pages contain only matches.
    return call.page(coinsOf(call).wins
      .map(({ id, prize, time }) => ({
        id,
        prize_name: prize.name,
        prize_intro: prize.intro,
        prize_type: prize.type,
        prize_image: prize.image,
        status: prize.type >= 3 ? 2 : 1,
        win_time: seconds(time),
        logistics_number: '',
      }))
      .filter(({ status, win_time }) => win_time >= first && win_time <= last && (!call.number('status') || status === call.number('status'))))
  }),
} satisfies Answers
