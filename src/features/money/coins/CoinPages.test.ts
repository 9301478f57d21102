/*
 * Walks through the coin centre, its shop, the lottery and the records in a running app. Most
 * tests are about coins being earned or spent once: they refuse a request, lose its answer, delay
 * it or repeat an outdated one, then check both the page and the recorded requests. `answer`
 * replaces an answer until `answerAsUsual`, while `hold` delays it until `release`. Balances and
 * tasks change along the way, so the steps within a test depend on their order.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, founderWithoutAccounts, newcomer } from '../../../../sandbox/world/people'

const folder = 'subpackages/packageForIntegrationCenter'
const EXCHANGE = 'POST /api/user_point/v1/shopping/exchange'
const CLAIM = 'GET /api/user_point/v1/task/claim_point'
const DRAW = 'POST /api/user_point/v1/lottery/draw_v2'
/**
 * A clear refusal: nothing was exchanged or claimed, so the user may simply try again. A lost
 * answer, tested further down, leaves that open.
 */
const refused = { code: 5814, http: 400, message: '金币不足', data: null }

test('a day at the coin centre begins with signing in, and sharing counts', async () => {
  const app = await openPage(`${folder}/integration-center/main`, { as: founder })
  // Answers with the HTTP status 400 itself, to check that the message in the body of such an
  // answer reaches the user.
  await app.page.route('**/user_point/v1/sign/sign', route => route.fulfill({ status: 400, json: { message: '签到维护中' } }))
  await app.tap('立即签到')
  await app.see('签到维护中')
  await app.answerAsUsual()
  await app.tap('立即签到')
  await app.see('明日再来')
  await app.tap('关闭')
  await app.see('今天已签到')
  // The tasks are loaded once more, not twice.
  expect(app.requests('GET /api/user_point/v1/task/daily_task')).toHaveLength(2)

  await app.tap('去分享')
  await app.see('把velquarin分享给微信好友（1/3）')
})

test('after midnight, an open sign-in dialog offers the new day', async () => {
  const app = await openPage(`${folder}/integration-center/main`, { as: founder, time: new Date('2026-03-10T23:58:00+08:00') })
  await app.tap('立即签到')
  await app.see('明日再来')
  // The progress as the back end gives it after midnight: yesterday is signed, today is still to
  // be signed.
  const list = [{ type: 3, point: 6, day_text: '已签到' }, { type: 2, point: 6, day_text: '今天' }]
  await app.answer('GET /api/user_point/v1/sign/sign_progress', { code: 0, http: 200, data: { list } })
  // 121 seconds take the clock from 23:58:00 to 00:00:01 of the next day.
  await app.clock.runFor(121_000)
  await app.see('立即签到')
})

test('guests may enter the coin centre, users without a company may not enter the shop', async () => {
  const guest = await openPage(`${folder}/integration-center/main`)
  await guest.tap('关闭')
  await guest.see('登录/绑定后查看你账号下的金币余额')
  await guest.tap('去申请')
  await guest.at('subpackages/packageForUser/login-home/main')
  // A second app with another user, independent of the guest's.
  const outsider = await openPage(`${folder}/integration-shop/main`, { as: newcomer })
  await outsider.at(`${folder}/integration-center/access-denied`)
  await outsider.see('您暂无功能使用权限')
})

test('new users link one account and claim its coins once', async () => {
  const app = await openPage(`${folder}/integration-center/main`, { as: founderWithoutAccounts })
  await app.tap('关闭')
  await app.see(/新人限时任务，距过期还有\d\d:\d\d:\d\d:\d\d/)
  await app.tap('去授权 授权微信达人号')
  await app.see('橱窗授权')
  await app.tap('取消')
  await app.tap('去授权 授权抖音达人号')
  await app.see('授权结果')
  await app.tap('关闭')
  // The first claim is refused. The button has to offer the coins again afterwards, since the next
  // claim uses the same one.
  await app.answer(CLAIM, refused)
  await app.tap('领取 授权抖音达人号')
  await app.see('金币不足')
  await app.answerAsUsual()
  await app.tap('领取 授权抖音达人号')
  await app.see('成功领取200金币')
  await app.page.getByRole('button', { name: '已完成 授权抖音达人号' }).waitFor()
})

