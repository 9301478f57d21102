/*
 * Opens the visitor list and the ranking records and checks what they show and request. A held
 * answer stays open until its release, so a test can act in between. The requests of one test add
 * up, also across a reload.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const MY_INFO = 'GET /zevo/api/common/my_info'
const VISITORS = 'POST /zevo/api/v1/rank/check_visitor_record'
const CONTACTS = 'POST /zevo/api/v1/rank/get_contact_list'

test('a shared link shows each user their own visitors, also over a slow network; each tab can be sorted at once', async () => {
  const app = await openPage('subpackages/packageForfunct/visitor-list/main?code=VQ1', { as: founder })
  await app.see('联系过我')
  const profile = await app.hold(MY_INFO)
  await app.page.reload()
  await app.see('最近访问')
  // This one request dates from before the reload. The reloaded page has to wait with its own
  // until the held profile tells whose visitors to ask for.
  await expect.poll(() => app.requests(VISITORS)).toHaveLength(1)
  profile.release()
  await app.tap('联系过我')
  await expect.poll(() => app.requests(VISITORS).map(({ body }) => body)).toMatchObject([{ companyId: 601 }, { companyId: 601 }])
  await app.see(/完善机构主页/)

  // The order is chosen while the list of the new tab is still under way, so the last request must
  // carry both.
  const contacts = await app.hold(CONTACTS)
  await app.tap('我联系过')
  await app.dontSee(/完善机构主页/)
  await app.tap('人气最高')
  contacts.release()
  await expect.poll(() => app.requests(CONTACTS).at(-1)!.body).toMatchObject({ orderBy: 'visit_num', listType: 1 })
})

test('a guest who leaves the login can open it again from a company\'s ranking records', async () => {
  const app = await openPage('subpackages/packageForfunct/rank-record/main?companyId=9002')
  await app.at('subpackages/packageForUser/login-home/main')
  await app.page.goBack()
  await app.tap('去登录')
  await app.at('subpackages/packageForUser/login-home/main')
})
