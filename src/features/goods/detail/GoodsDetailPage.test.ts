/*
 * Drives the product page through a browser, with the back end's answers set per endpoint. The
 * tests cover a seller's actions, a guest's limits, arrivals by link and by scanned code, and what
 * remains visible when requests fail. Where the first load matters, an answer is set before the
 * page opens: the test starts on another page, or reloads, and then moves to the product by
 * changing the part of the address after `#`.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForRank/selection-detail/main'
const DETAIL = 'GET /zevo/v1/activity_promotion/wechat_activity_detail'
const CONVERT = 'POST /zevo/v1/talent/convert_product_url'
const ADD_TO_CART = 'POST /zevo/v2/promotion_cart/add'
const TRACK = 'POST /api/track/v1/event/report'
const ADD_TO_SHOWCASE = 'POST /api/store/v1/store/add'

const visitorEvents = ['427962172', '3006245837', '3506413303']

/**
 * An accepted detail answer; `more` is spread last, so it overrides the defaults. Money is in
 * cents and rates are in hundredths of a percent: `coupon_price` 4990 shows as ￥49.9 and
 * `commission_rate` 1234 as 12.34%. With `stock` 0 and `is_unlimited` 0, asking for a sample
 * brings up the stock warning.
 */
const goods = (more: object = {}) => ({ code: 1000, data: { goods_info: {
  product_id: '36001',
  activity_goods_id: '410011',
  goods_id: '9',
  title: '冻干草莓脆',
  price: 5990,
  coupon_price: 4990,
  commission_rate: 1234,
  commission_amount: 350,
  images: ['/images/goods/food/11.png'],
  is_sample: 1,
  is_unlimited: 0,
  stock: 0,
  ...more,
} } })

test('a seller puts a product into the cart, copies its link, follows it and picks accounts for it', async () => {
  // Each part of the share in this address has to reach later requests: `share_id` and `channel`
  // go with the cart and the showcase, and `userId` becomes `user_id` for the copied link and
  // `push_admin_id` for the showcase.
  const app = await openPage(`${PAGE}?activity_goods_id=410011&share=true&sharecode=ab&share_id=5&channel=7&userId=77`, { as: founder })
  await app.see('velquarin佣金')
  await app.tap('加入选品')
  await app.see('添加成功')
  await expect.poll(() => app.requests(ADD_TO_CART)[0]?.body).toMatchObject({ id: '410011', channel: '7', share_id: '5' })
  // The same button works as a switch, so a second tap takes the product out again.
  await app.tap('加入选品')
  await app.see('已从选品车移除')

  await app.answer(CONVERT, { code: 9, msg: '链接已失效' })
  await app.page.locator('.detail-foot').getByText('复制链接').tap()
  await app.see('链接已失效')
  await app.answer(CONVERT, { code: 1000, data: { promotion_url: 'https://goods.example/1' } })
  await app.page.locator('.detail-foot').getByText('复制链接').tap()
  await app.see('复制链接成功')
  await expect.poll(() => app.requests(CONVERT)[1]?.body).toMatchObject({ position: '商品详情页复制链接', user_id: '77' })
  await app.tap('今日不再提醒')
  await app.tap('关闭')
  // After the reminder is turned off, a copy is confirmed by the shorter 复制成功. That text isn't
  // part of 复制链接成功, so the earlier message can't satisfy this check.
  await app.page.locator('.detail-foot').getByText('复制链接').tap()
  await app.see('复制成功')

  await app.tap('关注')
  await app.see('已关注该商品')
  await app.tap('分享')
  await app.tap('微信好友')
  await expect.poll(() => app.phone.calls('shareCard')).toHaveLength(1)
  await expect.poll(() => app.requests('GET /api/user_point/v1/task/finished'), { message: 'sharing earns coins' }).toMatchObject([{ query: { id: '8' } }])
  await app.tap('分享')
  await app.tap('分享海报')
  await app.see('保存到手机')
  await app.tap('关闭')
  await app.page.locator('.detail-foot').getByText('添加橱窗').tap()
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await expect.poll(() => app.requests(ADD_TO_SHOWCASE)[0]?.body).toMatchObject({ position: 35, item: [{ activity_goods_id: '410011', extra: { share_id: '5', channel: '7', push_admin_id: '77' } }] })
  // The sharer's statistics get an event for each action.
  await expect.poll(() => app.requests(TRACK).flatMap(({ body }) => (body as { event: { event_id: string }[] }).event.map(({ event_id }) => event_id)), { timeout: 8000 })
    .toEqual(expect.arrayContaining(visitorEvents))
  // The payload is JSON inside a JSON string, so its quotes carry backslashes once the body is
  // stringified. The pattern wants exactly one numeric id, matching the one account ticked above.
  expect(JSON.stringify(app.requests(TRACK).map(({ body }) => body))).toMatch(/"stack_paylode":"\{\\"author_ids\\":\[\d+\]\}"/)
})

