/*
 * Drives Douyin's home through real taps in an opened page and judges it by what the user sees and
 * by what it sent. Each test opens its own page, as a guest or as `founder`, and replaces answers
 * by endpoint where it needs particular goods or failures. A tap leads to a request only some time
 * later, so the checks mostly poll the newest recorded request instead of reading it once.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../../sandbox/world/people'

const TAB = 'pages/inspection/main'
const FEED = 'GET /zevo/v2/activity_promotion/home_collection'
const RANK = 'POST /zevo/v1/activity_promotion/hot_rank_list'
const CAMPAIGNS = 'GET /zevo/v1/campaign/list'
/**
 * `more` is spread last, so a test can override the defaults. Prices are cents: 1990 is shown as
 * ¥19.90.
 */
const product = (id: number, more: object = {}) => ({ activity_goods_id: id, title: `商品${id}号`, price: 1990, ...more })
/**
 * By default the list ends after this page; pass `has_more: true` to let the feed ask for the next
 * one.
 */
const page = (list: object[], more: object = {}) => ({ code: 1000, data: { list, has_more: false, cursor: '', ...more } })

type App = Awaited<ReturnType<typeof openPage>>
/**
 * Undefined as long as the endpoint hasn't been asked, hence the optional chaining in the polls.
 */
const lastQuery = (app: App, endpoint: string) => app.requests(endpoint).at(-1)?.query
/** Scrolls in steps like a finger, not in one jump. */
const scrollDown = (app: App) => app.page.locator('.page-body:visible').last().evaluate(async (body) => {
  // Ends once a round adds no height. If the body grows from 1000 to 2000 after the first round, a
  // second round scrolls to 1000 and 2000, and the loop stops when the height is still 2000.
  for (let end = 0; end !== body.scrollHeight;) {
    end = body.scrollHeight
    body.scrollTo(0, end / 2)
    await new Promise(resolve => setTimeout(resolve, 50))
    body.scrollTo(0, end)
    await new Promise(resolve => setTimeout(resolve, 50))
  }
})
const cards = (app: App) => app.page.locator('.feed-row')

// The guest scrolls to the end of 20 cards, yet the feed has asked only once: no second page is
// requested without a login.
test('a guest sees some of the first page in its order, chooses a pallet, and is asked to log in to add one', async () => {
  const app = await openPage(TAB)
  await app.see('加橱窗')
  await expect.poll(() => cards(app).count()).toBe(20)
  await cards(app).last().scrollIntoViewIfNeeded()
  await app.see('没有更多了')
  await expect.poll(() => app.requests(FEED)).toHaveLength(1)
  await app.tap('推荐')
  await app.tap('低价好物')
  await expect.poll(() => lastQuery(app, FEED)?.pallet_id).toBe('-2')
  await app.tap('加橱窗')
  await app.at('subpackages/packageForUser/login-home/main')
})

// Query values are compared as strings because they come from the address. The first request has
// pallet -3, which `feedQuery` puts in place of the empty id of `EVERYTHING`.
test('sorts, tags and pallets filter the goods; another pallet starts without filters', async () => {
  const app = await openPage(TAB, { as: founder })
  await expect.poll(() => lastQuery(app, FEED)).toMatchObject({ order_key: 'published_at', order_value: 'desc', pallet_id: '-3', paginate: '30', cursor: '' })
  await app.tap('最新上架')
  await app.dontSee('金币倒序')
  await app.tap('价格正序')
  await expect.poll(() => lastQuery(app, FEED)).toMatchObject({ order_key: 'price', order_value: 'asc' })

  await app.tap('随心推')
  // One tag is enough to send the whole group: the chosen one as 1, the others as empty strings.
  await expect.poll(() => lastQuery(app, FEED)).toMatchObject({ has_sxt: '1', is_sample: '' })
  await app.tap('筛选')
  await app.type('价格最低价（元）', '12.345')
  await app.tap('坏单包赔')
  await app.tap('极速退款')
  await app.tap('确定')
  // The typed 12.345 is sent as 12.34, bounds left open go out as -1, and the two guarantees are
  // joined by a comma. The tag chosen before the panel was opened stays.
  await expect.poll(() => lastQuery(app, FEED)).toMatchObject({ price_min: '12.34', price_max: '-1', kol_num_7d: '-1', platform_guarantee: '6,1', has_sxt: '1' })
  // Without 确定 a reset counts for nothing.
  await app.tap('筛选')
  await app.tap('重置')
  await app.tap('关闭')
  await app.tap('筛选')
  // The field shows the text as it was typed, not the shortened 12.34 that was sent.
  await expect.poll(() => app.page.getByPlaceholder('最低价').or(app.page.getByLabel('价格最低价（元）')).first().inputValue()).toBe('12.345')
  await app.tap('关闭')

  await app.tap('推荐')
  await app.tap('低价好物')
  // The order survives the change of pallet, while filters and tags are dropped. `feedQuery` then
  // leaves out the whole group, so `price_min` is missing rather than empty.
  await expect.poll(() => lastQuery(app, FEED)).toMatchObject({ pallet_id: '-2', order_key: 'price' })
  expect(lastQuery(app, FEED)).not.toHaveProperty('price_min')
  await app.see('低价好物')
  await app.tap('低价好物')
  // The first tab now bears the pallet's name too, so the button is looked up inside the panel.
  // Tapping the chosen pallet again gives it up, which brings back -3.
  await app.page.locator('.drop-panel').getByRole('button', { name: '低价好物' }).tap()
  await expect.poll(() => lastQuery(app, FEED)?.pallet_id).toBe('-3')

  // An empty answer makes the feed offer the way back to all goods, which must also remove the tag
  // from the query.
  await app.answer(FEED, page([]))
  await app.tap('免费素材')
  await app.tap('查看全部商品')
  await expect.poll(() => lastQuery(app, FEED)).not.toHaveProperty('has_material_tag')
})

