/*
 * Drives the goods library and the search page through their visible controls, and checks both the
 * screen and the bodies of the requests. An answer set with `app.answer` serves the requests that
 * follow, so it has to be set before the tap that causes them. Requests follow taps
 * asynchronously, which is why most of their checks poll. The tests cover sorting and filters, the
 * operations on a card, the history of search words, and guests.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const LIBRARY = 'subpackages/packageForZevo/selection-library/main'
const SEARCH = 'subpackages/packageForZevo/selection-search/main'
const LIST = 'POST /zevo/v1/activity_promotion/wechat_promotion_list'
const WORDS = 'POST /zevo/v1/selection/add_goods_hot_words'

type App = Awaited<ReturnType<typeof openPage>>
/**
 * The body of the latest list request, or undefined before the first one.
 */
const asked = (app: App) => app.requests(LIST).at(-1)?.body
const cards = (app: App) => app.page.locator('.zevo-goods')
const product = (more: object = {}) => ({ activity_goods_id: 1, product_id: 9, title: '商品1号', price: 1990, order_num_7d_format: '1.2w', commission_rate_all: 20, commission_amount: 400, ...more })
const page = (list: object[], more: object = {}) => ({ code: 1000, data: { list, total: list.length, has_more: false, ...more } })

test('the library is sorted and filtered, and its categories are searched', async () => {
  const app = await openPage(`${LIBRARY}?tags=is_assured`, { as: founder })
  // A visible card proves that the first list request was answered, so the next check needs no
  // polling.
  await cards(app).first().waitFor()
  // The tag from the address arrives as the flag `is_assured`, while `tags` itself is sent empty.
  expect(asked(app)).toMatchObject({ q: '', tags: '', is_assured: 1, is_sample: -1, order_key: 'published_at', order_value: 'desc', by: 'desc', page: 1, paginate: 8 })
  await app.tap('7日销量')
  // The first tap on sales sorts upwards, but the first tap on the commission rate below sorts
  // downwards.
  await expect.poll(() => asked(app)).toMatchObject({ order_key: 'order_num_7d', by: 'asc' })
  await app.tap('佣金率')
  await expect.poll(() => asked(app)).toMatchObject({ order_key: 'commission_rate', by: 'desc' })

  await app.tap('领样门槛低')
  // The quick tag sends the threshold 500 and leaves the earlier tag active; -1 means no price
  // limit.
  await expect.poll(() => asked(app)).toMatchObject({ sales_threshold: '500', is_assured: 1, price_min: '-1' })
  await app.tap('筛选')
  await app.type('价格最低价（元）', '12.345')
  await app.tap('<1000')
  await app.tap('确定')
  // The third decimal of 12.345 is dropped. The option <1000 sends 999 in place of 500, so the
  // quick tag, which stands for exactly 500, must no longer be pressed.
  await expect.poll(() => asked(app)).toMatchObject({ sales_threshold: '999', price_min: '12.34' })
  expect(await app.page.getByRole('button', { name: '领样门槛低' }).getAttribute('aria-pressed')).toBe('false')

  await app.tap('类目配置')
  // Confirming without a choice only shows a hint; the sheet stays open, so the next taps continue
  // in it.
  await app.tap('确定')
  await app.see('请选择类目')
  await app.tap('食品的下级')
  await app.page.getByRole('radio').nth(1).tap()
  await app.tap('确定')
  // Category 101 lies below the main category 1. Chosen levels are sent as arrays, the others as
  // empty texts.
  await expect.poll(() => asked(app)).toMatchObject({ cat_id: [1], first_cid: [101], second_cid: '' })
  await app.see(/已选类目：食品-/)
  await app.tap('类目配置')
  await app.type('请搜索你想要的商品类目', '家')
  await app.page.getByRole('button', { name: '家居', exact: true }).tap()
  // A match from another branch replaces the whole path, so the earlier subcategory 101 must be
  // gone.
  await expect.poll(() => asked(app)).toMatchObject({ cat_id: [2], first_cid: '' })
  await app.tap('全部类目')
  await expect.poll(() => asked(app)).toMatchObject({ cat_id: '' })
  await app.dontSee(/已选类目/)
})

test('a card shows the commission and a low stock, and its operations work in place', async () => {
  const app = await openPage(LIBRARY, { as: founder })
  await app.see('佣金 ￥')
  // Both products have a stock of 0, but only the first is limited, so only it may show the low
  // stock.
  await app.answer(LIST, page([product({ is_unlimited: 0, stock: 0, is_sample: 1 }), product({ title: '商品2号', is_unlimited: 1, stock: 0, ad_commission_rate: 1550 })]))
  // Tapping a filter tag makes the page load the list again and thereby receive the new answer.
  await app.tap('随心推')
  await expect.poll(() => cards(app).count()).toBe(2)
  // Amounts are in cents: 1990 is shown as ￥19.9 and 400 as ￥4.
  expect(await cards(app).first().textContent()).toMatch(/库存紧张.*￥19\.9\D*7日销：1\.2w\D*高佣 20%\D*佣金 ￥4$/)
  // The lookahead rejects the stock warning anywhere in the card. The rate 1550 is in hundredths
  // of a percent, hence 15.5%.
  expect(await cards(app).last().textContent()).toMatch(/^(?!.*库存紧张).*高佣 20%投 15\.5%$/)

  await app.answer(LIST, page([product({ is_unlimited: 0, stock: 0, is_sample: 1, shop_name: '木棉家居' })]))
  await app.tap('随心推')
  await app.tap(/^更多操作/)
  await app.tap('加选品车')
  await app.see('移出选品车')
  await expect.poll(() => app.requests('POST /zevo/v2/promotion_cart/add').at(-1)?.body).toEqual({ id: '1' })
  await app.tap('移出选品车')
  await app.see('加选品车')

  // The check of the product is refused first, which must show the server's message; once it is
  // accepted, the same taps lead to the application page.
  await app.answer('POST /zevo/v2/compass_sample_apply/validate_product', { code: 5082, msg: '商品不支持免费领样', data: [{ id: '1' }] })
  await app.tap('免费领样')
  await app.tap('继续申样')
  await app.see('商品不支持免费领样')
  await app.answer('POST /zevo/v2/compass_sample_apply/validate_product', { code: 1000, data: {} })
  await app.tap('免费领样')
  await app.tap('继续申样')
  await app.at('subpackages/packageForZevo/application-inspection/main?shareId=0&channel=0&from=single')
})