test('on a slow line, too, a copied link is confirmed at once', async () => {
  const app = await openPage(`${PAGE}?activity_goods_id=410011`, { as: founder })
  // The reload makes the page start with this request already pending. It is not released during
  // the test, so the confirmation can't depend on its answer.
  await app.hold('POST /api/store/v1/store/diff_commission')
  await app.page.reload()
  await app.see('velquarin佣金')
  await app.tap('复制链接')
  await app.see('复制成功')
})

test('a sample that may come late is requested only after a warning', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer(DETAIL, goods())
  await app.page.goto(`${app.page.url().split('#')[0]}#/${PAGE}?activity_goods_id=410011`)
  await app.see('￥49.9')
  await app.see('12.34%')
  await app.tap('免费领样')
  await app.see('当前商品库存已不足，申样后有风险发货周期较长或被拒绝发货，确认继续申样吗?')
  await app.answer('POST /zevo/v2/compass_sample_apply/validate_product', { code: 1000, data: [] })
  await app.tap('继续申样')
  await app.at('subpackages/packageForZevo/application-inspection/main')
  // The stored value is a JSON string that itself contains JSON, hence the two parses.
  expect(await app.page.evaluate(() => JSON.parse(JSON.parse(localStorage.getItem('checkProductDataList')!) as string) as unknown)).toMatchObject([{ activity_goods_id: '410011', goods_id: '9' }])
})

test('a guest sees the product and logs in to act; a product that failed to load can be loaded again, one that has ended can\'t', async () => {
  // Without `as` the visitor is a guest.
  const app = await openPage(`${PAGE}?activity_goods_id=1`)
  await app.see('商品不存在')
  await app.answer(DETAIL, 'fail')
  await app.tap('重试')
  await app.see('加载失败')
  await app.answer(DETAIL, { code: 1000, data: {} })
  await app.tap('重试')
  // 加载失败 is already on the screen from the attempt before, so seeing it proves nothing until the
  // third request has gone out.
  await expect.poll(() => app.requests(DETAIL)).toHaveLength(3)
  await app.see('加载失败')
  await app.answer(DETAIL, goods())
  await app.tap('重试')
  await app.see('冻干草莓脆')
  // The product is visible by now, so a guest's visit would have been recorded already if it were
  // at all.
  expect(app.requests('POST /zevo/v1/activity_promotion/add_view_history')).toEqual([])
  await app.tap('添加橱窗')
  await app.at('subpackages/packageForUser/login-home/main')

  await app.answer(DETAIL, goods({ is_activity_status: 1 }))
  await app.page.reload()
  await app.page.goto(`${app.page.url().split('#')[0]}#/${PAGE}?activity_goods_id=410011`)
  await app.see('活动已结束')
  // `count` doesn't wait, so it has to follow the text that shows the page is drawn.
  expect(await app.page.getByText('加入选品').count()).toBe(0)
})

