/*
 * Runs the order tab in a real browser against a simulated back end and checks what the user sees
 * and which requests go out. `open` starts the tab with its popups silenced; tests that need a
 * popup override single storage keys. Answers can be replaced with `answer` or delayed with `hold`
 * until `release`, which makes failures and late responses repeatable. Tests that count requests
 * rely on the endpoint constants at the top. Checks that something doesn't appear are often
 * preceded by a short wait, as they would otherwise pass too early.
 */
import type { Visit } from '@test/browser'
import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { beijingDate } from '@/core/figures/beijing'
import { addBeijingDays } from '@/features/money/revenue/beijing'
import { founder, staffOnBrokerage, staffWithoutCommission } from '../../../../sandbox/world/people'

const TAB = 'pages/index/main'
const DEFAULT_PLATFORM = 'POST /zevo/api/v1/set_default_platform'
const DOUYIN_TOTALS = 'POST /zevo/api/v4/data_overview/total'
const DOUYIN_ORDERS = 'GET /zevo/api/v1/data_overview/jx_order_statistics_list'
const WEIXIN_ORDERS = 'POST /api/weixin_talent_saas/v1/order/get_order_list'
const DOUYIN_GOODS = 'POST /zevo/api/v1/data_overview/get_goods_ranks'

/** Opens the tab without its popups. */
const open = (query = '', as: { id: number } = founder, more: Visit = {}) =>
  openPage(TAB + query, { as, ...more, storage: { ...quietOrders(), ...more.storage } })
type App = Awaited<ReturnType<typeof open>>

/**
 * Reads the figure in the first button whose name contains the given text. Thousands separators
 * are removed, since `Number('1,234')` is NaN.
 */
const total = async (app: App, name: string) =>
  Number((await app.page.getByRole('button', { name }).first().locator('strong').textContent())!.replace(/,/g, ''))

async function pullDown(app: App) {
  // Real touch events are sent through the DevTools protocol, which ties this helper to Chromium.
  // The finger moves from 300 down to 500, a pull of 200 pixels.
  const finger = await app.page.context().newCDPSession(app.page)
  // 'touchEnd' has no points after it, so the rest is an empty list, as the protocol demands for a
  // lifted finger.
  for (const [type, ...touchPoints] of [['touchStart', { x: 180, y: 300 }], ['touchMove', { x: 180, y: 400 }], ['touchMove', { x: 180, y: 500 }], ['touchEnd']] as const)
    await finger.send('Input.dispatchTouchEvent', { type, touchPoints: [...touchPoints] })
}

// The last two columns are the labels of the order count and the paid amount; WeChat Channels
// words both differently.
test.each([
  ['抖音', '', '全部单数', '付款金额'],
  ['快手', '?app_platform_id=1', '全部单数', '付款金额'],
  ['淘宝', '?app_platform_id=9', '全部单数', '付款金额'],
  ['视频号', '?app_platform_id=10', '全部订单数', '实付金额'],
])('%s: today\'s total is the sum of the orders below', async (_name, query, orders, paid) => {
  const app = await open(query)
  await app.see('订单ID')
  // The next rows load when the page is scrolled to its end.
  const count = await total(app, orders)
  // Cards are counted again at each use, since a locator doesn't hold on to elements.
  const cards = app.page.locator('.order-card')
  // The head doesn't scroll.
  await app.page.mouse.move(180, 600)
  // Each attempt scrolls by another 4000 pixels and so triggers the next page. Polling ends when
  // there are as many cards as the total claims; more or fewer fail after ten seconds.
  await expect.poll(async () => {
    await app.page.mouse.wheel(0, 4000)
    return cards.count()
  }, { timeout: 10_000 }).toBe(count)
  const amounts = await cards.locator('dl div').filter({ hasText: paid }).locator('dd').allTextContents()
  const sum = amounts.reduce((sum, amount) => sum + Number(amount.replace(/,/g, '')), 0)
  // Adding decimals as floating point leaves tiny errors, so the sums are compared to two
  // decimals.
  expect(await total(app, '全部销售额')).toBeCloseTo(sum, 2)
})

