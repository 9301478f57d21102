/*
 * Drives the app in a browser page and checks what becomes of open pages and unfinished work once
 * the back end answers 401. A test opens a page, makes requests fail, waits for the log-in page
 * and restores the usual answers before anybody logs in. The refusal comes either from the user's
 * own step, such as publishing, or from `REBATE`, which the `miniProgramReturn` event sets off.
 * What counts then is who logs in: the same user gets their pages back, another one must see
 * nothing of them.
 */
import type { Person } from '../../../../sandbox/world/people'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, SMS_CODE, staff } from '../../../../sandbox/world/people'

const PUBLISH = 'POST /api/social_media/v1/post/publish'
const UPLOAD = 'POST /api/user/v1/ali_cloud/upload_file'
/** Requested whenever the app comes to the front. */
const REBATE = 'GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info'
const LOGIN_HOME = 'subpackages/packageForUser/login-home/main'
const LOGIN_FORM = 'subpackages/packageForUser/login-form/main'
const EDIT = 'subpackages/packageForCommunity/post-edit/main'
const COINS = 'subpackages/packageForIntegrationCenter/integration-record/main'
const PAYEE = 'subpackages/packageForWallet/add-account/main'
const ACCOUNTS = 'subpackages/packageForAccountList/main/main'
const CAMPAIGN = 'subpackages/packageForActivity/activity-campaign-detail/main?campaign_id=9001&share_id=5&channel=7'
const COMPOSE = 'subpackages/packageForLiveSlice/one-key-compose'
const MY_INFO = 'GET /zevo/api/common/my_info'
const BODY = '分享你的赚钱经验、见解和故事'
const EXPIRED = { status: 401 }

type App = Awaited<ReturnType<typeof openPage>>

/** The back end refuses the login on every request. */
async function endLogin(app: App) {
  for (const endpoint of ['GET /api/*', 'POST /api/*', 'GET /zevo/*', 'POST /zevo/*'] as const)
    await app.answer(endpoint, EXPIRED)
}

/** Logs in on the log-in page that has opened by itself. */
async function comeBack(app: App, person = founder) {
  // The wait must come first: with the usual answers restored too soon, the request that should be
  // refused could still succeed, and no log-in page would open.
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.tap('账号密码登录')
  await logIn(app, person)
}

/** A post with a picture, by the founder. */
async function writePost() {
  const app = await openPage('subpackages/packageForCommunity/home/main', { as: founder })
  await app.tap('+ 发帖')
  // The tests recognize the post by this text, on the page as well as in the request body.
  await app.page.getByRole('textbox', { name: BODY }).pressSequentially('今天爆单')
  await app.choosePicture('上传图片')
  return app
}

/**
 * Expects the form to be open or opening; the tap that leads there is left to the caller. A test
 * that has reset the password must pass the new one.
 */
async function logIn(app: App, { username }: Person, password = 'demo123') {
  await app.at(LOGIN_FORM)
  await app.type('请输入用户名 或 手机号', username)
  await app.type('请输入密码', password)
  await app.tap('登录')
  await app.tap('同意')
}

