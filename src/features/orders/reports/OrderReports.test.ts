/*
 * Drives the weekly and monthly report pages like a user and checks the texts shown, the requests
 * sent and the pages reached. Tests with prepared answers first open an address that requests no
 * report, register the answers, and then change only the part of the address after "#". The
 * running app thus stays loaded and its first report request already meets the prepared answer.
 * openWeeks and openMonth do this for the two kinds of report; the other tests use the sandbox's
 * own data.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staff } from '../../../../sandbox/world/people'

const AREA = 'subpackages/packageForAsyncForDIZE/order-weekly-report'
const WEEKS = 'POST /api/user/v1/report/week_report_list'
const WEEK = 'POST /api/user/v1/report/week_report_detail'
const MONTH = 'POST /api/user/v1/report/month_report_detail'
const DEFAULT_PLATFORM = 'POST /zevo/api/v1/set_default_platform'
const DOUYIN_MONTH = 'POST /api/douyin_account/v1/order/month_report_detail'

const ok = (data: object) => ({ code: 0, http: 200, data })
/**
 * Midnight in Beijing as unix seconds, the form used in addresses and request bodies: 2026-03-01
 * gives 1772294400.
 */
const seconds = (date: string) => Date.parse(`${date}T00:00:00+08:00`) / 1000

/**
 * Fields in `more` replace the defaults. Money is in cents, so 123_456 is shown as 1,234.56 and
 * 1230 as 12.3.
 */
const week = (week_date: string, week_time: string, more = {}) =>
  ({ week_date, week_time, order_cnt: 3, all_commission: 123_456, product_name: '藕粉', product_order_cnt: 2, product_commission: 1230, ...more })

// --- Weeks ------------------------------------------------------------------------------------

test('the week that is tapped opens with the same figures', async () => {
  const app = await openPage(`${AREA}/index`, { as: founder })
  const card = app.page.getByRole('button', { name: /销冠商品/ }).first()
  // The number is read from the card before it is tapped, so the test doesn't rely on particular
  // sandbox data.
  const orders = await card.locator('strong').first().textContent()
  await card.tap()
  await app.see('周报详情')
  await app.see(`来自${orders}个订单`)
  await app.see('出单商品 TOP3')
})

type Reply = Parameters<Awaited<ReturnType<typeof openPage>>['answer']>[1]

/**
 * The clock stands at noon on 20 June 2026 in Beijing; the month tabs expected below depend on it.
 */
async function openWeeks(answer: Reply) {
  // Without a week the page asks for nothing.
  const app = await openPage(`${AREA}/detail`, { as: founder, time: new Date('2026-06-20T12:00:00+08:00') })
  await app.answer(WEEKS, answer)
  await app.page.goto(`${app.page.url().split('#')[0]}#/${AREA}/index`)
  return app
}

test('the list begins at the newest month with a report', async () => {
  // The only report is from March although it is June, so the selection has to skip the empty
  // months.
  const app = await openWeeks(ok({ list: [week('2026年03月', '03月02日-03月08日', { has_month_report: 1, order_cnt_growth_rate: '-12.5%' })] }))
  await app.see('1,234.56')
  await app.see('（2单/佣金12.3元）')
  expect(await app.page.getByRole('tab').allTextContents()).toEqual(['06月', '05月', '04月', '03月', '02月', '01月'].map(month => expect.stringContaining(month)))
  await expect.poll(() => app.page.getByRole('tab', { selected: true }).textContent()).toContain('03月')
  await app.tap('查看月度总结')
  // The link carries the first moment of March, not 2 March, on which the week begins.
  await app.at(`${AREA}/month?platformId=8&datetime=${seconds('2026-03-01')}`)
})

test('tabs and calendar lead to a month, right below the header', async () => {
  // Three weeks in each of six months give 18 entries.
  const app = await openWeeks(ok({ list: ['06', '05', '04', '03', '02', '01'].flatMap(month => [22, 15, 8].map(day => week(`2026年${month}月`, `${month}月${day}日`))) }))
  const standsBelowHeader = (month: string) => expect.poll(async () => {
    const [header, section] = await Promise.all([app.page.getByRole('tablist').boundingBox(), app.page.getByRole('region', { name: month }).boundingBox()])
    // The distance between the header's lower edge and the section's upper edge, in either
    // direction. It is polled because scrolling takes time.
    return Math.abs(section!.y - header!.y - header!.height)
  }).toBeLessThan(12)
  await app.tap('05月')
  await standsBelowHeader('2026年05月')
  await app.tap('选择月份')
  await app.tap('3')
  await app.page.waitForTimeout(300)
  await app.tap('确定')
  await standsBelowHeader('2026年03月')
})