test('users who may not see commissions see none; users with a share see the word for a share', async () => {
  // Thirty days give more orders than today. Waiting for an order id makes sure that rows stand
  // before the absence of a word is checked.
  const without = await open('', staffWithoutCommission)
  await without.tap('近30天')
  await without.see('订单ID')
  // Tools and notices may mention commissions, but no figure may.
  expect(await without.page.locator('.overview, .order-card dl').getByText('佣').count()).toBe(0)
  // For these users the figure itself remains and merely its word changes, so both the new word
  // and the lack of the old one are checked. The percentages with an arrow must remain as well.
  const onBrokerage = await open('', staffOnBrokerage)
  await onBrokerage.tap('近30天')
  await onBrokerage.see('全部提成')
  await onBrokerage.dontSee('全部佣金')
  await onBrokerage.see(/↑\d+%/)
})

/**
 * `top` is a fraction of the height: 0 is the start and 1 the end. The browser limits a position
 * beyond the last one to the end.
 */
const jumpTo = (app: App, top: number) =>
  app.page.locator('.page-body:visible').evaluate((body, top) => body.scrollTo(0, top * body.scrollHeight), top)

// Loading more may not depend on a changed number of rows: the new list can start with as many as
// the old one had.
test('after the end of one list, a new list of the same length still loads more rows', async () => {
  const app = await open()
  await app.see('订单ID')
  const cards = app.page.locator('.order-card')
  const rows = await cards.count()
  await jumpTo(app, 1)
  // Holding the answer keeps the list empty long enough for the poll to see it. Without this, the
  // old rows could be mistaken for the new ones below.
  const { release } = await app.hold(DOUYIN_ORDERS)
  await app.tap('近30天')
  await expect.poll(() => cards.count()).toBe(0)
  release()
  await expect.poll(() => cards.count()).toBeGreaterThanOrEqual(rows)
  await jumpTo(app, 1)
  // The second jump to the end must add rows to those of the first page, which shows that loading
  // isn't still marked as finished.
  await expect.poll(() => cards.count()).toBeGreaterThan(rows)
})

test('an eye button hides the goods of all orders, also of those further down', async () => {
  const app = await open()
  await app.tap('近30天')
  const cards = app.page.locator('.order-card')
  // `nth(50)` counts from zero and means the 51st card, so more than 50 have to be loaded first.
  await expect.poll(async () => {
    await jumpTo(app, 1)
    return cards.count()
  }).toBeGreaterThan(50)
  await jumpTo(app, 0)
  await cards.first().getByRole('button', { name: '隐藏商品数据' }).tap()
  await cards.nth(50).scrollIntoViewIfNeeded()
  // The button was tapped on the first card, yet the 51st must show the placeholder text too:
  // hiding applies to the list, not to one card.
  await expect.poll(() => cards.nth(50).textContent()).toContain('velquarin，让达人赚钱更简单！')
})

test('a product that no account can upgrade any more says so instead of nothing', async () => {
  const DETAIL = 'POST /api/store/v1/store/get_replace_product_detail'
  const app = await open()
  await app.tap('近30天')
  await app.tap('商品')
  // The failure comes first, to tell it apart from a successful answer with an empty `item` list.
  // The former offers a retry, the latter has to say that there is nothing to upgrade.
  await app.answer(DETAIL, { code: 9, http: 500 })
  await app.tap(/去升级/)
  await app.see('加载失败')
  await app.answer(DETAIL, { code: 0, http: 200, data: { product: {}, commission_rate: 0, item: [] } })
  await app.page.getByRole('dialog').getByRole('button', { name: '重试' }).tap()
  await app.see('当前暂无可升佣账号')
})

test('accounts whose authorisation has ended are listed once a day', async () => {
  // The 0 replaces the value with which `quietOrders` silences this dialog, as the test's own
  // storage is spread last.
  const app = await open('', founder, { storage: { 'AuthorizedAccount-ErrAccountModal-p8-handle': 0 } })
  await app.page.getByRole('dialog', { name: '抖音号授权异常' }).getByRole('button', { name: '关闭' }).tap()
  await app.dontSee('个抖音号授权异常，请尽快处理')
  await app.page.reload()
  await app.see('3个账号异常，影响订单更新，点此更新授权')
  // After the reload a second dialog would need a moment to appear. The notice above the list is
  // seen first, so the accounts have been loaded by then.
  await app.page.waitForTimeout(1000)
  await app.dontSee('个抖音号授权异常，请尽快处理')
})

