/*
 * Checks the details of orders for an account, a product or a user on several platforms, from the
 * link that opens the page to its figures, chart, rows and sections. The days in the links are
 * counted back from today, so the tests don't depend on a fixed date. Small helpers read figures
 * and rows from the page in front, and the recorded requests show which days were asked for. Where
 * an answer must be in place before the first request, the test starts on another page and then
 * changes the hash.
 */
import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { goods } from '../../../../sandbox/world/goods'
import { founder, staffWithoutCommission } from '../../../../sandbox/world/people'
import { dateOf, DAY } from '../../../../sandbox/world/time'

const PAGE = 'subpackages/packageForAsyncForDIZE/order-detail/main'
const DOUYIN_TOTALS = 'GET /zevo/api/v1/order_detail/get_order_total'
const day = (ago: number) => dateOf(Date.now() - ago * DAY)
/**
 * Seven whole days that end yesterday; today is not part of them.
 */
const lastWeek = { start_date: day(7), end_date: day(1), rangeType: '7d' }

/**
 * The values go into the link unencoded, so they must not contain characters such as & or %.
 */
const open = (query: object, as: { id: number } = founder) =>
  openPage(`${PAGE}?${Object.entries(query).map(([name, value]) => `${name}=${value}`).join('&')}`, { as })
type App = Awaited<ReturnType<typeof open>>

const douyinAccount = { platform_id: 8, detail_type: 'account', account_id: 70001, ...lastWeek }
/**
 * Pages below the current one stay in the document but are inert. Without this filter, a locator
 * could match the same figure on two pages.
 */
const front = (app: App) => app.page.locator('.page:not([inert])')
/** 0 until the figure has loaded. */
const figure = async (app: App, name: string) =>
  Number((await front(app).getByRole('button', { name: new RegExp(`^${name}`) }).locator('strong').first().textContent())!.replace(/[￥,]/g, ''))
/**
 * The header row has no cells of the role cell, so it is not counted.
 */
const rows = (app: App) => front(app).getByRole('row').filter({ has: app.page.getByRole('cell') })
/**
 * Takes the second column as the sales, whichever kind of row the table shows.
 */
const sales = async (app: App, row = 0) => Number((await rows(app).nth(row).getByRole('cell').nth(1).textContent())!.replace(/,/g, ''))

test.each([
  ['抖音', '', '全部单数'],
  ['快手', '?app_platform_id=1', '全部单数'],
  ['淘宝', '?app_platform_id=9', '全部单数'],
  ['视频号', '?app_platform_id=10', '全部订单数'],
])('%s: a product of the orders tab leads to the same figures', async (_name, query, count) => {
  const app = await openPage(`pages/index/main${query}`, { as: founder, storage: quietOrders() })
  await app.see('订单ID')
  await app.tap('近7天')
  await app.tap('商品')
  const card = app.page.locator('.rank-card').first()
  await card.locator('dd').first().waitFor()
  const [sold = '', orders = ''] = await card.locator('dd').allTextContents()
  await card.getByRole('button').first().tap()
  await app.see('出单商品详情')
  // The card's first two values, read before the tap, must return as the sales and the count of
  // the details. 视频号 names its count differently, hence the third column of the cases.
  await expect.poll(() => figure(app, '全部销售额')).toBe(Number(sold.replace(/[￥,]/g, '')))
  expect(await figure(app, count)).toBe(Number(orders))
  // The sales of its accounts add up to the total.
  await app.tap(/^出单(账号|推广位)$/)
  // The rows load after the tap, so the sum is taken again until it fits. Comparing to two
  // decimals allows for the rounding errors of adding fractions.
  await expect.poll(async () => {
    let sum = 0
    for (let row = 0; row < await rows(app).count(); row++)
      sum += await sales(app, row)
    return sum
  }).toBeCloseTo(await figure(app, '全部销售额'), 2)
})

