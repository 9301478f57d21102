/*
 * Opens the guide for new sellers in the app and checks where the user ends up, both with a guide
 * to show and without one. A last test covers the redirect from an older address. `app.answer`
 * replaces the reply to a request until it is set again.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { newcomer } from '../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForMpVelquarin/private-domain-guide/main'
const GUIDE = 'GET /api/developer/v1/private_domain_guide/detail'

test('a new seller opens the customer service from a card, then goes on into the app', async () => {
  const app = await openPage(PAGE, { as: newcomer })
  await app.see('注册成功')
  await app.tap('联系客服')
  await app.page.getByAltText('客服二维码').waitFor()
  await expect.poll(() => app.requests('GET /api/user_center/v1/customer_service_position/get_customer_service').at(-1)?.query).toMatchObject({ id: '207' })
  await expect.poll(() => app.requests(GUIDE).at(-1)?.headers.authorization).toMatch(/^bearer /)
  await app.tap('关闭')
  await app.tap('进入首页')
  await app.at('pages/index/main')
})

test('without a guide to show, the seller is in the app at once', async () => {
  const app = await openPage('pages/mine/main', { as: newcomer })
  // In turn: a guide that is switched off, an HTTP error and a request that fails.
  for (const reply of [{ http: 200, code: 0, data: { enabled: false } }, { status: 500 }, 'fail'] as const) {
    await app.answer(GUIDE, reply)
    // Only the part after `#` changes, so the running app navigates without being loaded anew.
    await app.page.goto(app.page.url().replace(/#.*/, `#/${PAGE}`))
    await app.at('pages/index/main')
  }
  await app.dontSee('服务器又开小差了')
})

test('the former address of the Kuaishou home page leads there with its query', async () => {
  const app = await openPage('subpackages/packageForKSHome/main?b=2&a=1%262')
  // `%26` must stay encoded: as a plain `&` it would cut the value `1&2` short.
  await app.at('subpackages/packageForKsZevo/home-page/main?&b=2&a=1%262')
  await app.page.goto(app.page.url().replace(/#.*/, '#/subpackages/packageForKSHome/main'))
  await app.at('subpackages/packageForKsZevo/home-page/main?')
})