// The tab is already open on Douyin when the message arrives, so the accounts have to be loaded by
// the switch and not by the start of the page.
test('a push message about another platform\'s orders also loads that platform\'s broken accounts', async () => {
  const app = await open('', founder, { storage: { 'AuthorizedAccount-ErrAccountModal-p10-handle': 0 } })
  await app.see('3个账号异常，影响订单更新，点此更新授权')
  // Set before the message is tapped, so that the first request for this platform already gets it.
  await app.answer('GET /api/weixin_talent_saas/v1/account/auth_expire', { code: 0, http: 200, data: { total_num: 2, expire_list: [{ nickname: '山野', expires_in: 1 }] } })
  await app.phone.fire('pushClick', { jumplink: 'pages/index/main?app_push=1&app_platform_id=10' })
  await app.see('个微信带货号授权异常，请尽快处理')
})

test('a change causes exactly one new request of each kind', async () => {
  const app = await open()
  await app.see('订单ID')
  // Counts in the order totals, orders, goods. Comparing the three together also reveals a request
  // that shouldn't have been made.
  const asked = () => [DOUYIN_TOTALS, DOUYIN_ORDERS, DOUYIN_GOODS].map(endpoint => app.requests(endpoint).length)
  // The goods ranking isn't asked for until its list is opened.
  expect(asked()).toEqual([1, 1, 0])
  await pullDown(app)
  await expect.poll(asked).toEqual([2, 2, 0])
  await app.tap('近7天')
  await expect.poll(asked).toEqual([3, 3, 0])
  await app.tap('商品')
  // Changing the list leaves totals and orders alone and adds a single request for goods.
  await expect.poll(asked).toEqual([3, 3, 1])
  await expect.poll(() => app.requests(DOUYIN_GOODS)[0]!.body).toMatchObject({ order: 'a_sales', by: 'desc', page: 1 })

  await app.tap('切换平台')
  await app.tap('快手达人')
  await expect.poll(() => app.requests('POST /api/kuaishou_order/v1/order/get_stat_list').length).toBe(1)
  await app.tap('切换平台')
  await app.tap('抖音达人')
  // Coming back to Douyin loads totals and orders once more but no goods, although that list was
  // open before the switch.
  await expect.poll(asked).toEqual([4, 4, 1])
  // The seven days chosen earlier are gone after the switch; the range is back to today.
  await expect.poll(() => app.requests(DOUYIN_TOTALS).at(-1)!.body).toMatchObject({ time_type: 'today' })
  // Only the two switches are saved, in their order. Opening the tab saves nothing.
  expect(app.requests(DEFAULT_PLATFORM).map(({ body }) => body)).toEqual([{ platform: 1 }, { platform: 8 }])
})

test('a guest\'s platform is kept on the phone, without a way to the login', async () => {
  // No `as` is given, so nobody is logged in.
  const app = await openPage('pages/inspection/main')
  await app.tap('订单')
  await app.tap('切换平台')
  await app.tap('快手达人')
  await app.tap('切换平台')
  expect(await app.page.getByRole('button', { name: '快手达人' }).getAttribute('aria-pressed')).toBe('true')
  // The choice must survive reopening the switcher without a request to the back end, and the
  // guest must still be on the tab afterwards.
  expect(app.requests(DEFAULT_PLATFORM)).toHaveLength(0)
  await app.at(TAB)
})

test('late figures of the previous platform aren\'t shown', async () => {
  const app = await open()
  await app.see('订单ID')
  // The Douyin request for thirty days is left hanging while the user moves on to Taobao.
  const { release } = await app.hold(DOUYIN_TOTALS)
  await app.tap('近30天')
  await app.tap('切换平台')
  await app.tap('淘宝淘客')
  // This metric proves that Taobao's figures stand, so the sales figure read next is the right one
  // to compare with.
  await app.see(/犹豫时长/)
  const sales = await total(app, '全部销售额')
  release()
  // Gives the late answer time to arrive and overwrite the figures, if it were to do so.
  await app.page.waitForTimeout(300)
  expect(await total(app, '全部销售额')).toBe(sales)
})

