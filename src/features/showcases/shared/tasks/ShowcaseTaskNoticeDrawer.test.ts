/*
 * Follows showcase tasks from the button that starts them to the result sheet, the progress float
 * and the recommendations after an upgrade. The tests use a gallery page with buttons that start
 * tasks, and decide through the answer to `GET_TASK` whether a task is running or done. Several
 * check that something doesn't appear; they wait a little first, because results are shown with a
 * delay. Others hold back an answer to fix the order in which dialogs and results compete for the
 * screen.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const GET_TASK = 'GET /api/store/v1/task/get'
const v3 = (data: object) => ({ code: 0, http: 200, data })

const GALLERY = 'gallery?only=Showcase'

async function openGallery() {
  const app = await openPage(GALLERY, { as: founder })
  await app.page.getByText('加橱窗2件').waitFor({ timeout: 15_000 })
  // Dialogs can lie on top of each other with equally named buttons, so `press` looks in the last
  // visible one. It is a function, so the search is made anew at each press.
  const topDialog = () => app.page.getByRole('dialog').filter({ visible: true }).last()
  return { ...app, press: (name: string) => topDialog().getByRole('button', { name, exact: true }).first().tap() }
}

/** Opens a page on which every task ends with the given result. */
async function openDrawer(task: object = {}) {
  const app = await openGallery()
  // The overrides come last. By default one product of an addition has failed, which opens the
  // list of details instead of a success card.
  await app.answer(GET_TASK, v3({ status: 2, operation: 1, succeed_count: 3, failed_count: 1, created_at: '2026-03-07 18:05:09', ...task }))
  return app
}

/**
 * A failed product of one task. The reason text decides which button is offered, so the tests vary
 * mostly that.
 */
const item = (id: number, reason: string, more = {}) => ({
  id,
  task_id: '880001',
  operation: 1,
  status: 2,
  reason,
  product: { product_id: `36${id}`, title: `商品${id}`, commission_rate: 1250 },
  author: { nickname: '橙子的厨房' },
  ...more,
})

test('failed products are shown with the reason and the next step', async () => {
  const app = await openDrawer()
  // Three reasons lead to three next steps: a full showcase to its management, an internal error
  // to a retry, and a product no longer on sale to similar products.
  await app.answer('GET /api/store/v1/task/items', v3({ next_cursor: '', list: [
    item(1, '添加失败，橱窗商品数量已达1000上限'),
    item(2, '内部错误'),
    item(3, '商品当前已下架，用户不可购买'),
  ] }))
  await app.tap('加橱窗2件')
  await app.see('操作失败（1）')
  await app.see('操作时间：2026-03-07 18:05:09')

  // HTTP status 200 with a code other than 0 is a refusal as well.
  await app.answer('POST /api/store/v1/task/items_retry', { code: 5, http: 200 })
  await app.press('点击重试')
  await app.see('重试失败，请稍后重试')

  const retry = await app.hold('POST /api/store/v1/task/items_retry')
  // This retry is answered, but the product fails again, so its new reason must replace the old
  // one.
  await app.answer('POST /api/store/v1/task/items_retry', v3({ status: 3, reason: '商品已下架' }))
  await app.press('点击重试')
  retry.release()
  await app.see('商品已下架')
  // Both retries concern product 2, the one whose reason allows a retry.
  await expect.poll(() => app.requests('POST /api/store/v1/task/items_retry').map(({ body }) => body)).toEqual(Array.from({ length: 2 }, () => ({ task_id: '880001', item_id: 2 })))

  await app.press('咨询客服')
  await app.see('长按二维码，添加客服微信')
  // Closes the picture with the contact, so that the sheet below is on top again for `press`.
  await app.phone.fire('backKey')

  // After a look at another product the result is still open; it isn't shown on the product's page.
  await app.answer('POST /api/douyin_product/v1/xpininstitutionactivitypromontion/similar_product', v3({ list: [{ title: '另一件', price: 1990, activity_goods_id: 41, commission_rate: 1610, ad_commission_rate: 300 }] }))
  // Rates are in hundredths of a percent here: 1610 is shown as 16.10% and 300 as 3%.
  await app.press('相似商品推荐')
  await app.see('高佣16.10% 投3%')
  await app.tap(/另一件/)
  await app.at('subpackages/packageForRank/selection-detail/main?activity_goods_id=41')
  await app.dontSee('操作结果明细')
  await app.phone.fire('backKey')
  await app.see('操作结果明细')

  await app.press('管理橱窗')
  await app.at('subpackages/packageForWorkBox/shopwindow-increase/main?tab=4&select_all_authorized=1&platform=douyin')
})

