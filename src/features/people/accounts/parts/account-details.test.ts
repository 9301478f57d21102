/*
 * Drives the account pages in a browser against a simulated back end and checks both what the user
 * sees and what is sent. A test opens an address as the founder, taps through the page by its
 * visible texts, then reads the recorded requests. Answers can be replaced with `answer` or kept
 * back with `hold`, and this has to happen before the step that triggers the request. Request
 * bodies are polled, because a text on the screen doesn't prove that the request was already
 * recorded.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const AREA = 'subpackages/packageForAccountList'
const DOUYIN = `${AREA}/douYin/detail?id=70001&author_id=8880000`

/** A page per platform, with the request that changes each note. */
const pages = [
  [DOUYIN, 'POST /zevo/account/v1/update_user', { user_id: 1002, site_id: 70001, effect_type: 1, platform: 8 }],
  [`${AREA}/defthand/detail?id=70014`, 'POST /api/kuaishou_account/v1/account/update_user', { user_id: 1002, ids: [70014], effect_type: 1 }],
  [`${AREA}/weixin-detail/main?id=70019`, 'POST /api/weixin_talent_saas/v1/account/update_user', { user_id: '1002', ids: [70019], effect_type: 1 }],
] as const

// The three services want different bodies for the same taps: Douyin takes a single site_id, the
// other two a list of ids, and Weixin takes the operator's id as a string.
test.each(pages)('%s: operator, labels and remark change', async (address, endpoint, change) => {
  const app = await openPage(address, { as: founder })
  await app.tap('运营人')
  await app.tap('阿布带好货')
  await app.tap('确认')
  await app.see('操作成功')
  await expect.poll(() => app.requests(endpoint)[0]!.body).toMatchObject(change)
  await app.see('阿布带好货')

  await app.tap('标签')
  await app.tap('直播')
  await app.tap('确认')
  await app.dontSee('选择标签')
  await app.see(/^\+ \d$/)

  // The percent sign in the remark has to survive as typed, in the field and on the page. Pressing
  // Enter may neither alter the text nor close the dialog, since the confirm button is tapped
  // afterwards.
  await app.tap('备注')
  await app.type('请输入备注，20字以内~', '百分之100%好物')
  const remark = app.page.getByRole('textbox', { name: '备注' })
  await remark.press('Enter')
  expect(await remark.inputValue()).toBe('百分之100%好物')
  await app.tap('确认')
  await app.dontSee('编辑备注')
  await app.see('百分之100%好物')
})

test('an operator isn\'t removed when the list loads slowly', async () => {
  const app = await openPage(`${AREA}/defthand/detail?id=70014`, { as: founder })
  // Held before the dialog opens, so that it has no operators to show yet. A confirmation at this
  // moment would carry no choice and could remove the operator, which is why the button has to
  // stay disabled until the list arrives.
  const held = await app.hold('GET /zevo/api/common/index_filter_list')
  await app.tap('运营人')
  await app.see('正在加载中...')
  const confirm = app.page.getByRole('button', { name: '确认' })
  expect(await confirm.isDisabled()).toBe(true)
  held.release()
  await expect.poll(() => confirm.isDisabled()).toBe(false)
  // Once the list is there, the account's present operator is preselected, so confirming straight
  // away keeps him.
  expect(await app.page.getByRole('radio', { name: '橙子优选' }).getAttribute('aria-checked')).toBe('true')
})

