/*
 * Drives the page for shared product links as a logged-in user: a link goes into the field, the
 * look-up shows its product, and ticked accounts receive it. The first test follows one link to
 * the end, including the refusals on the way. The second changes the link again and again and
 * checks that no earlier product stays or comes back.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { goods } from '../../../../sandbox/world/goods'
import { founder } from '../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWorkBox/channel-loading/main'
const LOOK_UP = 'GET /zevo/v1/activity_promotion/activity_detail'
const ADD = 'POST /api/store/v1/store/url_add'
const [first, second] = goods as [typeof goods[0], typeof goods[0]]
const linkOf = ({ id }: { id: string }) => `https://shop.example/item?from=chat&id=${id}`
const FIELD = '请输入渠道分享的商品链接'

test('a shared product comes into the showcases of the ticked accounts', async () => {
  const app = await openPage(PAGE, { as: founder })
  // Typing key by key must still lead to a single look-up with the full id, so no request may go
  // out for a partial one.
  await app.page.getByPlaceholder(FIELD).pressSequentially(linkOf(first), { delay: 5 })
  await app.see(first.title)
  await app.see(`ID：${first.id}`)
  await expect.poll(() => app.requests(LOOK_UP).map(request => request.query)).toEqual([{ product_id: first.id }])

  await app.tap('添加橱窗')
  await app.see('粉丝数')
  await app.tap('确定')
  await app.see('请先选择抖音号')
  await app.tap('橙子的厨房')
  await app.answer(ADD, { http: 200, code: 9 })
  await app.tap('确定')
  await app.see('数据异常，请稍后后重试')
  await app.answerAsUsual()
  await app.tap('确定')
  await app.see('检测到你有')
  await expect.poll(() => app.requests(ADD).at(-1)?.body).toEqual({ site_info_id: [expect.any(Number)], add_card: true, url: linkOf(first) })
})

test('what is on the screen always belongs to the link in the field', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.type(FIELD, linkOf(first))
  await app.see(first.title)

  const held = await app.hold(LOOK_UP)
  await app.type(FIELD, linkOf(second))
  await app.dontSee(first.title)
  await app.dontSee('添加橱窗')
  await expect.poll(() => app.requests(LOOK_UP).length).toBe(2)
  // This answer has a title but no `cover`, which counts as no product.
  await app.answer(LOOK_UP, { code: 1000, data: { goods_info: { title: '没有图片' } } })
  await app.type(FIELD, 'https://shop.example/item?id=1')
  await app.see('未查询到商品')
  await expect.poll(() => app.requests(LOOK_UP).length).toBe(3)
  await app.type(FIELD, 'https://shop.example/unknown')
  await app.see('未查询到商品')
  // `productIdOf` finds no id in this link, so `findProduct` returns before it sends a request.
  expect(app.requests(LOOK_UP), 'a link without a product').toHaveLength(3)
  // The second link's answer arrives only now, after two newer links; the wait gives it time to
  // appear if it were still accepted.
  held.release()
  await app.page.waitForTimeout(300)
  await app.dontSee(second.title)

  await app.answer(LOOK_UP, 'fail')
  await app.type(FIELD, linkOf(first))
  await app.see('查询失败，请检查链接或网络')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see(first.title)
  await app.tap('清空')
  await app.dontSee(first.title)
  await app.dontSee('未查询到商品')
})
