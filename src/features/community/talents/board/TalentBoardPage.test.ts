/*
 * Follows the board page through the requests it sends: a choice of board, platform, region or
 * month is checked by the `rank_type` and other fields of the latest request, whose numbers come
 * from `boards`. Held and failing answers show what the page does while data is late or missing.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const BOARD = 'GET /zevo/api/v1/rank/rank_list'

test('the user chooses a board by kind, platform, region and month', async () => {
  const app = await openPage('pages/funct/main?platform=10&empty=', { as: founder })
  await app.at('subpackages/packageForfunct/home-page/main?platform=10')
  // Platform 10 from the old address leads to 20, the number of "视频号" on "销售榜".
  await expect.poll(() => app.requests(BOARD).at(-1)?.query).toMatchObject({ rank_type: '20' })
  await app.tap('地域榜')
  await app.tap('全网')
  await app.tap('月榜')
  await app.page.getByText(/省$|市$/).first().tap()
  await app.tap('广东省')
  await app.tap('确定')
  await expect.poll(() => app.requests(BOARD).at(-1)?.query).toMatchObject({ rank_type: '17', province: '440000', rank_date: expect.stringMatching(/^\d{4}-\d\d$/) })
  await app.tap('我的主页')
  await app.at(`subpackages/packageForfunct/experts-detail/main?companyId=`)
})

test('the place of the own company always matches the board that is shown', async () => {
  const app = await openPage('subpackages/packageForfunct/home-page/main', { as: founder })
  const own = 'POST /zevo/api/applet/rank/rank_self'
  await app.see(/^您的机构/)
  // Holding the answer keeps the page between two boards, where the place from the former board
  // must already be gone.
  const other = app.hold(own)
  await app.tap('月榜')
  await app.dontSee(/^您的机构/)
  other.release()
  await app.see(/^您的机构/)
  await app.answer(own, { status: 500 })
  await app.tap('地域榜')
  await app.see('加载失败')
  await app.dontSee(/^您的机构/)
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see(/^您的机构/)
})

test('each board starts with the platform that is set in the app', async () => {
  const app = await openPage('subpackages/packageForfunct/home-page/main?app_platform_id=1', { as: founder })
  await app.tap('淘宝')
  await app.tap('地域榜')
  // 12 is "淘宝" on "销售榜", 19 is "快手" on "地域榜". The `Set` counts repeated requests for a board once.
  // Going back gives 14, "快手" again, so the tap on "淘宝" isn't remembered.
  await expect.poll(() => [...new Set(app.requests(BOARD).map(({ query }) => query.rank_type))].slice(-2)).toEqual(['12', '19'])
  await app.tap('销售榜')
  await expect.poll(() => app.requests(BOARD).at(-1)?.query).toMatchObject({ rank_type: '14' })
})

test('a board isn\'t requested if the user leaves it before its category has loaded', async () => {
  const app = await openPage('subpackages/packageForfunct/home-page/main', { as: founder })
  await app.see('月榜')
  const own = app.hold('GET /zevo/api/applet/rank/get_company_category')
  await app.tap('类目榜')
  await expect.poll(() => app.requests('GET /zevo/api/applet/rank/get_company_category')).toHaveLength(1)
  await app.tap('地域榜')
  await expect.poll(() => app.requests(BOARD).at(-1)?.query).toMatchObject({ rank_type: '18' })
  // Counted while the category is still held; a late request for "类目榜" after the release would
  // raise the number.
  const asked = app.requests(BOARD).length
  own.release()
  await app.tap('找人脉')
  await app.see(/^类目：/)
  expect(app.requests(BOARD)).toHaveLength(asked)
})

test('guests see all boards and companies, without requests for a company of their own', async () => {
  const app = await openPage('subpackages/packageForfunct/home-page/main')
  await app.tap('地域榜')
  await expect.poll(() => app.requests(BOARD).at(-1)?.query).toMatchObject({ rank_type: '18', province: '110000' })
  await app.tap('类目榜')
  await expect.poll(() => app.requests(BOARD).at(-1)?.query).toMatchObject({ rank_type: '15', categoryId: expect.stringMatching(/./) })
  // The second argument of `expect` names the request in the message if one was sent after all.
  for (const own of ['GET /zevo/api/applet/rank/get_company_category', 'POST /zevo/api/applet/personal/get_rank_config'])
    expect(app.requests(own), own).toEqual([])
  await app.tap('找人脉')
  await app.see(/^类目：/)
})