test('an operator who is missing in the list is kept when only the time of the change is chosen', async () => {
  const app = await openPage(`${AREA}/weixin-detail/main?id=70019`, { as: founder })
  await app.see('橙子优选视频号')
  // Set after the first load, so it takes effect with the reload that follows the remark's change.
  // The new nickname shows that this record has arrived; its operator 4242 isn't among those the
  // dialog offers.
  await app.answer('POST /api/weixin_talent_saas/v1/account/list', { code: 0, http: 200, data: { list: [{ id: 70019, nickname: '南枝二台', auth_status: 1, user_info: { user_id: 4242 } }] } })
  await app.tap('备注')
  await app.tap('确认')
  await app.see('南枝二台')
  await app.tap('运营人')
  await app.tap('今日生效')
  await app.tap('确认')
  await app.see('操作成功')
  // Compared in full: the unlisted operator is sent on as '4242' instead of '0', which would
  // remove him. The choice of 今日生效 gives effect_type 2, whereas the first test leaves the time
  // alone and sends 1.
  await expect.poll(() => app.requests('POST /api/weixin_talent_saas/v1/account/update_user')[0]!.body).toEqual({ effect_type: 2, ids: [70019], user_id: '4242' })
})

test('an account\'s page stays open after its operator was removed', async () => {
  const app = await openPage(`${AREA}/weixin-detail/main?id=70019`, { as: founder })
  await app.tap('运营人')
  // Tapping the radio that is already checked clears it, and confirming without a choice sends '0'
  // as the operator.
  await app.page.getByRole('radio', { name: '橙子优选', checked: true }).tap()
  await app.tap('确认')
  await app.see('未设置运营人')
  await expect.poll(() => app.requests('POST /api/weixin_talent_saas/v1/account/update_user')[0]!.body).toMatchObject({ user_id: '0' })
})

test('a failed reload leaves an account\'s page as it was, and figures that fail to load show an error', async () => {
  const app = await openPage(DOUYIN, { as: founder })
  await app.see('橙子的厨房')
  await app.see(/个商品可升级/)
  // Going to the cooperation code page and back makes the account's page load its data again, with
  // whatever answers were set in between.
  const comeBack = async () => {
    await app.tap('合作码')
    await app.at(`${AREA}/setCode/main`)
    await app.phone.fire('backKey')
    await app.at(`${AREA}/douYin/detail`)
  }
  // There is nothing left to upgrade.
  await app.answer('POST /api/store/v1/store/get_replace_author_detail', { code: 0, http: 200, data: null })
  await app.answer('GET /zevo/api/v1/order_detail/get_order_total', 'fail')
  await comeBack()
  await app.dontSee(/个商品可升级/)
  await app.see('加载失败')

  // This time the account itself fails to load. The back end's message appears, while the name
  // from the earlier load stays on the page.
  await app.answer('GET /zevo/account/v1/jingxuan/account_detail', { code: 1001, msg: '系统繁忙', data: {} })
  await comeBack()
  await app.see('系统繁忙')
  await app.see('橙子的厨房')
})

test('the number of changes for today is limited', async () => {
  const app = await openPage(`${AREA}/defthand/detail?id=70014`, { as: founder })
  // Zero means that no change for today is left. The choice then falls back to 次日生效, so the dialog
  // remains usable.
  await app.answer('GET /zevo/account/v1/get_today_extract_num', { code: 1000, data: 0 })
  await app.tap('运营人')
  await app.tap('今日生效')
  await app.see('今日生效修改次数已达上限，请明日再试')
  expect(await app.page.getByRole('radio', { name: '次日生效' }).getAttribute('aria-checked')).toBe('true')
})

test('an account without authorisation has to be authorised before anything else', async () => {
  const app = await openPage(`${AREA}/douYin/detail?id=70011&author_id=1`, { as: founder })
  await app.see('当前账号授权异常，影响订单更新以及选品带货')
  await app.tap('去橱窗管理')
  await app.see(/授权成功！/)
  await app.tap('关闭')
  await app.dontSee('当前账号授权异常，影响订单更新以及选品带货')
})

test('the cooperation code has eleven digits', async () => {
  const app = await openPage(`${AREA}/douYin/detail?id=70004&author_id=1`, { as: founder })
  await app.tap('合作码')
  // Eleven characters, but the last is a letter, so a check of the length alone would let it
  // through.
  await app.type('请输入抖音授权合作码', '1234567890a')
  await app.tap('确定')
  await app.see('请输入正确的合作码，11位数字')
  await app.type('请输入抖音授权合作码', '12345678901')
  await app.tap('确定')
  await app.see('12345678901')
})

