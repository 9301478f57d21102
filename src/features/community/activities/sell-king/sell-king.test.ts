/*
 * Checks the sales contest from the user's side and through its pure functions. The page tests
 * replace single answers with refusals, server errors or odd data, and `answerAsUsual` ends this
 * before the normal course is tested. The last two tests call `arrivalOf` and `rankEntries`
 * directly with small inputs.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { arrivalOf } from './arrival'
import { rankEntries } from './ranking'

const SIGN_UP = 'POST /zentrova/v1/activity_user/sign_up_for_activity'

test('accounts join a contest; a refusal keeps the choice, and after a lost answer the user sees the current state', async () => {
  // The link has no contest id, yet the sign-up below must name contest 8. `userId` and
  // `shareType` come back at the end as `push_admin_id` 77 and type "3".
  const app = await openPage('subpackages/packageForActivity/activity-sell-king/main?userId=77&shareType=3', { as: founder })
  await app.tap('立即报名')
  await app.tap('橙子的厨房')
  await app.answer(SIGN_UP, { code: 5001, msg: '名额已满' })
  await app.tap('确定')
  await app.see('名额已满')
  // No usable answer arrives, so the page can't know whether the sign-up counted. It says so in a
  // dialog, and the account has to be chosen anew afterwards, unlike after the refusal above.
  await app.answer(SIGN_UP, 'fail')
  await app.tap('确定')
  await app.page.getByRole('dialog', { name: '报名结果待确认' }).getByRole('button').tap()
  await app.tap('橙子的厨房')
  // A missing code or an unreadable period doesn't count as a failure.
  await app.answer(SIGN_UP, { msg: '', data: { inc_time: { start: 1, end: 2 } } })
  await app.tap('确定')
  // `inc_time` is an object here, not a list, so `signUp` returns an empty period and the success
  // message has to do without dates.
  await app.see(/获得报名即送奖励/)
  await app.tap('确定')
  await app.answerAsUsual()
  await app.tap('立即报名')
  await app.tap('橙子的厨房')
  await app.tap('确定')
  // The usual answer has a valid period, so now a start date followed by "~" must appear.
  await app.see(/将在1天内核对完成\s*\d{4}-\d\d-\d\d~/)
  await expect.poll(() => app.requests(SIGN_UP).at(-1)!.body).toMatchObject({ platform_id: 8, push_admin_id: 77, author_id: [expect.any(Number)] })
  await expect.poll(() => app.requests('POST /zentrova/v1/platform_author/platform_bury_point_do').at(-1)!.body).toMatchObject({ type: '3', source: '2' })
})

test('guests read about the contest, and log in to join it', async () => {
  const app = await openPage('subpackages/packageForActivity/activity-sell-king/main')
  await app.see('活动规则')
  // The page has already loaded, so the error only takes effect with the reload. The first retry
  // still fails and must leave the error in place with its button.
  await app.answer('GET /zentrova/v1/activity_user/activity_detail', { status: 500 })
  await app.page.reload()
  await app.tap('重试')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('活动规则')
  await app.see('987,654')
  // If a track can't be loaded, the data of the earlier track isn't shown for it.
  await app.answer('GET /zentrova/v1/activity_user/activity_quota_rank', { status: 500 })
  await app.tap(/实力赛道/)
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.dontSee('加载失败')
  await app.tap('立即报名')
  await app.at('subpackages/packageForUser/login-home/main')
})

// The refusal has status 2001 in its body and null as data, which could easily pass for a list
// without accounts.
test('a refused request shows an error, not an empty list', async () => {
  const refused = { code: 2001, msg: '系统繁忙', data: null }
  const app = await openPage('subpackages/packageForActivity/activity-sell-king/main', { as: founder })
  await app.answer('GET /zentrova/v1/activity_user/author_list', refused)
  await app.tap('立即报名')
  await app.see('加载失败')
  await app.dontSee(/暂无授权抖音号/)
  await app.answer('GET /zentrova/v1/activity_user/sign_info', refused)
  // The sign-up state is read when the page loads, so it takes a reload to meet the refusal.
  await app.page.reload()
  await app.see('报名信息加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('立即报名')
})

// As JavaScript numbers the two ids would round to the same value, and choosing one would choose
// both. They have to stay strings from the answer through to the request.
test('accounts with almost equal long ids can be chosen separately', async () => {
  const app = await openPage('subpackages/packageForActivity/activity-sell-king/main', { as: founder })
  const row = { level: 3, can_apply: 1, open_expires_in: 4_000_000_000 }
  await app.answer('GET /zentrova/v1/activity_user/author_list', { code: 0, data: { rows: [
    { ...row, id: '7012345678901234561', nick_name: '大橙子' },
    { ...row, id: '7012345678901234562', nick_name: '小橙子' },
  ] } })
  await app.tap('立即报名')
  await app.tap('大橙子')
  await app.tap('小橙子')
  await app.tap('确定')
  await expect.poll(() => app.requests(SIGN_UP).at(-1)?.body).toMatchObject({ author_id: ['7012345678901234561', '7012345678901234562'] })
})

test('users reach a contest by links and by QR codes', () => {
  const none = { id: '', userId: '', shareType: '1' }
  expect(arrivalOf({ id: '5' })).toEqual({ ...none, id: '5' })
  // Without a semicolon the whole scanned text is the id.
  expect(arrivalOf({ scene: '12' })).toEqual({ ...none, id: '12' })
  // The pairs of the QR code are spread last, so its id 12 wins over the 5 in the query.
  expect(arrivalOf({ id: '5', scene: encodeURIComponent('id=12;userId=34;shareType=2') })).toEqual({ id: '12', userId: '34', shareType: '2' })
})

test('rewards are shown only above the threshold of the ranking', () => {
  // The increase is one cent below the threshold used below, and the spaces around the goods' name
  // must be trimmed.
  const row = { rank: '1', inc_pay_gmv_finished: 499_999, order_num_finished: 0, estimate_cash_money: 123_456, matter_award: ' 灯 ', matter_money: 39_900, point_award: 5 }
  const awards = ['现金 ¥1,234.56', '灯 ¥399', '金币 5']
  const entries = (quota_type: number, more = {}) => rankEntries({ info: { quota_type, quota_basic: { threshold: 500_000 } }, rank: [{ ...row, ...more }], my_progress: [row] })
  expect(entries(11).top[0]!.awards).toEqual([])
  expect(entries(11, { inc_pay_gmv_finished: 500_000 }).top[0]!).toMatchObject({ awards, value: '5,000' })
  expect(entries(2).top[0]!.awards).toEqual([])
  // The threshold of 500000 applies to type 11 only; for orders, 1234 is enough because the least
  // is 1.
  expect(entries(2, { order_num_finished: 1234 }).top[0]!).toMatchObject({ awards, value: '1,234' })
  // The two missing amounts show as "0", and 499999 cents round up to 5,000 even though they earn
  // no reward.
  expect(entries(11).own[0]!.periods.map(({ value }) => value)).toEqual(['0', '0', '5,000'])
})
