/*
 * Drives the selection cart in the running app against scripted back-end answers, and checks the
 * texts shown and the request bodies sent. The tests cover Douyin's cart, the choice of the
 * platform to open with, and removal from Kuaishou's cart. Steps depend on those before them: an
 * answer has to be set before the tap that sends its request, and ticks carry over from one step
 * to the next.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const CART = 'subpackages/packageForZevo/zevo-car-list/main'
const LIST = 'GET /zevo/v2/promotion_cart/list'
const REMOVE = 'POST /zevo/v2/promotion_cart/remove'
const VALIDATE = 'POST /zevo/v2/compass_sample_apply/validate_product'
const DEFAULT = 'GET /zevo/api/v1/get_default_platform'

/**
 * The cart entry's id is the product's plus 100, so the assertions can tell which of the two was
 * sent: product 1 is entry 101. By default a product is on sale and may be sampled.
 */
const product = (id: number, more: object = {}) => ({ id: id + 100, activity_goods_id: id, product_id: id, title: `商品${id}号`, price: 1990, commission_rate_all: 20, commission_amount: 400, douyin_status: 1, status: 1, ...more })
const page = (list: object[]) => ({ code: 1000, data: { list, total: list.length } })

test('goods in the cart are ticked together, removed, and requested as samples', async () => {
  const app = await openPage(CART, { as: founder })
  await app.see('30日销量')
  // Products 3 and 4 differ in why they can't be sampled: `douyin_status` 2 makes 3 a gone
  // product, while 4 can still be sold and only its `status` rules samples out.
  await app.answer(LIST, page([product(1, { is_sample: 1, fans_threshold: 1000 }), product(2), product(3, { douyin_status: 2, is_sample: 1 }), product(4, { status: 2 })]))
  await app.answer('POST /zevo/v2/promotion_cart/invalid_count', { code: 1000, data: { count: 1 } })
  await app.tap('一键移除失效商品')
  await app.see('成功移除全部失效商品')
  // Going to Kuaishou and back has the cart shown afresh, now with the answers set above.
  await app.tap(/^快手/)
  await app.tap(/^抖音/)
  await app.see('商品1号')
  await app.see('1件商品推广已失效')
  await app.tap('可免费领样，点击查看领样要求')
  await app.see('账号粉丝数量≥1000')

  await app.tap('批量领样')
  await app.see('请勾选要领样的商品')
  await app.tap(/^全选/)
  // Ticking all leaves out product 3, which is gone, but takes product 4, hence three of four.
  await app.see(/已选\s*3\/4/)
  await app.tap('批量领样')
  await app.see('不可选择失效商品')
  // The page itself refuses product 4, so no product may have been sent for validation.
  expect(app.requests(VALIDATE)).toHaveLength(0)

  // This tap unticks product 4 and leaves 1 and 2.
  await app.tap('选择 商品4号')
  // Goods are validated one request at a time, so the answer depends on the body: product 1
  // passes, and the other one is refused with its id in the data. After excluding it, only 1
  // appears in the next page's link.
  await app.answer(VALIDATE, request => (request.body as { activity_goods_id: string }).activity_goods_id === '1'
    ? { code: 1000, data: [] }
    : { code: 5082, msg: '', data: [{ id: 2 }] })
  await app.tap('批量领样')
  await app.tap('排除后继续')
  await app.at('subpackages/packageForZevo/application-inspection/main?checkProductIdList=1&from=batch')
  await app.see('商品1号')
  await app.tap('返回')

  // Excluding product 2 took its tick away; this tap restores it, which the count of two below
  // relies on.
  await app.tap('选择 商品2号')
  // A refused removal has to keep both the rows and their ticks, so the same tap can simply be
  // repeated afterwards.
  await app.answer(REMOVE, { code: 500, msg: '移除不了' })
  await app.tap('移除')
  await app.see('移除不了')
  await app.see(/已选\s*2\/4/)
  await app.answer(REMOVE, { code: 1000 })
  await app.answer(LIST, page([product(1), product(2), product(5)]))
  // The count of gone goods fails this time, and the notice with the earlier count of 1 must stay.
  await app.answer('POST /zevo/v2/promotion_cart/invalid_count', { status: 500 })
  await app.tap('移除')
  await app.see('移除成功')
  await app.see('1件商品推广已失效')
  // The ids are those of the cart entries, joined with a comma, not the product ids 1 and 2.
  await expect.poll(() => app.requests(REMOVE).at(-1)?.body).toEqual({ id: '101,102' })

  // The back end's list still has the removed goods.
  await app.see(/全选\s*0\/1/)
  await app.dontSee('商品1号')
  await app.tap('选择 商品5号')
  await app.tap('添加橱窗')
  await app.see('选择抖音号')
})

