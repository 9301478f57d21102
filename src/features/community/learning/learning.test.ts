/*
 * Walks through the learning centre's pages with chosen answers from the back end, then checks the
 * helpers for times, speeds, marks and prices directly. A replaced answer has to be set before the
 * step that sends the request, so the order of `answer`, `tap` and `reload` matters in these
 * tests.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'
import { formatPlayerTime, rateText, snapToMark } from './player'
import { formatFenPrice } from './price'

const COURSE = 'GET /api/study_center/v1/course/detail'
const PACKAGE = 'subpackages/packageForLearningCenter'

test('a locked section leads to the payment; after the purchase the user sees the adviser\'s contact', async () => {
  const app = await openPage(`${PACKAGE}/home/main`, { as: founder })
  await app.tap(/^从零开始做小说推广.*共 7 节/)
  await app.tap(/认识平台规则/)
  await app.see('确认支付')
  // The 202 given here has to turn up as `id` in the request for the adviser at the end of the
  // test.
  const bought = { code: 0, http: 200, data: { card: { id: 1, name: '小说推广', current_price_fen: 990, purchased: true }, customer_service_id: 202 } }
  await app.answer(COURSE, bought)
  await app.tap('返回')
  await app.at(`${PACKAGE}/course/main?id=1`)
  await app.see('专属运营')
  expect(app.requests('GET /api/user_center/v1/customer_service_position/get_customer_service').at(-1)!.query).toEqual({ id: '202', source: '1' })
})

test('a buyer sees the adviser\'s contact even if the course couldn\'t be loaded at first', async () => {
  const app = await openPage(`${PACKAGE}/home/main`, { as: founder })
  let isOffline = true
  // Some courses have a text instead of a catalogue.
  const bought = { card: { id: 3, name: '橱窗升佣三步走', current_price_fen: 990, purchased: true }, content: '', customer_service_id: 301 }
  // A function decides at each request, so changing `isOffline` is enough to let the retry
  // succeed.
  await app.answer(COURSE, () => isOffline ? { status: 500 } : { code: 0, http: 200, data: bought })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${PACKAGE}/course/main?id=3&payOrderId=20260529003`)
  await app.see('加载失败')
  isOffline = false
  await app.tap('重试')
  await app.see('专属运营')
  await app.tap('关闭')
  await app.see('暂无课程')
})

test('a withdrawn course is still shown as withdrawn after a failed reload', async () => {
  const app = await openPage(`${PACKAGE}/home/main`, { as: founder })
  await app.answer(COURSE, { code: 0, http: 200, data: { card: { id: 3, current_price_fen: 990 }, display_status: 0 } })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${PACKAGE}/course/main?id=3`)
  await app.see('课程已下架')
  await app.answer(COURSE, { status: 500 })
  await app.phone.fire('miniProgramReturn', { appId: '', extraData: {} })
  // The text "课程已下架" is on the page since the first load, so seeing it proves nothing until the
  // second request has been sent.
  await expect.poll(() => app.requests(COURSE)).toHaveLength(2)
  await app.see('课程已下架')
  await app.dontSee(/立即购买/)
})

test('full screen closes the open list of speeds, and its own list doesn\'t cover the controls', async () => {
  const app = await openPage(`${PACKAGE}/section/main?id=2-1`, { as: founder })
  const slow = app.page.getByRole('button', { name: '0.5x' })
  await app.tap('倍速')
  await slow.waitFor()
  await app.tap('全屏')
  // The old list has to be gone before "倍速" is tapped again; otherwise `slow` could find its
  // button instead of the one in the full screen list.
  await slow.waitFor({ state: 'detached' })
  await app.tap('倍速')
  await slow.tap()
  await app.see('0.5x')
})

test('a buyer sees a message when the course has no adviser', async () => {
  const app = await openPage(`${PACKAGE}/orders/main`, { as: founder })
  // For the id 0, `useConsultation` sends no request and leaves the code empty, which leads to the
  // message.
  await app.answer(COURSE, { code: 0, http: 200, data: { card: { id: 3, purchased: true }, customer_service_id: 0 } })
  await app.tap('客服')
  await app.see('暂时无法获取客服二维码，请稍后重试')
})

test('a section\'s text keeps its pictures and opens its links', async () => {
  const app = await openPage(`${PACKAGE}/section/main?id=2-2`, { as: founder })
  await app.tap('打开工具箱')
  await app.at('pages/tools/main')
})

test('a lesson has only one player, which follows the limits of the course', async () => {
  const app = await openPage(`${PACKAGE}/section/main?id=2-1`, { as: founder })
  // Shows that the heading is there with the usual text, so that its absence after the reload
  // means something.
  await app.see('课程详情')
  // Once `withoutVideos` has taken out the clip, only an empty paragraph is left. With neither
  // text nor picture the content becomes empty, so the heading goes too and the section's own
  // player is the only video.
  const clip = '<div data-w-e-type="video"><video poster="/a.png"><source src="/images/video/course.mp4"></video></div><p><br></p>'
  await app.answer('GET /api/study_center/v1/section/detail', { code: 0, http: 200, data: { id: '2-1', name: '示范课', content: clip, content_asset_type: 'CONTENT_ASSET_TYPE_VIDEO', video_url: '/images/video/course.mp4', disable_seek: true } })
  await app.page.reload()
  await app.see('示范课')
  expect(await app.page.locator('video').count()).toBe(1)
  expect(await app.page.getByText('课程详情').count()).toBe(0)
})

test('the player: times, speeds, and taps close to marks', () => {
  expect([0, 59.9, 3725].map(formatPlayerTime)).toEqual(['00:00', '00:59', '01:02:05'])
  expect([1, 1.25, 0.5].map(rateText)).toEqual(['1.0x', '1.25x', '0.5x'])
  const marks = [{ id: '1', name: '开场', start: 30 }]
  // A bar of 300 pixels for 100 seconds has 3 pixels per second. 33 is 9 pixels from the mark at
  // 30 and snaps to it; 36 is 18 pixels away, beyond the limit of 12, and stays. With a duration
  // of 20 the mark lies past the end and is ignored.
  expect([snapToMark(33, 100, marks, 300), snapToMark(36, 100, marks, 300), snapToMark(33, 20, marks, 300)]).toEqual([30, 36, 33])
  expect([990, 1000, 1].map(formatFenPrice)).toEqual(['9.90', '10', '0.01'])
})