test('a page opened from a result isn\'t covered; the next result comes later', async () => {
  // The day in `created_at` follows the id, so the time on the screen tells which of the two
  // results is open.
  const result = (id: string) => ({ taskId: id, status: 'success', operation: 1, succeed_count: 0, failed_count: 1, created_at: `2026-03-0${id} 18:05:09`, began: Date.now() })
  const app = await openPage(GALLERY, { as: founder, storage: { 'showcase-tasks': { at: Date.now(), running: [], results: [result('1'), result('2')] } } })
  await app.answer('GET /api/store/v1/task/items', v3({ list: [item(1, '添加失败，橱窗商品数量已达1000上限')], next_cursor: '' }))
  await app.page.reload()
  await app.see('操作时间：2026-03-01 18:05:09')
  await app.tap('管理橱窗')
  await app.at('subpackages/packageForWorkBox/shopwindow-increase/main')
  await app.see('一键清理')
  // The page shows results only after a while.
  await app.page.waitForTimeout(1500)
  expect(await app.page.getByRole('dialog').filter({ visible: true }).count()).toBe(0)
  // Back on the first page the second result appears, not the first again: opening the management
  // page has used that one up.
  await app.phone.fire('backKey')
  await app.see('操作时间：2026-03-02 18:05:09')
})

test('a list that fails can be asked for again', async () => {
  const app = await openDrawer()
  // Both sources of the counts fail, so that the list has to do without them.
  await app.answer('POST /api/store/v1/store/total', 'fail')
  await app.answer('GET /api/store/v1/store/get_suggest_clean_pop', 'fail')
  let replies: object[] = [{ status: 500 }]
  // Takes the prepared replies first and then answers normally. One entry in `replies` thus makes
  // exactly one request fail, and the retry succeeds.
  await app.answer('GET /api/store/v1/task/items', () => replies.shift() ?? v3({ list: [item(1, '内部错误')], next_cursor: '' }))
  await app.tap('加橱窗2件')
  await app.press('重试')
  await app.see('商品1')
  // Without the counts this is unknown.
  await app.dontSee(/批量升佣已完成/)
  // The other tab asks for its own list, so the next failure hits that tab while the first one has
  // loaded.
  replies = [{ status: 500 }]
  await app.tap('操作成功（3）')
  await app.see('加载失败')
})

test('a result stays until it is closed, on the next page and after a restart', async () => {
  // The items without failures make this a success card, although the task's own `failed_count` is
  // still 1 from the defaults.
  const app = await openDrawer({ result_items: [{ operation: 1, failed_count: 0 }] })
  await app.tap('加橱窗2件')
  await app.see('成功：添加橱窗')
  await app.phone.fire('pushClick', { jumplink: `/${GALLERY}&next=1` })
  await app.at(`${GALLERY}&next=1`)
  await app.see('成功：添加橱窗')
  // A reload stands for a restart: the result has to come from storage now.
  await app.page.reload()
  await app.see('成功：添加橱窗')
  await app.press('关闭')
  await app.dontSee('成功：添加橱窗')
  await app.page.reload()
  await app.see('加橱窗2件')
  // Without this pause the check below could pass before a saved result had had time to appear.
  await app.page.waitForTimeout(700)
  await app.dontSee('成功：添加橱窗')
})