test('totals and rows that can\'t be loaded say so and can be loaded again', async () => {
  const app = await open()
  await app.see('订单ID')
  // Just the next requests fail, as the first load has already succeeded. Totals and rows break
  // together to show that each has its own retry.
  await app.answer(DOUYIN_TOTALS, { status: 500 })
  await app.answer(DOUYIN_ORDERS, { status: 500 })
  await app.tap('昨天')
  await expect.poll(() => app.page.getByRole('button', { name: '重试' }).count()).toBe(2)
  // A failed load must not look like an empty one: neither the hint about accounts nor the end of
  // the list may show.
  await app.dontSee('您未授权账号')
  await app.dontSee('暂时没有更多内容了~')
  await app.answerAsUsual()
  await app.tap('重试')
  // The two parts are loaded again independently. `last()` reaches the lower button whether or not
  // the upper one has already gone.
  await app.page.getByRole('button', { name: '重试' }).last().tap()
  await app.see('订单ID')
  await app.see('全部销售额')
})

test('a filter narrows the list, is highlighted, and is cleared with the tab', async () => {
  const app = await open()
  await app.see('订单ID')
  await app.tap('筛选')
  await app.tap('订单状态')
  await app.page.getByRole('dialog').getByRole('option', { name: '已付款' }).tap()
  await app.page.waitForTimeout(300)
  await app.tap('确定')
  // Looks at the latest request, since the list was already loaded once without a filter.
  await expect.poll(() => app.requests(DOUYIN_ORDERS).at(-1)!.query.order_status).toBe('paid')
  const chip = app.page.getByRole('button', { name: '订单状态' })
  expect(await chip.getAttribute('aria-pressed')).toBe('true')
  await app.tap('店铺')
  // Going to the shop tab and back must release the filter, which the chip's `aria-pressed` shows.
  await app.page.getByRole('tab', { name: '订单' }).first().tap()
  await app.see('订单ID')
  expect(await chip.getAttribute('aria-pressed')).toBe('false')
})

test('two variants of a product from one order are both in the list', async () => {
  // Starts on another tab, so the prepared list is in place before the order tab asks for the
  // first time.
  const app = await openPage('pages/mine/main', { as: founder, storage: quietOrders() })
  // Order id, product id and title are the same in both rows, and just the amount differs. A list
  // that identified rows by these ids would lose one of them.
  const order = { order_id: '77', product_id: '5', goods_title: '冻干草莓脆' }
  await app.answer(DOUYIN_ORDERS, { code: 1000, data: { list: [{ ...order, total_amount: '10.01' }, { ...order, total_amount: '20.02' }], has_more: 0 } })
  await app.tap('订单')
  await app.see('10.01')
  await app.see('20.02')
})

test('a Taobao account beyond the first page stays the filter until the user changes it', async () => {
  const app = await open('?app_platform_id=9')
  const chip = app.page.getByRole('button', { name: '推广位', exact: true })
  await app.tap('筛选')
  await chip.tap()
  await app.tap('全部推广位')
  await app.tap('确定')
  await expect.poll(() => chip.getAttribute('aria-pressed')).toBe('true')
  // The chosen account is no longer in the answer, while a `total` of 31 says that there is more
  // than this page. Confirming without a change must therefore keep the filter, rather than drop
  // it as unknown.
  await app.answer('GET /api/taobao_talent_saas/v1/adzone/alimama_adzone_options', { code: 0, http: 200, data: { list: [{ id: 1, alimama_username: '另一个联盟账号', adzone_list: [] }], total: 31 } })
  await chip.tap()
  await app.see('另一个联盟账号')
  await app.tap('确定')
  await app.dontSee('另一个联盟账号')
  expect(await chip.getAttribute('aria-pressed')).toBe('true')
  await chip.tap()
  // Now the user picks a different account. Its `adzone_list` is empty, and the chip ends up not
  // pressed.
  await app.tap('另一个联盟账号')
  await app.tap('确定')
  await expect.poll(() => chip.getAttribute('aria-pressed')).toBe('false')
})