test('an account leads to its products in the same days, and back', async () => {
  const app = await open(douyinAccount)
  await app.tap('近30天')
  await app.tap('出单商品')
  await rows(app).first().getByRole('button').waitFor()
  await rows(app).first().getByRole('button').tap()
  await app.see('出单商品详情')
  // Taken from the latest request, which belongs to the product's page. It must ask for the 30
  // days chosen on the account's page, not for the 7 in the first link.
  const { query } = app.requests(DOUYIN_TOTALS).at(-1)!
  await expect.poll(() => app.page.url()).toContain(`start_date=${day(30)}&end_date=${day(1)}&rangeType=30d`)
  expect(query).toMatchObject({ start_date: day(30), end_date: day(1) })
  await app.tap('返回')
  await app.see('出单账号详情')
})

test('hours are sorted without a new request, and follow the chart\'s steps', async () => {
  const TREND = 'GET /zevo/api/v1/order_detail/get_trend_list'
  const app = await open({ ...douyinAccount, start_date: day(1), end_date: day(1), rangeType: 'yesterday' })
  // A single day gives one row per hour. With steps of 3 hours, the same day gives 24 / 3 = 8 rows
  // further down.
  await expect.poll(() => rows(app).count()).toBe(24)
  // Counted before sorting, so that the check below shows that the rows are sorted from what is
  // already loaded.
  const asked = app.requests(TREND).length
  await front(app).getByRole('columnheader', { name: '全部销售额' }).getByRole('button').tap()
  const first = await sales(app)
  expect(first).toBeGreaterThan(0)
  expect(first).toBeGreaterThanOrEqual(await sales(app, 1))
  expect(app.requests(TREND).length).toBe(asked)

  await app.tap('1小时')
  await app.page.getByRole('dialog').getByText('3小时').tap()
  await app.tap('确定')
  await expect.poll(() => rows(app).count()).toBe(8)
})

test('the whole history has neither a trend nor hours nor a comparison', async () => {
  const app = await open(douyinAccount)
  await app.see('时段明细')
  await app.page.getByRole('tab', { name: '全部', exact: true }).tap()
  await app.dontSee('时段明细')
  await app.dontSee('趋势图表')
  // The comparisons are the small texts in the overview, so none may be left once there is no
  // range before to compare with.
  await expect.poll(() => front(app).getByRole('region', { name: '数据概览' }).locator('small').count()).toBe(0)
  await rows(app).first().getByRole('button').waitFor()
})

test('the header leads to a section without covering its beginning', async () => {
  const app = await open(douyinAccount)
  await rows(app).first().waitFor()
  await app.page.mouse.move(180, 400)
  await app.page.mouse.wheel(0, 300)
  await app.tap('成交')
  const header = front(app).locator('.common-custom-nav-head')
  // The distance between the section's top and the lower edge of the header, provided the header
  // sits at the top of the window. Clearly below zero, the header would cover the section; up to
  // 16 pixels either way are accepted.
  const gap = async () => (await front(app).getByRole('region', { name: '成交构成' }).boundingBox())!.y - (await header.boundingBox())!.height
  await expect.poll(async () => Math.abs(await gap()) < 16).toBe(true)
  await expect.poll(() => front(app).getByRole('tab', { name: '成交' }).getAttribute('aria-selected')).toBe('true')
})

// The days in the link decide, not the name it gives them: yesterday's date called today selects
// 昨天, and six days called 7d select nothing. Seven days up to yesterday are 近7天, unless the link
// says that they were chosen as a natural week.
test.each([
  ['their name', { start_date: day(7), end_date: day(1), rangeType: '' }, '近7天'],
  ['themselves, whatever an old link calls them', { start_date: day(1), end_date: day(1), rangeType: 'today' }, '昨天'],
  ['the natural week that they were chosen as', { start_date: day(7), end_date: day(1), rangeType: 'quick_week' }, '自然周'],
  ['nothing where there is no name for them', { start_date: day(9), end_date: day(4), rangeType: '7d' }, undefined],
])('a link\'s days go by %s', async (_what, days, chip) => {
  const app = await open({ ...douyinAccount, ...days })
  await expect.poll(() => app.requests(DOUYIN_TOTALS)[0]?.query.start_date).toBe(days.start_date)
  // The sections in the header are tabs, too, so the list of dates is found by one of its labels.
  const dates = front(app).getByRole('tablist').filter({ hasText: '近30天' })
  expect(await dates.getByRole('tab', { selected: true }).allTextContents().then(texts => texts.map(text => text.trim()))).toEqual(chip ? [chip] : [])
})

