/*
 * Drives the page that lists the accounts of all platforms, as a user of the sandbox, and checks
 * both what is on screen and what was requested. Single answers of the back end are replaced where
 * a test needs a failure or special data. The order of steps matters: a replaced or held answer
 * only reaches requests made after it was set, so some tests set it before the list is opened and
 * others between opening a question and confirming it.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staffOnBrokerage } from '../../../../../sandbox/world/people'

const MANAGE = 'subpackages/packageForAccountList/main/main'
const SITE_LIST = 'GET /zevo/v3/site_info/get_site_list'
const REBATE = 'GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info'
const REWARDED = 'POST /api/douyin_author_cooperation/v1/rebate/satisfy_rebate_author'

test('one page has the accounts of all seven platforms', async () => {
  const app = await openPage(MANAGE, { as: founder })
  // The number in a tab's name is that platform's total, so a wrong total already makes the tap
  // fail.
  for (const [tab, account] of [
    ['抖音 13', '番茄的小家'],
    ['快手 3', '橙子家常菜'],
    ['淘宝联盟 2', '橙子淘好物-直播位'],
    ['视频号达人 3', '南枝说好物'],
    ['小红书 1', '橙子的便当盒'],
    ['哔哩哔哩 1', '橙子慢炖'],
    ['视频号账号 1', '橙子优选'],
  ] as const) {
    await app.tap(tab)
    await app.see(account)
  }
})

test('the list of another platform begins with its first row', async () => {
  const app = await openPage(`${MANAGE}?platformId=8`, { as: founder })
  // Scrolls the Douyin list down first; otherwise the next list would begin at its top anyway and
  // the test would prove nothing.
  await app.page.getByText('小满穿什么').scrollIntoViewIfNeeded()
  await app.tap('淘宝联盟 2')
  const first = app.page.getByText('橙子淘好物-短视频位')
  await first.waitFor()
  // The row must start below the bottom of the list's head, which would cover it if the old scroll
  // position was kept. It is polled because the layout may still be settling when the row appears.
  await expect.poll(() => first.evaluate(row => row.getBoundingClientRect().top > document.querySelector('.account-list-head')!.getBoundingClientRect().bottom)).toBe(true)
})

test('accounts of Douyin are searched, sorted and filtered, each time from the first page', async () => {
  const app = await openPage(`${MANAGE}?platformId=8`, { as: founder })
  // Looks at the newest list request each time it is called, so it has to be called after the step
  // whose effect is checked.
  const last = () => app.requests(SITE_LIST).at(-1)!.query
  await app.see('番茄的小家')
  // Without a choice, the status and operator filters are sent as -1 rather than left out.
  expect(last()).toMatchObject({ page: '1', open_auth_status: '-1', operation_user_id: '-1', order_key: 'last_auth_time', can_replace: '0' })
  // A direction is sent only once a sort order has been chosen, as with desc further down.
  expect(last()).not.toHaveProperty('order_value')

  await app.tap('授权状态')
  await app.tap('授权异常')
  await app.tap('确认')
  // Waiting for the account to go makes sure that the first filter has taken effect before the
  // next choice is made.
  await app.dontSee('番茄的小家')
  await app.see('旧号备用')
  // Choosing a sort order takes effect without 确认, unlike the two filters around it.
  await app.tap('最近授权')
  await app.tap('粉丝数')
  await app.tap('运营人')
  await app.tap('阿布带好货')
  await app.tap('确认')
  await app.dontSee('夜航好物')
  // All three choices must stand together in one query: a later choice must not drop an earlier
  // one, and the page is 1 again.
  expect(last()).toMatchObject({ page: '1', open_auth_status: '2', operation_user_id: '1002', order_key: 'follower_count', order_value: 'desc' })

  await app.type('请输入账号关键词搜索', '没有这个号')
  await app.see('暂无数据~')
})

test('a filter whose choices could not be loaded loads them when it is tapped', async () => {
  const app = await openPage(`${MANAGE}?platformId=11`, { as: founder })
  const CHOICES = 'GET /api/user/v2/user/list_user_filter'
  // Set before the Kuaishou tab is tapped, so that the choices fail to load along with that list.
  await app.answer(CHOICES, 'fail')
  await app.tap('快手 3')
  await app.see('橙子家常菜')
  // Remembers how often the choices were asked for so far; only a higher count shows that the tap
  // itself asked again.
  const asked = app.requests(CHOICES).length
  await app.tap('运营人')
  await expect.poll(() => app.requests(CHOICES).length).toBeGreaterThan(asked)
  // While the choices are missing, the tap must not open a sheet with nothing in it.
  await app.dontSee('确认')
  await app.answerAsUsual()
  await app.tap('运营人')
  await app.tap('阿布带好货')
  await app.tap('确认')
  await app.dontSee('橙子家常菜')
})

test('a user who sees only their own accounts has no filter for other users', async () => {
  // The account has to be visible first, or the missing filter could simply mean that the page
  // hasn't loaded yet.
  const app = await openPage(`${MANAGE}?platformId=8`, { as: staffOnBrokerage })
  await app.see('小鹿穿搭笔记')
  await app.dontSee('运营人')
})

test('a refused delete keeps the question open and shows the reason; a successful one removes the account', async () => {
  const app = await openPage(`${MANAGE}?platformId=8`, { as: founder })
  // The delete text is not inside the card, so it is sought two levels further up. dispatchEvent
  // clicks it without Playwright's checks that it is visible and can be reached.
  const remove = () => app.page.locator('.account-card', { hasText: '番茄的小家' }).locator('..').locator('..').getByText('删除').dispatchEvent('click')
  await remove()
  // Code 3 is a refusal, as this older endpoint answers success with 1000.
  await app.answer('POST /applet/personal/deleteDou', { code: 3, showMsg: '该账号有进行中的任务' })
  await app.tap('确认')
  await app.see('该账号有进行中的任务')
  await app.see('确定要删除抖音账号吗？')
  await app.answerAsUsual()
  // The question is still open, so it is confirmed again without another call of remove().
  await app.tap('确认')
  await app.dontSee('确定要删除抖音账号吗？')
  await app.dontSee('番茄的小家')
  await app.see('抖音')
  // The tab's total must follow the delete, from 13 to 12.
  await expect.poll(() => app.page.getByRole('tab', { name: '抖音 12' }).count()).toBe(1)
})

// Platform 8 answers in the older form, with a code and showMsg, platform 12 in the newer one,
// with http and message; both must lead to the same result.
test.each([
  ['8', 'POST /applet/personal/deleteDou', { code: 404, showMsg: '账号不存在' }, 'GET /zevo/v3/site_info/get_site_list', '确认'],
  ['12', 'POST /api/bilibili_talent_saas/v1/account/delete', { code: 404, http: 400, message: '账号不存在' }, 'POST /api/bilibili_talent_saas/v1/account/list', '确定'],
] as const)('an account of platform %s that was deleted elsewhere leaves the list, and so does the question about it', async (platformId, endpoint, refusal, list, yes) => {
  const app = await openPage(`${MANAGE}?platformId=${platformId}`, { as: founder })
  await app.page.locator('.account-card').first().waitFor()
  await app.page.getByText('删除', { exact: true }).first().dispatchEvent('click')
  await app.answer(endpoint, refusal)
  // Success is code 1000 for platform 8 and code 0 with http 200 for platform 12. The empty list
  // is set after the first one was shown, so seeing it proves that the list was loaded again after
  // the refusal.
  await app.answer(list, { code: platformId === '8' ? 1000 : 0, http: 200, data: { list: [], total: 0 } })
  await app.tap(yes)
  await app.see('账号不存在')
  await app.see('暂无数据~')
  await expect.poll(() => app.page.getByRole('dialog').count()).toBe(0)
})

test('an account whose labels come as ids alone stands in the list', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  // One account has its labels as the text "301,302" and the other as an empty list; neither form
  // may keep the rows from being drawn.
  await app.answer(SITE_LIST, { code: 1000, data: { list: [{ site_info_id: 1, nick_name: '橙子小店', label: '301,302' }, { site_info_id: 2, nick_name: '番茄小店', label: [] }], total: 2 } })
  // Changing the hash moves to the list within the running app, so the list's first request
  // already gets the answer set above.
  await app.page.evaluate(address => location.hash = `#/${address}`, `${MANAGE}?platformId=8`)
  await app.see('番茄小店')
  await app.see('橙子小店')
})

test('the list is shown even when its coins can\'t be loaded', async () => {
  const app = await openPage('pages/mine/main', { as: founder, storage: { rebateStatus: 1 } })
  await app.answer(REBATE, { code: 0, http: 200, data: { rebate_status: 1, is_effect: true } })
  await app.answer(REWARDED, { status: 500 })
  // The app has already asked for the configuration once, so it must start again to get the one
  // set above.
  await app.page.reload()
  // The first start accounts for one request, so more than one means that the reloaded app has
  // asked, too.
  await expect.poll(() => app.requests(REBATE).length).toBeGreaterThan(1)
  await app.page.evaluate(route => location.hash = `#/${route}?platformId=8`, MANAGE)
  await app.see('达人激励说明')
  await app.see('番茄的小家')
})

test('accounts whose orders earn coins are marked, also when the app starts on their page', async () => {
  const app = await openPage(`${MANAGE}?platformId=8`, { as: founder })
  await app.see('番茄的小家')
  await app.answer(REBATE, { code: 0, http: 200, data: { rebate_status: 1, is_effect: true } })
  // Builds the answer from the request: each author id that was sent comes back as one whose
  // orders earn coins.
  await app.answer(REWARDED, ({ body }) => ({ code: 0, http: 200, data: { list: (body as { author_id: string[] }).author_id.map(author_id => ({ author_id, is_satisfy: true })) } }))
  // Holding the configuration makes the list appear first, which is the order that this test is
  // about.
  const configuration = await app.hold(REBATE)
  await app.page.reload()
  // On a slow machine, the first visit got the new configuration, too.
  const before = app.requests(REWARDED).length
  await app.see('番茄的小家')
  // As long as the configuration is unknown, the page must not ask which accounts earn coins.
  expect(app.requests(REWARDED)).toHaveLength(before)
  configuration.release()
  // The pattern matches the whole text, so 达人激励说明 doesn't count as a mark.
  await app.see(/^激励$/)
})

// Opened alone, the page has no earlier one to go back to, so the query decides. The same
// entry_source leads to the index page for platform 10 but to the inspection page for 11.
test.each([
  ['platformId=10&entry_source=account_auth_expired_reminder', 'pages/index/main?app_platform_id=10'],
  ['platformId=11&entry_source=account_auth_expired_reminder', 'pages/inspection/main'],
  ['platformId=1', 'pages/inspection/main'],
])('opened alone with %s, back leads to %s', async (query, address) => {
  const app = await openPage(`${MANAGE}?${query}`, { as: founder })
  await app.tap('返回')
  await app.at(address)
})

test('a platform chosen with an expired login shows its accounts after the log-in', async () => {
  const app = await openPage(MANAGE, { as: founder })
  await app.see('番茄的小家')
  // From here on the configuration request is refused as not logged in; the event below leads to
  // the login page.
  await app.answer(REBATE, { status: 401 })
  await app.phone.fire('miniProgramReturn', {})
  await app.at('subpackages/packageForUser/login-home/main')
  await app.answerAsUsual()
  // Goes back without logging in, so the platform is chosen while the list has nothing to show.
  await app.page.goBack()
  await app.tap(/^快手/)
  await app.see('暂无数据~')
  await app.tap('新增快手账号')
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', 'demo123')
  await app.tap('登录')
  await app.tap('同意')
  // The list must load for the platform chosen before the log-in, without its tab being tapped
  // again.
  await app.see('橙子家常菜')
})
