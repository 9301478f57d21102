/*
 * Drives the shelf page as a user would, replacing single back end answers and then checking both
 * the texts on screen and the requests that were sent. Most tests start with openShelf, which
 * waits for the first list and can swap in products of the test's own. An answer must be set
 * before the tap that causes its request. Request counts matter as much as texts here: they show
 * that nothing is loaded twice.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWorkBox/kuaishou-shelf-management/main'
const ACCOUNTS = 'POST /api/kuaishou_account/v1/account/list'
const service = '/api/kuaishou_product_channel/v1/selection'
const GOODS = `POST ${service}/shelf_item_list`
const OFFLINE = `POST ${service}/offline`
const UPGRADE = `POST ${service}/upgrade`
const STATE = `GET ${service}/pick_result`
const COUNTS = `POST ${service}/pick_result_batch`
const LOG = `POST ${service}/pick_log`

const answerOf = (data: object | null) => ({ code: 0, http: 200, data })
/**
 * On sale at 10% with 20% offered, yet not upgradeable: that also needs `can_upgrade`, which a
 * test passes in `more`.
 */
const product = (id: number, more = {}) =>
  ({ kuaishou_uid: 'k1', product_id: id, activity_id: id * 10, title: `好物${id}号`, price: 1990, commission_rate: 1000, platform_commission_rate: 2000, is_online: 1, ...more })

/**
 * The first list comes from the sandbox. Given goods appear only after the change to the on-sale
 * tab, because that sends the next list request. The counts in `total` differ from the number of
 * rows on purpose, so a label that counted rows would fail.
 */
async function openShelf(goods?: object[]) {
  const app = await openPage(PAGE, { as: founder })
  await app.see(/¥\d/)
  if (goods) {
    await app.answer(GOODS, answerOf({ list: goods, next_cursor: '', total: { upgradeable_count: 40, online_count: 50, offline_count: 6 } }))
    await app.tap(/全部在售/)
    await app.see('全部在售(50)')
  }
  return { ...app, asked: () => app.requests(GOODS).map(({ body }) => body as Record<string, unknown>) }
}

test('the number of products is shown once the accounts are loaded', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see(/在售可升佣\([1-9]/)
  // Holding the answer back keeps the page in the state where the counts are unknown, which would
  // otherwise pass too quickly to be seen.
  const accounts = app.hold(ACCOUNTS)
  await app.page.reload()
  await app.see('在售可升佣(--)')
  accounts.release()
  await app.see(/在售可升佣\([1-9]/)
})

test('shelves are listed by tab and keyword, page by page, and for fewer accounts', async () => {
  const app = await openShelf()
  // The account whose authorisation has ended is left out.
  expect(app.asked()).toEqual([expect.objectContaining({ kuaishou_uid: [expect.any(String), expect.any(String)], tab: 1, q: '', cursor: '', page_size: 50 })])
  // This tab is already open, so the tap must not send a request; the count of three below depends
  // on it.
  await app.tap(/在售可升佣/)
  await app.tap(/全部在售/)
  await app.see('近30天销量：')
  await app.page.locator('.page-body').last().evaluate(body => body.scrollTo(0, body.scrollHeight))
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ tab: 2, cursor: '50' })
  // The first list, the on-sale tab and its second page.
  expect(app.asked()).toHaveLength(3)

  await app.type('搜索商品ID/商品名称', '没有这样的商品')
  await app.page.keyboard.press('Enter')
  await app.see('切换账号或清空搜索词后再试')
  expect(app.asked()).toHaveLength(4)
  // The button would also upgrade products that the search has hidden.
  await app.dontSee('全部升佣')
  await app.tap('清空')
  await app.see('全部升佣')
  await app.see(/¥\d/)

  await app.tap(/^选择账号/)
  await app.page.getByRole('checkbox', { name: /禾木的灶台/ }).tap()
  await app.tap('确定')
  // Two accounts were chosen at first, and the tap removed one of them.
  await expect.poll(() => app.asked().at(-1)!.kuaishou_uid).toHaveLength(1)

  await app.answer(GOODS, 'fail')
  await app.tap(/未上架/)
  await app.see('加载失败，请稍后重试')
  // For an empty shelf the back end sends null.
  await app.answer(GOODS, answerOf(null))
  await app.tap('重试')
  await app.see('暂无商品')
})