test('the cart opens on the platform that was viewed last', async () => {
  const app = await openPage('subpackages/packageForZevo/zevo-kf-page/main', { as: founder })
  await app.answer(DEFAULT, { code: 1000, data: { cart: 1 } })
  // The rate is in hundredths of a percent: 2500 is 25%, and 25% of 990 cents is 247.5, shown as
  // ¥2.48. The sales of 15500 show as "1.6w+".
  await app.answer('GET /api/kuaishou_product_channel/v1/cart/list', { code: 0, http: 200, data: { list: [{ id: 7, card: { product_id: 70, activity_id: 71, title: '快手商品', price: 990, commission_rate: 2500, sold_count_30d: 15_500 } }], next_cursor: '' } })
  // A total of 1000 is above what the tab spells out, so "999+" is expected.
  await app.answer('GET /api/kuaishou_product_channel/v1/cart/total', { code: 0, http: 200, data: { total: 1000 } })
  await app.page.evaluate(() => location.reload())
  await app.page.goto(app.page.url().replace(/#.*/, `#/${CART}`))
  await app.see('30日销量：1.6w+')
  await app.see('佣 ¥2.48')
  await app.see('999+')
  await app.tap('选择 快手商品')
  // The next list holds a product without price, rate or sales, which must still appear and be
  // tickable.
  await app.answer('GET /api/kuaishou_product_channel/v1/cart/list', { code: 0, http: 200, data: { list: [{ id: 8, card: { product_id: 80, activity_id: 81, title: '另一件' } }], next_cursor: '' } })
  await app.tap('移除')
  await app.see('移除成功')
  // Kuaishou takes the entry ids as a list of numbers, unlike Douyin's joined text.
  await expect.poll(() => app.requests('POST /api/kuaishou_product_channel/v1/cart/remove')[0]?.body).toEqual({ id: [7] })
  await app.tap('选择 另一件')
  await app.tap('添加货架')
  await app.see('选择快手号')
  await app.tap('关闭')
  await app.tap(/^抖音/)
  await app.see('批量领样')
  await expect.poll(() => app.requests('POST /zevo/api/v1/set_default_platform').at(-1)?.body).toEqual({ platform: 8, type: 'cart' })

  // A late answer doesn't change the platform that the user has chosen meanwhile.
  const { release } = await app.hold(DEFAULT)
  await app.page.reload()
  await app.tap(/^抖音/)
  await app.see('批量领样')
  release()
  await app.see('999+')
  await app.see('批量领样')
})

test('goods removed from the cart for Kuaishou are no longer counted, although the back end still does', async () => {
  const app = await openPage(`${CART}?platformId=1`, { as: founder })
  await app.see('选品车暂无商品~')
  const entry = (id: number) => ({ id, card: { product_id: id, activity_id: 71, title: `快手商品${id}` } })
  await app.answer('GET /api/kuaishou_product_channel/v1/cart/list', { code: 0, http: 200, data: { list: [entry(7), entry(8)], next_cursor: '' } })
  // The total stays at 2 even after the removal, so the "0/1" at the end can only come from the
  // page's own correction.
  await app.answer('GET /api/kuaishou_product_channel/v1/cart/total', { code: 0, http: 200, data: { total: 2 } })
  await app.answer('POST /api/kuaishou_product_channel/v1/cart/remove', { code: 0, http: 200 })
  await app.tap(/^抖音/)
  await app.tap(/^快手/)
  await app.see(/全选\s*0\/2/)
  await app.tap('选择 快手商品7')
  await app.tap('移除')
  await app.see('移除成功')
  await app.dontSee('快手商品7')
  await app.see(/全选\s*0\/1/)
})
