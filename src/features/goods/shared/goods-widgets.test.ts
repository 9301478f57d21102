/*
 * Tries the widgets of the gallery page in a browser, as a user would. Each test opens its own app
 * through `openSamples`, taps, and then checks the texts on the screen, the page that was reached
 * or the requests that were sent. The visit decides who the user is and on which device.
 */
import type { Visit } from '@test/browser'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

/**
 * The default applies only if no visit is given, so `{}` opens the page for a guest. The wait
 * makes sure that the widgets are there before the first tap.
 */
async function openSamples(visit: Visit = { as: founder }) {
  const app = await openPage('gallery?only=Goods', visit)
  await app.page.getByText('成本购样').waitFor({ timeout: 15_000 })
  return app
}

test('a sample at cost: the promotion link is copied, only once for two taps', async () => {
  const app = await openSamples()
  const CONVERT = 'POST /zevo/v1/talent/convert_product_url'
  await app.tap('成本购样')
  const copy = app.page.getByRole('button', { name: '复制链接' })
  // The answer is held back, so that both clicks happen while the first request is still open.
  const held = await app.hold(CONVERT)
  // Both clicks run in one go inside the page, with no time to render between them; a button that
  // is only disabled by the next rendering would send twice.
  await copy.evaluate((button: HTMLElement) => { button.click(); button.click() })
  await expect.poll(() => app.requests(CONVERT).length).toBe(1)
  held.release()
  await app.see('复制成功')
  await expect.poll(() => app.requests(CONVERT)).toHaveLength(1)
  await app.answer(CONVERT, { code: 4001, msg: '商品已下架' })
  await copy.tap()
  await app.see('商品已下架')
})

test('a guest is sent to the login', async () => {
  const app = await openSamples({})
  await app.tap('橱窗授权')
  await app.at('subpackages/packageForUser/login-home/main')
})

test('browsing earns coins: the time counts while the page scrolls, and for two seconds after', async () => {
  const app = await openSamples()
  // Timers now follow the test's clock, so that `runFor` passes seconds without waiting for them.
  await app.page.clock.install()
  const scroll = () => app.page.locator('.page-body').dispatchEvent('scroll')
  await app.tap('浏览得金币')
  await app.see('得金币 5s')
  // Nothing scrolls during these four seconds, so only about two of them count and 3 or 4 remain,
  // not 1.
  await app.page.clock.runFor(4000)
  await app.see(/得金币 [34]s/)
  // One scroll a second keeps the count running, and five rounds are enough for the 3 or 4 seconds
  // left.
  for (let second = 0; second < 5; second++) {
    await scroll()
    await app.page.clock.runFor(1000)
  }
  await app.see('立即领取')
  await expect.poll(() => app.requests('GET /api/user_point/v1/task/finished').map(({ query }) => query)).toMatchObject([{ id: '20' }])
  await app.tap(/立即领取/)
  await app.at('subpackages/packageForIntegrationCenter/integration-center/main')
})

test('on iOS the agreements come first; refusing them twice closes the app', async () => {
  const app = await openSamples({ device: 'iphone' })
  await app.tap('不同意')
  await app.tap('暂不同意退出应用')
  await expect.poll(() => app.phone.calls('exit')).toHaveLength(1)
  // Agreeing still works after the call to exit, and the choice outlasts the reload.
  await app.tap('同意并继续使用')
  await app.page.reload()
  await app.see('成本购样')
  await app.dontSee('用户协议和隐私政策')
})
