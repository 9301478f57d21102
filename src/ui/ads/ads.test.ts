import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

const ORDERS = 'pages/index/main'
const SLOT = 'GET /api/developer/v1/config_ad/get_pages'

/** The days that the app has noted for popups and banners. */
const notedDays = () => Object.keys(localStorage).filter(key => key.includes('default_ad_')).sort()

test('the popup comes once a day for each platform, also when the platform changes while it is open', async () => {
  const app = await openPage(`${ORDERS}?app_platform_id=10`, { as: founder })
  const ad = app.page.getByRole('button', { name: '视频号带货攻略' })
  await ad.waitFor({ timeout: 15_000 })
  await app.phone.fire('pushClick', { jumplink: `${ORDERS}?app_platform_id=8` })
  await ad.waitFor({ state: 'detached' })
  await expect.poll(() => app.page.evaluate(notedDays)).toEqual(['platform_10_default_ad_modal_24'])

  const asked = app.requests(SLOT).length
  await app.phone.fire('pushClick', { jumplink: `${ORDERS}?app_platform_id=10` })
  await app.page.waitForTimeout(1500)
  expect(app.requests(SLOT).slice(asked).map(({ query }) => query.id)).not.toContain('24')
})

test('an ad leads to its page and is reported', async () => {
  const app = await openPage(`${ORDERS}?app_platform_id=10`, { as: founder })
  const ad = app.page.getByRole('button', { name: '视频号带货攻略' })
  await ad.tap({ timeout: 15_000 })
  await app.at('subpackages/packageForLearningCenter/home/main')
  const reported = app.requests('POST /api/track/v1/event/report').flatMap(({ body }) => (body as { event: object[] }).event)
  expect(reported).toContainEqual(expect.objectContaining({ data_id: '311', url: '' }))
})
