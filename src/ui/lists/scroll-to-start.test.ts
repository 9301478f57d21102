import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

test.each([
  { page: 'the orders tab', route: 'pages/index/main', choose: '商品' },
  { page: 'the showcase', route: 'subpackages/packageForWorkBox/shopwindow-increase/main', choose: '可升级' },
  { page: 'takeaway', route: 'subpackages/packageForMeituan/home/main', before: '活动专区', choose: '选品广场' },
])('on a slow line another list of $page begins at its start, and stays there', async ({ route, before, choose }) => {
  const app = await openPage(route, { as: founder, slow: true, storage: quietOrders })
  const body = app.page.locator('.page:visible .page-body').last()
  const list = body.locator('.paged-list:visible').last()
  await list.locator('.row-chunk').first().waitFor()
  if (before)
    await app.tap(before)
  await app.page.waitForLoadState('networkidle')
  await body.evaluate((element) => { element.scrollTop = 900 })
  await app.page.getByText(choose, { exact: true }).or(app.page.getByRole('tab', { name: choose })).filter({ visible: true }).first().tap()
  const start = () => list.evaluate(element => element.getBoundingClientRect().top)
  await expect.poll(start).toBeGreaterThan(100)
  await list.locator('.row-chunk').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  expect(await start()).toBeGreaterThan(100)
  expect(await start()).toBeLessThan(500)
})
