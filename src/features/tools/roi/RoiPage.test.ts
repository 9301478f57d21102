/*
 * Runs the calculator page with prepared answers and checks both what it shows and what it sends.
 * The one test goes through a failed, a successful, a refused and a reset calculation in this
 * order, and later steps build on the input that earlier ones left.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const ASK = 'POST /api/creative_assistant/v1/tools/quick_calculation'

test('the orders that pay back a budget are calculated, and each calculation keeps its input', async () => {
  const app = await openPage('subpackages/packageForToolbox/roi-compute/main', { as: founder })
  // This price goes into the calculation that is open first; the end of the test looks for it
  // again.
  await app.type('商品价格', '99.9')
  await app.tap(/^快速测算/)
  await app.type('商品价格', '100')
  await app.type('佣金率', '20')
  await app.type('退货率', '150')
  await app.type('平台服务费率', '10')
  await app.type('投放金额', '90')
  await app.type('退货率', '50')
  await app.answer(ASK, { status: 500 })
  await app.tap('计算')
  await expect.poll(() => app.requests('POST /zevo/api/tools/buried_point_event_for_tool').at(-1)?.body).toMatchObject({ event: 2, tool_type: 5, result: 2 })
  await app.answerAsUsual()
  await app.tap('计算')
  // 20% of 100 is 20, less the 10% fee 18, and half of it returned leaves 9 an order, so 90 takes
  // 10 orders.
  await app.see(/至少10有效订单/)
  await expect.poll(() => app.requests(ASK).at(-1)!.body).toEqual({ price: '100', commission_rate: '20', return_rate: '50', platform_commission: '10', placement_amount: '90' })
  await app.tap('关闭')
  await app.answer(ASK, { code: 0, http: 200, data: { break_even_roi: 1.2 } })
  await app.type('退货率', '150')
  await app.page.getByLabel('退货率', { exact: true }).press('Enter')
  // When all goods are returned, the earnings are 0, which the back end leaves out.
  await app.see(/^0元$/)
  // The typed 150 was settled to the upper limit before it was sent.
  await expect.poll(() => app.requests(ASK).at(-1)!.body).toMatchObject({ return_rate: '100.0' })
  await app.tap('关闭')
  await app.answer(ASK, { code: 1001, http: 200, msg: '参数有误' })
  await app.tap('计算')
  await app.see('参数有误')
  await app.tap('重置')
  await app.tap(/^ROI计算投入/)
  expect(await app.page.getByLabel('商品价格').inputValue()).toBe('99.9')
})