test('a missing notice, missing columns and failed showcases cause no error message', async () => {
  const app = await open()
  // Three odd answers at once: a notice without data, a configuration without column settings, and
  // showcases that fail.
  await app.answer('GET /zevo/api/common/get_notice_info', { code: 1000, data: null })
  await app.answer('GET /zevo/api/order_config/list', { code: 1000, data: { common: { data_show_style: 'card' } } })
  await app.answer('GET /zevo/v1/shopcase/douyin_uid_list', { code: 500, msg: '系统繁忙', data: null })
  // The script runs at the next load, before the page's own scripts, so even an early message is
  // recorded.
  await app.page.addInitScript(() => {
    // The dialog comes once a day, so it must not come before the reload.
    localStorage.removeItem('chsy_dialog_show')
    localStorage.removeItem('order-home-showcase-modal-auto-show-ShowcaseUpModal')
    // A set keeps each text once, however many changes the observer reports. An absent or empty
    // message place is recorded as ''.
    const told = new Set<string>()
    Object.assign(window, { told })
    new MutationObserver(() => told.add(document.querySelector('.toast-place')?.textContent ?? '')).observe(document, { childList: true, subtree: true })
  })
  await app.page.reload()
  await app.see('你的橱窗有')
  await expect.poll(() => app.requests('GET /zevo/v1/shopcase/douyin_uid_list').length).toBe(1)
  await app.page.waitForTimeout(500)
  // The set is spread into an array so that it can leave the page as plain data. A single '' means
  // that no text ever stood in the message place; an error would be a further entry.
  expect(await app.page.evaluate(() => [...(window as unknown as { told: Set<string> }).told])).toEqual([''])
})

test('on WeChat Channels orders are filtered by the account\'s own id; an account without one can\'t be chosen', async () => {
  const app = await open('?app_platform_id=10')
  // Covers both ways to lack an id: the field is absent in the second account and null in the
  // third.
  const accounts = [{ account_id: 7301, nickname: '山野' }, { nickname: '无号' }, { account_id: null, nickname: '空号' }]
  await app.answer('POST /api/weixin_talent_saas/v1/account/list', { code: 0, http: 200, data: { list: accounts.map(account => ({ ...account, auth_status: 1 })), total: 3 } })
  await app.tap('筛选')
  await app.page.getByRole('button', { name: '账号', exact: true }).tap()
  const choice = (name: string) => app.page.getByRole('radio', { name })
  await choice('山野').tap()
  // If accounts were compared by an absent id, those without one could appear chosen together.
  // Exactly one may be checked, and the other two must be disabled.
  expect(await Promise.all(['山野', '无号', '空号'].map(name => choice(name).isChecked()))).toEqual([true, false, false])
  expect(await Promise.all(['山野', '无号', '空号'].map(name => choice(name).isEnabled()))).toEqual([true, false, false])
  await app.tap('确定')
  // The id goes out as the number that the list gave, not as a string.
  await expect.poll(() => app.requests(WEIXIN_ORDERS).at(-1)!.body).toMatchObject({ account_ids: [7301] })
})

test('the service account\'s code can be loaded again; the reminder stops for a month only if the user asks for that', async () => {
  const CODE = 'GET /zevo/api/wechat/getBingWeChatQrCode'
  // Overrides the silenced state, so the reminder comes up for this user.
  const app = await open('', founder, { storage: { bin_wechat_modal_close_date: 0 } })
  await app.answer('GET /zevo/api/common/my_info', { code: 1000, data: { id: founder.id, is_company_user: 1, compel_bind: 1, subscribe_status: 1 } })
  await app.answer(CODE, 'fail')
  // The answers above take effect with the reload, since the page had already asked before they
  // were set.
  await app.page.reload()
  await app.see('关注velquarin服务号')
  await app.see('二维码加载失败，点击重试')
  // Nobody follows within the next minute.
  await app.answer(CODE, { code: 1000, data: { url: '/images/qr/follow.png', scene_id: String(Date.now() + 60_000) } })
  await app.tap('二维码加载失败，点击重试')
  await app.page.getByAltText('服务号二维码').waitFor()

  // Counts the requests that switch the reminder off; the test turns on when this stays 0.
  const asked = () => app.requests('GET /zevo/api/common/dont_pop').length
  await app.tap('不再提醒')
  await app.tap('关闭')
  await app.see('如果未关注服务号')
  // The back key closes the question without an answer. That must not count as a yes, so no
  // request may have been made.
  await app.phone.fire('backKey')
  await app.dontSee('如果未关注服务号')
  expect(asked()).toBe(0)
  await app.tap('关闭')
  // This explicit choice sends the request, exactly once, and closes the reminder.
  await app.tap('一个月不提醒')
  await app.dontSee('关注velquarin服务号')
  await expect.poll(asked).toBe(1)
})