test('another platform\'s weeks are never shown under this one\'s name', async () => {
  // The answer depends on the requested type, so each platform's weeks can be told apart by their
  // text.
  const app = await openWeeks(request => ok({ list: [week('2026年06月', (request.body as { type: number }).type === 2 ? '06月01日 抖音周' : '06月01日 快手周')] }))
  await app.see('抖音周')
  await app.tap('抖音')
  await app.tap('快手达人')
  await app.see('快手周')
  // From here on answers wait until release. Douyin is chosen and left again while its request is
  // pending, so its late answer arrives when Kuaishou is selected.
  const { release } = await app.hold(WEEKS)
  await app.tap('快手')
  await app.tap('抖音达人')
  // The old weeks must vanish on switching, before the new ones have arrived.
  await app.dontSee('快手周')
  await app.tap('抖音')
  await app.tap('快手达人')
  release()
  await app.see('快手周')
  // Gives a late answer time to appear; an immediate check could pass before it does.
  await app.page.waitForTimeout(200)
  await app.dontSee('抖音周')
  // Switching platforms in the list leaves the stored default alone, unlike opening a message
  // about a week.
  expect(app.requests(DEFAULT_PLATFORM)).toHaveLength(0)
})

test('weeks that can\'t be loaded aren\'t shown as an empty list', async () => {
  const app = await openWeeks({ status: 500 })
  await app.see('加载失败')
  await app.dontSee('暂无周报数据')
  // The same page now gets a successful but empty answer, so retrying has to replace the error
  // with the text for no reports.
  await app.answer(WEEKS, ok({ list: [] }))
  await app.tap('重试')
  await app.see('暂无周报数据')
  await app.tap('去带货')
  await app.at('pages/inspection/main')
})

test('a message about a week opens it on its platform, once', async () => {
  const app = await openPage(`${AREA}/index`, { as: founder })
  // The list has to be on screen before the message arrives, so that the message is handled by a
  // running app.
  await app.see('2026年')
  await app.phone.fire('pushClick', { jumplink: `${AREA}/detail?datetime=${seconds('2026-12-14')}&app_platform_id=1` })
  await app.see('周报详情')
  // Either text will do, since the sandbox may have no report for that week.
  await app.see(/平台周报|暂无周报数据/)
  // Platform 1 in the link is type 3 for the report, but stays 1 when it is stored as the default.
  // Comparing the whole list of bodies also rules out a repeated request.
  await expect.poll(() => app.requests(WEEK).map(({ body }) => body)).toEqual([{ week_date: seconds('2026-12-14'), type: 3 }])
  await expect.poll(() => app.requests(DEFAULT_PLATFORM).map(({ body }) => body)).toEqual([{ platform: 1 }])
})

// --- Months -----------------------------------------------------------------------------------

const monthPage = (platformId: number, month = '2026-03-01') => `${AREA}/month?platformId=${platformId}&datetime=${seconds(month)}`

async function openMonth(address: string, answers: Record<string, object>, as: { id: number } = founder) {
  // Without a month the page asks for nothing.
  const app = await openPage(`${AREA}/month`, { as })
  // All answers must be registered before the address changes, because the month page requests its
  // report on opening.
  for (const [endpoint, answer] of Object.entries(answers))
    await app.answer(endpoint, answer)
  await app.page.goto(`${app.page.url().split('#')[0]}#/${address}`)
  return app
}

const shortMonth = ok({ month_date: '2026年03月', all_order_sales: 123_456, valid_order_cnt: 7, valid_commission: 500, svalid_commission_rate: '12.5%', account_name: '橙子' })
/**
 * Version 2 goes with a full report; version 1 without info means that only the short one exists.
 */
const ready = (info: object | undefined, report_version = 2) => ok({ state: 'MONTH_REPORT_STATE_READY', report_version, info })
const genre = (media_type: string, ratio = '', valid_order_sales = '0') => ({ media_type, ratio, valid_order_sales })
/**
 * Just complete enough for getDouyinMonthReport, which requires a summary, the requested month, at
 * least one day and exactly four genres. The cases below each take away or change one of these.
 */
const douyinMonth = {
  month_date: String(seconds('2026-03-01')),
  summary: { all_order_cnt: 9, all_order_sales: '1234567', valid_order_cnt: 8, valid_order_sales: '0', valid_commission_deduct: '-120' },
  daily_trend: [{ date: seconds('2026-03-01'), valid_order_cnt: 8 }],
  media_list: [genre('live'), genre('video'), genre('shop_list'), genre('others')],
  product_list: [],
}