test('after all coins were claimed, a task done later still has its coins, also while some tasks can\'t be loaded', async () => {
  const app = await openPage(`${folder}/integration-center/main`, { as: founder })
  await app.tap('关闭')
  let doneTask = '6'
  // The task in `doneTask` is the one with coins to claim, marked by `action: 2`. The function
  // reads the variable for each request, so assigning it later changes the following answers.
  await app.answer('GET /api/user_point/v1/task/progress', ({ query }) => ({ code: 0, http: 200, data: { num: 1, action: query.id === doneTask ? 2 : 1 } }))
  await app.answer('GET /api/user_point/v1/user_point/wait_claim', { code: 0, http: 200, data: { point: 50 } })
  await app.answer('GET /api/user_point/v1/task/deadline_task_from_daily_task', { status: 500 })
  // Leaves the page and returns, which makes it load its tasks again.
  async function comeBack() {
    await app.tap('金币规则')
    // The link's text disappears once the other page is shown. Going back sooner could leave the
    // coin centre itself.
    await app.dontSee('金币规则')
    await app.page.goBack()
  }
  await comeBack()
  await app.see('领取')
  await app.tap(/点击领取/)
  // The back end's answer is still the old one.
  await app.see('已完成')
  // Another task is done after the claim for all coins. Remembering that claim mustn't hide the
  // coins of this one.
  doneTask = '9'
  await comeBack()
  await app.tap('领取')
  // Task 6 was taken together with the other coins, so the sole claim for a single task is that of
  // 9.
  await expect.poll(() => app.requests(CLAIM)).toMatchObject([{ query: { id: '9' } }])
})

test('coins that were taken one after the other aren\'t offered again by an old answer', async () => {
  const app = await openPage(`${folder}/integration-center/main`, { as: founder })
  await app.tap('关闭')
  // Tasks 6 and 9 keep their claimable state in this answer even after they were claimed, as from
  // a back end that lags behind.
  await app.answer('GET /api/user_point/v1/task/progress', ({ query }) => ({ code: 0, http: 200, data: { num: 1, action: ['6', '9'].includes(query.id!) ? 2 : 1 } }))
  await app.answer(CLAIM, { code: 0, http: 200, data: null })
  await app.tap('金币规则')
  await app.dontSee('金币规则')
  await app.page.goBack()
  const offers = app.page.locator('.tasks').getByRole('button', { name: /^领取/ })
  // Two offers at first: one is left after the first tap and none after the second.
  for (const left of [1, 0]) {
    await offers.first().tap()
    await expect.poll(() => offers.count()).toBe(left)
  }
  // An outdated answer could bring an offer back a moment later. A poll for 0 would succeed at
  // once and miss that, so the test waits before it counts.
  await app.page.waitForTimeout(300)
  expect(await offers.count()).toBe(0)
})

test('a tap on a task waits until the tasks are reloaded, then follows its new state', async () => {
  const app = await openPage(`${folder}/integration-center/main`, { as: founder })
  await app.tap('关闭')
  await app.tap('金币规则')
  await app.dontSee('金币规则')
  // Keeps the reload unfinished, so that the tap below meets a page with outdated tasks.
  const held = app.hold('GET /api/user_point/v1/task/daily_task')
  await app.answer('GET /api/user_point/v1/task/progress', { code: 0, http: 200, data: { num: 1, action: 2 } })
  await app.page.goBack()
  // The button still shows the old state. Once the reload has finished, the task is done, and the
  // same tap claims its coins.
  await app.tap('去申请')
  held.release()
  await expect.poll(() => app.requests(CLAIM)).toMatchObject([{ query: { id: '6' } }])
  // The tap hasn't also opened the page that the old state would have led to.
  await app.at(`${folder}/integration-center/main`)
})

