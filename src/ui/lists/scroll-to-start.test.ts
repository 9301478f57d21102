/*
 * Drives whole pages in a browser and checks where lists stand on the screen while their rows are
 * replaced. Positions come from `getBoundingClientRect`, in px from the window's top, and are
 * compared before and after a change. The first two tests change a list on a scrolled page, the
 * third comes back to a list that has grown at its top, and the last opens a sheet whose first
 * request fails. Stubbed answers are set before the tap that triggers their request.
 */
import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

test.each([
  { page: 'the orders tab', route: 'pages/index/main', choose: '商品' },
  { page: 'the showcase', route: 'subpackages/packageForWorkBox/shopwindow-increase/main', choose: '可升级' },
  { page: 'takeaway', route: 'subpackages/packageForMeituan/home/main', before: '活动专区', choose: '选品广场' },
])('on a slow network, a new list of $page starts at its top and stays there', async ({ route, before, choose }) => {
  const app = await openPage(route, { as: founder, slow: true, storage: quietOrders() })
  const body = app.page.locator('.page:visible .page-body').last()
  const list = body.locator('.paged-list:visible').last()
  await list.locator('.row-chunk').first().waitFor()
  if (before)
    await app.tap(before)
  // The old rows must be there first, because a page that is still short can't be scrolled as far
  // as 900.
  await app.page.waitForLoadState('networkidle')
  await body.evaluate((element) => { element.scrollTop = 900 })
  await app.page.getByText(choose, { exact: true }).or(app.page.getByRole('tab', { name: choose })).filter({ visible: true }).first().tap()
  const start = () => list.evaluate(element => element.getBoundingClientRect().top)
  await expect.poll(start).toBeGreaterThan(100)
  await list.locator('.row-chunk').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  // Checked once more when the network is quiet, as rows that arrive late could still move the
  // list away from its start.
  expect(await start()).toBeGreaterThan(100)
  expect(await start()).toBeLessThan(500)
})

test('a short table stays below the filters when the view, the order or the tab changes', async () => {
  const app = await openPage('pages/index/main?app_platform_id=9', { as: founder, storage: quietOrders() })
  await app.tap('近30天')
  await app.tap('筛选')
  await app.tap('推广位')
  await app.page.getByText('联盟账号').first().waitFor()
  await app.page.evaluate(() => { document.querySelector('.page-body')!.scrollTop = 700 })
  const filters = app.page.locator('.order-filters')
  const topOf = (place: typeof filters) => place.evaluate(element => Math.round(element.getBoundingClientRect().top))
  // The place of the filters while the page is scrolled. Each change must leave them exactly
  // there, with the list's start below them and not scrolled behind them.
  const pinned = await topOf(filters)
  const column = app.page.getByRole('columnheader', { name: '全部单数' }).getByRole('button')
  // The changes build on each other: the page isn't scrolled again between them, so a shift caused
  // by one would also show in the next.
  for (const change of [filters.getByRole('button', { name: '切换视图' }), column, filters.getByRole('tab', { name: '店铺' })]) {
    await change.tap()
    await app.page.waitForTimeout(200)
    await app.page.getByRole('table').getByRole('button').last().waitFor()
    expect(await topOf(filters)).toBe(pinned)
    expect(await topOf(app.page.locator('.order-home .paged-list'))).toBeGreaterThan(pinned)
  }
})

const ORDERS = 'GET /zevo/api/v1/data_overview/jx_order_statistics_list'
const NOTHING = { code: 1000, data: { total: 0, list: [] } }
/** Orders with descending numbers; `news` of them are new. */
const ordersOf = (page: number, news: number) => ({ code: 1000, data: {
  total: 900,
  list: Array.from({ length: 20 }, (_, place) => ({ order_id: `no${900 + news - (page - 1) * 20 - place}`, product_title: '坚果礼盒' })),
} })

// With 3 new orders, page 1 runs from no903 to no884, so 882 is the second row of page 2. With 25,
// page 1 ends at no906 and page 2 at no886, so 893 is on page 2 and 882 only on page 3. The total
// stays 900 throughout, so only the order numbers tell that rows are new.
test.each([
  { news: 3, order: 882 },
  { news: 25, order: 882 },
  // It is on the first page, and comes again on the last one that is loaded.
  { news: 25, order: 893 },
  // It comes again as the last one of the first page.
  { news: 3, order: 884 },
  // It comes again right below a page of new orders that was never in sight.
  { news: 30, order: 888 },
])('a user who comes back to order $order finds it in the same place, with $news new ones above', async ({ news, order }) => {
  let fresh = 0
  const app = await openPage('pages/index/main', { as: founder, storage: quietOrders() })
  // `fresh` is read at each request, so raising it later puts new orders on top of the same pages.
  // Questions about a single day get an empty list.
  await app.answer(ORDERS, ({ query }) => query.start_date === query.end_date ? NOTHING : ordersOf(Number(query.page), fresh))
  await app.tap('近30天')
  await app.see('no900')
  const row = app.page.locator('.row-chunk > *', { hasText: `no${order}` })
  const place = () => row.evaluate(element => Math.round(element.getBoundingClientRect().top))
  // Moves the row to 300 px below the window's top: if it stands at 1000, the body scrolls 700
  // further.
  await row.evaluate((element) => { document.querySelector('.page-body')!.scrollTop += element.getBoundingClientRect().top - 300 })
  await app.page.waitForTimeout(300)
  const before = await place()
  fresh = news
  await app.page.evaluate(() => {
    // For the page, two minutes pass, so that its rows count as old. The clock has to jump before
    // the events, because their listeners run within `dispatchEvent`.
    const now = Date.now()
    Date.now = () => now + 120_000
    for (const hidden of [true, false]) {
      Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })
  // The newest order belongs above the user's place, so it only has to be in the document, not in
  // sight.
  await app.page.getByText(`no${900 + news}`).first().waitFor({ state: 'attached' })
  expect(await place()).toBe(before)
})

test('on a high phone, a sheet loads more accounts than the first page; after a failure it waits for the button', async () => {
  const ACCOUNTS = 'GET /zevo/v3/site_info/get_site_list'
  const app = await openPage('subpackages/packageForZevo/my-order/main', { as: founder, width: 360 })
  await app.page.setViewportSize({ width: 360, height: 804 })
  await app.answer(ACCOUNTS, 'fail')
  const chip = app.page.locator('button:not([role=tab])', { hasText: /^账号$/ })
  await chip.tap()
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  // Nothing here scrolls the sheet, so after the one tap on the retry button the further rows must
  // come by themselves.
  await expect.poll(() => app.page.locator('.account-row').count()).toBe(13)
})