test('the feed reloads when its pallet is edited', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.tap('推荐')
  await app.tap('我的零食货盘')
  await expect.poll(() => lastQuery(app, FEED)?.pallet_id).toBe('71')
  // Counted before the edit, so that the reload after returning shows up as one request more.
  const asked = app.requests(FEED).length
  await app.tap('我的零食货盘')
  await app.tap('＋ 添加你的意向货盘')
  await app.at('subpackages/packageForZevo/goods-recommend-setting/main')
  await app.tap(/^我的零食货盘 食品/)
  await app.type('请输入', '十元货盘')
  await app.tap('确认')
  await app.see('编辑货盘成功')
  await app.tap('返回')
  await app.see('十元货盘')
  await expect.poll(() => app.requests(FEED).length).toBe(asked + 1)
})

test('only the answer to the newest request is shown, and a failed one can be repeated', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.see('加橱窗')
  // The promise's executor runs at once and replaces the empty function, so `release` is ready
  // before the first request is held.
  let release = () => {}
  const released = new Promise<void>(resolve => release = resolve)
  await app.page.route(url => url.pathname.endsWith('/home_collection'), async (route) => {
    // Every answer except that for ascending prices waits for `release`. The older request for
    // commissions is thus overtaken: product 1 arrives first, product 2 late.
    const isCheap = route.request().url().includes('order_value=asc')
    if (!isCheap)
      await released
    await route.fulfill({ json: page([product(isCheap ? 1 : 2)]) })
  })
  await app.tap('最新上架')
  await app.tap('佣金倒序')
  await app.tap('佣金倒序')
  await app.tap('价格正序')
  await app.see('商品1号')
  release()
  // Gives the late answer time to arrive; without the pause the check could pass before product 2
  // had a chance to appear.
  await app.page.waitForTimeout(300)
  await app.see('商品1号')
  await app.dontSee('商品2号')

  await app.answerAsUsual()
  await app.answer(FEED, 'fail')
  await app.tap('随心推')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('加橱窗')
})

test('a card shows the commission, and leads to the product and to its trend', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.answer(FEED, page([
    product(11, { commission_rate_all: 20, commission_amount: 400, order_num_7d: 12, kol_num_30d: 12345 }),
    product(12, { price: 2000, commission_rate_all: 15, ad_commission_rate: 1050 }),
  ]))
  // The first page was loaded before the answer was replaced, so a tag is tapped to make the feed
  // ask again.
  await app.tap('随心推')
  await expect.poll(() => cards(app).count()).toBe(2)
  // 400 cents become ¥4 and 12345 people 1.2w. The `\D` at the end keeps a longer number such as
  // 120 from passing for 12.
  expect(await cards(app).first().textContent()).toMatch(/¥19\.90\s*高佣 20%\s*佣金 ¥4\D*30日推广达人\s*1\.2w\s*近7日销量\s*12\D/)
  // Whole yuan have no decimals. `ad_commission_rate` counts hundredths of a percent (1050 is
  // 10.5%), `commission_rate_all` whole percents. Without a commission amount, the figure of the
  // last 30 days follows directly.
  expect(await cards(app).last().textContent()).toMatch(/¥20\s*高佣 15%投10\.5%\s*30日/)
  await app.tap('商品12号')
  await app.at('subpackages/packageForRank/selection-detail/main?activity_goods_id=12')
  await app.tap('返回')
  await app.tap(/^销量趋势/)
  await app.at('subpackages/packageForRank/selection-detail/main?activity_goods_id=11')
  expect(app.page.url()).toContain('promotion_trend=1')
})

