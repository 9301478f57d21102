/*
 * Tests the detail page of a Weixin product, from a failed first load through variants, link and
 * sharing to adding it to a window. The second test covers the reduced page that is shown during a
 * store review. Both use the same `product` as the answer, so its figures and gaps decide which
 * texts are expected.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWxZevo/zevo-goods-detail/main'
const service = '/api/weixin_product_channel/v1/promotion'
const DETAIL = `GET ${service}/detail`
const ADD = `POST ${service}/add_product_window`
const answer = (data: object) => ({ code: 0, http: 200, data })

const kind = (key: string, sale_price: number, stock_num: number) => ({ key, sale_price, stock_num })
/**
 * Three of the four combinations exist; 酸奶_两袋 is left out for the step with the unavailable
 * variant. There are no `imgs`, so the page has to fall back to the cover, and the shop's id '0'
 * stands for no shop.
 */
const product = {
  product_full: {
    title: '冻干草莓脆',
    price: 1990,
    cover: '/images/goods/food/11.png',
    skus: { attrs: [{ key: '口味', value: ['原味', '酸奶'] }, { key: '规格', value: ['一袋', '两袋'] }], list: [kind('原味_一袋', 1990, 8), kind('原味_两袋', 3500, 5), kind('酸奶_一袋', 2100, 3)] },
  },
  activity_product_full: { product_id: 5, item_link: 'https://goods.example/5', commission_rate: 125_000, ad_commission_rate: 1550, end_at: 4_291_718_401 },
  commission_amount: 249,
  shop_full: { shop_id: '0', shop_name: '没有店铺' },
}

test('a seller looks at a product\'s variants, copies its link, shares it and puts it into windows', async () => {
  const app = await openPage(`${PAGE}?product_id=5&plan_id=7`, { as: founder })
  await app.see('商品不存在')
  await app.answer(DETAIL, answer(product))
  await app.tap('重试')
  await app.see('冻干草莓脆')
  // The address has no `sub_item_id`, so the page sends '0' for it.
  const ids = { product_id: '5', plan_id: '7', sub_item_id: '0' }
  await expect.poll(() => app.requests(DETAIL).at(-1)?.query).toEqual(ids)
  await expect.poll(() => app.requests(`POST ${service}/add_view_history`).at(-1)?.body).toEqual(ids)
  // Money is in cents: 1990 → 19.9 and 249 → 2.49. The normal rate is in millionths, 125000 →
  // 12.5%, but the advertising rate in hundredths of a percent, 1550 → 15.5%. The far `end_at` is
  // shown as 永久.
  for (const figure of ['¥19.9', '12.5%', '15.5%', '2.49', '永久'])
    await app.see(figure)
  await app.dontSee('没有店铺')
  await app.page.locator('main img[src*="food/11.png"], .page img[src*="food/11.png"]').first().waitFor()

  await app.tap('商品规格')
  await app.see('库存：8')
  await app.tap('两袋')
  await app.see('库存：5')
  // There is no variant with two bags of this flavour.
  await app.tap('酸奶')
  // The choice stays at 原味_两袋 with a stock of 5; switching to 酸奶_一袋 would show 3.
  await app.see('库存：5')
  await app.tap('关闭')

  await app.tap('复制链接')
  await app.see('复制成功')
  await app.tap('分享')
  await app.tap('微信好友')
  await expect.poll(() => app.phone.calls('shareCard')).toHaveLength(1)

  await app.tap('添加橱窗')
  await app.tap('确定')
  await app.see('请先选择视频号')
  await app.page.getByRole('checkbox', { name: /授权时间/ }).first().tap()
  // Adding only returns the id of a task, and the outcome comes from a second request. Both
  // answers must be in place before the next tap on 确定.
  await app.answer(ADD, answer({ task_id: '9' }))
  await app.answer(`GET ${service}/get_operate_product_window_result`, answer({ status: 2, operation: 1, succeed_count: 1 }))
  await app.tap('确定')
  await app.see('成功：添加橱窗')
  // The promotion's own `product_id` is sent, a number, and not the string from the address.
  await expect.poll(() => app.requests(ADD)[0]?.body).toMatchObject({ list: [{ product_id: 5, product_link: 'https://goods.example/5' }] })
})

test('while the stores review the app, only the commission of a sale is shown', async () => {
  const app = await openPage(`${PAGE}?product_id=1`)
  await app.answer('GET /zevo/api/v1/applet/get_version', { code: 1000, data: { version: '1' } })
  await app.answer(DETAIL, answer(product))
  // The page was opened before the answers were replaced, so it has to load again to use them.
  await app.page.reload()
  await app.see('预估每单赚')
  await app.see('添加橱窗')
  // The texts awaited above show that the page has loaded; before that, a missing text would prove
  // nothing.
  for (const hidden of ['售价', 'velquarin高佣', '投放期佣金', '复制链接', '客服'])
    await app.dontSee(hidden)

  // This product has neither price, pictures nor variants. The page still has to open and explain
  // the missing variants.
  await app.answer(DETAIL, answer({ ...product, product_full: { title: '下架的商品' } }))
  await app.page.reload()
  await app.see('下架的商品')
  await app.tap('商品规格')
  await app.see('商品规格正在更新，稍后刷新页面查看')
})
