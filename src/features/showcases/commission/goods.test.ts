/*
 * Tests how goods filters become a query, then drives the pages for choosing goods, comparing
 * commissions, joining the team and earning coins. The page tests open the app for themselves, act
 * through its visible labels and check what is shown or which requests were sent. Back-end answers
 * are replaced before the action that asks for them, and `answerAsUsual` ends the replacement.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { goods } from '../../../../sandbox/world/goods'
import { founder } from '../../../../sandbox/world/people'
import { selectionQuery } from './goods/selection'

const WORKBOX = 'subpackages/packageForWorkBox'

// The second case shows two rules: the chosen category 5 wins over the top category 3, and a range
// from 100 without an upper bound sends price_max -1. With no chosen category, the top ones are
// joined to '3,7'.
test.each([
  [{ category: '', ranges: {}, page: 1 }, ['3', '7'], { cat_id: '3,7' }],
  [{ category: '5', ranges: { price: { name: '100元以上', from: 100 } }, page: 2 }, ['3'], { cat_id: '5', page: 2, price_min: 100, price_max: -1 }],
  [{ category: '', ranges: { commission_rate: { name: '1-10%', from: 1, to: 9.99 } }, page: 1 }, [], { commission_rate_min: 1, commission_rate_max: 9.99 }],
])('the filters %o are sent correctly', (wish, top, asked) => {
  expect(selectionQuery(wish, top)).toMatchObject(asked)
  // A range without `from` adds no bounds at all, so 不限 must leave price_min out instead of
  // sending it empty.
  expect(Object.keys(selectionQuery({ ...wish, ranges: { price: { name: '不限' } } }, top))).not.toContain('price_min')
})

test('a batch of goods goes into the showcases, and the next one comes', async () => {
  const app = await openPage(`${WORKBOX}/product-selection/main`, { as: founder })
  await app.see('(20/20)')
  const first = app.page.getByRole('checkbox', { name: /./ }).first()
  const title = await first.textContent()
  // One of the goods is deselected so that the count falls to 19. Otherwise the (20/20) expected
  // after the change of batch would already be on the page and prove nothing.
  await first.tap()
  await app.see('(19/20)')
  await app.tap('换一批')
  await app.see('(20/20)')
  await expect.poll(() => first.textContent()).not.toBe(title)

  // Replaced before the filter is chosen, so that the request caused by the choice is the one that
  // fails.
  await app.answer('GET /zevo/v2/activity_promotion/home_collection', 'fail')
  await app.tap('佣金率')
  await app.tap('50%以上')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.dontSee('加载失败')
  await app.tap('50%以上')
  await app.tap('不限')
  await app.see('(20/20)')
  await app.tap('一键加橱窗')
  await app.see('添加橱窗后自动同步至抖音选品车')
})

test('a guest finds the goods that they had pasted after the log-in', async () => {
  const pasted = goods.slice(0, 4).map(({ id }) => id).join('\n')
  const app = await openPage(`${WORKBOX}/search-commission/main`)
  await app.type('商品ID或链接', pasted)
  await app.tap('立即查高佣')
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  // The log-in must lead back to the same page with the pasted lines still in the field; the
  // search is then tapped again.
  await app.at(`${WORKBOX}/search-commission/main`)
  await expect.poll(() => app.page.getByLabel('商品ID或链接').inputValue()).toBe(pasted)
  await app.tap('立即查高佣')
  await app.see('velquarin暂无此商品')
})

test('pasted goods are compared, and only goods of the operator can be added', async () => {
  const LIST = 'POST /zevo/api/tools/v1/high_commission/list_v2'
  const app = await openPage(`${WORKBOX}/search-commission/main`, { as: founder })
  await app.type('商品ID或链接', '不认识')
  await app.page.keyboard.press('Enter')
  await app.see('未查询到该商品')
  await app.tap('清空')
  await app.dontSee('未查询到该商品')

  // The first answer is held back while the field is cleared and filled anew. The button must be
  // enabled before `release`, which shows that a pending search doesn't block the next one.
  const late = app.hold(LIST)
  await app.type('商品ID或链接', '打错了')
  await app.tap('立即查高佣')
  await app.tap('清空')
  await app.type('商品ID或链接', '123')
  expect(await app.page.getByRole('button', { name: '立即查高佣' }).isEnabled(), 'another search needn\'t wait').toBe(true)
  late.release()

  await app.type('商品ID或链接', goods.slice(0, 4).map(({ id }) => id).join('\n'))
  // The page has to show the back end's own message for a refused search.
  await app.answer(LIST, { code: 9, msg: '查询次数已达上限' })
  await app.tap('立即查高佣')
  await app.see('查询次数已达上限')
  await app.answerAsUsual()
  await app.tap('立即查高佣')
  await app.see('velquarin暂无此商品')
  await app.page.locator('main').getByRole('checkbox').first().tap()
  await app.see('(3/4)')
  // Searching again selects all four goods, including the one deselected above. The button still
  // counts 3, because one of the four can't be added through the operator.
  await app.tap('立即查高佣')
  await app.see('(4/4)')
  await app.see('批量加橱窗(3)')
  await app.tap('复制链接')
  await app.see('复制链接成功')
  await app.tap('关闭')
  await app.tap(/^批量加橱窗/)
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await expect.poll(() => app.requests('POST /api/store/v1/store/add').length).toBe(1)
  const { item } = app.requests('POST /api/store/v1/store/add')[0]!.body as { item: { activity_goods_id: string }[] }
  // The set removes duplicates, so a size of 3 proves three different goods in the single request,
  // not one sent repeatedly.
  expect(new Set(item.map(({ activity_goods_id }) => activity_goods_id)).size).toBe(3)
})

test('the invitation to the team shows a contact', async () => {
  const app = await openPage(`${WORKBOX}/selling-goods/main`)
  await app.tap('获得velquarin顶配赋能')
  await app.see('长按二维码，添加微信')
  await app.tap('关闭')
  await app.dontSee('长按二维码，添加微信')
})

test('the coin clock continues where it stopped, asks only once to stay, and is hidden when no coins are left', async () => {
  const PROGRESS = 'GET /api/user_point/v1/task/progress'
  const PAGE = `${WORKBOX}/search-commission/main`
  const app = await openPage(PAGE, { as: founder })
  // Reads the leading number of the clock's text. Text without one gives NaN, which fails the
  // comparison, so a poll tries again.
  const secondsLeft = async () => Number.parseInt((await app.page.locator('.coin-float').textContent())!)
  // Each try scrolls a little before it reads the clock, until some of the time has run off.
  await expect.poll(async () => {
    await app.page.locator('.page-body').last().evaluate(body => body.scrollBy(0, 10))
    return secondsLeft()
  }).toBeLessThan(56)
  // The first request for the task's state fails.
  await app.answer(PROGRESS, 'fail')
  // The first round returns to the page while the progress request fails, the second after the
  // usual answers are back. The clock must keep its lower value both times.
  for (const _ of [1, 2]) {
    await app.phone.fire('pushClick', { jumplink: `/${WORKBOX}/white-list/main` })
    await app.at(`${WORKBOX}/white-list/main`)
    await app.phone.fire('backKey')
    await app.at(PAGE)
    // Waits for the requests made on return, since a clock reset by their answer could be missed
    // by an earlier reading.
    await app.page.waitForLoadState('networkidle')
    expect(await secondsLeft()).toBeLessThan(56)
    await app.answerAsUsual()
  }
  // The first back key brings up the request to stay, the second one leaves.
  await app.phone.fire('backKey')
  await app.see(/再浏览/)
  await app.phone.fire('backKey')
  await app.at('pages/index/main')

  await app.answer(PROGRESS, { code: 0, http: 200, data: { num: 3, action: 1, point: 10 } })
  await app.phone.fire('pushClick', { jumplink: `/${PAGE}` })
  await app.see('立即查高佣')
  // The clock could also be absent because the page is still loading, so a further progress
  // request must be recorded before its absence is checked.
  await expect.poll(() => app.requests(PROGRESS).length).toBeGreaterThan(3)
  await expect.poll(() => app.page.locator('.coin-float').count()).toBe(0)
  // Without a clock, one back key is enough to leave.
  await app.phone.fire('backKey')
  await app.at('pages/index/main')
})
