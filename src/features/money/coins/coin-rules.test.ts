/*
 * Pins down the pure rules behind the coin pages: number texts, the reach of records, the task
 * board and the lottery. The cases call the functions directly with small hand-made data, so no
 * page, store or request takes part. Many inputs sit on a boundary or carry an unknown code, and
 * thereby show which fallback applies. The helpers for tasks and groups fill in the required
 * fields, so a case names just what matters to it.
 */
import type { BoardTask, TaskGroup, TaskLists } from './tasks/board'
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { LotteryDrawType } from '@/trade/coins/points'
import { coinsText, formatEstimatePoint } from './amounts'
import { drawOptions, hasDrawsLeft, LotteryPrizeType, maskedName, turnTo, wheelPrizes, wonPrize } from './lottery/prizes'
import { recordRange } from './records/display-rule'
import { buttonText, noProgress, sectionsOf, taskLine } from './tasks/board'

test('large amounts of coins are shortened, and pending coins are never rounded up', () => {
  // NaN fails the comparison with 10,000 and therefore reaches formatCount, which gives "--".
  // 12,345 becomes 123 hundreds, then 1.23.
  expect([0, 9999, 10_000, 12_345, Number.NaN].map(coinsText)).toEqual(['0', '9999', '1.00万', '1.23万', '--'])
  // 999,999 shows the rounding down: 9999 whole hundreds give 99.99, not 100.00. From 1,000,000
  // the step is 1000, so 1,234,567 keeps 1234 thousands and reads 123.4.
  expect([9999, 10_000, 12_345, 999_999, 1_000_000, 1_234_567, Number.NaN].map(formatEstimatePoint))
    .toEqual(['9999', '1.00w+', '1.23w+', '99.99w+', '100.0w+', '123.4w+', '--'])
})

// Three months before 31 May would be 31 February, so dayjs falls back to the last day of that
// month. The unknown key 9 is read as days.
test.each([
  [{ key: 2, value: 3 }, { text: '3月', firstDay: '2026-02-28' }],
  [{ key: 3, value: 1 }, { text: '1年', firstDay: '2025-05-31' }],
  [{ key: 9, value: 30 }, { text: '30天', firstDay: '2026-05-01' }],
])('records go back as far as the rule %o says', (rule, range) => {
  // The current day is passed in, which keeps the expected dates independent of the day the test
  // runs.
  expect(recordRange(rule, dayjs('2026-05-31'))).toEqual(range)
})

// --- Tasks ------------------------------------------------------------------------------------

const task = (more: Partial<BoardTask>): BoardTask => ({ finishedCount: 0, btnStatus: 1, ...more })

// The key and the title choose the wording while a task is open. Status 2 or 3 overrides them, as
// the second apply_sample case shows, and the unknown status 9 is treated like an open task.
test.each([
  [{ key: 'apply_sample', title: '添加样品' }, '去申请'],
  [{ title: '关注并分享' }, '去关注'],
  [{ title: '其他' }, '去完成'],
  [{ key: 'apply_sample', btnStatus: 2 }, '领取'],
  [{ btnStatus: 3 }, '已完成'],
  [{ btnStatus: 9 }, '去完成'],
])('the button of %o', (given, text) => {
  expect(buttonText(task(given))).toBe(text)
})

// An unreadable count shows as "--" without hiding the target. Status 4 replaces the whole
// description with the notice that the task has expired.
test.each([
  [{ description: '加入橱窗', finishedCount: 2, rule_value: 3 }, '加入橱窗（2/3）'],
  [{ description: '加入橱窗', finishedCount: Number.NaN, rule_value: 3 }, '加入橱窗（--/3）'],
  [{ key: 'daihuowang', description: '报名', rule_value: 1 }, '报名'],
  [{ description: '加入橱窗', btnStatus: 4, rule_value: 3 }, '任务已过期，无法完成及领取奖励'],
])('the line of %o', (given, text) => {
  expect(taskLine(task(given))).toBe(text)
})

/**
 * Puts the tasks into the new-user list, leaves the others empty and returns the items of the
 * first section; `related` stands for the account-linking state from the progress answer.
 */
const groupOf = (tasks: BoardTask[], related = {}) => {
  const lists: TaskLists = { 'new-user': tasks, daily: [], deadline: [], activity: [] }
  return sectionsOf(lists, { ...noProgress, related_task: related })[0]!.items
}