test('after a login has expired, its tasks aren\'t shown and don\'t open the log-in', async () => {
  const began = Date.now()
  const result = { taskId: '1', status: 'success', operation: 1, failed_count: 1, began }
  // Opened without `as`, so nobody is logged in while tasks and results of both kinds are in
  // storage.
  const app = await openPage(GALLERY, { storage: { 'showcase-tasks': { running: [{ taskId: '2', began }], results: [result] }, 'showcase-wx-tasks': { running: [], results: [result] } } })
  await app.see('加橱窗2件')
  await app.page.waitForTimeout(700)
  await app.dontSee('操作结果明细')
  await app.dontSee(/正在操作橱窗/)
  // Requests for details would need a login, so not a single one may have been sent.
  expect([...app.requests('GET /api/store/v1/task/items'), ...app.requests('GET /api/store/v1/task/operation_goods_count')]).toEqual([])
  // The user logs in again.
  await app.page.evaluate((token) => {
    localStorage.setItem('UserLoginTools-Token', token)
    location.reload()
  }, JSON.stringify({ tokenType: 'bearer', accessToken: `demo-${founder.id}-test` }))
  // The result appears now, so it was kept in storage and not thrown away while nobody was logged
  // in.
  await app.see('操作失败（1）')
})

test('a success offers to upgrade everything else, once', async () => {
  const app = await openDrawer({ result_items: [{ operation: 1, failed_count: 0 }] })
  await app.tap('加橱窗2件')
  await app.see(/款商品可升级佣金/)
  await app.tap('授权开启自动检测高佣')
  await app.press('一键升级')
  await app.tap('升级后自动同步至抖音选品车')
  // Two clicks in one script come before the page can disable the button. The single entry in the
  // list of requests below shows that the second click had no effect.
  await app.page.getByRole('button', { name: '仅本次升级' }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  // The automatic upgrade is on now, and the clean-up isn't.
  await app.see(/为您定期清理僵尸品/)
  await expect.poll(() => app.requests('POST /api/store/v1/store/replace').map(({ body }) => body)).toEqual([{ is_all: true, add_card: true, keep_high_commission: false }])
  await app.press('去开启')
  await app.see('已开启自动清理')
  // That was a manual upgrade: its result is a card of its own.
  await app.see('成功：橱窗升佣')
})

test('after a manual upgrade the automatic one is recommended; declined, it stays away for the day', async () => {
  const app = await openDrawer({ operation: 3, result_items: [{ operation: 1, failed_count: 0 }] })
  // Runs a whole manual upgrade and closes its result, so that the next one starts without an open
  // dialog.
  const upgrade = async () => {
    await app.tap('全部升佣')
    await app.press('仅本次升级')
    await app.see('成功：橱窗升佣')
    await app.press('关闭')
    await app.dontSee('成功：橱窗升佣')
  }
  // A recommendation on the page that was left doesn't block the results on the next page.
  const config = await app.hold('GET /api/store/v1/store/get_base_config')
  await upgrade()
  await app.phone.fire('pushClick', { jumplink: `/${GALLERY}&next=1` })
  await app.at(`${GALLERY}&next=1`)
  // Released only after the page was left: the late answer must not block the result of the
  // upgrade that follows.
  config.release()
  await upgrade()
  await app.see('开启自动检测升级高佣')
  await app.press('暂不开启')
  // The third upgrade follows the refusal, and this time just the result may appear.
  await upgrade()
  await app.page.waitForTimeout(700)
  await app.dontSee('开启自动检测升级高佣')
})

test('the result of an upgrade waits while the clean-up may be offered', async () => {
  const CONFIG = 'GET /api/store/v1/store/get_base_config'
  // Status 1 keeps the upgrade running, so the recommendation comes before any result.
  const app = await openDrawer({ status: 1, operation: 3 })
  await app.tap('全部升佣')
  await app.press('仅本次升级')
  await app.see('开启自动检测升级高佣')
  const done = app.requests(GET_TASK).length
  await app.answer(GET_TASK, v3({ status: 2, operation: 3, succeed_count: 3, result_items: [{ operation: 1, failed_count: 0 }] }))
  // Waits until the end of the task has been asked for, so the result is on its way before the
  // dialog is answered.
  await expect.poll(() => app.requests(GET_TASK).length).toBeGreaterThan(done)
  // The clean-up is offered depending on this answer; while it is held, the result must wait as
  // well.
  const config = await app.hold(CONFIG)
  await app.press('开启')
  await app.dontSee('开启自动检测升级高佣')
  await app.page.waitForTimeout(700)
  const dialogs = app.page.getByRole('dialog').filter({ visible: true })
  // Between the two dialogs the screen has to stay empty, or the result would be covered by the
  // offer a moment later.
  expect(await dialogs.count()).toBe(0)
  config.release()
  await app.see(/为您定期清理僵尸品/)
  // The offer comes alone; the result still waits behind it.
  expect(await dialogs.count()).toBe(1)
  // 暂不开启, and then 去开启 while the offer fades out.
  await dialogs.getByRole('button').evaluateAll((buttons: HTMLElement[]) => buttons.forEach(button => button.click()))
  await app.see('成功：橱窗升佣')
  // The first click declined the offer, so the click on the second button must not switch the
  // clean-up on.
  expect(app.requests('POST /api/store/v1/store/auto_clean_switch')).toEqual([])
})

test('both results of two upgrades are shown, even when the second began during a recommendation', async () => {
  // The given time makes the clock controllable, which `runFor` below needs.
  const app = await openPage('subpackages/packageForAccountList/main/main?platformId=8', { as: founder, time: new Date() })
  await app.answer(GET_TASK, v3({ status: 1, operation: 3 }))
  const upgrade = async (account: number) => {
    // Clicked by script, because the recommendation may cover it.
    await app.page.getByRole('button', { name: '一键升级', includeHidden: true }).nth(account).evaluate((button: HTMLElement) => button.click())
    await app.tap('确认升级')
  }
  await app.see('一键升级')
  await upgrade(0)
  // The first recommendation is left open on purpose, so the second upgrade starts behind it.
  await app.see('开启自动检测升级高佣')
  await upgrade(1)
  await expect.poll(() => app.requests('POST /api/store/v1/store/author_replace').length).toBe(2)
  // By now the second upgrade waits for its own recommendation.
  await app.clock.runFor(4000)
  await app.tap('暂不开启')
  await app.answer(GET_TASK, v3({ status: 2, operation: 3, succeed_count: 3, result_items: [{ operation: 1, failed_count: 0 }] }))
  // Each round closes one result and waits until it is gone, so the second round can't find the
  // first card again.
  for (const _ of [1, 2]) {
    await app.see('成功：橱窗升佣')
    await app.tap('关闭')
    await app.dontSee('成功：橱窗升佣')
  }
})

test('many results share one sheet, which is closed once; new results join them without moving the rows', async () => {
  const result = (id: number) => ({ taskId: `${id}`, status: 'success', operation: 3, succeed_count: 3, failed_count: 0, result_items: [{ operation: 1, failed_count: 0 }], isCleanRetryTask: false })
  const results = Array.from({ length: 30 }, (_, id) => result(id + 1))
  // Thirty finished results and one running task are in storage, so the thirty-first result can
  // arrive while the sheet is open.
  const app = await openPage(GALLERY, { as: founder, storage: { 'showcase-tasks': { at: Date.now(), running: [{ taskId: '880031', operation: 3 }], results } } })
  await app.answer(GET_TASK, v3({ status: 1, operation: 3 }))
  // Answers the number of successes with the number of tasks asked about, so the tab shows how
  // many results the sheet holds: 30 at first and 31 later.
  await app.answer('POST /api/store/v1/task/batch_items_total', ({ body }) => v3({ total: [{ count: 0 }, { count: (body as { task_id: string[] }).task_id.length }, { count: 0 }] }))
  await app.answer('POST /api/store/v1/task/batch_items', v3({ next_cursor: '', list: results.map(({ taskId }) => item(Number(taskId), '', { task_id: taskId })) }))
  await app.page.reload()
  await app.see('操作成功（30）')
  await app.see('商品1')
  const sheet = app.page.locator('.task-sheet')
  // Scrolled away from the top, where a reloaded list would move the rows under the user's finger.
  await sheet.evaluate((body) => { body.scrollTop = 900 })
  const asked = () => app.requests('POST /api/store/v1/task/batch_items').length
  const before = asked()
  await app.answer(GET_TASK, v3({ status: 2, operation: 3, succeed_count: 1, result_items: [{ operation: 1, failed_count: 0 }] }))
  await app.see('操作成功（31）')
  // The count has risen, but the list wasn't requested and the position is the same.
  expect([asked(), await sheet.evaluate(body => body.scrollTop)]).toEqual([before, 900])
  await sheet.evaluate((body) => { body.scrollTop = 0 })
  // Back at the top the list is brought up to date, with a single request.
  await expect.poll(asked).toBe(before + 1)
  await app.page.getByRole('dialog').filter({ visible: true }).last().getByRole('button', { name: '关闭' }).tap()
  await app.dontSee('操作结果明细')
  await app.page.waitForTimeout(700)
  // One tap closed all 31 results, so none may follow as a card.
  await app.dontSee('成功：橱窗升佣')
})

test('the float counts the products and opens their details, including running tasks', async () => {
  const app = await openGallery()
  // Keeps the task running, so that the float stays and its details can be opened.
  await app.answer(GET_TASK, v3({ status: 1 }))
  await app.tap('加橱窗60件')
  await app.see('60个商品')
  await app.tap(/正在操作橱窗/)
  await app.see(/进行中（\d+）/)
  // The details and the result of the same task are closed together.
  await app.answer(GET_TASK, v3({ status: 2, operation: 1 }))
  await app.dontSee(/进行中（\d+）/)
  // The task ended without counts, and the missing number is shown as 0.
  await app.see('操作失败（0）')
  await app.press('关闭')
  await app.dontSee('操作结果明细')
  // Closing the details leaves the float, which now tells that the work is done.
  await app.see('操作橱窗完成')

  // The float moves to the nearer side of the screen.
  const float = app.page.locator('.progress-float')
  await float.hover()
  await app.page.mouse.down()
  // Dropped at 40 pixels, near the left edge, the float must end at 0. The four steps send moves
  // in between, as a real drag does.
  await app.page.mouse.move(40, 300, { steps: 4 })
  await app.page.mouse.up()
  expect((await float.boundingBox())!.x).toBe(0)
})

test('a running task is shown even when its products can\'t be counted', async () => {
  const app = await openGallery()
  await app.answer(GET_TASK, v3({ status: 1 }))
  await app.answer('GET /api/store/v1/task/operation_goods_count', 'fail')
  await app.tap('加橱窗60件')
  // The float falls back to a general word for the products in place of their number.
  await app.tap(/橱窗商品.*正在操作橱窗/)
  await app.see(/进行中（\d+）/)
})

test('the details open on the most important tab, with the time of each task; a failed page can be loaded again', async () => {
  const app = await openDrawer()
  // The counts are in the order running, succeeded, failed. The failures are opened first although
  // there are more successes, 2 against 5.
  await app.answer('POST /api/store/v1/task/batch_items_total', v3({ total: [{ count: 0 }, { count: 5 }, { count: 2 }] }))
  // The answer is a function that reads this flag at each request, so changing the flag repairs
  // the list without a new answer.
  let isBroken = true
  const earlier = { task_id: 'a', created_at: '2026-03-07 18:05:09' }
  await app.answer('POST /api/store/v1/task/batch_items', () => isBroken
    ? { status: 500 }
    : v3({ next_cursor: '', list: [item(1, '内部错误', earlier), item(2, '内部错误', earlier), item(3, '', { task_id: 'b', created_at: '2026-03-06 08:00:00' })] }))
  await app.answer(GET_TASK, v3({ status: 1 }))
  await app.tap('加橱窗2件')
  await app.tap(/正在操作橱窗/)
  await app.see('加载失败')
  isBroken = false
  await app.press('重试')
  await app.see('商品3')
  await expect.poll(() => app.page.getByRole('tab', { selected: true }).textContent()).toMatch('操作失败（2）')
  // Three products but two times: the first two belong to the same task and share one heading.
  expect(await app.page.getByText('操作时间：').allInnerTexts()).toEqual(['操作时间：2026-03-07 18:05:09', '操作时间：2026-03-06 08:00:00'])
})

test('a full showcase is cleaned up and failed products are retried, even when an answer is lost', async () => {
  const app = await openDrawer()
  // The server's memory in this test: once it holds an id, the overview no longer offers the retry
  // but names its task.
  let retryTaskId = ''
  let isCutOff = false
  await app.answer('GET /api/store/v1/store/task_clean_retry_overview', () => isCutOff ? 'fail' : v3({ show: !retryTaskId, retry_product_count: 4, account_count: 2, operation: 1, task_id: retryTaskId }))
  await app.answer('POST /api/store/v1/store/submit_task_clean_retry', () => {
    if (isCutOff)
      return 'fail'
    // The retry is accepted and its answer is then lost in a failure. The app can learn the id
    // just from the overview.
    retryTaskId = '99'
    return { status: 500 }
  })
  await app.tap('加橱窗2件')
  await app.see('个商品因橱窗数量达上限添加失败')
  await app.press('清理并重试')
  await app.see('本次将清理2个账号下的僵尸品，完成释放后自动重新操作加橱窗。')
  // While nothing gets through, the question stays open.
  const overview = 'GET /api/store/v1/store/task_clean_retry_overview'
  const asked = app.requests(overview).length
  isCutOff = true
  await app.press('确认清理并重试')
  // After a failed submission the overview is asked for again, to find out whether the retry has
  // started. That fails here too, so nothing is known and nothing may be closed.
  await expect.poll(() => app.requests(overview).length).toBeGreaterThan(asked)
  isCutOff = false
  await app.press('确认清理并重试')
  await app.dontSee('清理僵尸品并重试')
  // Task 99 is polled, so its id was taken from the overview and the retry is followed like any
  // other task.
  await expect.poll(() => app.requests(GET_TASK).some(({ query }) => query.taskId === '99')).toBe(true)
})

test('a product window that isn\'t authorised opens the mini-program', async () => {
  const app = await openGallery()
  const base = 'GET /api/weixin_product_channel/v1/promotion'
  // Here the time is a number of seconds, not text as for the other tasks; 1,772,877,909 is
  // 18:05:09 in China.
  await app.answer(`${base}/get_operate_product_window_result`, v3({ status: 2, operation: 1, failed_count: 1, created_at: 1_772_877_909 }))
  await app.answer(`${base}/get_add_product_window_log`, v3({ next_cursor: '', list: [{ title: '商品1', operation: 1, result: 2, reason: '未获得橱窗授权' }] }))
  await app.tap('加微信橱窗1件')
  await app.see('操作时间：2026-03-07 18:05:09')
  await app.press('前往授权')
  await app.press('立即前往')
  // The path leads back to the same page and carries the platform and a mark to open the
  // authorisation at once.
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toMatchObject([{ args: [{ path: 'gallery?only=Showcase&platform=weixin&platformId=10&autoOpenWindowAuth=1' }] }])
})
