/*
 * Drives the workbench and the pages reached from it in a browser, against a simulated back end.
 * The tests set answers with `answer`, delay them with `hold` and `release`, and then check both
 * the visible text and the recorded requests. Requests follow a tap with some delay, so most
 * checks on them poll. An answer has to be set before the step that triggers its request.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForLiveSlice/my-workbenches/main'
const POOL = 'GET /api/slice/v1/product/activity_product_list'
const ADD = 'POST /api/store/v1/store/more_url_add'
const ADD_ALL = 'POST /api/slice/v1/product/activity_product_add_store'
const IPS = 'GET /api/slice/v1/author/company_ip_author_list'

/**
 * `more` replaces whole top-level fields: a `product_info` passed in it isn't merged with the
 * default one.
 */
const product = (id: number, more: object = {}) =>
  ({ product_id: id, author_id: 1, product_info: { product_id: id, title: `商品${id}号`, price: 1990, stock_num: 500 }, promotion_url: `https://p/${id}`, activity_goods_id: id + 100, user_rate: 2000, ...more })
/**
 * The empty `next_cursor` goes with a `total` equal to the list's length, so the answer describes
 * a single, complete page.
 */
const pool = (list: object[]) => ({ code: 0, http: 200, data: { list, next_cursor: '', total: list.length } })

test('products are searched, sorted and added to showcases: some by their links, all by the query', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('深夜厨房直播间')
  // Product 2 has no link, and the goods ID of product 3 is beyond the integers that a JavaScript
  // number holds exactly, so it is given as text.
  await app.answer(POOL, pool([product(1), product(2, { promotion_url: '' }), product(3, { activity_goods_id: '1745823459872345678' })]))
  // The stock from this request is shown rather than the 500 in the product: 12345 becomes "1.2w".
  await app.answer('POST /api/slice/v1/product/stock_list', { code: 0, http: 200, data: { list: [{ product_id: 1, stock: 12_345 }] } })
  await app.tap('最新上架')
  await app.see('库存：1.2w')
  // No sale type is chosen, so `editableQuery` sends 88 in place of the empty value.
  await expect.poll(() => app.requests(POOL).at(-1)?.query).toMatchObject({ order_key: 'status_time', presell_type: '88', author_id: '550100' })
  await app.type('请输入商品ID/链接/关键词', '牛轧糖')
  await app.tap('有库存')
  await expect.poll(() => app.requests(POOL).at(-1)?.query).toMatchObject({ q: '牛轧糖', have_stock: '1' })
  expect(await app.page.getByPlaceholder('请输入商品ID').inputValue()).toBe('牛轧糖')

  await app.tap('批量加橱窗')
  const addTicked = app.page.locator('.page-foot').getByRole('button', { name: '添加橱窗' })
  await app.see('全选（0/3）')
  // Nothing is ticked yet, so this tap must only bring up the request to choose products.
  await addTicked.tap()
  await app.see('请选择商品')
  await app.tap(/^全选/)
  await app.see('已选（3/3）')
  await addTicked.tap()
  // Confirming without an account is refused in the same way.
  await app.tap('确定')
  await app.see('至少选择一个抖音号')
  await app.tap('橙子的厨房')
  await app.tap('阿布逛好店')
  await app.answer(ADD, { code: 0, http: 200, data: { task_id: '' } })
  // Waiting starts before the tap, as the request could otherwise be over before anyone listens.
  // The raw request is needed for the check of its text below.
  const added = app.page.waitForRequest('**/more_url_add')
  await app.tap('确定')
  await expect.poll(() => app.requests(ADD).length).toBe(1)
  // The product without a link can't be added.
  const { item, add_card } = app.requests(ADD)[0]!.body as { item: { product_id: string }[], add_card: boolean }
  // Three products are ticked for two accounts. Product 2 drops out, and the other two are sent
  // once for each account, which makes four items.
  expect([add_card, item.map(({ product_id }) => product_id)]).toEqual([true, ['1', '1', '3', '3']])
  // Checked in the raw text, because parsing the JSON would round the long ID. Of the four
  // matches, the slice takes the second of product 1 and the first of product 3; both must be
  // numbers without quotes.
  expect((await added).postData()!.match(/"activity_goods_id":[^,}]+/g)!.slice(1, 3)).toEqual(['"activity_goods_id":101', '"activity_goods_id":1745823459872345678'])

  // A typed word counts at once, also while its search is still running.
  const allowed = app.hold('GET /zevo/api/common/is_pop')
  // With the search held as well, the permission can be answered while the list for the new word
  // is still outstanding.
  const found = app.hold(POOL)
  await app.type('请输入商品ID/链接/关键词', '糖')
  await app.tap(/^一键加橱窗/)
  await expect.poll(() => app.requests(POOL).at(-1)?.query.q).toBe('糖')
  allowed.release()
  // Leaves the page time to act on the permission before the search result arrives.
  await app.page.waitForTimeout(200)
  found.release()
  await app.tap('橙子的厨房')
  // The refusal comes with a message of its own, and the page must show that text.
  await app.page.route('**/activity_product_add_store', route => route.fulfill({ status: 400, json: { code: 5, message: '货盘正在更新' } }))
  await app.tap('确定')
  await app.see('货盘正在更新')
  // The sale type and the author are numbers here, though the list request has them as text:
  // `addWholeQuery` converts them.
  await expect.poll(() => app.requests(ADD_ALL)[0]?.body).toMatchObject({ q: '糖', order_key: 'status_time', presell_type: 88, author_id: 550100, add_card: true })
  await app.answer('GET /zevo/api/common/is_pop', { code: 1000, data: { is_pop: false } })
  await app.tap(/^一键加橱窗/)
  await app.see('一键加橱窗功能60分钟只支持执行一次')
})

