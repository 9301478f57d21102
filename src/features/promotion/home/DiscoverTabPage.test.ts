/*
 * Walks through the promotion tab as a promoter and as a guest, with the back end's answers
 * replaced where a case needs it. Answers are set before the reload, tap or return that asks for
 * them, and requests are polled because they follow a tap with some delay. Several cases lean on
 * the home being reloaded only when its data are a minute old.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const TAB = 'pages/monetization/main'
const HOME = 'GET /api/monetize_traffic/v1/promote/get_promotion_home'
const LIST = 'POST /api/monetize_traffic/v1/promote/get_project_list'

test('a promoter sees what came in, and opens projects that still run', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.see('近7日推广收益（元）')
  await app.tap(/个任务待回填/)
  await app.at('subpackages/packageForPromotion/promotion-manage/main?tab=credential')
  await app.page.goBack()
  await app.tap('短剧推广')
  // The tapped category has to arrive as its type id, starting from the first page.
  await expect.poll(() => app.requests('POST /api/monetize_traffic/v1/promote/get_promotion_home_project_list').at(-1)!.body).toMatchObject({ project_type_id: 2, page: 1 })
  // With an empty list the tapped project can't be found, which leads to the message below.
  await app.answer(LIST, { code: 0, http: 200, data: { list: [] } })
  await app.page.getByRole('region', { name: '热门项目榜' }).getByRole('listitem').first().tap()
  await app.see('该项目已下架')
  // Coming back from the other page within a minute must not load the home again.
  await expect.poll(() => app.requests(HOME)).toHaveLength(1)
})

test('a single voucher that waits for works opens its form, or its project', async () => {
  const VOUCHERS = 'POST /api/monetize_traffic/v1/promote/get_apply_code_list'
  const app = await openPage(TAB, { as: founder })
  // One waiting voucher with a project id: the case in which the app looks for the voucher itself.
  await app.answer(HOME, { code: 0, http: 200, data: {
    user_type: 2,
    snapshot: { snapshot_at: 1_790_000_000, daily_income: [] },
    action_reminder: { type: 2, count: 1, project_id: '503', record_id: '7' },
  } })
  // Two vouchers, so that the record id has to decide; it is the text '7' in the reminder and the
  // number 7 here.
  await app.answer(VOUCHERS, { code: 0, http: 200, data: { list: [{ record_id: 7, apply_code: '锦书', apply_status: 3 }, { record_id: 8 }] } })
  await app.page.reload()
  await app.tap(/个任务待回填/)
  await app.at('subpackages/packageForPromotion/submit-backfill-alias/main?id=503&keywordName=')
  await app.page.goBack()
  // When the vouchers can't be read, the same tap falls back to the project's page.
  await app.answer(VOUCHERS, { status: 500 })
  await app.tap(/个任务待回填/)
  await app.at('subpackages/packageForPromotion/task-detail/main?id=503&open_backfill=1')
})

test('a section that can\'t be read is left out, and the others are shown', async () => {
  const app = await openPage(TAB, { as: founder })
  // `max_price` is a word where a number is read. That empties the recommendations only, while
  // 12,345 cents still show as 123.45.
  await app.answer(HOME, { code: 0, http: 200, data: {
    user_type: 2,
    snapshot: { snapshot_at: 1_790_000_000, income_amount: 12_345, daily_income: [] },
    recommend_projects: [{ project_id: 1, name: '短剧推广', max_price: '面议' }],
  } })
  await app.page.reload()
  await app.see('123.45')
  await app.dontSee('精选项目')
})

test('guests may look around, but log in before they promote', async () => {
  const app = await openPage(TAB)
  await app.answer(HOME, { status: 500 })
  await app.page.reload()
  await app.see('重试')
  // The usual answers return first, so that the retry can succeed.
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('新手推荐')
  // The menu is opened anew for each tool, and the growing count proves that each tap launched one
  // program.
  for (const [index, tool] of ['文案提取', '小说图文'].entries()) {
    await app.tap('常用工具')
    await app.tap(tool)
    await expect.poll(() => app.phone.calls('launchMiniProgram')).toHaveLength(index + 1)
  }
  await app.tap('锦书小说')
  await app.at('subpackages/packageForUser/login-home/main')
})

test('popups don\'t wait for a home that failed; the second try congratulates on the first income', async () => {
  // Starts on another page, so that the answers are in place before the home loads for the first
  // time.
  const app = await openPage('subpackages/packageForPromotion/official-task-link/main', { as: founder })
  await app.answer('GET /api/developer/v1/config_ad/get_pages', { code: 0, http: 200, data: { list: [{ ad_item_id: 9, image_url: '/images/goods/home/tools.png', config_page: { title: '年货节' } }] } })
  await app.answer('POST /api/monetize_traffic/v1/promote/claim_first_income_popup', { code: 0, http: 200, data: { should_show: true, claim_token: 'b2'.repeat(32), claim_expired_at: 4_000_000_000, income_amount: 500 } })
  await app.answer(HOME, { status: 500 })
  // Changing the hash keeps the app running, so this counts as its first visit to the tab.
  await app.page.evaluate(address => location.hash = address, `#/${TAB}`)
  await app.page.getByRole('dialog', { name: '活动' }).waitFor()
  // The dialog has to go before the retry button can be tapped.
  await app.tap('关闭')
  await app.answer(HOME, { code: 0, http: 200, data: {} })
  await app.tap('重试')
  await app.see('¥5.00')
})

test('the first income is congratulated on when it has come, not only at the first visit', async () => {
  const CLAIM = 'POST /api/monetize_traffic/v1/promote/claim_first_income_popup'
  const app = await openPage(TAB, { as: founder })
  // Leaves the tab and returns, which makes the page look at its data again.
  const lookAway = async () => {
    await app.tap('推广管理')
    await app.see('我的推广')
    await app.page.goBack()
    await app.see('近7日推广收益（元）')
  }
  // The first claim must be out before its answer is replaced, or it would get the new one.
  await expect.poll(() => app.requests(CLAIM)).toHaveLength(1)
  const claim = (income_amount: number, claim_expired_at: number) =>
    app.answer(CLAIM, { code: 0, http: 200, data: { should_show: true, claim_token: 'a1'.repeat(32), claim_expired_at, income_amount } })
  // This claim expired an hour ago, so it mustn't be what ends the congratulations.
  await claim(9900, Math.floor(Date.now() / 1000) - 3600)
  await lookAway()
  // Less than a minute has passed, so neither the home nor the claim is asked for again.
  expect([app.requests(HOME), app.requests(CLAIM)].map(({ length }) => length)).toEqual([1, 1])
  // `Date.now()` is the test's own clock, not the page's: ten minutes here and twenty below are
  // both counted from real time, so each step makes the data old again.
  await app.clock.setFixedTime(Date.now() + 10 * 60_000)
  await lookAway()
  await expect.poll(() => app.requests(CLAIM)).toHaveLength(2)
  // A claim that is still valid: 1234 cents are shown as ¥12.34.
  await claim(1234, 4_000_000_000)
  await app.clock.setFixedTime(Date.now() + 20 * 60_000)
  await lookAway()
  await app.see('¥12.34')
})
