/*
 * Checks the campaign pages in a running app and the record helpers on their own. The page tests
 * open a route with or without a login, replace single answers where a failure or an odd count is
 * needed, tap by visible text, and then look at the screen or at the requests that were sent. The
 * other tests pass plain objects to the readers and text functions, so they need no page.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { campaignApplication, campaignDetail, contentText, formatCountW, goodsWithMore, listedCampaign, periodText, rulesOf, tabsOf } from './records'

const PACKAGE = 'subpackages/packageForActivity'
const SUBMIT = 'POST /zevo/v1/campaign/applications/submit'

test('the user filters campaigns by kind and by free samples', async () => {
  const app = await openPage(`${PACKAGE}/activity-campaign-list/main`, { as: founder })
  await app.tap('免费领样')
  await app.tap('出单投')
  // Polled because the request follows the tap with a delay. The last request counts, as an
  // earlier one may lack the second filter. Numbers arrive as text in a query.
  await expect.poll(() => app.requests('GET /zevo/v1/campaign/list').at(-1)!.query).toMatchObject({ is_standard_order_bid: '1', is_standard_bid: '0', is_sample: '1', page: '1' })
})

test('categories that couldn\'t be loaded are there at the next look', async () => {
  const app = await openPage('pages/tools/main', { as: founder })
  const CATEGORIES = 'GET /zevo/v2/common/get_category_tree_list'
  // Set while another page is open, so that the failure is in place before the campaign list can
  // ask for categories.
  await app.answer(CATEGORIES, { status: 500 })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${PACKAGE}/activity-campaign-list/main`)
  await app.tap('商品类目')
  await app.see('加载失败')
  await app.tap('取消')
  await app.answerAsUsual()
  // The same running page must ask again here; if it kept the failed result, 食品 would never
  // appear.
  await app.tap('商品类目')
  await app.tap('食品')
})

test('guests see campaigns without a login', async () => {
  const app = await openPage(`${PACKAGE}/activity-campaign-list/main`)
  await app.see(/高佣/)
  expect(app.requests('GET /zevo/v1/campaign/list')[0]!.headers).not.toHaveProperty('authorization')
})

test('accounts join a campaign, and their owner reads what comes next', async () => {
  const app = await openPage(`${PACKAGE}/activity-campaign-detail/main?campaign_id=9001&channel=34`, { as: founder })
  await app.tap('报名参加')
  await app.tap('禾木家常菜')
  await app.answer(SUBMIT, 'fail')
  await app.tap('确定')
  await app.see('报名结果待确认')
  await app.tap('知道了')
  await app.answer(SUBMIT, { code: 1000, data: { ok: 1, field: 1 } })
  // The account isn't tapped again, so the selection has to survive the uncertain result.
  await app.tap('确定')
  await app.see(/成功1条，失败1条/)
  await expect.poll(() => app.requests(SUBMIT).at(-1)!.body).toMatchObject({ campaign_id: '9001', push_admin_id: '34' })
})

test('a withdrawn campaign shows a message', async () => {
  const app = await openPage(`${PACKAGE}/activity-campaign-detail/main?campaign_id=1`, { as: founder })
  await app.see('抱歉，活动已下线')
  // `count` doesn't wait, so the message above must be seen first; on a page still loading, 0
  // would prove nothing.
  expect(await app.page.getByRole('button', { name: '分享' }).count()).toBe(0)
})

// `Number` turns 0, "0", "" and null into 0, so "5" stays, while "7" replaces it. The title is
// replaced in each case.
test.each([[0, '5'], ['0', '5'], ['', '5'], [null, '5'], ['7', '7']])('an empty id doesn\'t replace the known id for a sample: %j over "5" gives "%s"', (activity_goods_id, expected) => {
  expect(goodsWithMore({ activity_goods_id: '5', title: '活动' }, { activity_goods_id, title: '草莓脆' })).toEqual({ activity_goods_id: expected, title: '草莓脆' })
})

/**
 * Every value differs from its counterpart in `inner`, so a result shows which place it was read
 * from.
 */
const own = { product_id: 1, activity_goods_id: 2, commission_rate: 300 }
const inner = { product_id: 11, activity_goods_id: 12, commission_rate: 1300 }
/**
 * Holds both 0 and "0", since either must make the reader turn to the other place.
 */