test('a search keeps its words, shows a failure, and recommends goods when there are no results', async () => {
  const app = await openPage(SEARCH, { as: founder })
  await app.see('实时爆单榜')
  await app.answer(LIST, { code: 500, msg: '' })
  await app.tap('收纳箱')
  await app.see('搜索失败，请稍后重试')
  // The first request after the log-in sends all words of this phone.
  await expect.poll(() => app.requests(WORDS)[0]?.body).toMatchObject({ keyword: [{ title: '收纳箱', is_update: 1 }, { title: '坚果', is_update: 1 }] })
  // The first page is full and promises more, while each later page fails, so the error appears
  // below goods that are already listed.
  await app.answer(LIST, request => (request.body as { page: number }).page === 1 ? page(Array.from({ length: 8 }, () => product()), { has_more: true }) : { status: 500 })
  await app.tap('重新加载')
  await expect.poll(() => cards(app).count()).toBe(8)
  await cards(app).last().scrollIntoViewIfNeeded()
  await app.page.locator('.page-body:visible').last().evaluate(body => body.scrollTo(0, body.scrollHeight))
  await app.tap('加载失败，点击重试')
  // The retry has to ask for page 2 again instead of skipping to page 3 or starting over.
  await expect.poll(() => app.requests(LIST).slice(-2).map(({ body }) => (body as { page: number }).page)).toEqual([2, 2])

  // The upload of the words fails from here on, yet a newly searched word must still appear in the
  // history.
  await app.answer(WORDS, { status: 500 })
  await app.type(/输入商品名称/, '没传上去的')
  await app.page.keyboard.press('Enter')
  await app.tap('清空')
  await app.see('没传上去的')
  await app.answerAsUsual()

  await app.answer(LIST, page([]))
  await app.type(/输入商品名称/, ' 没有的东西 ')
  await app.page.keyboard.press('Enter')
  await app.see('暂无内容～')
  await app.see('为你推荐以下好商品')
  // The newest word comes first, without its surrounding spaces. The word whose upload failed is
  // sent again, and 收纳箱, already uploaded, has changed from `is_update` 1 to 0.
  await expect.poll(() => app.requests(WORDS).at(-1)?.body).toMatchObject({ keyword: [{ title: '没有的东西', is_update: 1 }, { title: '没传上去的' }, { title: '收纳箱', is_update: 0 }, { title: '坚果' }] })

  await app.tap('清空')
  await app.tap('删除')
  await app.tap('删除没有的东西')
  await app.dontSee('没有的东西')
  // The id isn't known to the test, so any text that isn't empty will do.
  await expect.poll(() => app.requests('POST /zevo/v1/selection/del_goods_hot_words')[0]?.body).toEqual({ id: expect.stringMatching(/./) })
  await app.tap('全部删除')
  await app.dontSee('历史搜索')
})

test('a guest\'s search words stay on the phone', async () => {
  const app = await openPage(`${SEARCH}?q=%20%E6%8A%BD%E7%BA%B8`)
  await cards(app).first().waitFor()
  // The space encoded as %20 at the start of the address's word is trimmed.
  expect(asked(app)).toMatchObject({ q: '抽纸', query_type: 'title' })
  await app.tap(/^更多操作/)
  await app.tap('加选品车')
  await app.at('subpackages/packageForUser/login-home/main?shareId=0&channel=0')
  await app.tap('返回')
  await app.tap('清空')
  await app.see('历史搜索')
  await app.see('抽纸')
  // Checked last, after the search and the history have been seen, so that an upload on the way
  // would have been counted.
  expect(app.requests(WORDS)).toHaveLength(0)
})

test.each([
  ['history_list', SEARCH],
  ['wx_history_list', 'subpackages/packageForWxZevo/selection-search/main'],
])('a guest searches though their words on the phone, %s, are damaged', async (words, search) => {
  // The list holds null where an entry is expected. The search must still work and leave a list
  // with just the new word, under the key of the respective page.
  const app = await openPage(search, { storage: { [words]: [null] } })
  await app.type(/^输入商品名称/, '抽纸')
  await app.page.keyboard.press('Enter')
  // The inner function runs in the browser and can't see the test's variables, so the key is
  // passed as an argument.
  await expect.poll(() => app.page.evaluate(words => localStorage.getItem(words), words)).toBe('[{"keyword":"抽纸"}]')
})
