/*
 * Plays through the Kuaishou goods tab as a user would: list, search, cart, tokens, shelves and
 * ads. `openGoods` opens the tab and waits for goods, optionally replacing them with the test's
 * own; the tests then tap, change answers for later requests and compare the recorded requests
 * with what was chosen. Requests follow a tap with some delay, so most checks poll until the
 * expected one is there.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const TAB = 'pages/inspection/main'
const GOODS = 'GET /api/kuaishou_product_channel/v1/promotion/list'
const TOKEN = 'GET /api/kuaishou_product_channel/v1/promotion/share_token'
const PICK = 'POST /api/kuaishou_product_channel/v1/selection/pick'
const RESULT = 'GET /api/kuaishou_product_channel/v1/selection/pick_result'

/**
 * Prices are in hundredths of a yuan and the rate in hundredths of a percent: 20.5% of 1990 is
 * 407.95, rounded to 408.
 */
const product = (id: number, more = {}) =>
  ({ activity_id: 7, product_id: id, pre_activity_id: 0, activity_type: 1, title: `好物${id}号`, price: 1990, commission_rate: 2050, commission_amount: 408, sold_count_7d: 1234, ...more })
/**
 * Code 0 stands for success; tests of a refusal write out another code themselves.
 */
const answerOf = (data: object | null) => ({ code: 0, http: 200, data })

async function openGoods(as?: typeof founder, goods?: object[]) {
  const app = await openPage(TAB, { as, storage: { 'zevo-home-showTab': 'kuaishou' } })
  await app.answer('GET /api/kuaishou_account/v1/account/get_account_exception_pop_status', answerOf({ account_exception_pop_status: false }))
  await app.see('7日销量：')
  // The new answer applies only to later requests, so another tab is tapped to load the list
  // again. Its `next_cursor` promises a further page.
  if (goods) {
    await app.answer(GOODS, answerOf({ list: goods, next_cursor: 'more' }))
    await app.tap('全部')
    await app.see(/好物\d+号/)
  }
  return {
    ...app,
    cards: app.page.getByRole('article'),
    // Oldest first, so `at(-1)` is the latest request for goods.
    asked: () => app.requests(GOODS).map(({ query }) => query),
    // The function runs in the browser and can't see the test's variables, so the values are
    // passed as an argument. They are stored as JSON.
    store: (values: Record<string, unknown>) => app.page.evaluate((values) => {
      for (const [key, value] of Object.entries(values))
        localStorage.setItem(key, JSON.stringify(value))
    }, values),
  }
}

test('a guest sees twenty products and no further page, and logs in to add one', async () => {
  // Fifty goods and a promised next page, so the end after twenty must come from the limit for
  // guests.
  const app = await openGoods(undefined, Array.from({ length: 50 }, (_, index) => product(index + 1)))
  await expect.poll(() => app.cards.count()).toBe(20)
  await app.cards.last().scrollIntoViewIfNeeded()
  await app.see('没有更多了')
  // The first page is requested with an empty cursor; any other cursor would mean that a further
  // page was read.
  expect(app.asked().filter(({ cursor }) => cursor)).toEqual([])
  expect(app.requests('POST /zevo/api/v1/data-tracking-log/create')).toEqual([])
  await app.tap(/^更多操作/)
  await app.tap('加至快手货架')
  await app.at('subpackages/packageForUser/login-home/main')
})

test('goods that were put into the cart on their page can be taken out in the list', async () => {
  const app = await openGoods(founder)
  await app.cards.first().getByRole('button').first().tap()
  await app.tap('加入选品车')
  await app.see('加入选品车成功')
  await app.phone.fire('backKey')
  await app.at(TAB)
  await app.tap(/^更多操作/)
  // The operation offers removal, so the list knows what was added on the product's page.
  await app.tap('移出velquarin选品车')
  await app.see('移出选品车成功')
})

test('goods are found by category, order and filter, and a long list is read on', async () => {
  const app = await openGoods(founder)
  // One request, with the values of the first recommendation from `firstQuery`.
  expect(app.asked()).toEqual([expect.objectContaining({ q: '', cursor: '', recommend: '2', order_key: 'sold_count_7d', order_value: 'desc' })])
  await app.cards.last().scrollIntoViewIfNeeded()
  await expect.poll(() => app.asked().at(-1)?.cursor).toBe('20')

  await app.tap('3日热销')
  // Another tab starts again from an empty cursor and brings its own order, here the sales of 3
  // days.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ cursor: '', recommend: '3', order_key: 'sold_count_3d' })
  // The new list starts right below the filters, which stay visible.
  await expect.poll(async () => (await app.cards.first().boundingBox())?.y).toBeLessThan(260)

  await app.tap('价格')
  // The 3-day list has a fixed order, so sorting by price moves on to all goods: `recommend` goes
  // from 3 to 0 and the category is empty.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ recommend: '0', category_id: '', order_key: 'price', order_value: 'asc' })

  await app.tap('全部分类')
  await app.page.getByRole('dialog').getByRole('button', { name: '食品' }).tap()
  // A category brings its default order with it, so the order by price is gone.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ category_id: '1', order_key: 'sold_count_7d' })

  await app.tap('筛选')
  await app.type('最低价（元）', '9.9')
  await app.tap('>1w')
  await app.tap('确定')
  // 9.9 yuan become 990, the open upper limit is sent as an empty text, and the chosen category
  // stays.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ category_id: '1', price_low: '990', price_up: '', sold_count_7d: '10000' })
})

