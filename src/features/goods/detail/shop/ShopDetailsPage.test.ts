/*
 * Drives a shop's page as a logged-in user: sorts its goods, puts nine of ten into showcases, then
 * opens the log and the details of a task. The steps build on each other in one app, and polls
 * wait for requests that follow a tap.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const LIST = 'POST /zevo/v1/activity_promotion/wechat_promotion_list'
const ADD = 'POST /api/store/v1/store/add'

test('a shop\'s goods are sorted, and several go into showcases at once; the log lists the task', async () => {
  const app = await openPage('subpackages/packageForRank/shop-details/main?shop_id=5002', { as: founder })
  await app.see('山海小食铺')
  await app.see('物流体验')
  const order = () => app.requests(LIST).map(({ body }) => body as Record<string, unknown>).map(({ order_key, order_value }) => `${String(order_key)} ${String(order_value)}`).at(-1)
  // The second tap on 佣金率 turns the direction round, so the order of these pairs matters.
  for (const [name, expected] of [['佣金率', 'commission_rate desc'], ['佣金率', 'commission_rate asc'], ['价格', 'price asc'], ['最新上架', 'published_at desc']] as const) {
    await app.tap(name)
    await expect.poll(order).toBe(expected)
  }

  await app.tap('批量加橱窗')
  await app.tap(/^全选\(0\/10\)/)
  await app.see('已选(10/10)')
  // In the choosing mode a tap on a cell takes it out of the choice, from 10 to 9.
  await app.page.locator('.goods-cell .open').first().tap()
  await app.see('已选(9/10)')
  await app.tap('批量添加橱窗')
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await expect.poll(() => app.requests(ADD).length).toBe(1)
  await expect.poll(() => app.requests(ADD)[0]?.body).toMatchObject({ position: 34 })

  await app.page.goto(`${app.page.url().split('#')[0]}#/subpackages/packageForRank/operation-log/main`)
  await app.see(/^手动添加橱窗操作/)
  // The outer code is 0, so the refusal shows up only in the inner 5001, on which `listTasks`
  // throws.
  await app.answer('GET /api/store/v1/task/list', { code: 0, http: 200, data: { code: 5001, message: '系统繁忙', data: null } })
  await app.tap('添加橱窗')
  await app.tap('不限')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.tap(/^手动添加橱窗操作/)
  await app.see(/^操作时间：2/)
  await app.tap('查看失败明细')
  await app.see(/^添加橱窗：(?:成功|操作中)/)
})