test('a post stopped by an expired login can be published after the log-in, also when the password was reset on the way', async () => {
  const app = await writePost()
  // Only publishing is refused. The picture is uploaded after the tap on the button, too, but that
  // request still succeeds.
  await app.answer(PUBLISH, EXPIRED)
  await app.tap('发布')
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.tap('账号密码登录')
  await app.tap('忘记密码?')
  await app.type('请输入手机号', founder.phone)
  await app.type('请输入验证码', SMS_CODE)
  await app.type('请输入新密码', 'new-pass-1')
  await app.type('请再次确认新密码', 'new-pass-1')
  await app.tap('确定')
  await logIn(app, founder, 'new-pass-1')

  await app.at(EDIT)
  await app.see('今天爆单')
  await app.tap('发布')
  await app.at('subpackages/packageForCommunity/home/main')
  // The refused attempt was a request to the same endpoint, so the last one is the one to look at.
  const { body } = app.requests(PUBLISH).at(-1)!
  expect(JSON.stringify(body)).toMatch(/今天爆单.*\/images\//)
})

test('a post that is being sent when the login ends isn\'t published under the next user\'s name', async () => {
  const app = await writePost()
  // Stops the sending halfway: the upload has been requested, and publishing would come next.
  const { release } = app.hold(UPLOAD)
  await app.tap('发布')
  // Without this wait the login could end before the sending has begun, and the test would pass
  // without proving anything.
  await expect.poll(() => app.requests(UPLOAD).length).toBe(1)
  await app.answer(REBATE, EXPIRED)
  await app.phone.fire('miniProgramReturn', {})
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.tap('账号密码登录')
  await logIn(app, staff)
  await app.at('pages/index/main')
  // Only now does the upload finish, with the colleague logged in. A publish request from here on
  // would carry their login.
  release()
  // There is no event to wait for when nothing should happen, so a wrong request gets half a
  // second to show up.
  await app.page.waitForTimeout(500)
  expect(app.requests(PUBLISH)).toEqual([])
  await app.at('pages/index/main')
  expect(await app.page.getByText('今天爆单').count()).toBe(0)
})

test.each([
  ['the writer finds it again', founder, EDIT],
  ['the colleague never sees it', staff, 'pages/index/main'],
])('a post waits for the log-in while a colleague is logged in in another tab: %s', async (_what, person, end) => {
  const app = await writePost()
  // Imitates the other tab by writing to the shared storage. Browsers fire no `storage` event in
  // the window that made the change, so this page gets no such notice of the new token.
  await app.page.evaluate((colleague) => {
    localStorage.setItem('UserLoginTools-Token', '{"tokenType":"bearer","accessToken":"of the other tab"}')
    localStorage.setItem('unfinished-work-owner', `${colleague}`)
    localStorage.setItem('writing-last-texts', '{}')
    localStorage.setItem('history_list', '[]')
  }, staff.id)
  await app.answer(PUBLISH, EXPIRED)
  await app.tap('发布')
  await app.at(LOGIN_HOME)
  // The refusal concerns the login of this tab; the token that the other one has stored since must
  // survive it.
  expect(await app.page.evaluate(() => localStorage.getItem('UserLoginTools-Token'))).toContain('of the other tab')
  await comeBack(app, person)
  await app.at(end)
  expect(await app.page.getByText('今天爆单').count()).toBe(person === founder ? 1 : 0)
  // What the other tab has stored isn't left to the next user.
  expect(await app.page.evaluate(() => ['unfinished-work-owner', 'writing-last-texts', 'history_list'].map(key => localStorage.getItem(key)))).toEqual([`${person.id}`, null, null])
})

test('a user who leaves the log-in isn\'t sent there again until they ask for it', async () => {
  const app = await openPage('pages/mine/main', { as: founder, time: new Date() })
  await app.tap(/进入钱包/)
  await app.at('subpackages/packageForWallet/my-wallet/main')
  await app.answer(REBATE, EXPIRED)
  await app.phone.fire('miniProgramReturn', {})
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.page.goBack()
  await app.at('subpackages/packageForWallet/my-wallet/main')
  // Moves the clock on, so that a delayed second redirect to the log-in would be noticed by the
  // next check.
  await app.clock.runFor(3000)
  await app.at('subpackages/packageForWallet/my-wallet/main')
  await app.tap('去登录')
  await app.at(LOGIN_HOME)
})

test('a user who logs in again finds their pages as they were; a page opened as a guest opens again', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  // Waits for a number of at least four digits, so that the amount is read after it has loaded.
  await app.see(/^\d{4,}$/)
  // The coins grow as orders are settled.
  const coins = (await app.page.locator('.coins-count').textContent())!.trim()
  const open = (jumplink: string) => app.phone.fire('pushClick', { jumplink })
  await open(COINS)
  await app.at(COINS)
  await app.see(coins)
  await open(PAYEE)
  await app.see('身份证照片已通过验证')
  await app.type('预留手机号', founder.phone)
  await app.answer(REBATE, EXPIRED)
  await app.phone.fire('miniProgramReturn', {})
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.page.goBack()
  await app.at(PAYEE)
  // The login is gone by now, so this page opens for a guest and its list is empty.
  await open(ACCOUNTS)
  await app.see('暂无数据~')
  await app.tap('新增抖音账号')
  await app.tap('账号密码登录')
  await logIn(app, founder)

  // In `returnToPage` the payee page is the last one of the user's own and the accounts page is
  // `left`, opened as a guest. The log-in therefore goes back to the former and pushes the latter
  // anew, now with its data.
  await app.at(ACCOUNTS)
  await app.see('橙子二号店')
  await app.page.goBack()
  await app.at(PAYEE)
  await app.see('身份证照片已通过验证')
  // The typed number shows that the form was kept with its input.
  expect(await app.page.getByLabel('预留手机号').inputValue()).toBe(founder.phone)
  await app.page.goBack()
  await app.at(COINS)
  await app.see(coins)
})