test('coming back from a detail changes nothing, coming back from a search shows the results', async () => {
  const app = await openGoods(founder)
  await app.cards.first().getByRole('button').first().tap()
  await app.at('subpackages/packageForKsZevo/zevo-goods-detail/main')
  await app.tap('返回')
  await app.at(TAB)
  // Still the request from the start: the return from a product must not load the list again.
  expect(app.asked()).toHaveLength(1)

  await app.tap('输入商品名称/ID/链接')
  await app.at('subpackages/packageForKsZevo/selection-search/main')
  // Puts the words and their `_seq` where the search page would leave them, so the test needs no
  // search there.
  await app.store({ ks_zevo_home_search: '坚果', ks_zevo_home_search_seq: 1 })
  await app.tap('返回')
  // A search covers all goods, so the recommendation is dropped and the tab 全部 becomes the
  // selected one.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ q: '坚果', recommend: '0', category_id: '' })
  await expect.poll(() => app.page.getByRole('tab', { name: '全部' }).getAttribute('aria-selected')).toBe('true')

  await app.tap('清空')
  await expect.poll(() => app.asked().at(-1)?.q).toBe('')
  await app.see('输入商品名称/ID/链接')
})

test('a search without results leads back to all goods, and is forgotten when the app restarts', async () => {
  const app = await openGoods(founder)
  const search = async () => {
    await app.tap('输入商品名称/ID/链接')
    await app.type('输入商品名称/ID/链接/口令搜索', '没有的商品')
    await app.tap('搜索')
    await app.see('暂无数据~')
  }
  await search()
  await app.tap('查看全部商品')
  await app.see('7日销量：')
  // The way back leads to the first recommendation, not to the tab 全部, which would send
  // `recommend` 0.
  expect(app.asked().at(-1)).toMatchObject({ q: '', recommend: '2' })
  // Searches once more without clearing, so that the reload happens while a search is active.
  await search()
  await app.page.reload()
  await app.tap('快')
  // The searched words have no results, so sales figures can appear only if the search was
  // forgotten.
  await app.see('7日销量：')
})

test('a long press opens the operations; lifting the finger taps none of them', async () => {
  const app = await openGoods(founder, [product(1)])
  // A locator looks for its button when it is used, so it can be set up before the operations are
  // open.
  const cart = app.cards.first().getByRole('button', { name: '加至velquarin选品车' })
  // No `pointerup` follows, so the press lasts until the operations open.
  await app.cards.first().dispatchEvent('pointerdown')
  await cart.waitFor()
  // When the finger lifts, the phone sends a click to the button that is now under it.
  await cart.dispatchEvent('click', { detail: 1 })
  // Gives a wrongly accepted click time to send its request before the check for none.
  await app.page.waitForTimeout(300)
  expect(app.requests('POST /api/kuaishou_product_channel/v1/cart/add')).toEqual([])
  // A real tap afterwards must work: just the click from lifting the finger is ignored.
  await cart.tap()
  await app.see('加入选品车成功')
})

test('goods that could not be loaded can be loaded again', async () => {
  const app = await openGoods(founder)
  await app.answer(GOODS, 'fail')
  await app.tap('低价好物')
  await app.see('加载失败')
  // An empty list is a success, so the retry has to end with the notice for no goods instead of
  // the failure.
  await app.answer(GOODS, answerOf({ list: [], next_cursor: '' }))
  await app.tap('重试')
  await app.see('暂无数据~')
})

test('a token is requested once, and the cart takes a product in and out', async () => {
  const app = await openGoods(founder, [product(1, { activity_type: 3 })])
  // Keeps the answer back, so that the second tap on 复制口令 comes while the first request is still
  // open.
  const token = await app.hold(TOKEN)
  // A long press.
  await app.cards.first().dispatchEvent('contextmenu')
  await app.tap('复制口令')
  await app.tap('复制口令')
  token.release()
  await app.see('复制成功，打开快手APP添加商品')
  await expect.poll(() => app.requests(TOKEN)).toHaveLength(1)
  // `event_data` is JSON as text, so the order of its fields counts in this comparison as well.
  await expect.poll(() => app.requests('POST /api/kuaishou_product_channel/v1/event/report')[0]?.body)
    .toMatchObject({ event_position: 1, event_data: '{"activity_id":7,"product_id":1,"pre_activity_id":0}' })

  await app.tap('加至velquarin选品车')
  await app.see('加入选品车成功')
  await app.tap('移出velquarin选品车')
  await app.see('移出选品车成功')
  // The body has a list of ids as texts, although the product's own id is a number.
  await expect.poll(() => app.requests('POST /api/kuaishou_product_channel/v1/cart/remove')[0]?.body).toEqual({ id: ['1'] })
  await app.see('加至velquarin选品车')

  // An answer that succeeds but has an empty token must be told to the user as a failure, not
  // copied.
  await app.answer(TOKEN, answerOf({ share_token: '' }))
  await app.tap('复制口令')
  await app.see('口令获取失败，请重试')
})