test('a late answer about other days changes nothing', async () => {
  const app = await open(douyinAccount)
  await expect.poll(() => figure(app, '全部销售额')).toBeGreaterThan(0)
  const week = await figure(app, '全部销售额')
  // The answer for 30 days is held back until the page has asked for 7 days again. If it were
  // accepted on arrival, it would replace the figure of the week that is now selected.
  const late = await app.hold(DOUYIN_TOTALS)
  await app.tap('近30天')
  await expect.poll(() => app.requests(DOUYIN_TOTALS).at(-1)!.query.start_date).toBe(day(30))
  await app.tap('近7天')
  await expect.poll(() => app.requests(DOUYIN_TOTALS).at(-1)!.query.start_date).toBe(day(7))
  late.release()
  // The figure is compared only when nothing is loading any more; otherwise the check could pass
  // before the late answer had any effect.
  await expect.poll(() => front(app).locator('[aria-busy="true"]').count()).toBe(0)
  expect(await figure(app, '全部销售额')).toBe(week)
})

test('only the part that failed says so, and can be tried again', async () => {
  const app = await open({ platform_id: 1, detail_type: 'account', account_id: 70014, ...lastWeek })
  await expect.poll(() => figure(app, '全部销售额')).toBeGreaterThan(0)
  let isDown = true
  const TOTALS = 'POST /api/kuaishou_order/v1/order_detail/get_overview'
  // The function is asked at each request, so the retry below succeeds as soon as isDown is false.
  await app.answer(TOTALS, () => isDown ? 'fail' : { code: 0, http: 200, data: { order_sales: { value: '1234.50' } } })
  await app.tap('昨天')
  const card = front(app).getByRole('region', { name: '数据概览' })
  await card.getByText('加载失败').waitFor()
  isDown = false
  // Looks inside the overview's card only, so the retry has to belong to the part that failed.
  await card.getByRole('button', { name: '重试' }).tap()
  await card.getByText('￥1234.50').waitFor()
})

test('users who may not see commissions see none here either', async () => {
  const app = await open({ platform_id: 8, detail_type: 'user', user_id: staffWithoutCommission.id, ...lastWeek }, staffWithoutCommission)
  // Waits for content first. The count at the end is taken at once and would also be 0 on an empty
  // page.
  await expect.poll(() => figure(app, '全部销售额')).toBeGreaterThan(0)
  await app.see('出单商品')
  expect(await front(app).getByText('佣').count()).toBe(0)
})

// Later keys replace those of the account, so each case spoils one part of a link that otherwise
// works. The two cases with wrong dates cover a text that is no date and a start after the end.
test.each([
  ['nobody', { ...douyinAccount, account_id: '' }, '链接不完整'],
  ['no kind', { ...douyinAccount, detail_type: 'planet' }, '链接不完整'],
  ['another platform', { ...douyinAccount, platform_id: 11 }, '暂不支持'],
  ['no day', { ...douyinAccount, start_date: '2026-02-31x' }, '日期有误'],
  ['days the wrong way round', { ...douyinAccount, start_date: day(1), end_date: day(7) }, '日期有误'],
])('a link to %s says what is wrong and leads on', async (_what, query, says) => {
  const app = await open(query)
  await app.see(says)
  // A broken link must be recognised before anything is requested.
  expect(app.requests(DOUYIN_TOTALS)).toEqual([])
  await app.tap('查看我的订单')
  await app.at('pages/index/main')
})