// The first start is today's midnight minus three times 86,400 seconds, thus three days ago, and
// leads to a custom range. The second can't be read as a time and falls back to today.
test.each([
  ['seconds', () => Math.floor(new Date().setHours(0, 0, 0, 0) / 1000) - 3 * 86_400, 'custom'],
  ['what is no time', () => 'yesterday', 'today'],
])('a push opens the tab on its days; %s', async (_name, start, time_type) => {
  const app = await open(`?app_push=1&order_date_start=${start()}`)
  await app.see('全部销售额')
  // The whole list is compared, so a first load with the default days followed by a corrected one
  // would fail.
  await expect.poll(() => app.requests(DOUYIN_TOTALS).map(({ body }) => (body as { time_type: string }).time_type)).toEqual([time_type])
})

test('a tab that stayed open overnight shows the new day', async () => {
  // Passing a time puts the page's clock under the test's control, which `setSystemTime` and
  // `runFor` need later.
  const app = await open('', founder, { time: new Date() })
  await app.see('订单ID')
  await app.tap('本月')
  await app.tap('工具')
  await app.at('pages/tools/main')
  await app.answer('GET /zevo/api/common/get_notice_info', { code: 1000, data: { content: '今晚系统升级' } })
  // The date moves on by 24 hours while another tab is open, so the change has to be noticed on
  // return.
  await app.page.clock.setSystemTime(Date.now() + 86_400_000)
  await app.tap('订单')
  await app.at(TAB)
  // Timers of the page stand still under a controlled clock until it is moved.
  await app.page.clock.runFor(1000)
  await expect.poll(() => {
    // First request against latest: the end of the range must have moved by exactly one day.
    const [first, last] = [app.requests(DOUYIN_TOTALS)[0], app.requests(DOUYIN_TOTALS).at(-1)].map(request => request!.body as { end_date: string })
    return Date.parse(last!.end_date) - Date.parse(first!.end_date)
  }).toBe(86_400_000)
  // The notice was changed in the meantime, so seeing it shows that more than the figures is
  // loaded anew.
  await app.page.getByText('今晚系统升级').waitFor()
})

/** The demo world has orders only until today. */
const todayAt = (time: string) => new Date(`${beijingDate()}T${time}+08:00`)

test('at midnight an open tab changes to the new day by itself', async () => {
  const app = await open('', founder, { time: todayAt('23:58:00') })
  // Totals send their dates in the body and orders in the query, so both are merged to check them
  // alike.
  const asked = (endpoint: typeof DOUYIN_TOTALS | typeof DOUYIN_ORDERS) => app.requests(endpoint).map(({ body, query }) => ({ ...query, ...body as object }))
  await app.see('3个账号异常，影响订单更新，点此更新授权')
  await app.page.locator('.err-account').getByRole('button', { name: '关闭' }).tap()
  await app.dontSee('3个账号异常，影响订单更新，点此更新授权')
  // 121 seconds after 23:58:00 it is 00:00:01, just past midnight.
  await app.clock.runFor(121_000)
  const days = [beijingDate(), addBeijingDays(beijingDate(), 1)]
  // Each endpoint must have been asked exactly twice: first for the old day, then for the new one.
  for (const endpoint of [DOUYIN_TOTALS, DOUYIN_ORDERS] as const)
    await expect.poll(() => asked(endpoint)).toEqual(days.map(day => expect.objectContaining({ start_date: day, end_date: day })))
  // Closing the notice counted for the old day; it stands again on the new one.
  await app.see('3个账号异常，影响订单更新，点此更新授权')
})