test('orders of the last fifteen days are fetched again', async () => {
  const app = await openPage(`${AREA}/weixin-detail/main?id=70019`, { as: founder })
  await app.tap('更新账号信息')
  await app.tap('采集历史订单')
  await app.tap('确认')
  await app.see('更新成功')
  const { time } = app.requests('POST /api/weixin_talent_saas/v1/order/pull_historical_orders')[0]!.body as { time: [number, number] }
  // Adding eight hours and reading the result as UTC gives the Beijing clock time, whatever the
  // time zone of the machine that runs the test.
  const beijing = (moment: number) => new Date(moment + 8 * 3600_000).toISOString().slice(11, 23)
  // The range covers whole days: fifteen past ones and today. From 00:00:00.000 to 23:59:59.999
  // that is 16 days less one millisecond, which rounds to 16.
  expect([beijing(time[0]), beijing(time[1]), Math.round((time[1] - time[0]) / 86_400_000)]).toEqual(['00:00:00.000', '23:59:59.999', 16])
  // The same again.
  await app.tap('更新账号信息')
  await app.tap('采集历史订单')
  await app.tap('确认')
  await expect.poll(() => app.requests('POST /api/weixin_talent_saas/v1/order/pull_historical_orders').length).toBe(2)
})

test.each([
  [8, '番茄的小家', 'douYin/detail', 'GET /zevo/v3/site_info/get_site_list'],
  [1, '橙子家常菜', 'defthand/detail', 'POST /api/kuaishou_account/v1/account/list'],
  [10, '南枝说好物', 'weixin-detail/main', 'POST /api/weixin_talent_saas/v1/account/list'],
])('platform %i: changes on an account\'s page appear in the list behind it, before its next answer', async (platformId, name, detail, list) => {
  // Starts at the list, so that it stays open behind the account's page and can be compared after
  // going back.
  const app = await openPage(`${AREA}/main/main?platformId=${platformId}`, { as: founder })
  await app.tap(name)
  await app.tap('备注')
  await app.type('请输入备注，20字以内~', '换个叫法')
  // With the list's next answer held, the new name can reach the list only from the change made on
  // the account's page. The deletion below is checked in the same way.
  const renamed = app.hold(list)
  await app.tap('确认')
  await app.dontSee('编辑备注')
  await app.phone.fire('backKey')
  await app.at(`${AREA}/main/main`)
  await app.see('换个叫法')
  renamed.release()
  await app.tap('换个叫法')
  await app.at(`${AREA}/${detail}`)
  await app.tap('删除')
  const deleted = app.hold(list)
  await app.tap('确认')
  await app.at(`${AREA}/main/main`)
  await app.dontSee('换个叫法')
  deleted.release()
})

test('a user who goes back before the page closes by itself isn\'t taken back twice', async () => {
  // Starts one page further back than the list. Were the user taken back twice, he would land on
  // this page, and the last check would notice.
  const app = await openPage('pages/mine/main', { as: founder })
  await app.tap('账号管理')
  await app.tap(/^视频号达人/)
  await app.tap('南枝说好物')
  await app.at(`${AREA}/weixin-detail/main`)
  await app.tap('删除')
  await app.tap('确认')
  await app.see('删除成功')
  // The page stays open for a moment after the deletion, so the button is disabled to prevent a
  // second request.
  expect(await app.page.getByRole('button', { name: '删除', exact: true }).isDisabled()).toBe(true)
  await app.phone.fire('backKey')
  await app.at(`${AREA}/main/main`)
  // Long enough for the page's own delayed closing to happen, had it not been called off by the
  // back key.
  await app.page.waitForTimeout(1200)
  await app.at(`${AREA}/main/main`)
})

