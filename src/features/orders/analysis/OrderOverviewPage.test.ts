/*
 * Drives the order overview and its analysis page through a browser, for several users and
 * platforms, and checks the screen against the requests that the page sent. Tests that need a
 * special back end replace its answers first and then tap or reload, so that the page asks again.
 * Since loading is asynchronous, most figures are polled, and a check that something is absent
 * comes after a sign that loading is over.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer, staffWithoutCommission } from '../../../../sandbox/world/people'
import { dateOf, DAY } from '../../../../sandbox/world/time'

const OVERVIEW = 'subpackages/packageForAsyncForDIZE/order-overview/index'
const ANALYSIS = 'subpackages/packageForAsyncForDIZE/order-30d-overview/index'
const GOODS = 'POST /zevo/api/v1/dataOverview/order_goods_list'
const TREND = 'POST /zevo/api/v4/dataOverview/totail_trend_list'

type App = Awaited<ReturnType<typeof openPage>>
/**
 * Takes the first button with that name and strips the currency sign and the commas, so
 * "￥1,234.50" becomes 1234.5.
 */
const figure = async (app: App, name: string) =>
  Number((await app.page.getByRole('button', { name }).first().locator('strong').textContent())!.replace(/[￥,]/g, ''))
/**
 * Counts back from now: `day(1)` is yesterday.
 */
const day = (ago: number) => dateOf(Date.now() - ago * DAY)

/** The back end stores the user's platform. */
async function openOn(platform: number) {
  // The page has to be open before the platform can be set, because the request below runs inside
  // it and takes the login token from its local storage.
  const app = await openPage(OVERVIEW, { as: founder })
  await app.see('数据概览')
  await app.page.evaluate(platform => fetch('/zevo/api/v1/set_default_platform', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `bearer ${(JSON.parse(localStorage['UserLoginTools-Token'] as string) as { accessToken: string }).accessToken}` },
    body: JSON.stringify({ platform }),
  }).then(() => {}), platform)
  // The open page started with the earlier platform. The reload makes it start again with the
  // stored one.
  await app.page.reload()
  return app
}

test('the ring adds up to the total, and the trend follows the chosen figure', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  await app.see(/(橱窗|直播|短视频):/)
  const sales = await figure(app, '全部销售额')
  await app.tap('近7天')
  // A figure that can't be read yet counts as the old sales, which keeps the poll waiting instead
  // of failing the test.
  await expect.poll(() => figure(app, '全部销售额').catch(() => sales)).toBeGreaterThan(sales)
  await app.see(/(橱窗|直播|短视频):/)
  const shares = await app.page.getByText(/\([\d,.]+元\)/).allTextContents()
  const sum = shares.reduce((sum, share) => sum + Number(/\(([\d,.]+)元/.exec(share)![1]!.replace(/,/g, '')), 0)
  expect(sum).toBeCloseTo(await figure(app, '全部销售额'), 0)

  const before = app.requests(TREND).length
  await app.tap(/^全部单数/)
  // The count is compared with the one taken just before the tap, so a choice that sends no
  // request, or more than one, doesn't go unnoticed.
  await expect.poll(() => app.requests(TREND).length).toBe(before + 1)
  await expect.poll(() => app.requests(TREND).at(-1)!.url).toContain('order_cnt')
})

test('only the card that failed says so, and can be loaded again', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  await app.see(/(橱窗|直播|短视频):/)
  await app.answer(GOODS, { status: 500 })
  await app.tap('昨天')
  await app.see('重试')
  await app.see('全部销售额')
  // The retry must meet the usual answers again. With the 500 still in place, the card would keep
  // its error.
  await app.answerAsUsual()
  await app.tap('重试')
  await app.dontSee('重试')
})