test('a page that needs the login opens after it, also when the login had expired', async () => {
  const app = await openPage('subpackages/packageFormine/notice-manager/main', { as: founder })
  await app.see('免打扰时间段')
  await app.answer(REBATE, EXPIRED)
  await app.phone.fire('miniProgramReturn', {})
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.page.goBack()
  await app.tap(/免打扰时间段/)
  await app.tap('账号密码登录')
  await logIn(app, founder)
  // This page was wanted but not open yet, so it is pushed on top of the notice manager, and going
  // back from it leads there.
  await app.at('subpackages/packageFormine/notice-dnd-setting/main')
  await app.page.goBack()
  await app.at('subpackages/packageFormine/notice-manager/main')
})

test('a log-in right after the start doesn\'t get the refusals of the expired login', async () => {
  const app = await openPage('pages/index/main', { as: founder, time: new Date() })
  await app.see('今天')
  // The early requests of the start are sent with an expired login.
  await app.page.evaluate(() => localStorage.setItem('UserLoginTools-Token', '{"tokenType":"bearer","accessToken":"demo-9-ended"}'))
  await app.page.reload()
  await app.at(LOGIN_HOME)
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  await app.at('pages/index/main')
  // A late refusal of the old token, mistaken for one of the new login, would lead back to the
  // log-in within this time.
  await app.clock.runFor(3000)
  await app.at('pages/index/main')
})

test('a begun video job survives the log-in, and so does the page that was opened when the login had just ended', async () => {
  const app = await openPage(`${COMPOSE}/create/main`, { as: founder })
  await app.tap(/^添加素材/)
  await app.page.getByRole('checkbox', { name: '工厂实拍' }).tap()
  await app.tap('添加 1 个素材')
  await app.at(`${COMPOSE}/create/main`)
  await endLogin(app)
  // The music page opens with a login that is already refused, while the chosen material waits on
  // the page beneath.
  await app.tap(/^背景音乐/)
  await comeBack(app)

  await app.at(`${COMPOSE}/music/main`)
  await app.tap('轻快')
  await app.tap(/^轻快 2/)
  await app.tap('确定')
  await app.at(`${COMPOSE}/create/main`)
  await app.see(/^背景音乐.*已配置/)
  await app.see(/已选 1 个素材/)
})