test('figures that are empty, missing or sent as texts don\'t hide the others', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  // Mixes the forms a figure can arrive in: an object with a text that has a thousands separator,
  // a plain number, an empty text and null. The last two must read as 0.
  await app.answer(DOUYIN_TOTALS, { code: 1000, data: { order_sales: { value: '1,234.50', label: '全部销售额' }, order_cnt: 7, refund_order_cnt: '', refund_ratio: null } })
  await app.answer('GET /zevo/api/v1/order_detail/get_media_sales_ratio', { code: 1000, data: { total: 12345.6, list: [{ title: '直播', order_sales: '12345.6', ratio: '100%' }] } })
  await app.page.evaluate(query => location.assign(`#/${query}`), `${PAGE}?${new URLSearchParams(douyinAccount as never).toString()}`)
  // Has to come first: the helper also gives 0 while a figure is loading, so the zeros below mean
  // something only after the sales have arrived.
  await expect.poll(() => figure(app, '全部销售额')).toBe(1234.5)
  expect([await figure(app, '全部单数'), await figure(app, '退款单数'), await figure(app, '退单率')]).toEqual([7, 0, 0])
  await app.see('12,345.60')
})

// Both platforms are sent the same label, 到账佣金. 视频号 shows it as sent, whereas 快手 keeps the app's
// own name, 结算佣金.
test.each([
  ['视频号 calls its figures', 10, 'POST /api/weixin_talent_saas/v1/order/get_detail_overview', '到账佣金'],
  ['the app calls those of 快手', 1, 'POST /api/kuaishou_order/v1/order_detail/get_overview', '结算佣金'],
] as const)('figures are named as %s', async (_what, platform_id, totals, name) => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer(totals, { code: 0, http: 200, data: { settlement_commission: { value: '88.50', label: '到账佣金' } } })
  await app.page.evaluate(query => location.assign(`#/${query}`), `${PAGE}?${new URLSearchParams({ ...lastWeek, platform_id: String(platform_id), detail_type: 'user', user_id: '5' }).toString()}`)
  // The helper fails as long as no button has that name. Turning the failure into 0 lets the poll
  // go on.
  await expect.poll(() => figure(app, name).catch(() => 0)).toBe(88.5)
})

test('on Taobao orders without an operator have details, too', async () => {
  const SUMMARY = 'POST /api/taobao_talent_saas/v1/order/summary'
  const app = await openPage('pages/mine/main', { as: founder, storage: quietOrders() })
  const list = [{ operator_info: { owner_id: 0 }, order_sales: 12_300 }, { operator_info: { owner_id: 5, owner_name: '阿布' }, order_sales: 100 }]
  await app.answer('POST /api/taobao_talent_saas/v1/order/ranking_list', { code: 0, http: 200, data: { list, total: 2, has_more: false } })
  await app.page.evaluate(() => location.assign('#/pages/index/main?app_platform_id=9'))
  await app.tap('员工')
  await app.tap(/无运营人/)
  await app.see('出单员工详情')
  // An owner id of 0 means that nobody is assigned. It must become the filter for unassigned
  // orders with an empty list of ids, not a search for owner 0.
  await expect.poll(() => app.requests(SUMMARY).at(-1)?.body).toMatchObject({ filter: { owner_filter: 'unassigned', owner_ids: [] } })
})

test('a product that was upgraded here is no longer offered the upgrade', async () => {
  // Picks a product whose best rate is above its present one, as the upgrade is offered for such a
  // product.
  const app = await open({ platform_id: 8, detail_type: 'goods', goods_id: goods.find(({ rate, bestRate }) => bestRate > rate)!.id, ...lastWeek })
  await app.tap(/^一键升级商品/)
  await app.tap('一键升级')
  // Set only after the upgrade has been offered. From now on the back end knows no replacement, so
  // the offer has to be gone after the confirmation.
  await app.answer('POST /api/store/v1/store/get_replace_product', { code: 0, http: 200, data: {} })
  await app.page.getByRole('dialog').last().getByRole('button', { name: /确[认定]/ }).tap()
  await expect.poll(() => app.page.getByText('升级商品').count()).toBe(0)
})
