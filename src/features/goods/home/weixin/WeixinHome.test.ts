/*
 * Drives the goods tab in a browser, switched to WeChat Channels, and checks the requests it sends
 * as well as the texts it shows. `openGoods` opens the tab as a guest or as a given person and
 * adds helpers that read the list queries and write to storage. Requests pile up during a test, so
 * many checks look at the last one, and polling bridges the time until it is sent.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const TAB = 'pages/inspection/main'
const GOODS = 'GET /api/weixin_product_channel/v1/promotion/list'
const ADD = 'POST /api/weixin_product_channel/v1/promotion/add_product_window'

/**
 * Waits for a commission figure, so the first goods are on screen before a test starts to count
 * requests.
 */
async function openGoods(as?: typeof founder) {
  const app = await openPage(TAB, { as })
  await app.tap('微')
  await app.see(/高佣\d/)
  return {
    ...app,
    // Queries of the goods list, oldest first. Their values are text, so the number 1 sent as
    // `model` is seen as '1'.
    asked: () => app.requests(GOODS).map(({ query }) => query),
    // The callback runs in the browser and can't see variables of the test, so `values` is handed
    // over as an argument.
    store: (values: Record<string, unknown>) => app.page.evaluate((values) => {
      for (const [key, value] of Object.entries(values))
        localStorage.setItem(key, JSON.stringify(value))
    }, values),
  }
}

test('a guest finds goods by category, order and filter, reads on, and logs in to add one', async () => {
  const app = await openGoods()
  expect(app.asked()).toEqual([{ q: '', cursor: '', model: '1', order_key: '', order_value: '', price_low: '', price_up: '', commission_rate_low: '', commission_rate_up: '' }])

  await app.page.getByRole('article').last().scrollIntoViewIfNeeded()
  // Reaching the last product loads the next page, which goes on from the cursor '20'.
  await expect.poll(() => app.asked().at(-1)?.cursor).toBe('20')

  await app.tap('食品')
  // A new category starts again at the first page, hence the empty cursor.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ cursor: '', category_id: '1', recommend: '0', model: '1' })
  // The new list starts right below the filters, which stay visible.
  await expect.poll(async () => (await app.page.getByRole('article').first().boundingBox())?.y).toBeLessThan(260)

  await app.tap('价格')
  // An order with a name empties `model`, the flag of the recommended order, and keeps the
  // category.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ category_id: '1', order_key: 'price', order_value: 'asc', model: '' })

  await app.tap('筛选')
  await app.type('最低价（元）', '9.99')
  await app.type('最低值（%）', '12.5')
  await app.tap('确定')
  // 9.99 yuan are 999 cents. 12.5 percent are 1250 hundredths of a percent, times 100 makes 125000
  // millionths.
  await expect.poll(() => app.asked().at(-1)).toMatchObject({ price_low: '999', price_up: '', commission_rate_low: '125000', order_key: 'price' })
  // Visits by a guest aren't reported.
  expect(app.requests('POST /zevo/api/v1/data-tracking-log/create')).toEqual([])

  await app.tap('筛选')
  await app.type('最高价（元）', '0.01')
  await app.tap('确定')
  await app.tap('查看全部商品')
  await app.see(/高佣\d/)
  // Showing all goods drops category, order and bounds together. Only `recommend` still differs
  // from the first query, because a category was chosen before.
  expect(app.asked().at(-1)).toEqual({ ...app.asked()[0], recommend: '0' })

  await app.tap(/^更多操作/)
  await app.tap('添加橱窗')
  await app.at('subpackages/packageForUser/login-home/main')
  // The guest is sent to log in before the accounts are asked for.
  expect(app.requests('GET /api/weixin_talent_saas/v1/account/list_window_account')).toEqual([])
})

test('coming back from a detail changes nothing, from a search it shows the results, from the menu all goods', async () => {
  const app = await openGoods(founder)
  const first = app.page.getByRole('article').first()
  await first.getByRole('button').first().tap()
  await app.at('subpackages/packageForWxZevo/zevo-goods-detail/main')
  await app.tap('返回')
  await app.at(TAB)
  // Still only the request from opening the tab: the return from the details keeps the list.
  expect(app.asked()).toHaveLength(1)

  await app.tap('输入商品名称/ID/链接')
  await app.at('subpackages/packageForWxZevo/selection-search/main')
  // Writes the words straight into storage, under the key that the tab reads when the user comes
  // back from the search page.
  await app.store({ wx_zevo_home_search: '坚果', wx_zevo_home_search_seq: 1 })
  await app.tap('返回')
  await app.tap('坚果')
  await app.at('subpackages/packageForWxZevo/selection-search/main')
  expect(app.asked().at(-1)).toMatchObject({ q: '坚果', cursor: '' })
  await app.tap('返回')

  await app.tap('账号管理')
  await app.at('subpackages/packageForAccountList/main/main?platformId=10')
  await app.tap('返回')
  await app.see('输入商品名称/ID/链接')
  // Opening a menu entry emptied the stored words and left the reset mark, so this visit starts
  // without a search.
  await expect.poll(() => app.asked().at(-1)?.q).toBe('')
})

test('a product goes into the windows of the chosen accounts; when that fails, the choice stays', async () => {
  const app = await openGoods(founder)
  // A long press shows the actions and doesn't open the details.
  await app.page.getByRole('article').first().getByRole('button').first().click({ delay: 600 })
  await app.tap('添加橱窗')
  await app.at(TAB)
  await app.see('授权异常')
  await app.tap('确定')
  // Confirming without a chosen account asks for a choice.
  await app.see('请先选择视频号')

  await app.tap('全选（0/3）')
  // Choosing all takes only two of the three accounts, so the request at the end must hold two
  // different ids.
  await app.see('已选（2/3）')
  // An error code from the back end is a definite failure. A failed request or a success with
  // empty data leaves the outcome open, so the user is told that it is still to be confirmed. The
  // choice survives all three.
  await app.answer(ADD, { code: 9, http: 200 })
  await app.tap('确定')
  await app.see('添加失败，请稍后再试')
  await app.answer(ADD, 'fail')
  await app.tap('确定')
  await app.see('添加橱窗结果待确认')
  await app.tap('知道了')
  await app.answer(ADD, { code: 0, http: 200, data: {} })
  await app.tap('确定')
  await app.see('添加橱窗结果待确认')
  await app.tap('知道了')
  await app.see('已选（2/3）')

  await app.answerAsUsual()
  await app.tap('确定')
  await app.see('操作已提交，结果返回后将及时显示')
  await app.dontSee('选择授权达人')
  const items = (app.requests(ADD).at(-1)!.body as { list: { weixin_uid: string, product_link: string }[] }).list
  expect(new Set(items.map(({ weixin_uid }) => weixin_uid)).size).toBe(2)
  // Each item needs a product link, whichever account it is for.
  expect(items.every(({ product_link }) => product_link)).toBe(true)
})

test('goods that could not be loaded can be loaded again', async () => {
  const app = await openPage(TAB)
  await app.answer(GOODS, { status: 500 })
  await app.tap('微')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see(/高佣\d/)
})
