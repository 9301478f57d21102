/*
 * Runs the mine tab in a browser for a company, a guest, a newcomer and an employee. The tests
 * replace or hold single answers of the back end, then compare what the page shows with the
 * requests it sent. Most of them are about order: what may appear before the profile is known,
 * what is requested again after a failure, and what must vanish when the user changes.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer, staff } from '../../../../sandbox/world/people'

const MINE = 'pages/mine/main'
const BIND = 'POST /api/promoter_center/v1/center/bind'
const CONTACTS = 'POST /api/user_center/v1/wecom_user/wecom_users_by_unionid'
const PROFILE = 'GET /zevo/api/common/my_info'
const UNREAD = 'POST /api/message/v1/inbox_messages/unread_count'
const INCOME = 'GET /api/income_settlement/v1/income/overview'

test('a company sees its income, can hide it, and gets new amounts at each visit', async () => {
  const app = await openPage(MINE, { as: founder })
  await app.see(/^\d[\d,]*\.\d\d$/)
  await app.see(/^¥[\d,]+\.\d\d$/)
  await app.tap('隐藏数据')
  // Both amounts seen above are masked.
  expect(await app.page.getByText('******').count()).toBe(2)
  // The amount comes in hundredths: '5' has to appear as 0.05 after the return to this tab.
  await app.answer(INCOME, { code: 0, http: 200, data: { cumulative_income: '5' } })
  await app.tap('工具')
  await app.at('pages/tools/main')
  await app.page.locator('.custom-tab-bar:visible').getByRole('tab', { name: '我的' }).tap()
  await app.see('0.05')
  await app.tap('进入钱包')
  await app.at('subpackages/packageForWallet/my-wallet/main')
})

test('on a slow network, the user\'s own data is loaded as soon as the profile is known', async () => {
  const app = await openPage(MINE, { as: founder })
  await app.see('我的主页')
  // The answer is held back until release(), so the page can be examined while the profile is
  // still unknown.
  const profile = await app.hold(PROFILE)
  await app.page.reload()
  await app.see('账号管理')
  // The count so far includes the first visit; the contacts may be requested once more only after
  // the profile arrives, as they are looked up by the user's unionid.
  const asked = app.requests(CONTACTS).length
  for (const unknown of ['我的资料', '我的金币', '关注velquarin服务号，高佣和爆单不错过', '遇到问题？添加专属客服'])
    expect(await app.page.getByText(unknown).count(), unknown).toBe(0)
  profile.release()
  await app.see('我的主页')
  await expect.poll(() => app.page.locator('.coins-count').textContent()).toMatch(/^[1-9]/)
  await expect.poll(() => app.requests(CONTACTS).length).toBe(asked + 1)

  // Second part: a profile that fails must offer a retry, and the retry has to bring back the
  // income as well.
  await app.answer(PROFILE, { status: 500 })
  await app.page.reload()
  await app.see('加载失败，点击重试')
  await app.answerAsUsual()
  await app.tap('加载失败，点击重试')
  await app.see('我的主页')
  await app.see('累计结算收益（元）')
})

test('a guest sees only the public entries and is asked to log in', async () => {
  const app = await openPage(MINE)
  await app.see('请登录')
  for (const hidden of ['金币中心', '团队管理', '样品管理', '累计结算收益（元）'])
    expect(await app.page.getByText(hidden).count()).toBe(0)
  // Even the settings lead a guest to the login page.
  await app.tap('设置')
  await app.at('subpackages/packageForUser/login-home/main')
})

test('a new user joins a promoter\'s team, once', async () => {
  const app = await openPage(MINE, { as: newcomer })
  await app.tap('绑定邀请码')
  await app.tap('确认加入')
  await app.see(/^请输入邀请码$/)
  // An empty code is refused on the phone, without a request.
  expect(app.requests(BIND)).toEqual([])
  await app.type('邀请码', 'AB1000')
  await app.tap('确认加入')
  await app.see('邀请码不存在')
  await app.type('邀请码', 'VQ1001')
  // Both clicks happen in one call inside the browser, with no pause for the page to react between
  // them, as with a fast double tap.
  await app.page.getByRole('button', { name: '确认加入' }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  await app.see('您已加入团队')
  await app.dontSee('绑定邀请码')
  // The wrong code and the right one were each sent once, so the second click sent nothing.
  await expect.poll(() => app.requests(BIND).map(({ body }) => body)).toEqual(['AB1000', 'VQ1001'].map(invite_code => ({ invite_code, member_type: 2 })))
})

test('when the network is back, only the part that failed is requested again', async () => {
  const app = await openPage(MINE, { as: founder })
  // Only the unread count fails on the reload; the other parts load as usual.
  await app.answer(UNREAD, { status: 500 })
  await app.page.reload()
  await app.see(/^¥[\d,]+\.\d\d$/)
  const count = () => [UNREAD, PROFILE, CONTACTS, INCOME].map(endpoint => app.requests(endpoint).length)
  // Taken before the network event, as the base for the comparison at the end.
  const [unread, ...others] = count()
  await app.answerAsUsual()
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await app.page.getByRole('button', { name: '消息 3' }).waitFor()
  // One more request for the unread count and none for the profile, contacts or income, which had
  // succeeded.
  expect(count()).toEqual([unread! + 1, ...others])
})

test('the next user of the phone doesn\'t see what belongs to the one before, even while their profile is loading', async () => {
  const app = await openPage(MINE, { as: founder })
  await app.see('我的团队')
  // The 401 ends the founder's session on the next visit to the tab, which leads to the login
  // page.
  await app.answer(UNREAD, { status: 401 })
  await app.tap('工具')
  await app.at('pages/tools/main')
  await app.page.locator('.custom-tab-bar:visible').getByRole('tab', { name: '我的' }).tap()
  await app.at('subpackages/packageForUser/login-home/main')
  await app.answerAsUsual()
  const held = [PROFILE, UNREAD, 'GET /api/promoter_center/v1/center/visible'].map(app.hold)
  // Profile requests made for the founder are counted first, so the wait below ends only with one
  // made after the new login.
  const asked = app.requests(PROFILE).length
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', staff.username)
  await app.type('请输入密码', 'demo123')
  await app.tap('登录')
  await app.tap('同意')
  await expect.poll(() => app.requests(PROFILE).length).toBeGreaterThan(asked)
  // Going back twice leaves the login pages while the profile is still loading, the moment when
  // old data could show.
  await app.page.goBack()
  await app.at('subpackages/packageForUser/login-home/main')
  await app.page.goBack()
  await app.at(MINE)
  await app.see('通用功能')
  expect(await app.page.getByText('我的团队').count()).toBe(0)
  // The exact name matters: with unread messages the button is called "消息 3", so a count left from
  // the founder would not match.
  expect(await app.page.getByRole('button', { name: '消息', exact: true }).count()).toBe(1)
  held.forEach(({ release }) => release())
  await app.at('pages/index/main')
})
