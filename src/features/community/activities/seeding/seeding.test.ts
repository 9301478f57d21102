/*
 * Checks video seeding tasks at two levels. The first tests drive whole pages: they script or hold
 * back single back-end answers, tap through the page, and then inspect the texts and the recorded
 * requests. The later tests call the readers and text functions of `records.ts` directly with
 * small raw records, so their expected values can be worked out by hand.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { countdownText, extraProgress, isBroken, requirementText, seedingMyTask, seedingTask, shareOf, shootingReward } from './records'

const PACKAGE = 'subpackages/packageForActivity'
const SIGN_UP = 'POST /zevo/recommend_task/v1/signup'
const SUBMIT = 'POST /zevo/recommend_task/v1/submit_opus'

// After the refusal the test taps 确定 again without choosing the account again, so the sheet has to
// stay open and keep the choice. The second scripted answer replaces the first for the same
// request.
test('an account is refused for a task with the reason, then signed up, and the product is added to its showcase', async () => {
  const app = await openPage(`${PACKAGE}/activity-video-seeding-detail/main?activity_id=3`, { as: founder, storage: { shareUserId: '34' } })
  await app.tap('立即领取')
  await app.tap('禾木家常菜')
  await app.answer(SIGN_UP, { code: 4015, msg: '名额已满' })
  await app.tap('确定')
  await app.see(/名额已满/)
  await app.answer(SIGN_UP, { code: 1000, data: null })
  await app.tap('确定')
  await app.see(/任务领取成功/)
  // The showcase request follows the sign-up, so it is polled for instead of read once. The stored
  // `shareUserId` is 34, yet `push_admin_id` is expected to be "0".
  await expect.poll(() => app.requests('POST /api/store/v1/store/add').at(-1)?.body).toMatchObject({ add_card: true, item: [{ extra: { push_admin_id: '0' } }] })
  await expect.poll(() => app.requests(SIGN_UP).at(-1)!.body).toMatchObject({ task_id: '3', quota_id: '3' })
  // Nothing is tapped after the success message, so it has to go away by itself.
  await app.dontSee(/任务领取成功/)
})

test('the user requests a sample of the task\'s product, or reads why there is none', async () => {
  const app = await openPage(`${PACKAGE}/activity-video-seeding-detail/main?activity_id=4`, { as: founder })
  const VALIDATE = 'POST /zevo/v2/compass_sample_apply/validate_product'
  // This answer carries data as well as an error code, and the page must still treat it as a
  // refusal and show its message.
  await app.answer(VALIDATE, { code: 5082, msg: '该商品暂无样品', data: [{ id: 1 }] })
  await app.tap('免费领样')
  await app.see('该商品暂无样品')
  // Drops the scripted refusal, so that the same button now leads on to the application page.
  await app.answerAsUsual()
  await app.tap('免费领样')
  await app.at('subpackages/packageForZevo/application-inspection/main')
  expect(app.page.url()).toContain('from=single')
})

test('a task\'s poster contains the seller\'s code; the sign-ups of one task link to all', async () => {
  const app = await openPage(`${PACKAGE}/activity-video-seeding-detail/main?activity_id=4`, { as: founder })
  await app.tap('分享')
  await app.tap('生成图片')
  await app.page.getByAltText(/活动海报/).waitFor()
  const { url } = app.requests('POST /api/v1/screenshot').at(-1)!.body as { url: string }
  // The base lets `URL` parse a relative address too. `/./` asks for at least one character, so
  // both a missing and an empty `code` fail.
  expect(new URL(url, 'http://poster').searchParams.get('code')).toMatch(/./)

  // Opened with `activity_id`, the page lists the sign-ups of one task only. The tab that is
  // awaited below shows that the button has led to the list with tabs.
  const one = await openPage(`${PACKAGE}/activity-video-seeding-my-task/main?activity_id=4`, { as: founder })
  // The page's title has the same text, so a search by text would find the title first.
  await one.page.getByRole('button', { name: '我的任务' }).tap()
  await one.page.getByRole('tab', { name: '待修改' }).waitFor()
})

test('a task can be shared while its picture is still being drawn', async () => {
  const app = await openPage(`${PACKAGE}/activity-video-seeding-detail/main?activity_id=4`, { as: founder })
  await app.see('奖励流程')
  // The hold is set before the reload, because the first load may already have had its picture
  // drawn. After the reload the drawing request stays unanswered until `release`.
  const drawn = await app.hold('POST /api/v1/screenshot')
  await app.page.reload()
  await app.tap('分享')
  await app.tap('转发给好友')
  // Checked before `release`, so the card must have been shared without waiting for the picture.
  await expect.poll(() => app.phone.calls('shareCard')).toHaveLength(1)
  drawn.release()
})

test('after the user cancels a task on its page, the list doesn\'t offer it any more', async () => {
  const app = await openPage(`${PACKAGE}/activity-video-seeding-my-task/main`, { as: founder })
  await app.tap(/待提交.*任务时间/)
  await app.at(`${PACKAGE}/activity-video-seeding-task-detail/main`)
  await app.tap('取消报名')
  await app.tap('确定')
  await app.see('领取其他任务')
  // The list was loaded before the cancellation. It passes only if it has taken over the change by
  // the time the user is back.
  await app.tap('返回')
  await app.dontSee('去提交')
})

test('the user submits a video with the account\'s code, and the list is updated', async () => {
  const app = await openPage(`${PACKAGE}/activity-video-seeding-my-task/main`, { as: founder, sparse: true })
  await app.tap('去提交')
  await app.tap(/^麦田冻干草莓脆.*开箱/)
  const code = app.page.getByPlaceholder(/我的合作码/)
  await app.page.getByText(/开箱$/).last().scrollIntoViewIfNeeded()
  // The code is still empty here, so the page must show the message instead of sending the video.
  await app.tap('提交')
  await app.see('请输入正确的合作码，11位数字')
  // `input:focus` finds the field only if the failed attempt has moved the focus to it. The typed
  // text has 12 digits: the hyphen and spaces are dropped and the last digit is cut off, which
  // leaves 12345678901.
  await app.page.locator('input:focus').pressSequentially('123-4567 8901 2')
  expect(await code.inputValue()).toBe('12345678901')
  await app.tap('提交')
  await expect.poll(() => app.requests(SUBMIT).at(-1)?.body).toMatchObject({ douyin_coop_code: '12345678901' })
  await app.dontSee('去提交')
})

// The order of steps creates the race: the first submission is held, its sheet is closed, a second
// sheet is opened, and only then does the first answer arrive.
test('the answer for one task\'s video doesn\'t close the sheet of the next task', async () => {
  const app = await openPage(`${PACKAGE}/activity-video-seeding-my-task/main`, { as: founder })
  await app.tap('去提交')
  await app.tap(/^麦田冻干草莓脆.*开箱/)
  await app.type(/我的合作码/, '12345678901')
  const sent = await app.hold(SUBMIT)
  await app.tap('提交')
  // The request must be on its way before the sheet is closed, or there would be no late answer to
  // test.
  await expect.poll(() => app.requests(SUBMIT).length).toBe(1)
  await app.tap('关闭')
  // Gives the next task the id 999 and leaves the rest of the real answer as it is, so the second
  // sheet belongs to a different sign-up than the held request.
  await app.page.route('**/recommend_task/v1/my_task_detail*', async (route) => {
    const response = await route.fetch()
    const body = await response.json() as { data: object }
    await route.fulfill({ response, json: { ...body, data: { ...body.data, signup_id: 999 } } })
  })
  await app.tap('去提交')
  await app.see('选择视频')
  sent.release()
  // The vanished button shows that the late answer has been handled. Only after that does the
  // check for the open sheet prove anything.
  await app.dontSee('去提交')
  await app.see('选择视频')
})

