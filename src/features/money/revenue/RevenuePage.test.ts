/*
 * Drives the income pages as a user would, by tapping and reading texts, and checks the requests
 * that result. `openPage` starts a page as a given person; `answer` makes one request fail until
 * `answerAsUsual` restores it. Counts of requests show what is reused and what is asked again.
 * Each test opens its own page.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { beijingDate } from '@/core/figures/beijing'
import { founder, newcomer } from '../../../../sandbox/world/people'
import { addBeijingDays } from './beijing'

const HOME = 'subpackages/packageFormine'
const API = '/api/income_settlement/v1/income'

test('a user looks up where the income of the last days came from', async () => {
  const app = await openPage(`${HOME}/revenue/main`, { as: founder })
  await app.see('可提现 ¥')
  // Set before the tap, because choosing the range is what sends the request.
  await app.answer(`POST ${API}/project_daily_list`, 'fail')
  await app.tap('近7天')
  await app.see('加载失败，点击重试')
  await app.answerAsUsual()
  await app.tap('加载失败，点击重试')
  await app.tap(/昨天收益/)
  await app.see(/结算收益：[\d.]+元/)
  const { body } = app.requests(`POST ${API}/project_daily_list`).at(-1)!
  // The request holds the first and the last second of the range as texts.
  const [start, end] = (body as { time: [string, string] }).time.map(Number)
  // The range must end yesterday, since today's income isn't complete.
  expect(beijingDate(end! * 1000)).toBe(beijingDate(Date.now() - 86_400_000))
  // Seven whole days, from first to last second, span 7 × 86,400 − 1 = 604,799 seconds, just below
  // the limit.
  expect(end! - start!).toBeLessThan(7 * 86_400)

  await app.tap('隐藏数据')
  await app.see('结算收益：******元')
  // Hiding must cover every visible amount on the page, not only the line checked above.
  expect(await app.page.getByText(/\d\.\d\d/).filter({ visible: true }).count()).toBe(0)

  // Counted before the calendar opens: going there and back to the details must not request the
  // daily list again.
  const asked = app.requests(`POST ${API}/project_daily_list`).length
  await app.tap('日历')
  await app.see('日收益（元）')
  await app.tap('明细')
  expect(app.requests(`POST ${API}/project_daily_list`)).toHaveLength(asked)

  await app.tap('详情')
  await app.at('subpackages/packageForLiveSlice/talent-market/main?tab=2&start_at=')
  // The chosen preset travels along under the name that the project's page uses: last7 becomes 7d.
  expect(app.page.url()).toContain('range_type=7d')

  await app.page.goBack()
  await app.tap('小说推文')
  await app.tap(/昨天收益/)
  await app.tap('详情')
  await app.at('subpackages/packageForPromotion/income/main?start_at=')
  await app.see('关键词 长风渡春')
})

test('after midnight, an open page shows the income of the new day', async () => {
  const today = beijingDate()
  // Two minutes before midnight in Beijing, whatever the time zone of the machine.
  const app = await openPage(`${HOME}/revenue/main`, { as: founder, time: new Date(`${today}T23:58:00+08:00`) })
  // The first day of each summary request, in order. Requests for all time hold no `time` and are
  // skipped.
  const days = () => app.requests(`POST ${API}/project_summary`)
    .flatMap(({ body }) => (body as { time?: [string] }).time?.[0] ?? [])
    .map(start => beijingDate(Number(start) * 1000))
  await expect.poll(days).toEqual([today])
  // 121 seconds lead from 23:58:00 to 00:00:01, just into the new day.
  await app.clock.runFor(121_000)
  await expect.poll(days).toEqual([today, addBeijingDays(today, 1)])
  await expect.poll(() => app.requests('GET /api/income_settlement/v1/income/overview').length).toBe(2)
})

test('the income of all time is requested once, and users without income see an empty page', async () => {
  const app = await openPage(`${HOME}/revenue/main`, { as: newcomer })
  await app.see('暂无收益数据')
  await app.tap('全部')
  await app.page.getByRole('tab', { name: '全部' }).last().tap()
  await app.see('暂无收益数据')
  // A request without `time` is one for all time. Both taps on 全部 need that same answer, so one
  // request is enough.
  await expect.poll(() => app.requests(`POST ${API}/project_summary`).filter(({ body }) => !('time' in (body as object)))).toHaveLength(1)
})

test('a project can be highlighted, and a failed request can be retried', async () => {
  const app = await openPage(`${HOME}/revenue-analysis/main`, { as: founder })
  await app.answer(`POST ${API}/project_ratio`, { status: 500 })
  await app.tap('近30天')
  await app.see('加载失败，点击重试')
  // The total shows a placeholder, so a failure can't be mistaken for an income of zero.
  await app.see('¥--')
  await app.answerAsUsual()
  await app.tap('加载失败，点击重试')
  const row = app.page.getByRole('button', { name: /直播间切片/ })
  await row.tap()
  await expect.poll(() => row.getAttribute('aria-pressed')).toBe('true')
  // A second tap takes the highlight away again.
  await row.tap()
  await expect.poll(() => row.getAttribute('aria-pressed')).toBe('false')
})

test('a poster is drawn once, and saving it needs access to the album', async () => {
  const SHOT = 'POST /api/v1/screenshot'
  const app = await openPage(`${HOME}/revenue-share/main`, { as: founder, phoneSetup: { permissions: { album: false } } })
  // Each screenshot request holds the address of the poster's web page; its query tells what the
  // poster shows.
  const poster = (place: number) => new URL((app.requests(SHOT).at(place)!.body as { url: string }).url).searchParams
  await app.page.getByAltText('收益海报').waitFor()
  // The usual range is 15 days including today, so its first and last second lie 15 days minus one
  // second apart.
  expect(Number(poster(0).get('end_at')) - Number(poster(0).get('start_at'))).toBe(15 * 86_400 - 1)

  await app.tap(/展示赛道/)
  await app.tap('小说推文')
  await expect.poll(() => app.requests(SHOT).length).toBe(2)
  expect(poster(1).get('project_category_id')).toBe('2')
  await app.tap('来源分析')
  await expect.poll(() => app.requests(SHOT).length).toBe(3)
  // The source analysis covers all categories, so it sends 0 although a category is still chosen.
  expect(poster(2).get('project_category_id')).toBe('0')
  await app.tap('收益明细')
  await app.page.getByAltText('收益海报').waitFor()
  // Returning to the earlier template with the same category shows the poster already drawn,
  // without a fourth request.
  await expect.poll(() => app.requests(SHOT)).toHaveLength(3)

  await app.tap('保存到手机相册')
  await app.see('请在设置中允许保存到相册')
  await app.tap('取消')
  // Grants access while the page stays open, so the next tap must notice the change.
  await app.page.evaluate(() => { window.phoneSetup = { permissions: { album: true } } })
  await app.tap('保存到手机相册')
  await app.see('已保存到相册')
  // The refused attempt must not have saved anything, so one call remains.
  await expect.poll(() => app.phone.calls('saveToAlbum')).toHaveLength(1)
})

test.each([
  `${HOME}/revenue/main`,
  `${HOME}/revenue-analysis/main`,
  `${HOME}/revenue-share/main`,
  'subpackages/packageForWallet/my-wallet/main',
])('%s: a guest who declines the login reads that one is needed, not that something failed', async (address) => {
  // Without `as`, the page opens for a guest.
  const app = await openPage(address)
  await app.at('subpackages/packageForUser/login-home/main')
  await app.tap('返回')
  await app.see('登录后可查看')
  await app.dontSee('加载失败')
  await app.dontSee('生成失败')
})
