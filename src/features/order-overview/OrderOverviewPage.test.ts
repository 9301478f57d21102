/*
 * Opens the order overview and its analysis page as `founder` and compares what they show with
 * itself and with the recorded requests. Figures are read through `figure`, and the overview tests
 * wait for the first ring before they change the days.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

const OVERVIEW = 'subpackages/packageForAsyncForDIZE/order-overview/index'
const ANALYSIS = 'subpackages/packageForAsyncForDIZE/order-30d-overview/index'
const GOODS = 'POST /zevo/api/v1/dataOverview/order_goods_list'
const TREND = 'POST /zevo/api/v4/dataOverview/totail_trend_list'

type App = Awaited<ReturnType<typeof openPage>>
const figure = async (app: App, name: string) =>
  Number((await app.page.getByRole('button', { name }).first().locator('strong').textContent())!.replace(/,/g, ''))

test('the ring adds up to the total, and the trend follows the chosen figure', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  await app.see(/橱窗:/)
  const sales = await figure(app, '全部销售额')
  await app.tap('近7天')
  // Reading the figure can fail while the new days load. The old sales then stand in for it, which
  // isn't greater than itself, so polling goes on.
  await expect.poll(() => figure(app, '全部销售额').catch(() => sales)).toBeGreaterThan(sales)
  await app.see(/橱窗:/)
  const shares = await app.page.getByText(/\([\d,.]+元\)/).allTextContents()
  const sum = shares.reduce((sum, share) => sum + Number(/\(([\d,.]+)元/.exec(share)![1]!.replace(/,/g, '')), 0)
  // With 0 digits the difference may be almost 0.5, which leaves room for rounding in the shares.
  expect(sum).toBeCloseTo(await figure(app, '全部销售额'), 0)

  const before = app.requests(TREND).length
  await app.tap(/^全部单数/)
  await expect.poll(() => app.requests(TREND).length).toBe(before + 1)
  expect(app.requests(TREND).at(-1)!.url).toContain('order_cnt')
})

test('a card that can\'t be loaded says so, alone, and can be asked for again', async () => {
  const app = await openPage(OVERVIEW, { as: founder })
  await app.see(/橱窗:/)
  await app.answer(GOODS, { status: 500 })
  await app.tap('昨天')
  await app.see('重试')
  await app.see('全部销售额')
  // Drops the 500 set up above. Otherwise the retry would fail again.
  await app.page.unrouteAll()
  await app.tap('重试')
  await app.dontSee('重试')
})

test.each([['7d', 'near7d', '近7天'], ['30d', 'near30d', '近30天']])('the analysis of %s speaks of its days', async (rangeType, asked, title) => {
  const app = await openPage(`${ANALYSIS}?rangeType=${rangeType}`, { as: founder })
  await app.see(`${title}带货业绩分析`)
  await app.see('带货业绩总结')
  expect(app.requests('GET /zevo/api/v1/jingxuan/order_data_analysis').map(({ query }) => query.data_range)).toEqual([asked])
})