test('after hours on another page both the totals and the orders are new', async () => {
  const app = await open('', founder, { time: todayAt('09:00:00') })
  await app.see('订单ID')
  const asked = () => app.requests(DOUYIN_ORDERS).length
  // Leaves the tab, lets the given minutes pass and returns. The extra second lets timers run that
  // start on return.
  const visitTools = async (minutes: number) => {
    await app.tap('工具')
    await app.at('pages/tools/main')
    await app.clock.fastForward(minutes * 60_000)
    await app.tap('订单')
    await app.at(TAB)
    await app.clock.runFor(1000)
  }
  // After half a minute the list is kept; three hours later it is loaded again. Testing both sides
  // guards against a reload on each visit.
  await visitTools(0.5)
  expect(asked()).toBe(1)
  await visitTools(180)
  await expect.poll(asked).toBe(2)
})

test('accounts with an ended authorisation stay listed when the back end fails', async () => {
  const app = await open()
  await app.see('3个账号异常，影响订单更新，点此更新授权')
  // The page has loaded the accounts once; only the request behind the tap fails.
  await app.answer('GET /zevo/account/v2/account_exception', { code: 500, msg: '系统繁忙', data: null })
  await app.tap(/3个账号异常/)
  await app.page.waitForTimeout(500)
  await app.see('3个抖音号授权异常，请尽快处理')
  // A failed request must not be taken for an empty list, which would tell the user that the
  // accounts work again.
  await app.dontSee('所有账号授权已恢复正常')
  expect(await app.page.getByRole('button', { name: /更新授权/ }).filter({ hasText: '粉丝数' }).count()).toBe(3)
})

test('accounts with an ended authorisation don\'t wait for a slow notice', async () => {
  // The hold is set before the tab opens and released after the check. If the accounts waited for
  // the notice, `see` would time out.
  const app = await openPage('pages/mine/main', { as: founder, storage: quietOrders() })
  const notice = app.hold('GET /zevo/api/common/get_notice_info')
  await app.tap('订单')
  await app.see('3个账号异常，影响订单更新，点此更新授权')
  notice.release()
})

test('dozens of Kuaishou accounts with an ended authorisation are listed with their followers, ten at a time', async () => {
  const names = Array.from({ length: 12 }, (_, index) => `快手小店${index + 1}`)
  const app = await open()
  await app.answer('GET /api/kuaishou_account/v1/account/auth_expire', { code: 0, http: 200, data: { expire_num: 12, expire_list: names.map(nick_name => ({ nick_name, expires_in: 1_700_000_000 })) } })
  // Pages hold ten names: page 1 is `slice(0, 10)`, page 2 is `slice(10, 20)` with the last two.
  // The expired list has no followers, so these must be matched by nickname.
  await app.answer('POST /api/kuaishou_account/v1/account/list', (request) => {
    const { page } = request.body as { page: number }
    const list = names.slice(page * 10 - 10, page * 10).map((kuaishou_nickname, index) => ({ kuaishou_nickname, follower_count: 1200 + index }))
    return { code: 0, http: 200, data: { list, total: 12 } }
  })
  await app.tap('切换平台')
  await app.tap('快手达人')
  await app.tap(/12个账号异常/)
  await app.see('12个快手号授权异常，请尽快处理')
  // The index restarts on each page, so 1209 belongs to the tenth account alone.
  await app.see('粉丝数：1209')
  // Scrolling to the tenth account, the last of its page, brings the remaining two.
  await app.page.getByText('快手小店10').scrollIntoViewIfNeeded()
  await app.see('快手小店12')
})

