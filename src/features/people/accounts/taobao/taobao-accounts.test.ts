/*
 * Checks the Taobao side of account management: choosing, renewing and deleting union accounts,
 * and giving a position another operator. The chosen account outlives the page it was chosen on,
 * so the tests watch both the list and the query it sends.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const AREA = 'subpackages/packageForAccountList'
const POSITIONS = 'POST /api/taobao_talent_saas/v1/adzone/list'

test('the list shows the positions of the chosen union account until that is deleted', async () => {
  const app = await openPage(`${AREA}/main/main?platformId=9`, { as: founder })
  await app.see('番茄淘好家-直播位')
  await app.tap('账号列表')
  await app.at(`${AREA}/taoBao/unionList/main`)
  await app.tap('橙子淘好物')
  await app.at(`${AREA}/main/main`)
  await app.dontSee('番茄淘好家-直播位')
  await app.see('橙子淘好物-直播位')

  await app.tap('账号列表')
  await app.at(`${AREA}/taoBao/unionList/main`)
  await app.page.getByText('删除').first().dispatchEvent('click')
  await app.tap('确认')
  await app.see('删除成功')
  await app.tap('返回')
  await app.see('番茄淘好家-直播位')
  // The query no longer names an account: deleting the chosen one also cleared the choice, and the
  // positions of all accounts are listed again.
  await expect.poll(() => app.requests(POSITIONS).at(-1)!.body).toEqual({ page: 1, page_size: 10 })
})

test('an expired account can\'t be chosen, only renewed', async () => {
  const app = await openPage(`${AREA}/main/main?platformId=9`, { as: founder })
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.tap(/^番茄淘好家 ?授权过期/)
  await app.tap('复制链接')
  await app.see('复制成功')
  await expect.poll(() => app.requests('GET /api/taobao_talent_saas/v1/account/auth_url')[0]!.query).toMatchObject({ view: 'wap', aid: '70018' })
  await app.tap(/^番茄淘好家 ?授权过期/)
  await app.tap('我已授权')
  await app.see('剩180天')
})

test('a late link to renew one account isn\'t copied for another', async () => {
  const app = await openPage(`${AREA}/main/main?platformId=9`, { as: founder })
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  // Holds the link for the expired account while its dialog is closed and the one for a new
  // account is opened.
  const link = await app.hold('GET /api/taobao_talent_saas/v1/account/auth_url')
  await app.tap(/^番茄淘好家 ?授权过期/)
  await app.tap('复制链接')
  await app.phone.fire('backKey')
  await app.tap('新增联盟账号')
  link.release()
  // Gives the late link time to arrive in the wrong dialog before copying.
  await app.page.waitForTimeout(500)
  await app.tap('复制链接')
  await app.see('复制成功')
  // The second request has no `aid`, which proves that the new account got a link of its own
  // instead of the one for 70018.
  expect(app.requests('GET /api/taobao_talent_saas/v1/account/auth_url').map(({ query }) => query.aid)).toEqual(['70018', undefined])
})

test('a position gets another operator', async () => {
  const app = await openPage(`${AREA}/main/main?platformId=9`, { as: founder })
  await app.tap('一颗小番茄')
  await app.tap('阿布带好货')
  await app.tap('确认')
  await app.see('阿布带好货')
  await expect.poll(() => app.requests('POST /api/taobao_talent_saas/v1/adzone/assign_owner')[0]!.body).toEqual({ adzone_ids: [700180], user_id: 1002, effect_type: 1 })
})
