/*
 * Checks the newcomer gift from the claim, which the page sends by itself, to the tasks and the
 * retry after a failed request. The last test covers the landing page, where a long press on the
 * picture is reported. Requests that follow with a delay are polled for.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer } from '../../../../sandbox/world/people'

const GIFT = 'subpackages/packageForspecial/new-user/main'
const CLAIM = 'POST /api/user_point/v1/user_point/point_scene_finish'

test('a newcomer gets the gift by opening it, and a task is done by adding the mentor', async () => {
  const app = await openPage(GIFT, { as: newcomer })
  await app.see('继续完成以下任务还可获得：')
  // Comparing the whole list also rules out a second claim up to this moment.
  await expect.poll(() => app.requests(CLAIM).map(request => request.body), { timeout: 5000 }).toEqual([{ scene_id: 25, business_id: '' }])
  await app.tap('去获取')
  // A long press on the QR code is what the app takes for adding the mentor.
  await app.page.getByAltText(/^导师二维码/).dispatchEvent('contextmenu')
  await expect.poll(() => app.requests('GET /api/user_point/v1/task/finished').map(request => request.query), { timeout: 5000 }).toEqual([{ id: '4', source_id: '1' }])
  await app.tap('关闭')
  await app.see('已完成')
  await app.tap('去选品')
  await app.at('pages/inspection/main')
})

test('a user who already has the gift sends no claim', async () => {
  const app = await openPage(GIFT, { as: founder })
  await app.answer('GET /api/user_point/v1/task/progress', { code: 0, http: 200, data: { num: 1 } })
  // The page had already opened with the usual progress; the reload makes it ask again.
  await app.page.reload()
  await app.see('恭喜您，已解锁全部新人福利！')
  // Means something only after the wait above, when the page has settled on its result.
  expect(app.requests(CLAIM)).toEqual([])
})

test('parts that fail to load can be loaded again by hand', async () => {
  const app = await openPage('subpackages/packageForspecial/cite-landing-page/main', { as: newcomer })
  const time = 'GET /api/user_point/v1/task/newcomer_task'
  await app.answer('POST /api/user_point/v1/user_point/point_scene_finish_list', { status: 500 })
  const held = await app.hold(time)
  // Changing the hash switches the page without loading the document again.
  await app.page.evaluate(address => location.hash = address, `#/${GIFT}`)
  await app.see('剩余完成时间：--')
  // The request is on its way but unanswered, which is when the dashes are shown.
  await expect.poll(() => app.requests(time).length).toBe(1)
  held.release()
  await app.see(/\d\d天/)
  await app.answerAsUsual()
  await app.tap('重试')
  await expect.poll(() => app.requests(CLAIM).length).toBe(1)
  await app.dontSee('重试')
})

test('a long press on the red packet is counted', async () => {
  const app = await openPage('subpackages/packageForspecial/cite-landing-page/main')
  const picture = app.page.getByAltText(/^领取红包/)
  await picture.waitFor()
  await app.page.waitForLoadState('networkidle')
  await picture.dispatchEvent('contextmenu')
  await picture.dispatchEvent('pointerdown') // and held, on a phone without a `contextmenu` event
  const report = { event: [{ event_id: expect.stringMatching(/^[0-9a-f]{32}$/) as string, event_time: expect.stringMatching(/^\d{10}$/) as string }] }
  // The two gestures are counted separately, each in a report with one event.
  await expect.poll(() => app.requests('POST /api/track/v1/event/report').map(request => request.body), { timeout: 5000 }).toEqual([report, report])
})