test('the user earns coins for products that are added after leaving the page', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.answer(ADD, { code: 0, http: 200, data: { task_id: '31' } })
  // The state of the task stays unanswered until the user has left the page, so the coins can't
  // have been earned before that.
  const task = app.hold('GET /api/store/v1/task/get')
  await app.tap('添加橱窗')
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await expect.poll(() => app.requests(ADD).length).toBe(1)
  await app.phone.fire('backKey')
  await app.at('pages/index/main')
  await app.answer('GET /api/store/v1/task/get', { code: 0, http: 200, data: { status: 2, succeed_count: 1 } })
  task.release()
  await expect.poll(() => app.requests('GET /api/user_point/v1/task/finished')[0]?.query).toMatchObject({ id: '5' })
})

test('all pages share the chosen streamer; users without one can apply, but a failure isn\'t taken for that', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.tap(/^切换达人/)
  await app.tap(/乡村木匠阿福/)
  await app.see('您绑定的IP已不在合作中')
  await app.tap('直播列表')
  // Another page must show the streamer chosen on the workbench; the choice travels through
  // storage.
  await app.at('subpackages/packageForLiveSlice/live-list/main')
  await app.tap('乡村木匠阿福')
  await app.tap(/林小满的衣橱/)
  await app.see('林小满的衣橱')
  await app.tap('返回')
  // The change made on the live list must also reach the workbench that was already open beneath
  // it.
  await app.tap('切换达人 林小满的衣橱')
  await app.tap('关闭')

  // A failed request must show the error, while the empty list set further down leads to the
  // application.
  await app.answer(IPS, 'fail')
  await app.page.evaluate(() => location.reload())
  await app.see('加载失败')
  await app.answer(IPS, { code: 0, http: 200, data: { list: [] } })
  await app.tap('重试')
  await app.tap('立即申请授权')
  await app.at('subpackages/packageForLiveSlice/apply-authorization/main')
})

test('a streamer\'s products can be looked at before applying; a failed page can be loaded again', async () => {
  const PREVIEW = 'GET /api/slice/v1/product/ip_product_list'
  const app = await openPage('subpackages/packageForLiveSlice/ip-product-preview/main?author_id=550100&channel_id=12', { as: newcomer })
  await app.see('总销量')
  // The preview shows the pool without any way to add products.
  expect(await app.page.getByText('添加橱窗').count()).toBe(0)
  await app.answer(PREVIEW, 'fail')
  await app.tap('有库存')
  await app.see('加载失败，请重试')
  // Its cover can't be loaded.
  await app.answer(PREVIEW, pool([{ ...product(1), product_info: { title: '商品1号', cover: '/api/gone.png' } }]))
  await app.tap('重试')
  await app.see('商品1号')
  // A broken image also counts as complete, but its natural width is 0. A positive width therefore
  // proves that another picture took the place of the missing cover.
  await expect.poll(() => app.page.locator('.goods-row-cover img').evaluate((img: HTMLImageElement) => img.complete && img.naturalWidth > 0)).toBe(true)
  // The retry asks for page 1 again, with the filter that was set when it failed.
  await expect.poll(() => app.requests(PREVIEW).at(-1)?.query).toMatchObject({ have_stock: '1', channel_id: '12', page: '1' })
})

test('a product\'s materials lead to its slices, day by day, and each slice can be watched first', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('库存')
  await app.answer(POOL, pool([product(1, { material_list: [{ material_name: '主图', material_url: 'https://pan/1' }], have_live_period: 1 })]))
  // In China's time zone these are 29 April and 1 May 2024; 30 April is left out.
  await app.answer('GET /api/slice/v1/live/live_date_list', { code: 0, http: 200, data: { list: [1_714_400_000, 1_714_564_800] } })
  // The streamer's name depends on the date in the URL, so the text on the page tells which day
  // was requested.
  await app.answer('GET /api/slice/v1/live_period/list', request => ({ code: 0, http: 200, data: { list: [{
    live_id: 7,
    live_time: 1_714_564_800,
    nick_name: request.url.includes('1714400000') ? '昨天' : '今天',
    list: [{ period_id: 'p1', video_url: '/images/1.mp4', video_size: 51_200, time_start: 1_714_564_800, time_end: 1_714_564_861 }],
  }] } }))
  await app.tap('最新上架')
  await app.see('商品1号')
  await app.tap('素材')
  await app.tap('复制链接 主图')
  await app.see('已复制链接')
  await app.tap('下载直播素材')
  await app.see('今天')
  // The period lasts 61 seconds, and the units are set off with blanks.
  await app.see(/（1 分 1 秒）/)
  await app.tap('2024/05/01')
  const april = app.page.getByRole('group', { name: '2024年4月' }).getByRole('button')
  // On the next day the product wasn't explained.
  expect(await april.nth(29).isDisabled()).toBe(true)
  // Buttons count from 0, so 28 is 29 April.
  await april.nth(28).tap()
  await app.tap('确定')
  await app.see('昨天')

  await app.tap(/^预览/)
  await app.at('subpackages/packageForLiveSlice/material-preview/main')
  await app.see('请点击「自定义剪辑」手动调整时间段下载素材')
  await app.tap('关闭提示')
  await app.dontSee('手动调整时间段下载素材')
  // 51200 is shown as 50M, so `video_size` counts in KB.
  await app.tap('下载素材（共50M）')
  await app.see(/已添加\s*1\s*项至下载管理/)
  // The note must also go after a tap on the video, for which `useQueueing` listens to
  // `pointerdown`.
  await app.page.locator('video').tap()
  await app.dontSee(/已添加/)
  await app.tap('返回')
  await app.see('昨天')
})
