/*
 * Answers calls about daily tasks, coins waiting to be claimed and the lottery. The task table is
 * listed as it stands and also prices the waiting coins, using the finish counts that `finished`
 * gives for the world. The lottery is fixed apart from its win records, which are built from the
 * goods and the clock at the time of the call. No handler here changes any state.
 */
import type { Answers } from '../answers'
import { goods } from '../world/goods'
import { finished } from './points'

/** What can be done once or more a day. */
const dailyTasks = [
  { id: 5, key: 'add_shopwindow', title: '添加商品到橱窗', description: '选一件好货加入橱窗', point: 20, rule_value: 1 },
  { id: 6, key: 'apply_sample', title: '申请样品', description: '成功申请一次免费样品', point: 50, rule_value: 1 },
  { id: 8, key: 'share_with_friends', title: '分享给好友', description: '把velquarin分享给微信好友', point: 10, rule_value: 3 },
  { id: 9, key: 'used_work_box', title: '使用创作工具', description: '使用任意一个创作工具', point: 10, rule_value: 1 },
  { id: 14, key: 'browse_earn_points', title: '逛一逛得金币', description: '浏览选品页面20秒', point: 10, rule_value: 3 },
  { id: 19, key: 'browse_hot_product_library', title: '浏览爆品榜单', description: '浏览爆品榜单20秒', point: 10, rule_value: 1 },
  { id: 20, key: 'browse_toolbox', title: '浏览工具箱', description: '浏览工具箱20秒', point: 10, rule_value: 1 },
].map(task => ({ ...task, icon: `/images/icon/coin-task-${task.id}.png` }))

const prizes = [
  { id: 1, name: '10金币', intro: '直接到账', type: 4 },
  { id: 2, name: '谢谢参与', intro: '明天再来', type: 4 },
  { id: 3, name: '100金币', intro: '直接到账', type: 4 },
  { id: 4, name: '5元红包', intro: '到账钱包', type: 3 },
  { id: 5, name: '选品课程', intro: '联系客服领取', type: 1 },
  { id: 6, name: '直播补光灯', intro: '联系客服填写地址', type: 2 },
].map(prize => ({ ...prize, image: `/images/icon/prize-${prize.id}.png` }))

/**
 * Finishes beyond a task's `rule_value` earn nothing: five shares at 10 coins with a limit of 3
 * give 30, and a task without a count gives 0. A single draw costs 20 coins in the first activity
 * and 40 in the second, so five draws in the second cost 200.
 */
export default {
  'GET /api/user_point/v1/task/daily_task': () => ({ list: dailyTasks }),
  'GET /api/user_point/v1/user_point/wait_claim': ({ world, user }) => ({
    point: dailyTasks.reduce((sum, task) => sum + task.point * Math.min(finished(world).get(`${user.id} ${task.id}`) ?? 0, task.rule_value), 0),
  }),
  'GET /api/user_point/v1/lottery/activity_v2': () => ({
    activity_list: ['天天抽奖', '好物抽奖'].map((name, index) => ({
      id: 31 + index,
      name,
      image: `/images/banner/lottery-${index + 1}.png`,
      draw_options: [['SINGLE', 1], ['FIVE', 5], ['TEN', 10]].map(([type, count]) =>
        ({ draw_type: `LOTTERY_DRAW_TYPE_${type}`, cost_gold: Number(count) * 20 * (index + 1), draw_count: count })),
      daily_draw_limit: 50,
      remaining_draw_count: 50,
      prize_list: prizes,
      win_record_list: goods.slice(0, 8).map((product, order) => {
        // The remainder wraps six prizes over up to eight records, so orders 6 and 7 show the
        // first two prizes again.
        const prize = prizes[order % prizes.length]!
        return {
          user_nickname: `${product.shop.name.slice(0, 1)}**`,
          prize_name: prize.name,
          prize_image: prize.image,
          win_time: Math.floor(Date.now() / 1000) - order * 700,
          cost_gold: 20 * (index + 1),
        }
      }),
    })),
  }),
} satisfies Answers
