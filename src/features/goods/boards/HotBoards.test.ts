/*
 * Drives the hot-selling boards of Douyin and Kuaishou in an opened page and checks mainly the
 * bodies of the requests they send. Requests follow a tap with a delay, so most checks poll the
 * latest one until it fits. The two platforms share the way a board is used but differ in field
 * names, period numbers and what happens to unconfirmed filters, which is why each has its own
 * tests.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const DOUYIN = 'subpackages/packageForRank/business/main'
const KUAISHOU = 'subpackages/packageForKsZevo/hot-selling-list/main'
const LIST = 'POST /zevo/v1/activity_promotion/hot_rank_list'
const KS_LIST = 'POST /api/kuaishou_product_channel/v1/activity_promotion/hot_rank_list'

type App = Awaited<ReturnType<typeof openPage>>
/**
 * The latest request only; undefined before the first.
 */
const asked = (app: App, list = LIST) => app.requests(list).at(-1)?.body
const rows = (app: App) => app.page.locator('.hot-rank-item')
/**
 * Reaching the end of the list is what makes a board load its next page.
 */
const toEnd = (app: App) => app.page.locator('.page-body:visible').last().evaluate(body => body.scrollTo(0, body.scrollHeight))

test('a Douyin board is filtered by category, period, price and rate; another board starts without filters', async () => {
  const app = await openPage(`${DOUYIN}?cat_id=1&first_cid=101`, { as: founder })
  await rows(app).first().waitFor()
  await expect.poll(() => app.requests(LIST)).toHaveLength(1)
  // The link's ids are texts, but the numbers of the category list are sent, as the back end wrote
  // them.
  expect(asked(app)).toEqual({ page: 1, paginate: 10, type: 1, order_key: 'order_num_1d', order_value: 'desc', cat_id: 1, first_cid: 101, cus_filter: { price: '', commission_rate: '' }, order_num_format_short: 1 })

  await app.tap('总销榜')
  await app.see(/^总销量：/)
  await app.tap('筛选')
  // Prices can be combined, and a second tap takes one back: 0-20 is chosen and dropped, so only
  // 20-50 remains.
  for (const choice of ['0-20元', '20-50元', '0-20元', '10-20%'])
    await app.tap(choice)
  await app.tap('确认')
  await expect.poll(() => asked(app)).toMatchObject({ order_key: 'sales', cat_id: 1, cus_filter: { price: ['20-50'], commission_rate: '10-20' } })

  // Cleared without 确认: the next request sends the cleared filters all the same.
  await app.tap('筛选')
  await app.tap('重置')
  await app.tap('关闭')
  // Checked without polling: resetting and closing alone have sent nothing, so the old filters are
  // still in the latest request.
  expect(asked(app)).toMatchObject({ cus_filter: { price: ['20-50'] } })
  await app.tap('7日榜')
  await expect.poll(() => asked(app)).toMatchObject({ order_key: 'order_num_7d', cus_filter: { price: '', commission_rate: '' } })

  await app.tap('家居')
  // A new category goes back to the first period and drops the subcategory 101, which belonged to
  // the old one.
  await expect.poll(() => asked(app)).toMatchObject({ order_key: 'order_num_1d', cat_id: 2, first_cid: '' })
  // Choosing a category with subcategories opens a dialog; its second button stands for 200.
  await app.page.getByRole('dialog').getByRole('button').nth(1).tap()
  await expect.poll(() => asked(app)).toMatchObject({ cat_id: 2, first_cid: 200 })

  await app.tap('达人推广榜')
  await app.see(/^昨日推广达人：/)
  await app.see(/^月销：/)
  // The other board has its own type and first period, and the category isn't carried over.
  expect(asked(app)).toMatchObject({ type: 3, order_key: 'kol_num_1d', cat_id: '', first_cid: '' })
  await app.dontSee('总销榜')
})