test('days that are missing in the answer are shown as days without orders', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  await app.see(/(橱窗|直播|短视频):/)
  // The answers are empty but successful: the code is 1000 and only `data` is null. They have to
  // be in place before the tap on 昨天, which asks for new days.
  for (const endpoint of ['POST /zevo/api/v4/data_overview/total', TREND, GOODS, 'POST /zevo/api/v1/dataOverview/*'])
    await app.answer(endpoint, { code: 1000, data: null })
  await app.tap('昨天')
  await app.dontSee(/(橱窗|直播|短视频):/)
  // Nothing may be loading any more at this point. Before that, the missing error text would prove
  // nothing.
  await expect.poll(() => app.page.locator('[aria-busy="true"]').count()).toBe(0)
  await app.dontSee('加载失败')
  await app.see('暂无数据')
})

test.each([['7d', 'near7d', '近7天'], ['30d', 'near30d', '近30天']])('the analysis of %s names its days', async (rangeType, asked, title) => {
  const app = await openPage(`${ANALYSIS}?rangeType=${rangeType}`, { as: founder })
  await app.see(`${title}带货业绩分析`)
  await app.see('带货业绩总结')
  await expect.poll(() => app.requests('GET /zevo/api/v1/jingxuan/order_data_analysis').map(({ query }) => query.data_range)).toEqual([asked])
})

// Each row holds the platform's id, a text that shows its overview is open, a figure to look for,
// and the endpoint of its totals, whose last request reveals the days asked for.
test.each([
  [1, '快手达人', '失效订单数', 'POST /api/kuaishou_order/v1/order_overview/get_total'],
  [10, '视频号达人', '失效销售额', 'POST /api/weixin_talent_saas/v1/order/get_overview'],
])('platform %i has figures of its own, and what its accounts sold adds up to them', async (platform, name, own, totals) => {
  const app = await openOn(platform)
  await app.see(name)
  await app.tap('昨天')
  await app.see(own)
  await app.tap('出单账号')
  const rows = app.page.getByRole('row').filter({ has: app.page.getByRole('cell') })
  // The totals and the rows load independently.
  await expect.poll(async () => {
    // Without rows the sum would be 0, which looks like a real result. NaN is never close to 0, so
    // the poll goes on until the rows are there.
    const sales = await rows.getByRole('cell').nth(1).count() ? await rows.evaluateAll(found => found.map(row => Number(row.children[1]!.textContent))) : [Number.NaN]
    // The poll compares a difference with 0. One digit in `toBeCloseTo` means that it must stay
    // below 0.05.
    return sales.reduce((sum, sold) => sum + sold, 0) - await figure(app, '全部销售额')
  }).toBeCloseTo(0, 1)
  const { time } = app.requests(totals).at(-1)!.body as { time: [number, number] }
  // Platform 1 is asked in seconds and platform 10 in milliseconds, so only the former is
  // multiplied by 1000 before it is read as a date.
  expect(dateOf(time[0] * (platform === 1 ? 1000 : 1))).toBe(day(1))
})

test('an account leads to its details in the same days', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  await app.tap('近7天')
  await app.tap('出单账号')
  await app.page.getByRole('cell').getByRole('button').first().tap()
  await app.see('出单账号详情')
  // The last 7 days end yesterday: they run from `day(7)` to `day(1)`, without today.
  expect(app.page.url()).toContain(`start_date=${day(7)}&end_date=${day(1)}`)
})

test('accounts without a picture show the first letter of their name, whatever character it is', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  // The flower takes two UTF-16 units, so cutting the name after one unit would leave half a
  // character. The second account checks an ordinary name.
  await app.answer('POST /zevo/api/v1/dataOverview/order_account_list', { code: 1000, data: { data: [{ account_id: 7, nick_name: '🌸花店' }, { account_id: 8, nick_name: '山野' }] } })
  await app.page.reload()
  await app.tap('出单账号')
  // The picture is an SVG inside the image's address. Once decoded, the letter stands right before
  // the closing text tag.
  const letters = () => app.page.getByRole('cell').locator('img').evaluateAll(pictures => pictures.map(picture => />([^<]+)<\/text>/.exec(decodeURIComponent((picture as HTMLImageElement).src))?.[1]))
  await expect.poll(letters).toEqual(['🌸', '山'])
})

