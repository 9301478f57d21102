import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const BOARD = 'GET /zevo/api/v1/rank/rank_list'

test('a board is chosen by kind, platform, region and month', async () => {
  const app = await openPage('pages/funct/main?platform=10&empty=', { as: founder })
  await app.at('subpackages/packageForfunct/home-page/main?platform=10')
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