test('a month on Douyin in which all orders were returned', async () => {
  // The address names 17 March, but the request must carry the month's first moment. Valid sales
  // of 0 replace the chart with a text, while a commission of -120 cents is still shown, as -1.20.
  const app = await openMonth(monthPage(8, '2026-03-17'), { [DOUYIN_MONTH]: ready(douyinMonth) })
  await app.see('12,345.67')
  await app.see('-1.20')
  await app.see('暂无有效销售额')
  await app.see('直播：0.00元')
  await app.see('暂无热销商品')
  await expect.poll(() => app.requests(DOUYIN_MONTH)[0]!.body).toEqual({ month_date: douyinMonth.month_date })
  await app.tap('查看数据来源')
  await app.see('月报数据为每月1日统计上月的数据，不会随时间发生变化')
})

// The first three answers are rejected as malformed rather than shown with zeros. A refusal is
// recognised both from the HTTP status and from the `http` field of an answer that itself
// succeeded.
test.each<[string, number, Record<string, object>, string]>([
  ['a genre is missing', 8, { [DOUYIN_MONTH]: ready({ ...douyinMonth, media_list: douyinMonth.media_list.slice(1) }) }, '月报加载失败，请重试'],
  ['its summary is missing', 8, { [DOUYIN_MONTH]: ready({ ...douyinMonth, summary: undefined }) }, '月报加载失败，请重试'],
  ['it is another month\'s', 8, { [DOUYIN_MONTH]: ready({ ...douyinMonth, month_date: '1' }) }, '月报加载失败，请重试'],
  ['Douyin has none', 8, { [DOUYIN_MONTH]: ok({ state: 'MONTH_REPORT_STATE_EMPTY', report_version: 0 }) }, '暂无月报数据'],
  ['Douyin has only the short one', 8, { [DOUYIN_MONTH]: ready(undefined, 1), [MONTH]: shortMonth }, '您【抖音】2026年03月 月度总结'],
  ['the status forbids it', 8, { [DOUYIN_MONTH]: { status: 403 } }, '暂无权限查看该月报'],
  ['the envelope forbids it', 1, { [MONTH]: { code: 7, http: 403 } }, '暂无权限查看该月报'],
  ['there is none', 1, { [MONTH]: ok({}) }, '暂无月报数据'],
  ['the platform has no reports', 9, {}, '月报加载失败，请重试'],
])('a month\'s report when %s', async (_case, platform, answers, said) => {
  const app = await openMonth(monthPage(platform), answers)
  await app.see(said)
})

test('a failed month can be loaded again', async () => {
  // The scene holds the platform and the month, separated by a semicolon. Its platform 1 wins over
  // platformId=8, as the title with 快手 shows at the end.
  const app = await openMonth(`${AREA}/month?platformId=8&scene=${encodeURIComponent(`1;${seconds('2026-03-01')}`)}`, { [MONTH]: { status: 500 } })
  await app.see('月报加载失败，请重试')
  await app.answer(MONTH, shortMonth)
  await app.tap('重试')
  await app.see('您【快手】2026年03月 月度总结')
})

test('a month is shared as a picture that is drawn once', async () => {
  const SCREENSHOT = 'POST /api/v1/screenshot'
  // The first drawing fails and the second succeeds; the third tap reuses that picture. Hence two
  // shares but also just two screenshot requests.
  const app = await openMonth(monthPage(1), { [MONTH]: shortMonth, [SCREENSHOT]: { code: 1 } })
  await app.tap('分享')
  await app.see('分享图片生成失败')
  await app.answer(SCREENSHOT, { code: 1000, data: { url: '/poster/month.png' } })
  await app.tap('分享')
  await expect.poll(() => app.phone.calls('shareImage')).toHaveLength(1)
  await app.tap('分享')
  await expect.poll(() => app.phone.calls('shareImage')).toHaveLength(2)
  await expect.poll(() => app.requests(SCREENSHOT)).toHaveLength(2)
  const { url } = app.requests(SCREENSHOT)[0]!.body as { url: string }
  // The picture's address carries texts that are already formatted: 500 cents as "5", and the rate
  // without its percent sign.
  expect(JSON.parse(new URL(url).searchParams.get('queryInfo')!)).toEqual({
    platformName: '快手',
    month_date: '2026年03月',
    all_order_sales_text: '1,234.56',
    valid_order_cnt: 7,
    valid_commission_text: '5',
    svalid_commission_rate_text: '12.5',
    account_name: '橙子',
    platformId: 1,
    datetime: seconds('2026-03-01'),
  })
  const [shared] = await app.phone.calls('shareImage')
  expect(shared!.args).toMatchObject([{ entrancePath: `/${monthPage(1)}` }])
})

test('a sub-account is sent to the orders without any request for a report', async () => {
  const app = await openMonth(monthPage(1), {}, staff)
  await app.see('目前不支持子账号查看月度总结')
  await app.tap('我知道了')
  await app.at('pages/index/main')
  // Checked only after the page has been left, so a request sent at any time while it was open
  // would be counted.
  expect(app.requests(MONTH)).toHaveLength(0)
})
