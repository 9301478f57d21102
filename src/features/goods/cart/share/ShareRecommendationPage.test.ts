/*
 * Checks how a share is recognised and what its page does with the goods: add them to the cart,
 * ask for samples, put them into showcases. The first test calls the helpers directly; the others
 * drive the app with scripted answers and compare the request bodies, which must carry the share's
 * id and channel.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { roughCount, shareOf } from './share'

const PAGE = 'subpackages/packageForZevo/share-recommendation/main'
const GOODS = 'GET /zevo/v3/product_share/product_list'
const VALIDATE = 'POST /zevo/v2/compass_sample_apply/validate_product'

test('a share is named by a link or by a code', () => {
  // Decoded, the scene is `x;S1;G1;C1;U1`. The first and third parts are skipped, so G1 appears
  // nowhere in the result.
  expect(shareOf({ scene: 'x%3BS1%3BG1%3BC1%3BU1' })).toEqual({ shareId: 'S1', channel: 'C1', userId: 'U1' })
  expect(shareOf({ share_id: '7' })).toEqual({ shareId: '7', channel: '', userId: '' })
  expect([49, 50, 260, 3400, 15_600, '1.2w'].map(roughCount)).toEqual(['50-', '50+', '200+', '3k+', '1.6w+', '1.2w'])
})

test('shared goods go into the cart, into samples and into showcases, each request with the share\'s id', async () => {
  // Another page is opened first, so the goods' answer is in place before the share page asks for
  // it.
  const app = await openPage('subpackages/packageForZevo/zevo-kf-page/main', { as: founder })
  const product = (id: number, more: object = {}) => ({ activity_goods_id: id, product_id: id * 10, title: `商品${id}号`, price: 1990, is_valid: true, ...more })
  // Product 4 lacks `is_valid`, which reads as false, so it counts as unavailable like product 3.
  // That is why ticking all gives two.
  await app.answer(GOODS, { code: 1000, data: { list: [product(1), product(2), product(3, { is_valid: false }), product(4, { is_valid: undefined })], type: 1 } })
  await app.page.goto(app.page.url().replace(/#.*/, `#/${PAGE}?share_id=12&channel=3&user_id=77`))
  await app.see('该商品已无法进行选品，请联系渠道商务')

  await app.answer('POST /zevo/v2/promotion_cart/add', { code: 500, msg: '加不了' })
  await app.tap('加选品车')
  await app.see('加不了')
  await app.answer('POST /zevo/v2/promotion_cart/add', { code: 1000 })
  await app.tap('加选品车')
  await app.see('添加成功')
  await app.see('已加选品车')
  await expect.poll(() => app.requests('POST /zevo/v2/promotion_cart/add').at(-1)?.body).toEqual({ id: '1', share_id: '12', channel: '3' })

  await app.tap(/^全选/)
  await app.see('已选2个')
  // Both ticked goods are refused, so filtering leaves nothing to request samples for.
  await app.answer(VALIDATE, { code: 5082, data: [{ id: 1 }, { id: 2 }] })
  await app.tap('批量领样')
  await app.tap('过滤并领样')
  await app.see('所选商品均不可领样，请选择其他商品')

  await app.tap('添加橱窗')
  await app.see('选择抖音号')
  await app.tap(/^全选/)
  await app.answer('POST /api/store/v1/store/add', 'fail')
  await app.tap('确定')
  // Position 36 follows from the share's `type` 1 through `showcasePosition`, and the link's
  // `user_id` arrives as `push_admin_id`.
  await expect.poll(() => app.requests('POST /api/store/v1/store/add').at(-1)?.body)
    .toMatchObject({ position: 36, item: expect.arrayContaining([expect.objectContaining({ activity_goods_id: '1', extra: { share_id: '12', channel: '3', subject_id: 0, push_admin_id: '77' } })]) })
})

test('a share that has ended says so; guests log in and come back', async () => {
  const app = await openPage(`${PAGE}?share_id=76&channel=3`)
  await app.see('抱歉！该分享中无有效商品')
  await app.see('velquarin-林晓给您')
  expect(app.requests(GOODS)).toHaveLength(0)
  await app.page.goto(app.page.url().replace('share_id=76', 'share_id=12'))
  await app.see('加选品车')
  // Looking at a share as a guest must not store a platform; only the tap on the cart button leads
  // to the login, which takes the share's id and channel along.
  expect(app.requests('POST /zevo/api/v1/set_default_platform')).toHaveLength(0)
  await app.tap('加选品车')
  await app.at('subpackages/packageForUser/login-home/main?shareId=12&channel=3')
})