test('an authorisation has ended when its end is 0 or missing', () => {
  // In order: an end in the future, an end of 0, no end at all, and a future end that
  // `is_expires3` overrules.
  const authors = [{ open_expires_in: 1_900_000_000 }, { open_expires_in: 0 }, { nickname: '橙子的厨房' }, { open_expires_in: 1_900_000_000, is_expires3: 1 }]
  expect(authors.map(author => isBroken(seedingMyTask({ author }).author))).toEqual([false, true, true, true])
  // Without an author there is nothing to renew, so this doesn't count as ended.
  expect(isBroken(seedingMyTask({}).author)).toBe(false)
})

test('a sign-up keeps its long id, and without a status it is open', () => {
  // The id has 19 digits, more than a JavaScript number can hold exactly, so it must stay a
  // string.
  expect(seedingMyTask({ signup_id: '1745823459872345678' })).toMatchObject({ signup_id: '1745823459872345678', status: 0 })
})

test('times, percentages, rewards and requirements as texts', () => {
  // 93784 is 86400 + 2 × 3600 + 3 × 60 + 4. The 4 seconds are left out because there is a full
  // day, but the space after the minutes remains.
  expect([93_784, 7384, 61, 9].map(countdownText)).toEqual(['1天2时3分 ', '2时3分 4秒', '1分 1秒', '9秒'])
  // 3 of 8 is 37.5 and rounds to 38. 12 of 10 gives 120, because the limit of 100 is applied in
  // `extraProgress`, not here.
  expect([shareOf(3, 8), shareOf(0, 0), shareOf(2, 0), shareOf(12, 10)]).toEqual([38, 0, 0, 120])
  expect(shootingReward({ shooting_min: 3000, shooting_max: 3000 })).toBe('30元')
  // 500000 cents become 5000 yuan, and the empty category is dropped when the record is read.
  const { shooting_ask } = seedingTask({ reward: { shooting_ask: [{ key: 'pay_gmv', value: 500_000 }, { key: 'product_main_type', value: ['食品', ''] }] } }).reward!
  expect(shooting_ask!.map(requirementText)).toEqual(['支付gmv≥5000', '商品主推类目≥食品'])
})

test('extra rewards: planned, missed, paid or refused', () => {
  // The rewards are an object with a number as key, the form that `valuesOf` turns into a list.
  const quota = { 7: { id: 7, quota: { key: 'play_cnt', value: 10_000 }, reward_amount: 5000 } }
  // `quota_id` is sent as the number 7 but read as text, which is why `extraProgress` compares it
  // with `String(id)`.
  const textOf = (icon: string, play_count: number, paid: object = {}) => {
    const task = seedingMyTask({ aweme: { play_count }, progress: [{ icon, additional_quota: quota, additional_quota_reward: { 1: { quota_id: 7, ...paid } } }] })
    const { text, percent, reason } = extraProgress(task.progress![0]!, task)[0]!
    return [text, percent, reason]
  }
  // The icon "3" is neither "success" nor "fail", so the step isn't over and the planned 5000
  // cents are shown. 2500 of 10000 plays are 25 percent.
  expect(textOf('3', 2500)).toEqual(['完成奖50元', 25, ''])
  expect(textOf('fail', 0)).toEqual(['未完成目标', 0, ''])
  // 25000 of 10000 plays would be 250 percent and are limited to 100. The text shows the 4500
  // cents really paid, not the planned 5000.
  expect(textOf('success', 25_000, { status: 2, real_amount: 4500 })).toEqual(['已发放45元', 100, ''])
  expect(textOf('success', 25_000, { status: 4, reason: '订单异常' })).toEqual(['拒绝发放', 100, '订单异常'])
})