test.each([
  ['subpackages/packageForIntegrationCenter/integration-center/main', '每日签到'],
  ['subpackages/packageForZevo/selection-library/main', '食品'],
])('%s is complete after the log-in when it was opened with an expired login', async (route, owed) => {
  const app = await openPage('pages/tools/main', { as: founder })
  await app.see('工具')
  await endLogin(app)
  // The first requests of the page are refused. The text in `owed` must appear after the log-in
  // without a reload by hand.
  await app.phone.fire('pushClick', { jumplink: route })
  await comeBack(app)
  await app.at(route)
  await app.see(owed)
})

test.each<[who: string, as: Person | undefined]>([['a guest', undefined], ['a second user on the phone', founder]])('%s who signs up to a friend\'s campaign finds it again after the log-in', async (_who, as) => {
  const app = await openPage(as ? 'subpackages/packageForWallet/my-wallet/main' : CAMPAIGN, { as })
  if (as) {
    await app.see('可提现余额（元）')
    await endLogin(app)
    await app.phone.fire('miniProgramReturn', {})
    await app.at(LOGIN_HOME)
    await app.answerAsUsual()
    // Leaves the founder's wallet open beneath the campaign that is opened next.
    await app.page.goBack()
    await app.phone.fire('pushClick', { jumplink: CAMPAIGN })
  }
  await app.tap('报名参加')
  await comeBack(app, staff)
  await app.at(CAMPAIGN)
  await app.see('报名参加')
  // Going back must lead to the home page in both cases; for the second user this shows that the
  // founder's wallet is no longer beneath.
  await app.phone.fire('backKey')
  await app.at('pages/index/main')
})

test.each([
  ['the same user stays there', 2, founder, EDIT],
  ['another user is led away from there', 2, staff, 'pages/index/main'],
  ['the same user is led on from the log-in', 1, founder, EDIT],
  ['another user is led on from the log-in, too', 1, staff, 'pages/index/main'],
])('going back before the new user is known: %s', async (_what, steps, person, end) => {
  const app = await writePost()
  await app.answer(PUBLISH, EXPIRED)
  await app.tap('发布')
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.tap('账号密码登录')
  // Holds back the answer that tells who has logged in, so the test can go back after the token
  // has arrived but before the user is known.
  const profile = app.hold(MY_INFO)
  // Earlier profile requests count too. If there was one before, the test waits for the second.
  const asked = app.requests(MY_INFO).length
  await logIn(app, person)
  await expect.poll(() => app.requests(MY_INFO).length).toBeGreaterThan(asked)
  for (let step = 0; step < steps; step++)
    await app.page.goBack()
  // Beneath the form lie the first log-in page and then the editor: one step back ends on the
  // former, two on the latter. After two, `closeUnlessBack` decides whether the page may stay;
  // after one, `returnToPage` still leads the user on.
  await app.at(steps > 1 ? EDIT : LOGIN_HOME)
  profile.release()
  await app.at(end)
  await app.page.waitForTimeout(1500)
  await app.at(end)
  expect(await app.page.getByText('今天爆单').count()).toBe(person === founder ? 1 : 0)
})

test('another user never sees the previous user\'s tabs, not even one that they opened before they were known', async () => {
  const app = await openPage('pages/tools/main', { as: founder })
  await app.tap('我的')
  await app.see('我的金币')
  await endLogin(app)
  await app.phone.fire('miniProgramReturn', {})
  await app.at(LOGIN_HOME)
  await app.answerAsUsual()
  await app.tap('账号密码登录')
  const profile = app.hold(MY_INFO)
  await logIn(app, staff)
  // The newest request must carry the colleague's token; one of the founder's would mean that the
  // log-in hasn't got far enough.
  await expect.poll(() => app.requests(MY_INFO).at(-1)?.headers.authorization).toContain(`demo-${staff.id}-`)
  await app.page.goBack()
  await app.page.goBack()
  await app.tap('工具')
  await app.at('pages/tools/main')
  profile.release()
  await app.at('pages/index/main')
  // The locator counts hidden elements as well, so a tab that was merely out of sight would be
  // found here.
  expect(await app.page.locator('.page').count()).toBe(1)
})