const none = { product_id: 0, activity_goods_id: '0', commission_rate: 0 }
// The preferred place differs by record: a listed campaign uses its own activity id (2), a detail
// the product's (12). `commission_rate_all` is the chosen rate divided by 100, so 1300 gives 13.
test.each([
  ['a listed campaign', listedCampaign, { ...own, product: inner }, { product_id: 11, activity_goods_id: '2', commission_rate: 300 }],
  ['one that names nothing itself', listedCampaign, { ...none, product: inner }, { product_id: 11, activity_goods_id: '12', commission_rate: 1300, commission_rate_all: 13 }],
  ['a campaign\'s detail', campaignDetail, { ...own, product_info: inner }, { product_id: 11, activity_goods_id: '12', commission_rate: 300 }],
  ['one whose product is unknown', campaignDetail, { ...own, product_info: null }, { product_id: 1, activity_goods_id: '2', commission_rate: 300 }],
  ['an application', campaignApplication, { ...own, product: inner, campaign: { commission_rate: 500 } }, { product_id: 11, activity_goods_id: '12', commission_rate: 500, commission_rate_all: 5 }],
])('the goods of %s', (_, read, sent, expected) => expect(read(sent)).toMatchObject(expected))

test('a campaign whose lists are null still shows its other terms', async () => {
  const app = await openPage(`${PACKAGE}/activity-campaign-detail/main?campaign_id=9001`, { as: founder })
  await app.page.route('**/campaign/detail*', async (route) => {
    const response = await route.fetch()
    const body = await response.json() as { data: object }
    await route.fulfill({ response, json: { ...body, data: { ...body.data, tasks: null, works_type: null, content_types: null, show_platform: null } } })
  })
  // The first load came before the route was set; only a reload gets the null lists.
  await app.page.reload()
  await app.see('突出产品卖点，前3秒露出包装')
})

test('terms as texts', () => {
  // Exactly 10,000 stays a plain number; shortening starts above it.
  expect([10_000, 10_001, 123_456].map(formatCountW)).toEqual(['10000', '1.0w', '12.3w'])
  expect(periodText({ start_time: 0, end_time: 1_900_000_000 })).toBe('无时间限制')
  // "odd" has no label and is dropped without leaving a separator.
  expect(contentText(campaignDetail({ content_types: ['all', 'odd', 'mix'] }))).toBe('不限，混剪')
  expect(contentText(campaignDetail({ content_types: [], show_platform: ['video', 'img'] }))).toBe('视频，图文')
  const { tasks } = campaignDetail({ tasks: [{ task_type: 1 }, { task_type: 3 }, { task_type: 4 }] })
  expect(tabsOf(tasks).map(({ label, tasks }) => [label, tasks.length])).toEqual([['拍立投', 1], ['降佣投', 2]])
})

test('the conditions of a reward depend on the kind of task', () => {
  const tier = {
    influencer_requirements: 'one',
    user_level: 3,
    gmv_30d: 5_000_000,
    video_condition: { type: 'all', condition: [{ type: 'gmv', days: 7, value: 500_000 }, { type: 'order_count', days: 0, value: 3 }] },
  }
  const conditions = (type: number) => rulesOf(tier, type).map(rule => rule.conditions.map(({ name, value }) => `${name} ${value}`))
  // Kind 1 has no video conditions. The GMV is in cents: 5,000,000 / 100 = 50,000, shown as 5.0w.
  expect(conditions(1)).toEqual([[], ['带货等级 Lv3以上', '30日GMV 5.0w以上']])
  // Kind 2 moves the sales conditions to the video, so the account keeps just its level. Money is
  // divided by 100, orders aren't, and 0 days leaves out the period.
  expect(conditions(2)).toEqual([['视频7日GMV 5000以上', '视频出单 3以上'], ['带货等级 Lv3以上']])
  expect(conditions(3)).toEqual([[], ['带货等级 Lv3以上', '30日GMV 5.0w以上']])
  // With "none", the level of 3 is ignored.
  expect(rulesOf({ influencer_requirements: 'none', user_level: 3 }, 1)[1]!.conditions).toEqual([])
})