test('tables show all figures until the user chooses columns, which then stay', async () => {
  const app = await openPage('pages/mine/main', { as: founder, storage: quietOrders() })
  let isBroken = true
  // A function is asked at each request, so flipping `isBroken` repairs the endpoint without a new
  // answer.
  await app.answer('GET /zevo/api/order_config/list', () => isBroken ? { status: 500 } : { code: 1000, data: { customer: {}, common: { is_show_filter: '1', data_show_style: 'list' } } })
  await app.tap('订单')
  await app.see('订单ID')
  await app.tap('筛选')
  await app.tap('商品')
  await app.tap('切换视图')
  const heads = app.page.getByRole('columnheader')
  // With no configuration to go by, the table shows its 15 columns instead of none.
  await expect.poll(() => heads.count()).toBe(15)

  isBroken = false
  // Leaving the tab and coming back asks for the configuration again, which now succeeds.
  await app.tap('工具')
  await app.at('pages/tools/main')
  await app.tap('订单')
  await expect.poll(() => app.requests('GET /zevo/api/order_config/list').length).toBe(2)
  await app.tap('字段')
  const sheet = app.page.getByRole('dialog')
  await expect.poll(() => sheet.getByRole('checkbox', { checked: true }).count()).toBe(14)
  // The first two stay chosen. The chips are collected before the loop, so tapping doesn't shift
  // the selection.
  for (const chip of (await sheet.getByRole('checkbox').all()).slice(2))
    await chip.tap()
  await sheet.getByRole('button', { name: '确认' }).tap()
  // Three heads are the leading column plus the two fields that were kept.
  await expect.poll(() => heads.count()).toBe(3)
  // The column that only the accounts' table has stays, as it couldn't be deselected.
  await app.page.getByRole('tab', { name: '账号' }).tap()
  await heads.getByText('客单价').waitFor()
  await expect.poll(() => heads.count()).toBe(4)
  // The saved fields include `average_order_price`, which the sheet didn't offer under goods;
  // otherwise the accounts' table would lose it.
  expect(app.requests('POST /zevo/api/order_config/update').at(-1)!.body).toMatchObject({ show_fields: 'order_sales,order_cnt,average_order_price' })
})

test('two products can be upgraded at the same time; a refused upgrade leaves the sheet open', async () => {
  const REPLACE = 'POST /api/store/v1/store/replace'
  const app = await open()
  await app.answer('GET /api/store/v1/task/get', { code: 0, http: 200, data: { status: 1 } })
  await app.tap('近30天')
  await app.see('订单ID')
  // This account's authorisation ended yesterday. Late in the evening, its last orders are among the first rows.
  const cards = app.page.locator('.order-card').filter({ has: app.page.getByRole('button', { name: /↑/ }), hasNotText: '夜航好物' })
  const hints = cards.getByRole('button', { name: /↑/ })
  const sheet = app.page.getByRole('dialog', { name: '可升佣详情' })
  // The confirmation opens above the sheet, so the last dialog is the one to answer. The pattern
  // accepts both 确认 and 确定.
  const upgradeAll = async () => {
    await sheet.getByRole('button', { name: '一键升佣' }).tap()
    await app.page.getByRole('dialog').last().getByRole('button', { name: /确[认定]/ }).tap()
  }
  let isRefused = true
  await app.answer(REPLACE, () => isRefused ? { code: 500, http: 200, message: '系统繁忙' } : { code: 0, http: 200, data: { task_id: '77' } })
  await hints.first().tap()
  await upgradeAll()
  await app.see('系统繁忙')
  isRefused = false
  // Works without opening the sheet again, which proves that the refusal left it open. The two
  // requests counted below are the refused and the accepted one.
  await upgradeAll()
  await sheet.waitFor({ state: 'hidden' })
  await expect.poll(() => app.requests(REPLACE).length).toBe(2)
  // Users who upgrade by hand are offered automatic upgrades.
  await app.tap('暂不开启')

  // Titles are read in the order of the cards, so a position here can be used for `hints`,
  // provided that each of these cards has one such button.
  const products = await cards.locator('.order-card-title').allTextContents()
  const all = (name: string) => sheet.getByRole('button', { name, exact: true }).last()
  await hints.first().tap()
  await all('升佣中').waitFor()
  await sheet.getByRole('button', { name: '关闭' }).tap()
  // Takes the first card whose product differs from the upgraded one. Another order of the same
  // product would show the running upgrade too.
  await hints.nth(products.findIndex(product => product !== products[0])).tap()
  await all('一键升佣').waitFor()
  expect(await all('一键升佣').isEnabled()).toBe(true)
  await sheet.getByRole('button', { name: '关闭' }).tap()

  // The end of an upgrade doesn't prevent the question about another product.
  await app.tap('商品')
  // The question about the second product is kept waiting while the first upgrade ends and its
  // result appears. After the release it must still open.
  const { release } = await app.hold('POST /api/store/v1/store/get_replace_product_detail')
  await app.tap(/去升级/)
  await app.answer('GET /api/store/v1/task/get', { code: 0, http: 200, data: { status: 2, operation: 3, succeed_count: 1 } })
  await app.see('操作结果明细')
  release()
  await app.see(/确认升级/)
})