test('the tasks that link accounts form one group at the place of the first', () => {
  // Task 17 comes before task 1 here, yet the group lists 1 first and stands where 17 was, between
  // 4 and 2. Its points are 9, not the sum of 14.
  const items = groupOf([task({ id: '4' }), task({ id: '17', point: 5 }), task({ id: '2' }), task({ id: '1', point: 9 })])
  expect(items).toMatchObject([{ id: '4' }, { members: [{ id: '1', title: '授权抖音达人号' }, { id: '17' }], point: 9, status: 'todo' }, { id: '2' }])
})

// The two numbers are the button states of tasks 1 and 17. A reward that can be claimed outranks
// one already claimed, one claimed task is enough for the group, and is_done settles the group
// even if a task still looks claimable.
test.each<[number[], object, Partial<TaskGroup>]>([
  [[3, 2], {}, { status: 'claimable', completedTaskId: '17' }],
  [[1, 3], {}, { status: 'claimed', completedTaskId: '17' }],
  [[1, 2], { is_done: true }, { status: 'claimed', completedTaskId: undefined }],
])('states %o of linking accounts', ([douyin, kuaishou], related, group) => {
  expect(groupOf([task({ id: '1', btnStatus: douyin }), task({ id: '17', btnStatus: kuaishou })], related)).toMatchObject([group])
})

// --- Lottery ----------------------------------------------------------------------------------

test('the wheel always has six slots and can stop at each of them', () => {
  // Three prizes are given, so the last three slots come from the defaults at the same places. The
  // nameless one is numbered by its place, and the unknown type 7 counts as physical.
  const prizes = wheelPrizes([{ id: '8', name: '相机', type: 1 }, { name: '' }, { id: '9', name: '红包', type: 7 }])
  expect(prizes.map(({ name, logoText }) => `${name} ${logoText}`)).toEqual(['相机 相机', '奖品2 奖品', '红包 红包', '20金币 金币', '剪映VIP卡 VIP', '10金币 金币'])
  expect(prizes[2]!.type).toBe(LotteryPrizeType.Physical)
  // Slot 0 from rest is five turns plus half a slot: 1800 + 30. Slot 5 lies five slots of 60
  // degrees earlier, at 1530. From 1830 the wheel first rounds up to 2160, and slot 2 then gives
  // 2160 + 1800 + 30 - 120 = 3870.
  expect([turnTo(0, 0), turnTo(5, 0), turnTo(2, 1830)]).toEqual([1830, 1530, 3870])
  // Id 77 is not on the wheel, so the logo text is borrowed from the first prize, while the
  // answer's own id, name and type are kept.
  expect(wonPrize({ prize_id: '77', prize_name: '神秘礼物', prize_type: 4 }, prizes)).toMatchObject({ id: '77', name: '神秘礼物', logoText: '相机', type: LotteryPrizeType.Point })
})

test('the draw options, and whether draws are left today', () => {
  const option = (draw_type: string, cost_gold: number, draw_count: number) => ({ draw_type, cost_gold, draw_count })
  // Five is dropped for its draw count of 0 and OTHER for its unknown type. Single comes before
  // Ten although it was given later.
  const options = drawOptions([option(LotteryDrawType.Ten, 90, 10), option(LotteryDrawType.Five, 50, 0), option(LotteryDrawType.Single, 10, 1), option('OTHER', 1, 1)])
  expect(options.map(({ label }) => label)).toEqual(['单抽', '十连抽'])
  const activity = { id: '1', name: '', image: '', draw_options: [], prize_list: [], win_record_list: [], daily_draw_limit: 20, remaining_draw_count: 3 }
  // Three remaining draws cover a single draw but not a press of ten.
  expect(options.map(option => hasDrawsLeft(activity, option))).toEqual([true, false])
  // A daily limit of 0 means no limit, so the three remaining draws no longer matter.
  expect(hasDrawsLeft({ ...activity, daily_draw_limit: 0 }, options[1])).toBe(true)
})

test('the names of winners are masked', () => {
  // Two letters show just the first one, because showing both would reveal the whole name; a
  // single letter or an empty name is hidden completely.
  expect(['张三丰', '李四', '王', ''].map(maskedName)).toEqual(['张***丰', '李***', '***', '***'])
})
