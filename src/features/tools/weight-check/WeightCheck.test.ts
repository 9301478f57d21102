/*
 * Checks the order of the accounts and drives the weight check from the choice of an account to
 * its report and back. Reports and account lists are replaced by staged answers where a case needs
 * certain figures or a failure.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'
import { sortAccounts } from './accounts'

const PAGE = 'subpackages/packageForToolbox/douyin-weight-check/main'
const REPORT = 'POST /api/creative_assistant/v1/tools/weight_author_detail'

// 9W is the largest number here but comes last, because an obstacle outweighs size and a lacking
// authorisation outweighs a limit. The two accounts with 900 followers keep their order, as the
// sort is stable.
test('the largest account that can be checked comes first', () => {
  const account = (name: string, followers: string, obstacle?: 'unauthorised' | 'limited') =>
    ({ name, followers, obstacle, site_info_id: 1, author_id: '1', avatar: '', level: 1, isRewarded: false })
  const accounts = [account('closed', '9W', 'unauthorised'), account('small', '900'), account('unknown', '8W', 'limited'), account('large', '1.5W'), account('as small', '900')]
  expect(sortAccounts(accounts).map(({ name }) => name)).toEqual(['large', 'small', 'as small', 'unknown', 'closed'])
})

// 7301234567890123457 lies above Number.MAX_SAFE_INTEGER, so turning it into a number would change
// its last digits.
test('an account with an id of 64 bits is found, and its unknown figures are shown as --', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.answer(REPORT, { code: 0, http: 200, data: { weight_level: 'A', weight_score: '--', finish_rate: '--', follower_count: '--' } })
  // The sandbox refuses an id that was rounded.
  await app.page.evaluate(route => location.hash = `#/${route}`, PAGE.replace('main', 'loading?authorId=7301234567890123457'))
  await app.see('--权重总分')
  await app.see('粉丝数--')
  expect(await app.page.getByText(/NaN|null/).count()).toBe(0)
})

test('an account is checked, then another one from its report; a failure goes back', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('全部账号')
  // Aborting the requests with "site" in their address makes the list of accounts fail after the
  // reload, which brings up the button to try again.
  await app.page.route('**/*site*', route => route.abort())
  await app.page.reload()
  await app.see('账号加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.answer(REPORT, { status: 500 })
  await app.tap('一键检测')
  await app.see('当前用户访问火爆，请稍后重试～')
  await app.at(PAGE)
  await app.answerAsUsual()
  await app.tap('一键检测')
  await app.see(/您的作品基础流量池在/)
  // Kept to show later that the second check asks for another account.
  const first = app.requests(REPORT).at(-1)!.body
  await app.tap('保存相册')
  await app.see('保存成功')
  await app.tap('切换账号')
  // Disabled boxes are skipped, so the third account that can be chosen is taken.
  await app.page.getByRole('checkbox').and(app.page.locator(':enabled')).nth(2).tap()
  await app.tap('确定')
  await expect.poll(() => app.requests(REPORT).at(-1)!.body).not.toEqual(first)
})

test('the checked account stays marked and visible, even one from the end of the list', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('全部账号')
  // The followers fall from 100 to 88, so sorting by size leaves 账号13 at the end, where it is out
  // of sight unless the page brings it into view.
  const list = Array.from({ length: 13 }, (_, place) => ({ site_info_id: place + 1, author_id: `${place + 1}`, nick_name: `账号${place + 1}`, auth_status: 1, follower_count: 100 - place }))
  await app.answer('GET /zevo/v3/site_info/get_site_list', { code: 1000, data: { list, total: 13 } })
  await app.answer(REPORT, { code: 0, http: 200, data: { weight_level: 'A' } })
  await app.page.reload()
  await app.tap('全部账号')
  await app.tap(/账号13/)
  await app.tap('确定')
  await app.see('账号等级A')
  await app.tap('返回')
  const chosen = app.page.getByRole('button', { pressed: true })
  expect(await chosen.textContent()).toContain('账号13')
  await expect.poll(async () => (await chosen.boundingBox())!.x).toBeLessThan(375)
})