test('a hundred goods stand on a board, and all go into showcases at once', async () => {
  const app = await openPage(DOUYIN, { as: founder })
  // Makes page 2 fail just once, so that the retry succeeds.
  let isBroken = true
  await app.answer(LIST, (request) => {
    const { page } = request.body as { page: number }
    if (page === 2 && isBroken) {
      isBroken = false
      return { code: 500, msg: '' }
    }
    // Page 1 holds the ids 1 to 45, page 2 46 to 90, page 3 91 to 135. `has_more` stays true, so
    // the end at 100 must come from the board itself.
    const list = Array.from({ length: 45 }, (_, index) => (page - 1) * 45 + index + 1)
      .map(id => ({ activity_goods_id: id, share_id: id === 1 ? 9 : undefined, title: `商品${id}号`, price: 1990, commission_rate_all: 20, commission_amount: 500, order_num_1d_format: '1.2w' }))
    return { code: 1000, data: { list, has_more: true } }
  })
  // The first board was loaded before the answer was replaced; changing boards asks again and gets
  // the new goods.
  await app.tap('新品飙升榜')
  await app.see('商品1号')
  // Amounts arrive in cents: 1990 is shown as 19.9 and 500 as 5.
  expect(await rows(app).first().textContent()).toMatch(/^1商品1号¥19\.9\s*高佣 20%\s*佣金 ¥5\s*昨日销量：1\.2w$/)
  await toEnd(app)
  // The second page failed; 重试 loads it again.
  await app.tap('重试')
  await expect.poll(() => rows(app).count()).toBe(90)
  // The retry asks for page 2 again instead of going on to page 3, which would leave a gap of 45
  // goods.
  await expect.poll(() => app.requests(LIST).slice(-2).map(({ body }) => (body as { page: number }).page)).toEqual([2, 2])
  await toEnd(app)
  // The third page brings 45 goods to the 90 present, but only 10 of them are kept.
  await expect.poll(() => rows(app).count()).toBe(100)
  await toEnd(app)

  await app.tap('批量添加橱窗')
  await app.tap(/^全选/)
  await app.see('(100/100)')
  // Unticks the second product, so the first stays at the head of the request checked below.
  await app.page.getByRole('checkbox', { name: /^选择/ }).nth(1).tap()
  await app.see('(99/100)')
  await app.page.locator('.tick-foot').getByText('批量添加橱窗').tap()
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await expect.poll(() => app.requests('POST /api/store/v1/store/add').length).toBe(1)
  const { position, item } = app.requests('POST /api/store/v1/store/add')[0]!.body as { position: number, item: { activity_goods_id: string, extra: object }[] }
  expect(position).toBe(34)
  // All 99 go out in a single request, not in portions.
  expect(item).toHaveLength(99)
  // Ids that arrived as numbers are sent as texts, the share's id among them.
  expect(item[0]).toMatchObject({ activity_goods_id: '1', extra: { share_id: '9', channel: '0' } })
})

test('a Kuaishou channel with the id 0 works like the others', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  // The answer has to be in place before the board loads its categories. Hence the start on
  // another page and the change of the hash, which doesn't reload the document.
  await app.answer('GET /api/kuaishou_product_channel/v1/category/list', { code: 0, http: 200, data: { list: [{ channel_id: 0, channel_name: '精选' }] } })
  await app.page.evaluate(route => location.hash = `#/${route}`, KUAISHOU)
  await app.tap('精选')
  // 0 is falsy, yet it must not be taken for "no category".
  await expect.poll(() => asked(app, KS_LIST)).toMatchObject({ category_id: 0 })
})

test('the boards of Kuaishou have their own period numbers, and their goods go onto shelves', async () => {
  const app = await openPage(`${KUAISHOU}?type=3`, { as: founder })
  await app.see(/^昨日推广达人：/)
  // Without a chosen category the field is absent here, whereas Douyin's board sends an empty
  // text.
  expect(asked(app, KS_LIST)).toEqual({ rank_type: 3, order_key: 5, cursor: '', page_size: 10, price_range: [] })
  await app.tap('30日榜')
  await expect.poll(() => asked(app, KS_LIST)).toMatchObject({ order_key: 7 })
  await app.tap('家居')
  // The category takes the period back from 7 to 5, the first one of this board.
  await expect.poll(() => asked(app, KS_LIST)).toMatchObject({ order_key: 5, category_id: '2' })

  // Filters that weren't confirmed are forgotten.
  await app.tap('筛选')
  await app.tap('0-20元')
  await app.tap('关闭')
  await app.tap('筛选')
  // Douyin's board behaves differently: there a closed sheet keeps its draft, and the next request
  // sends it.
  expect(await app.page.getByRole('checkbox', { name: '0-20元' }).getAttribute('aria-checked')).toBe('false')
  await app.tap('确认')
  await expect.poll(() => asked(app, KS_LIST)).toEqual({ rank_type: 3, category_id: '2', order_key: 5, cursor: '', page_size: 10, price_range: [] })
  await app.tap('7日榜')
  await expect.poll(() => asked(app, KS_LIST)).toMatchObject({ order_key: 6 })

  await app.tap('批量添加货架')
  await app.page.getByRole('checkbox', { name: /^选择/ }).first().tap()
  await app.page.locator('.tick-foot').getByText('批量添加货架').tap()
  await app.see('选择快手号')
  await app.tap('关闭')
  await rows(app).first().locator('.goods').tap()
  // A tap on the row itself leads to the product's details, and the address names the board as its
  // source.
  await app.page.waitForFunction(() => /zevo-goods-detail\/main\?activity_id=\d+&product_id=\d+&pre_activity_id=0&source_list_type=rank$/.test(location.hash))
})
