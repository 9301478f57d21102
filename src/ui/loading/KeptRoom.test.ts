/*
 * Starts the same page three times and compares the height at which a heading stands below a part
 * that loads late. The first start shows the part, the second holds its answer back, and the third
 * gets an empty one.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

const ADS = 'GET /api/developer/v1/config_ad/get_pages'

test('the space of a late part is kept at the next start, so nothing moves; if the part stays empty, its space is removed', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  const topOf = async () => (await app.page.getByRole('heading', { name: '带货常用' }).boundingBox())!.y
  await app.page.getByRole('button', { name: '关闭' }).waitFor()
  await app.see('可提现金额')
  const before = await topOf()

  const ad = app.hold(ADS)
  await app.page.reload()
  // The request is still held, so only space kept from the first start can put the heading here.
  await expect.poll(topOf).toBe(before)
  ad.release()
  await app.page.getByRole('button', { name: '关闭' }).waitFor()
  expect(await topOf()).toBe(before)

  await app.answer(ADS, { code: 0, http: 200, data: { list: [] } })
  await app.page.reload()
  await expect.poll(topOf).toBeLessThan(before - 80)
})
