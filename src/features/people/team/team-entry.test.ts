/*
 * Opens the entry page of the team in a running app and checks where it leads: to the management
 * page with the right, otherwise to the introduction, or to the log-in when the login has expired.
 * The answer for the profile is replaced or held back to play through failures and late answers.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staffOnBrokerage } from '../../../../sandbox/world/people'

const ENTRY = 'subpackages/packageForWorkBox/team-manage-page/auth'
const MANAGE = 'subpackages/packageForWorkBox/team-manage-page/main'
const INTRODUCTION = 'subpackages/packageForWorkBox/team-introduce-page/main'
const PROFILE = 'GET /zevo/api/common/my_info'

test('a user with the right opens the team, also from the introduction', async () => {
  const app = await openPage(ENTRY, { as: founder })
  await app.at(MANAGE)
  // The typed text marks this instance of the page; a newly created one would have an empty field
  // later.
  await app.type('请输入员工昵称', '小鹿')
  await app.tap('新手引导')
  await app.at(INTRODUCTION)
  await app.tap('去使用团队管理功能')
  await app.at(MANAGE)
  // The same page as before, not a new one.
  expect(await app.page.getByPlaceholder('请输入员工昵称').inputValue()).toBe('小鹿')
})

test('a user without the right sees the introduction, which says so', async () => {
  const app = await openPage(ENTRY, { as: staffOnBrokerage })
  await app.at(INTRODUCTION)
  // The second round shows that the message can be closed and brought up again.
  for (const _ of [1, 2]) {
    await app.tap('去使用团队管理功能')
    await app.see('您无此权限，如有需求，请联系机构负责人')
    await app.tap('我知道了')
    await app.dontSee('您无此权限')
  }
  // The user has been given the right meanwhile.
  await app.answer(PROFILE, { code: 1000, data: { permissions: [3] } })
  // There is no reload before this tap, so it has to ask for the profile again to notice the new
  // right.
  await app.tap('去使用团队管理功能')
  await app.at(MANAGE)
})

test('a failed check leads to the introduction, an expired login to the log-in and then to the introduction', async () => {
  const app = await openPage('pages/app-start/main', { as: founder })
  await app.at('pages/index/main')
  // Changing the hash enters the page within the running app, with the index page behind it.
  const enter = () => app.page.evaluate(address => location.hash = address, `#/${ENTRY}`)
  await app.answer(PROFILE, 'fail')
  await enter()
  await app.at(INTRODUCTION)
  await app.answer(PROFILE, { status: 401 })
  await enter()
  await app.at('subpackages/packageForUser/login-home/main')
  await app.phone.fire('backKey')
  await app.at(INTRODUCTION)
})

test('a user who goes back before the answer stays on their page', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.see(founder.nickname)
  // Holding the answer keeps the entry page waiting, so the user can leave it first.
  const profile = app.hold(PROFILE)
  await app.phone.fire('pushClick', { jumplink: ENTRY })
  await app.at(ENTRY)
  await app.phone.fire('backKey')
  await app.at('pages/mine/main')
  profile.release()
  // A wrong move can't be awaited, so it gets half a second to happen.
  await app.page.waitForTimeout(500)
  await app.at('pages/mine/main')
})

test('a login that ends before the answer leads to the log-in, and not away from there', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.see(founder.nickname)
  // This answer is never released: the login ends through the 401 of another request while the
  // entry page still waits.
  app.hold(PROFILE)
  await app.phone.fire('pushClick', { jumplink: ENTRY })
  await app.at(ENTRY)
  const REBATE = 'GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info'
  await app.answer(REBATE, { status: 401 })
  await app.phone.fire('miniProgramReturn', {})
  await app.at('subpackages/packageForUser/login-home/main')
  await app.page.waitForTimeout(500)
  await app.at('subpackages/packageForUser/login-home/main')
})

test('a guest sees the introduction, and no request is sent', async () => {
  const app = await openPage(ENTRY)
  await app.at(INTRODUCTION)
  expect(app.requests(PROFILE)).toEqual([])
})