test('a product of the second page stays ticked when the list is pulled down', async () => {
  const app = await openShelf()
  await app.tap(/全部在售/)
  const scrollTo = (top: number) => app.page.locator('.page-body').last().evaluate((body, top) => body.scrollTo(0, top), top)
  // Waits for the request of the new tab, so that the scroll below doesn't act on the list of the
  // first one.
  await expect.poll(() => app.asked()).toHaveLength(2)
  await app.page.locator('.row-chunk').first().waitFor()
  await scrollTo(1e5)
  await expect.poll(() => app.asked().at(-1)!.cursor).toBe('50')
  await app.page.locator('.row-chunk').nth(1).getByRole('checkbox', { disabled: false }).first().tap()
  await scrollTo(0)
  const finger = await app.page.context().newCDPSession(app.page)
  // Drags a finger down by 200 pixels in two moves. `touchEnd` has no points, so its rest is an
  // empty array.
  for (const [type, ...touchPoints] of [['touchStart', { x: 180, y: 300 }], ['touchMove', { x: 180, y: 400 }], ['touchMove', { x: 180, y: 500 }], ['touchEnd']] as const)
    await finger.send('Input.dispatchTouchEvent', { type, touchPoints: [...touchPoints] })
  // The first three requests were the opening list, the tab and its second page. Pulling down must
  // ask for both pages again, since the ticked product stands on the second.
  await expect.poll(() => app.asked().slice(3).map(({ cursor }) => cursor)).toEqual(['', '50'])
  await app.see(/\(1\//)
})

test('products are taken off after a confirmation, and the result is shown', async () => {
  // The third product is neither on sale nor has a commission, which makes it invalid: its box is
  // disabled, and selecting all ticks only two.
  const app = await openShelf([product(1), product(2), product(3, { is_online: 2, commission_rate: 0 })])
  await app.tap('一键下架')
  await app.see('请先选择商品')
  expect(await app.page.getByRole('checkbox', { name: '好物3号' }).isDisabled()).toBe(true)
  await app.tap(/全选/)
  await app.see('已选')

  const takeOff = async () => {
    await app.tap('一键下架')
    await app.tap('确认')
  }
  // Without an answer the task may still have started, so the page must call the result unknown
  // instead of failed.
  await app.answer(OFFLINE, 'fail')
  await takeOff()
  await app.see('操作结果查询失败，请稍后刷新查看')

  // A refusal is a definite answer, so its own message is shown.
  await app.answer(OFFLINE, { code: 5, http: 400, message: '账号授权已过期' })
  await takeOff()
  await app.see('账号授权已过期')
  await app.tap('我知道了')

  // An answer without a task id means that nothing was started: both products count as failed.
  await app.answer(OFFLINE, answerOf({}))
  await takeOff()
  await app.see(/下架： 成功0条，失败2条/)
  await app.tap('我知道了')

  await app.answer(OFFLINE, answerOf({ task_id: 7 }))
  // Here the task has started but its state can't be read, which again leaves the result unknown.
  await app.answer(STATE, 'fail')
  await takeOff()
  await app.see('操作结果查询失败，请稍后刷新查看')

  await app.answer(STATE, answerOf({ status: 2 }))
  // A product that must be listed again counts as failed here, hence one success and one failure.
  await app.answer(COUNTS, answerOf({ succeed_count: 1, need_recover_count: 1 }))
  const before = app.asked().length
  await takeOff()
  await app.see(/下架： 成功1条，失败1条/)
  // Ids go out as text although the list had numbers, and the invalid product is not among them.
  await expect.poll(() => app.requests(OFFLINE).at(-1)!.body).toEqual({ item: [{ product_id: '1', kuaishou_uid: 'k1' }, { product_id: '2', kuaishou_uid: 'k1' }] })
  // A known result loads the list again, once.
  await expect.poll(() => app.asked().length).toBe(before + 1)
})

test('upgrades don\'t block the user; another one is counted together with them', async () => {
  const app = await openShelf([product(1, { can_upgrade: true }), product(2), product(3, { can_upgrade: true, pre_activity_id: 5 })])
  // Product 2 has no `can_upgrade`, so an upgrade of it alone is turned down with a reason and no
  // request.
  await app.tap('好物2号')
  await app.tap('一键升佣')
  await app.see('已选商品暂无可升佣商品')
  await app.tap('好物1号')
  await app.tap('好物3号')
  await app.tap('一键升佣')
  // Three products are ticked, but the one that can't be upgraded is left out.
  await app.see('本次将处理 2 个商品。')

  await app.answer(UPGRADE, answerOf({ task_id: 'a' }))
  // Status 1 keeps the task running, so the progress stays at one ended product out of 1 + 1.
  await app.answer(STATE, answerOf({ status: 1 }))
  await app.answer(COUNTS, answerOf({ succeed_count: 1, processing_count: 1 }))
  await app.tap('确定')
  await app.see('执行中')
  await app.see('1/2')
  await expect.poll(() => app.requests(UPGRADE)[0]!.body).toEqual({
    all: false,
    item: [{ product_id: '1', activity_id: '10', kuaishou_uid: 'k1', pre_activity_id: '' }, { product_id: '3', activity_id: '30', kuaishou_uid: 'k1', pre_activity_id: '5' }],
    kuaishou_uid: ['k1'],
  })
  // The two products sent for upgrade have lost their ticks; only product 2 is still ticked.
  await app.see('(1/3)')
  await app.tap('好物1号')

  await app.answer(UPGRADE, answerOf({ task_id: 'b' }))
  await app.tap('全部升佣')
  // The number is the back end's `upgradeable_count`, not the rows on screen.
  await app.see('本次将处理 40 个商品。')
  await app.tap('确定')
  // Both tasks are asked about in one request, so their progress is a single sum.
  await expect.poll(() => app.requests(COUNTS).at(-1)!.body).toEqual({ task_ids: ['a', 'b'] })
  await expect.poll(() => app.requests(UPGRADE).at(-1)!.body).toMatchObject({ all: true, item: [] })

  // Products that need the user come first; a tab already shown isn't loaded again.
  await app.answer(COUNTS, answerOf({ succeed_count: 40, need_recover_count: 2 }))
  await app.answer(STATE, answerOf({ status: 2 }))
  await app.answer(LOG, answerOf({ list: [{ title: '待上架的', before_commission_rate: 1000, commission_rate: 2000, reason: '未能自动上架' }] }))
  await app.tap(/处理完成/)
  await app.see('以下商品请到快手app中重新上架')
  expect(await app.page.getByRole('checkbox', { name: '好物2号' }).getAttribute('aria-checked')).toBe('true')
  await app.see('失败原因：未能自动上架')
  await app.tap(/升佣成功 \(40\)/)
  await app.tap(/失败待上架 \(2\)/)
  await app.see('失败原因：未能自动上架')
  // 3 is the outcome that must be listed again, 2 is success. Going back to the first tab adds no
  // third request.
  await expect.poll(() => app.requests(LOG).map(({ body }) => (body as { tab: number }).tab)).toEqual([3, 2])
})

test('all pages of accounts are loaded; a failure is shown and can be retried', async () => {
  const app = await openPage(`${PAGE}?unauth=1&tab=not_listed`, { as: founder })
  await app.see('授权账号检测可升高佣商品')
  // With `unauth=1` the page asks the user to authorise accounts and doesn't request any.
  expect(app.requests(ACCOUNTS)).toEqual([])
  expect(await app.page.getByRole('tab', { name: /未上架/ }).getAttribute('aria-selected')).toBe('true')

  await app.answer(ACCOUNTS, 'fail')
  // Coming back from the settings page is what makes the page look for accounts.
  const leaveAndReturn = async () => {
    await app.tap('升佣设置')
    await app.see('需上架商品')
    await app.tap('返回')
  }
  await leaveAndReturn()
  await app.see('账号加载失败')
  await app.answer(ACCOUNTS, (request) => {
    const { page } = request.body as { page: number }
    // Two full pages and a half one: 100 + 100 + 50 = 250. The page number in the id keeps ids
    // unique across pages.
    const list = Array.from({ length: page < 3 ? 100 : 50 }, (_, index) => ({ kuaishou_uid: `${page}-${index}`, auth_status: 1 }))
    return answerOf({ list, total: 250 })
  })
  await app.tap('重试')
  await expect.poll(() => app.page.getByRole('button', { name: '选择账号' }).textContent()).toBe('250')
  // The list request may not exist yet while the accounts are loading, so the check must cope with
  // undefined until it is repeated.
  await expect.poll(() => (app.requests(GOODS).at(-1)?.body as { kuaishou_uid: string[] } | undefined)?.kuaishou_uid.length).toBe(250)

  // Removing one account keeps all others, however many there are.
  await app.tap(/^选择账号/)
  await app.see('已选（250/250）')
  const fourth = app.page.getByRole('dialog').getByRole('checkbox').nth(3)
  await fourth.tap()
  await app.see('已选（249/250）')
  await fourth.tap()
  await app.see('已选（250/250）')
  await fourth.tap()
  await app.tap('确定')
  await expect.poll(() => (app.requests(GOODS).at(-1)?.body as { kuaishou_uid: string[] } | undefined)?.kuaishou_uid.length).toBe(249)

  // After another page, only the login is checked.
  const before = [app.requests(ACCOUNTS).length, app.requests(GOODS).length]
  await leaveAndReturn()
  await expect.poll(() => app.requests(ACCOUNTS).at(-1)!.body).toMatchObject({ page: 1, page_size: 1 })
  // One more account request, and none for products: the list on screen is kept.
  expect([app.requests(ACCOUNTS).length, app.requests(GOODS).length]).toEqual([before[0]! + 1, before[1]])
})