test('goods go onto the shelves of chosen accounts; a failure can be tried again, a slow task is in the log', async () => {
  const app = await openGoods(founder, [product(1)])
  await app.tap(/^更多操作/)
  await app.tap('加至快手货架')
  await app.see('全选（0/3）')
  await app.tap('确定')
  await app.see('请先选择快手号')

  // The third account's authorisation has expired.
  await app.tap(/全选/)
  await app.see('已选（2/3）')
  // The back end refuses, so it is certain that nothing was added and the user may simply try
  // again.
  await app.answer(PICK, { code: 9, http: 200 })
  await app.tap('确定')
  await app.see('添加失败，请重试')
  // A request that breaks off may still have been carried out, so the result is called unconfirmed
  // and the user is pointed to the records.
  await app.answer(PICK, 'fail')
  await app.tap('确定')
  await app.see('添加货架结果待确认')
  await app.tap('查看记录')
  await app.at('subpackages/packageForWorkBox/shopwindow-increase/main?platform=kuaishou&tab=on_sale')
  await app.phone.fire('backKey')
  // Accepted, but without a `task_id` there is no task to ask about, so this result is unconfirmed
  // as well.
  await app.answer(PICK, answerOf({}))
  await app.tap('确定')
  await app.see('添加货架结果待确认')
  await app.tap('知道了')

  await app.answer(PICK, answerOf({ task_id: 12 }))
  // The task's answer stays the same however often it is asked for, which makes it the slow one.
  await app.answer(RESULT, answerOf({ status: 1, created_at: 99 }))
  await app.tap('确定')
  await app.see('已提交添加到货架操作请求')
  // Two accounts are ticked, so the one product is sent as two items.
  await expect.poll(() => app.requests(PICK).at(-1)?.body).toMatchObject({ item: [{ product_id: 1, activity_id: 7, pre_activity_id: 0 }, { product_id: 1 }] })
  // The result is asked for three times; the message then offers the log instead.
  await expect.poll(() => app.requests(RESULT)).toHaveLength(3)
  await app.tap('去看失败明细')
  // The log's address combines the `task_id` from the pick with `created_at` from the task's
  // result.
  await app.at('subpackages/packageForKsZevo/operation-log/main?task_id=12&created_at=99')
})

test('with many accounts 全选 ticks a hundred, and the next tap none', async () => {
  const app = await openGoods(founder, [product(1)])
  const all = Array.from({ length: 120 }, (_, index) => ({ kuaishou_uid: String(index + 1), kuaishou_nickname: `快手${index + 1}`, auth_status: 1 }))
  // Cuts the requested page out of the 120 accounts: page 2 with 50 per page gives accounts 51 to
  // 100. `total` stays 120, which tells the app that there are more.
  await app.answer('POST /api/kuaishou_account/v1/account/list', ({ body }) => {
    const { page, page_size } = body as { page: number, page_size: number }
    return answerOf({ list: all.slice((page - 1) * page_size, page * page_size), total: all.length })
  })
  await app.tap(/^更多操作/)
  await app.tap('加至快手货架')
  await app.tap(/全选/)
  await app.see('最多支持100个快手号')
  // A hundred is as much as can be ticked, so here the tap clears the choice, although 20 accounts
  // are still unticked.
  await app.tap(/已选（100\/120）/)
  await app.see('全选（0/120）')
})

test('after an ad is closed, the next visit shows the next one; menus open their pages', async () => {
  const app = await openPage(TAB, { as: founder, storage: { 'zevo-home-showTab': 'kuaishou' } })
  const ad = (ad_item_id: number) => ({ ad_item_id, image_url: '', config_page: { title: `广告${ad_item_id}`, path: '/pages/mine/main', type: 1 } })
  await app.answer('GET /api/developer/v1/config_ad/get_pages', answerOf({ list: [ad(1), ad(2)] }))
  // The ad folds and moves as soon as there are goods below it.
  const float = (name: string) => app.page.locator('.floating-ad.folded').getByRole('button', { name })
  // Ads move on with a visit, not with the closing, so each step of the test leaves the tab and
  // comes back.
  const leaveAndReturn = async () => {
    await app.tap('我的')
    await app.at('pages/mine/main')
    await app.tap('带货')
    await app.at(TAB)
  }
  // The ads were replaced after the page had opened, so a new visit is needed to load them.
  await leaveAndReturn()
  await float('广告1').waitFor()
  await float('关闭').tap()
  await leaveAndReturn()
  await float('广告2').waitFor()
  await float('关闭').tap()
  await leaveAndReturn()

  await app.tap('商品库')
  // The menu entry opens no page but scrolls to the goods, so the first card ends up near the top.
  await expect.poll(async () => (await app.page.getByRole('article').first().boundingBox())?.y).toBeLessThan(260)
  // Both ads were closed, so the last visit has none left to show, folded or not.
  expect(await app.page.locator('.floating-ad').count()).toBe(0)
})