test('goods are filtered and exchanged once; after a lost answer the user is told not to exchange again', async () => {
  const app = await openPage(`${folder}/integration-shop/main?canBuy=1`, { as: founder })
  // The query of the latest request for goods, undefined while there is none.
  const goods = () => app.requests('GET /api/user_point/v1/shopping/list').at(-1)?.query
  await app.see('手机支架 可伸缩桌面款')
  // `canBuy=1` opens the shop with the filter for affordable goods switched on, and the request
  // then carries an amount of coins.
  expect(Number(goods()?.point)).toBeGreaterThan(0)
  // Switches the filter off again, which is why `point` is missing from the last request below.
  await app.tap('我可兑换')
  // One button goes through the orders in turn: ascending, descending and back to the default.
  for (const sort of ['POINT_ASC', 'POINT_DESC', 'DEFAULT']) {
    await app.tap('金币排序')
    await expect.poll(() => goods()).toMatchObject({ sort_type: `API_SHOPPING_SORT_TYPE_${sort}` })
  }
  expect(goods()).not.toHaveProperty('point')

  await app.answer(EXCHANGE, refused)
  await app.tap('立即兑换')
  await app.tap('确认')
  await app.see('金币不足')
  await app.answerAsUsual()

  // The request fails without an answer, so the page can't know whether the coins were spent. It
  // warns against repeating the exchange instead of reporting a plain failure.
  await app.answer(EXCHANGE, 'fail')
  await app.tap('立即兑换')
  await app.tap('确认')
  await app.see(/不要重复兑换/)
  await app.tap('知道了')
  await app.answerAsUsual()

  await app.tap('立即兑换')
  await app.tap('确认')
  await app.see('兑换成功')
  await app.see('已兑：41')
  await app.at(`${folder}/integration-buy-record/main?status=1`)
  // Three confirmed exchanges gave three requests: refused, lost and successful. The app repeated
  // none of them by itself.
  await expect.poll(() => app.requests(EXCHANGE)).toHaveLength(3)
  await expect.poll(() => app.requests(EXCHANGE).at(-1)!.body).toEqual({ id: expect.any(Number) })

  // The new goods still need an address.
  await app.tap('填写收件信息')
  // Saving without an address is refused by the page and leads to no confirmation.
  await app.tap('保存并提交')
  await app.see('请先选择收货地址')
  await app.tap('请选择收货地址')
  await app.tap(/橙子优选仓库 138/)
  await app.tap('保存并提交')
  await app.page.route('**/exchange_receive_info_submit', route => route.fulfill({ status: 400, json: { message: '该地区暂不配送' } }))
  await app.tap('确认提交')
  await app.see('该地区暂不配送')
  await app.answerAsUsual()
  // The form is kept after the refusal, so the address needn't be chosen again.
  await app.tap('确认提交')
  await app.at(`${folder}/integration-buy-record/main`)
  await expect.poll(() => app.page.getByText('收件信息已提交').count()).toBe(2)
})

test('exchanged goods are paid at once, also when the balance can\'t be loaded again', async () => {
  const app = await openPage(`${folder}/integration-shop/main`, { as: founder })
  await app.see('立即兑换')
  const coins = app.page.locator('.shop-coins')
  // The balance before the exchange, for comparison: the test doesn't depend on a certain amount.
  const before = await coins.textContent()
  // The new balance can't be requested any more, so the page has to work it out from the price.
  await app.answer('GET /api/user_point/v1/user_point/overview', { status: 500 })
  await app.tap('立即兑换')
  await app.tap('确认')
  await app.see('兑换成功')
  expect(await coins.textContent()).not.toBe(before)
})

test('a draw is sent once and shows the prizes; after a lost answer it leads to the records', async () => {
  const app = await openPage(`${folder}/integration-lottery/main`, { as: founder })
  await app.tap('好物抽奖')
  await app.tap('五连抽')
  await app.tap('开始抽奖')
  await app.see('是否消耗200金币五连抽？')
  await app.tap('确认')
  await app.see('恭喜抽中')
  // Comparing the whole list proves that one request was sent for the five draws, not one for
  // each.
  await expect.poll(() => app.requests(DRAW).map(({ body }) => body)).toEqual([{ activity_id: '32', draw_type: 'LOTTERY_DRAW_TYPE_FIVE' }])
  await app.tap('关闭')

  // This status doesn't tell whether the draw took place, so the user is sent to the records,
  // where a prize would be listed.
  await app.answer(DRAW, { status: 502 })
  await app.tap('开始抽奖')
  await app.tap('确认')
  await app.see(/不要重复抽奖/)
  await app.tap('查看记录')
  await app.at(`${folder}/integration-lottery-record/main`)
  await app.tap('全部')
  await app.tap('待发放')
  // Another filter starts the list from its beginning, with an empty cursor.
  await expect.poll(() => app.requests('POST /api/user_point/v1/lottery/record').at(-1)?.body).toMatchObject({ status: 1, cursor: '' })
  await app.tap('联系客服')
  await app.see('联系客服兑换奖品')
})

test('the coin records show earned, spent and pending coins', async () => {
  const app = await openPage(`${folder}/integration-record/main?type=3`, { as: founder })
  await app.see('仅支持查看近3月的金币明细')
  // Changing the tab sends a new request, which fails; 重试 then repeats it for the chosen tab.
  await app.answer('GET /api/user_point/v1/user_point/record', { status: 500 })
  await app.tap('金币支出')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('兑换：手工牛轧糖 250g')
  // Spent coins are shown with a minus sign.
  await app.see('-1600')
})