test('a late answer about other days changes nothing', async () => {
  const TOTALS = 'POST /zevo/api/v4/data_overview/total'
  const app = await openPage(OVERVIEW, { as: founder })
  await app.tap('近7天')
  await expect.poll(() => figure(app, '全部单数')).toBeGreaterThan(60)
  const week = await figure(app, '全部单数')
  // From here on the totals are held back, so the request for 90 days is still open when the user
  // returns to 7 days.
  const late = await app.hold(TOTALS)
  await app.tap('近90天')
  await expect.poll(() => (app.requests(TOTALS).at(-1)!.body as { start_date: string }).start_date).toBe(day(90))
  await app.tap('近7天')
  await expect.poll(() => (app.requests(TOTALS).at(-1)!.body as { start_date: string }).start_date).toBe(day(7))
  // Let go only after the request for 7 days was sent, when the 90 days are no longer the chosen
  // ones.
  late.release()
  await expect.poll(() => app.page.locator('[aria-busy="true"]').count()).toBe(0)
  expect(await figure(app, '全部单数')).toBe(week)
})

test('large amounts aren\'t cut off, even with larger text on a narrow phone', async () => {
  const app = await openPage(OVERVIEW, { as: founder, width: 320 })
  const totals = { order_sales: '142905.60', order_cnt: '150500', commission: '242188.86', valid_order_sales: '1330330.10', valid_order_cnt: '1405', valid_commission: '22777.46' }
  // Each total is sent as an object with a `value`, so `order_cnt` becomes `{ value: '150500' }`.
  await app.answer('POST /zevo/api/v4/data_overview/total', { code: 1000, data: Object.fromEntries(Object.entries(totals).map(([key, value]) => [key, { value }])) })
  await app.tap('近30天')
  // The figures must be on the page before they are measured: without any, `Math.max` returns
  // -Infinity and the check would pass.
  await app.see('1330330.10')
  const most = () => app.page.locator('.figure-page').first().evaluate((page) => {
    const { right } = page.getBoundingClientRect()
    // How far the widest figure sticks out beyond the right edge of the page. A positive number
    // means that it is cut off.
    return Math.max(...[...page.querySelectorAll('strong')].map(figure => figure.getBoundingClientRect().right - right))
  })
  await expect.poll(most).toBeLessThanOrEqual(0)
  await app.page.addStyleTag({ content: '#app { -webkit-text-size-adjust: 130% !important }' })
  await expect.poll(most).toBeLessThanOrEqual(0)
})

test('a natural week is picked by any of its days', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  await app.tap('自然周')
  await app.page.locator('.calendar-day:enabled').nth(10).tap()
  await app.tap('确定')
  await expect.poll(() => app.page.getByRole('tab', { name: '自然周' }).getAttribute('aria-selected')).toBe('true')
  await expect.poll(() => {
    const { start_date, end_date } = app.requests('POST /zevo/api/v4/data_overview/total').at(-1)!.body as Record<string, string>
    // Texts that hold only a date are parsed as midnight UTC, hence `getUTCDay`. A week from
    // Monday to Sunday gives 1 and a distance of 6 days.
    return [new Date(start_date!).getUTCDay(), (Date.parse(end_date!) - Date.parse(start_date!)) / DAY]
  }).toEqual([1, 6])
})

test('users who may not see commissions find neither commissions nor their explanations', async () => {
  const app = await openPage(OVERVIEW, { as: staffWithoutCommission })
  await app.see('全部销售额')
  await app.see(/退款率/)
  await app.tap('数据说明')
  await app.see('所有状态订单的订单总数')
  // `count` doesn't wait, so the figures and an explanation must have appeared before it.
  expect(await app.page.getByText(/^(全部|有效)(净佣金|佣金|技术服务费)$/).count()).toBe(0)
})

test('an analysis without orders says so', async () => {
  const app = await openPage(ANALYSIS, { as: newcomer })
  await app.see('近30天暂无订单，出单后再来看分析')
})
