/*
 * Runs the ad popup and banner in a real page against the sandbox's back end: when they show, what
 * they report, and what happens with missing pictures or on a new day. Each test opens its own
 * page and moves between platforms by firing a push click whose link carries `app_platform_id`.
 * What the page asked for is then read from the recorded requests, and some tests replace the
 * answer for the ad slots.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

const ORDERS = 'pages/index/main'
const SLOT = 'GET /api/developer/v1/config_ad/get_pages'

/** The storage keys that hold the days of popups and banners. */
const notedDays = () => Object.keys(localStorage).filter(key => key.includes('default_ad_')).sort()

test('the popup shows once a day for each platform, even if the platform changes while it is open', async () => {
  const app = await openPage(`${ORDERS}?app_platform_id=10`, { as: founder, time: new Date() })
  const ad = app.page.getByRole('button', { name: '视频号带货攻略' })
  await ad.waitFor({ timeout: 15_000 })
  // Changes the platform while the popup is still open, without closing it by hand.
  await app.phone.fire('pushClick', { jumplink: `${ORDERS}?app_platform_id=8` })
  await ad.waitFor({ state: 'detached' })
  // The exact list matters: the day must be noted under platform 10, where the popup was shown,
  // and not under 8, which is current by now.
  await expect.poll(() => app.page.evaluate(notedDays)).toEqual(['platform_10_default_ad_modal_24'])

  // Remembers how many requests were made so far, so that the check below sees only those after
  // the return to platform 10.
  const asked = app.requests(SLOT).length
  await app.phone.fire('pushClick', { jumplink: `${ORDERS}?app_platform_id=10` })
  // Gives a delayed request time to go out; without this, the check could pass too early.
  await app.clock.runFor(1500)
  expect(app.requests(SLOT).slice(asked).map(({ query }) => query.id)).not.toContain('24')
})

test('an ad opens its page and is reported', async () => {
  const app = await openPage(`${ORDERS}?app_platform_id=10`, { as: founder })
  const ad = app.page.getByRole('button', { name: '视频号带货攻略' })
  await ad.tap({ timeout: 15_000 })
  await app.at('subpackages/packageForLearningCenter/home/main')
  // One report can carry several events, so they are joined into one list.
  const reported = app.requests('POST /api/track/v1/event/report').flatMap(({ body }) => (body as { event: object[] }).event)
  expect(reported).toContainEqual(expect.objectContaining({ data_id: '311', url: '' }))
})

test('a popup leaves out ads with missing pictures, and doesn\'t show when all pictures are missing', async () => {
  // Starts on another page, so that the missing picture and the replaced answers are in place
  // before the orders page asks for its ads.
  const app = await openPage('subpackages/packageForMessageCenter/home/main', { as: founder })
  await app.page.route('**/gone.png', route => route.fulfill({ status: 404 }))
  const ad = (id: number, title: string, picture: string) => ({ ad_item_id: id, image_url: `/images/${picture}.png`, config_page: { title } })
  const gone = ad(1, '旧活动', 'gone')
  // Slot 24 gets one broken and one good ad, slot 2 only the broken one, and other slots stay
  // empty.
  await app.answer(SLOT, ({ query }) => ({ code: 0, http: 200, data: { list: query.id === '24' ? [gone, ad(2, '新活动', 'goods/digital/guide')] : query.id === '2' ? [gone] : [] } }))
  await app.phone.fire('pushClick', { jumplink: `${ORDERS}?app_platform_id=10` })
  await app.tap('新活动')
  expect(await app.page.getByRole('button', { name: '旧活动' }).count()).toBe(0)
  await app.tap('关闭')
  await app.phone.fire('pushClick', { jumplink: `${ORDERS}?app_platform_id=8` })
  // Waits until slot 2 has been requested; before that, a missing dialog would prove nothing.
  await expect.poll(() => app.requests(SLOT).some(({ query }) => query.id === '2')).toBe(true)
  // Leaves time for the picture to fail and for a dialog to appear, if one were going to.
  await app.page.waitForTimeout(500)
  expect(await app.page.getByRole('dialog', { name: '活动' }).count()).toBe(0)
})

test('the next day brings new ads, even if the user had closed the old ones', async () => {
  const app = await openPage('pages/mine/main', { as: founder, time: new Date() })
  await app.answer(SLOT, { code: 0, http: 200, data: { list: [{ ad_item_id: 1, image_url: '/images/goods/digital/guide.png', config_page: { title: '明日活动' } }] } })
  const banner = app.page.locator('.default-ad-banner')
  await banner.getByRole('button', { name: '关闭' }).tap()
  // The old banner must be gone first, or the last line could find it instead of a new one.
  await banner.waitFor({ state: 'detached' })
  // Moves the clock on by 24 hours (86,400,000 ms) without reloading, so the open page itself has
  // to notice the new day.
  await app.clock.setSystemTime(Date.now() + 86_400_000)
  await banner.getByRole('button', { name: '明日活动' }).waitFor()
})
