/*
 * Drives the Kuaishou product page through cart, copying, sharing and shelves, and through loads
 * that fail. The tests replace the answer for the details to bring about a state, and count the
 * requests for them to show when the page loads again and when it doesn't.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { goods } from '../../../../../sandbox/world/goods'
import { founder } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForKsZevo/zevo-goods-detail/main'
const service = '/api/kuaishou_product_channel/v1'
const DETAIL = `GET ${service}/promotion/detail`
const answer = (data: object) => ({ code: 0, http: 200, data })

test('a seller puts a product into the cart, copies its command, shares it and adds it to shelves', async () => {
  const [product] = goods
  const app = await openPage(`${PAGE}?activity_id=9&product_id=${product!.id}&source_list_type=search`, { as: founder })
  await app.see('velquarin高佣')
  // An id missing from the address is sent as '0', and `source_list_type` isn't passed on.
  await expect.poll(() => app.requests(DETAIL)[0]?.query).toEqual({ activity_id: '9', product_id: product!.id, pre_activity_id: '0' })
  await app.tap('加入选品车')
  await app.see('加入选品车成功')
  await app.page.getByRole('button', { name: '选品车', exact: true }).tap()
  await app.at('subpackages/packageForZevo/zevo-car-list/main')
  await app.tap(`选择 ${product!.title}`)
  await app.tap('返回')
  await app.at(PAGE)
  await app.tap('移出选品车')
  await app.see('移出选品车成功')
  await app.see('加入选品车')
  // Waits for all three loads, so none is still under way when the answer is replaced below.
  await expect.poll(() => app.requests(DETAIL)).toHaveLength(3)

  const full = { product_id: '5', title: '冻干草莓脆', price: 1990, sku_info: [{ sku_id: 'a', specification: '一件装', sku_price: 1990 }, { sku_id: 'b', specification: '两件装', sku_price: 3500 }] }
  // Leaves out the selling point and gives the shop the id 0, so the page has to hide both parts.
  await app.answer(DETAIL, answer({
    activity_product_full: { activity_id: 9, product_id: 5, activity_type: 5, commission_rate: 2500, special_offers: '拍两件立减5元' },
    product_full: full,
    shop_full: { shop_id: '0' },
    other: { cart_id: 0 },
  }))
  // Adding to the cart loads the details again, which brings the answer set above onto the page.
  await app.tap('加入选品车')
  await app.see('冻干草莓脆')
  // The commission is 25 percent of 19.90 yuan: 1990 * 2500 / 10000 = 497.5 cents, shown rounded
  // up.
  await app.see('¥4.98')
  await app.dontSee('店铺评分')
  await app.dontSee('商品卖点')
  await app.tap('复制文字')
  await app.see('复制成功')

  await app.tap('商品规格')
  await app.tap('两件装')
  // The price follows the chosen variant: 3500 cents appear as 35, without decimals.
  await app.see(/￥\s*35$/)
  await app.tap('关闭')

  await app.tap('分享')
  await app.tap('微信好友')
  await expect.poll(() => app.phone.calls('shareCard')).toHaveLength(1)
  await app.tap('复制口令')
  await app.see('复制成功，打开快手APP添加商品')
  await expect.poll(() => app.requests(`GET ${service}/promotion/share_token`)[0]?.query).toEqual({ activity_id: '9', product_id: '5', pre_activity_id: '0' })

  await app.tap('添加货架')
  await app.tap(/全选/)
  await app.tap('确定')
  // One item for each of two accounts. `toMatchObject` compares the length of arrays too, so a
  // third item would fail.
  await expect.poll(() => app.requests(`POST ${service}/selection/pick`)[0]?.body).toMatchObject({ item: [{ product_id: 5, activity_id: 9 }, { product_id: 5 }] })
})

test('a product can be removed from the cart right after it was added, even if it can\'t be loaded again', async () => {
  const app = await openPage(`${PAGE}?activity_id=9&product_id=${goods[0]!.id}`, { as: founder })
  await app.see('velquarin高佣')
  // The load that follows the adding fails from here on. The button must switch all the same, and
  // the removal can't rely on a cart id from the details.
  await app.answer(DETAIL, 'fail')
  await app.tap('加入选品车')
  await expect.poll(() => app.requests(DETAIL)).toHaveLength(2)
  await app.see('移出选品车')
  // The failed load after adding must stay silent, as the adding itself succeeded.
  expect(await app.page.getByText('服务器又开小差了').count()).toBe(0)
  await app.tap('移出选品车')
  await app.see('移出选品车成功')
  await app.see('加入选品车')
  // Neither the failed load nor the removal may send the product to the cart a second time.
  await expect.poll(() => app.requests('POST /api/kuaishou_product_channel/v1/cart/add')).toHaveLength(1)
})

test('a product that could not be loaded can be loaded again; a broken QR code sends no request', async () => {
  const app = await openPage(`${PAGE}?product_id=1`)
  await app.see('商品不存在')
  // An answer with little more than a title is enough to show the product. Without variants, the
  // specification panel shows a notice instead of a list.
  await app.answer(DETAIL, answer({ product_full: { title: '冻干草莓脆' } }))
  await app.tap('重试')
  await app.see('冻干草莓脆')
  await app.tap('商品规格')
  await app.see('商品规格正在更新，稍后刷新页面查看')
  // Counted before the address changes, so a request caused by the broken code would show up as
  // one more.
  const asked = app.requests(DETAIL).length
  await app.page.evaluate((page) => { location.hash = `#/${page}?scene=1;a` }, PAGE)
  await app.see('二维码参数无效')
  expect(app.requests(DETAIL)).toHaveLength(asked)
})
