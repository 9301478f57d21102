import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/'

test('income is told by type, project and day', async () => {
  const app = await openPage(`${FOLDER}income/main?project_type_id=99&source_project_id=501&project_name=%E9%94%A6%E4%B9%A6&range_type=all`, { as: founder })
  const LIST = 'POST /api/monetize_traffic/v1/promote/get_income_list_for_app'
  const lastAsked = () => app.requests(LIST).at(-1)?.body
  await app.see('项目类型已调整，已为你展示全部收益')
  await expect.poll(lastAsked).toEqual({ page_method: 1, cursor: '', page_size: 20, vqr_pid: '501' })
  await app.answer(LIST, { status: 500 })
  await app.tap('小说推广')
  await app.see('收益明细加载失败，请稍后重试')
  await app.page.unrouteAll()
  await app.tap('重新加载')
  await expect.poll(lastAsked).toEqual({ page_method: 1, cursor: '', page_size: 20, project_type_id: '1' })
  await app.tap('今天')
  await expect.poll(lastAsked).toHaveProperty('time')
})