test('a link can open the account sheet by itself; a partner\'s share that has ended says so', async () => {
  const app = await openPage(`${PAGE}?activity_goods_id=410011&openShowcaseDrawer=1`, { as: founder })
  await app.see('选择抖音号')
  await app.answer('GET /zevo/v3/product_share/info', { code: 4375, msg: '' })
  // `arrivalOf` splits the scene at ";" and ignores the first part: share id 5, product 410011,
  // channel 7, user 9. It also marks the arrival as scanned, and here the refusal with code 4375
  // replaces the product with the notice.
  await app.page.goto(`${app.page.url().split('#')[0]}#/${PAGE}?scene=${encodeURIComponent('0;5;410011;7;9')}`)
  await app.see('抱歉！该分享中无有效商品')
  await app.tap('前往首页')
  await app.at('pages/inspection/main')
})

test('no error message covers a product whose further data can\'t be loaded', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  const further = [
    'POST /api/v1/screenshot',
    'GET /zentrova/v1/activity_user/product_check',
    'GET /zevo/recommend_task/v1/get_product_task',
    'GET /zevo/v2/product_sku',
    'GET /zevo/v1/selection_detail/data_overview',
    'POST /zevo/v1/selection_detail/promotion_data_portrait',
    'GET /zevo/v3/selection_detail/hot_video_top10',
    'POST /zevo/v1/activity_promotion/add_view_history',
  ] as const
  await Promise.all(further.map(endpoint => app.answer(endpoint, 'fail')))
  await app.page.goto(`${app.page.url().split('#')[0]}#/${PAGE}?activity_goods_id=410011`)
  await app.see('velquarin佣金')
  // Each endpoint must have been asked at least once; otherwise the check for error messages could
  // pass before anything had failed. The short wait after it leaves time for a message to appear.
  await expect.poll(() => further.filter(endpoint => !app.requests(endpoint).length)).toEqual([])
  await app.page.waitForTimeout(200)
  expect(await app.page.getByText('服务器又开小差了').count()).toBe(0)
  // The failure is told only when the user asks for the variants, and the next tap loads them
  // again.
  await app.tap('商品规格')
  await app.see('规格加载失败，请重试')
  await app.answerAsUsual()
  await app.tap('商品规格')
  await app.see('规格详情')
})

test('a product without pictures shows the rest, and leads to its material and its campaign', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  // Rates in the shop's ranking are in hundredths of a percent too: 3200 and 500 become 高佣 32%
  // 投5%. The score "--" is not a number, and the page has to cope with it.
  await app.answer(DETAIL, goods({ images: undefined, material_tag_list: [{ material_id: 7 }], campaign_info: { id: '3', in_type: '报名', end_time: 0 }, product_score: '--', shop_rank_info: [{ activity_goods_id: 2, commission_rate: 3200, product: { ad_commission_rate: 500 } }] }))
  // Unlike code 4375, this refusal must leave the product on the screen, without the button to the
  // home page.
  await app.answer('GET /zevo/v3/product_share/info', { code: 5000, msg: '' })
  await app.answer('GET /zevo/v3/selection_detail/hot_video_top10', { code: 1000, data: [{ aweme_id: '9', title: '厨房里的好东西' }] })
  await app.page.goto(`${app.page.url().split('#')[0]}#/${PAGE}?scene=${encodeURIComponent('0;5;410011;7;9')}`)
  await app.see('冻干草莓脆')
  await expect.poll(() => app.requests('POST /api/v1/screenshot')[0]?.body).toEqual({ url: expect.stringContaining('/appShareCard?type=1'), mime_type: 'png', device: 'mobile_553_457' })
  expect(await app.page.locator('.cover-skeleton').count()).toBe(0)
  await app.dontSee('前往首页')
  await app.see('高佣 32% 投5%')
  await app.page.locator('.cover-swiper').getByText('素材').tap()
  await app.at('subpackages/packageForMaterial/material-detail/main')
  await app.tap('返回')
  await app.tap('厨房里的好东西')
  await app.at('subpackages/packageForMaterial/hot-video-info/main?material_id=7&aweme_id=9')
  await app.tap('返回')
  await app.tap('投流活动')
  await app.at('subpackages/packageForActivity/activity-campaign-detail/main')
  await app.tap('返回')
  await app.at(PAGE)
})