test.each([
  ['运营人', 'update_user'],
  ['标签', 'update_label'],
  ['备注', 'update_remark'],
])('a refused change shows an error: %s', async (cell, action) => {
  const app = await openPage(`${AREA}/defthand/detail?id=70014`, { as: founder })
  // The answer has no `msg`, so the page has to fall back on its general text.
  await app.answer(`POST /api/kuaishou_account/v1/account/${action}`, { code: 7, http: 200 })
  await app.tap(cell)
  await app.tap('确认')
  await app.see('操作失败，请重试')
})

type App = Awaited<ReturnType<typeof openPage>>
const deleteFirst = (answer: string) => async (app: App) => {
  // A dispatched click skips Playwright's checks that the element is visible and can be reached,
  // so the button needn't be uncovered first.
  await app.page.getByText('删除', { exact: true }).first().dispatchEvent('click')
  await app.tap(answer)
}

// The last column is the action that sends the request. For the operators' list it does nothing,
// because opening the page already asks for them.
test.each<[string, string, (app: App) => Promise<unknown>]>([
  ['main/main?platformId=1', 'POST /api/kuaishou_account/v1/account/delete_account', deleteFirst('确认')],
  ['main/main?platformId=10', 'POST /api/weixin_talent_saas/v1/account/delete', deleteFirst('确定')],
  ['taoBao/unionList/main', 'POST /api/taobao_talent_saas/v1/account/delete', deleteFirst('确认')],
  ['bilibili/detail?data=%7B%22id%22%3A1%2C%22mid%22%3A%221%22%2C%22nick_name%22%3A%22a%22%7D', 'POST /api/bilibili_talent_saas/v1/account/update', app => app.tap('保存')],
  ['douYin/update-link?siteId=70009', 'POST /api/douyin_account/v1/auth/update_by_link', async (app) => {
    await app.type('请输入对应抖音账号的主页链接', 'https://v.douyin.com/abc/')
    await app.tap('更新账号信息')
  }],
  ['main/main?platformId=8', 'GET /api/user/v2/user/list_user_filter', async () => {}],
])('%s: an error shows the back end\'s reason', async (address, endpoint, act) => {
  // The failing answer must be in place before the tested page loads. So the app starts elsewhere,
  // and changing the hash then moves to the page without reloading the app.
  const app = await openPage('pages/mine/main', { as: founder })
  const reason = '该主页与授权的抖音号不一致'
  await app.answer(endpoint, { code: 5001, http: 200, msg: reason })
  await app.page.evaluate(address => location.hash = `#/${address}`, `${AREA}/${address}`)
  await app.at(`${AREA}/${address}`)
  await act(app)
  await app.see(reason)
})

test('a failed load of the operators shows an error', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer('GET /api/user/v2/user/list_user_filter', { code: 5001, http: 200 })
  await app.page.evaluate(address => location.hash = `#/${address}`, `${AREA}/main/main?platformId=8`)
  await app.see('运营人列表加载失败')
})

test('a homepage link is sent once, with the text around it', async () => {
  const app = await openPage(`${AREA}/douYin/update-link?siteId=70009`, { as: founder })
  await app.tap('放大第2步')
  await app.phone.fire('backKey')
  // The same link with http instead of https is refused; the text around a link, as below, is not.
  await app.type('请输入对应抖音账号的主页链接', 'http://v.douyin.com/abc/')
  await app.tap('更新账号信息')
  await app.see('请输入正确的抖音号主页链接')
  const link = '长按复制此条消息 https://v.douyin.com/abc/ 打开抖音'
  await app.type('请输入对应抖音账号的主页链接', link)
  await app.tap('更新账号信息')
  await app.see('账号信息更新中,请耐心等待')
  // Clicks through the DOM at once, without waiting for the button to be enabled as a tap would.
  // The expected list has one entry, so a second request would break it.
  await app.page.getByRole('button', { name: '更新账号信息' }).evaluate((button: HTMLElement) => button.click())
  await expect.poll(() => app.requests('POST /api/douyin_account/v1/auth/update_by_link').map(({ body }) => body)).toEqual([{ site_info_id: '70009', link }])
})