test('a board has its periods and categories, and many of its goods are added at once', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.page.getByRole('tab', { name: '热推榜' }).tap()
  await app.see('30日榜')
  await app.dontSee('总销榜')
  await app.tap('7日榜')
  // Boards are asked by POST, so the choices are in the body and keep their types: 3 here, not
  // "3".
  await expect.poll(() => app.requests(RANK).at(-1)?.body).toMatchObject({ type: 3, order_key: 'kol_num_7d' })
  await app.tap('食品')
  await expect.poll(() => app.requests(RANK).at(-1)?.body).toMatchObject({ cat_id: 1, first_cid: '' })
  const panel = app.page.locator('.drop-panel')
  // The third button of the panel narrows category 1 to its child 100; the choice also closes the
  // panel.
  await panel.getByRole('button').nth(2).tap()
  await expect.poll(() => app.requests(RANK).at(-1)?.body).toMatchObject({ cat_id: 1, first_cid: 100 })
  await panel.waitFor({ state: 'hidden' })

  await app.tap('全部')
  await expect.poll(() => cards(app).count()).toBe(10)
  await app.page.locator('.feed-controls').getByRole('button', { name: '批量加橱窗' }).tap()
  const all = app.page.getByRole('checkbox', { name: /^全选/ })
  await all.tap()
  await app.see('全选 (10/10)')
  await cards(app).first().getByRole('checkbox').tap()
  await app.see('全选 (9/10)')
  // Leaving the mode discards the nine ticks, so entering it again starts at 0 of 10.
  await app.tap('取消批量')
  await app.page.locator('.feed-controls').getByRole('button', { name: '批量加橱窗' }).tap()
  await app.see('全选 (0/10)')
  await cards(app).nth(1).getByRole('checkbox').tap()
  // Two buttons have this name: the one in the controls starts the mode, the one at the foot adds
  // the ticked goods.
  await app.page.locator('.tick-foot').getByRole('button', { name: '批量加橱窗' }).tap()
  await app.see('选择抖音号')
})

test('campaigns are filtered by kind and lead to their details; a failed page can be loaded again', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.tap('投流品')
  await app.see('投流奖励：')
  await app.tap('混剪')
  await app.tap('原创')
  await app.tap('降佣投')
  // 混剪 was tapped first but is sent second, since the controller keeps the types in the order of
  // its options.
  await expect.poll(() => lastQuery(app, CAMPAIGNS)).toMatchObject({ 'content_types[0]': 'original', 'content_types[1]': 'mix', is_low_bid: '1', sort_by: 'start_time' })
  await app.tap('降佣投')
  await expect.poll(() => lastQuery(app, CAMPAIGNS)).not.toHaveProperty('is_low_bid')

  // Only the first page succeeds. Its `has_more` makes scrolling ask for page 2, which fails until
  // the end of the test.
  await app.answer(CAMPAIGNS, (request) => {
    const asked = Number(new URL(request.url).searchParams.get('page'))
    return asked === 1 ? page(Array.from({ length: 10 }, (_, index) => ({ id: index + 1, commission_rate: 2300, product: product(index + 1, { commission_rate: null }) })), { has_more: true }) : { status: 500 }
  })
  await app.tap('最新上架')
  await app.tap('奖励最高')
  await expect.poll(() => lastQuery(app, CAMPAIGNS)?.sort_by).toBe('max_campaign_price')
  await expect.poll(() => cards(app).count()).toBe(10)
  // Fields that the product lacks are taken from the campaign.
  await app.see('高佣 23%')
  await scrollDown(app)
  await app.tap('重试')
  // The retry repeats page 2 instead of starting over, and the ten loaded cards stay.
  await expect.poll(() => app.requests(CAMPAIGNS).slice(-2).map(({ query }) => query.page)).toEqual(['2', '2'])
  expect(await cards(app).count()).toBe(10)
  await cards(app).first().scrollIntoViewIfNeeded()
  await app.tap('报名参加')
  await app.at('subpackages/packageForActivity/activity-campaign-detail/main?campaign_id=')
})

test('coins are shown, and can sort and filter, only if the company earns them', async () => {
  const app = await openPage(TAB, { as: founder })
  const config = (rebate_status: number) => app.answer('GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info', { code: 0, http: 200, data: { rebate_status } })
  await config(1)
  await app.answer(FEED, page([product(1, { estimate_rebate: 25 }), product(2, { estimate_rebate: 0 })]))
  // The settings and the goods were already loaded with the usual answers, so the page has to
  // start again.
  await app.page.reload()
  await app.see('+25')
  // An estimate of 25 shows the coin, an estimate of 0 doesn't, so two goods make one icon.
  expect(await app.page.getByAltText('金币').count()).toBe(1)
  await app.see('金币奖励')
  await app.tap('最新上架')
  await app.tap('金币倒序')
  await app.tap('金币奖励')
  await expect.poll(() => lastQuery(app, FEED)).toMatchObject({ order_key: 'estimate_rebate', rebate_product_type: '1' })

  await config(0)
  await app.page.evaluate(() => {
    // Imitates leaving and coming back, upon which the changed settings take effect. The property
    // must be configurable, or the second round couldn't define it again.
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })
  // When the coins are gone, the order and the tag that depend on them must go as well, or the
  // feed would keep asking for them invisibly.
  await expect.poll(() => lastQuery(app, FEED)?.order_key).toBe('published_at')
  expect(lastQuery(app, FEED)).not.toMatchObject({ rebate_product_type: '1' })
  await app.see('最新上架')
  await app.dontSee('金币奖励')
})
