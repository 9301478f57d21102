import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const TAB = 'pages/monetization/main'
const HOME = 'GET /api/monetize_traffic/v1/promote/get_promotion_home'
const LIST = 'POST /api/monetize_traffic/v1/promote/get_project_list'

test('a promoter sees what came in, and opens projects that still run', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.see('近7日推广收益（元）')
  await app.tap(/个任务待回填/)
  await app.at('subpackages/packageForPromotion/promotion-manage/main?tab=credential')
  await app.page.goBack()
  await app.tap('短剧推广')
  await expect.poll(() => app.requests('POST /api/monetize_traffic/v1/promote/get_promotion_home_project_list').at(-1)!.body).toMatchObject({ project_type_id: 2, page: 1 })
  await app.answer(LIST, { code: 0, http: 200, data: { list: [] } })
  await app.page.getByRole('region', { name: '热门项目榜' }).getByRole('listitem').first().tap()
  await app.see('该项目已下架')
  expect(app.requests(HOME)).toHaveLength(1)
})

test('guests may look around, but log in before they promote', async () => {
  const app = await openPage(TAB)
  await app.answer(HOME, { status: 500 })
  await app.page.reload()
  await app.tap('重试')
  await app.page.unrouteAll()
  await app.tap('重试')
  await app.see('新手推荐')
  await app.tap('常用工具')
  await app.tap('文案提取')
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toHaveLength(1)
  await app.tap('锦书小说')
  await app.at('subpackages/packageForUser/login-home/main')
})
