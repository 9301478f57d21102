/*
 * Tests the takeaway pages in a browser, and at the end the plain functions behind them without
 * one. A page test opens a page as some user, sets or holds back answers by method and path, acts
 * through the visible texts, and judges by what is shown or by the last request sent. Answers set
 * after opening matter only to later requests, so a reload often follows them. Requests are polled
 * because they go out some time after the tap that causes them.
 */
import { openPage } from '@test/open-page'
import { createPinia } from 'pinia'
import { expect, test } from 'vitest'
import { founder, staffWithoutCommission } from '../../../../sandbox/world/people'
import { byLetter, findCities, spell } from './city/letters'
import { useWaimaiLocationStore } from './city/location-store'
import { isUpgradeOpen, tagsOf } from './income/orders'
import { priceRange } from './lists/price'
import { eleLink, meituanLink, readEleOffer } from './sharing/links'

const PACKAGE = 'subpackages/packageForMeituan'
const GOODS = 'GET /api/local_service/v1/meituan_waimai/sku_view_list'

test('a city is chosen by its letters; its goods are promoted with a link that earns', async () => {
  const app = await openPage(`${PACKAGE}/home/main`, { as: founder })
  await app.see('杭州市')
  await app.answer('GET /api/local_service/v1/meituan_waimai/city_list', { status: 500 })
  // The store asks for cities only while its list is empty, so one that is already loaded would
  // hide the failure. Without the list a city keeps its name and merely lacks an id, which is why
  // it can still be tapped below.
  await app.page.reload()
  await app.tap('杭州市')
  // Matches 长沙 by its initials alone, as neither of its names contains these letters.
  await app.type('请输入城市名', 'cs')
  await app.see('加载失败')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.tap('长沙')
  await expect.poll(() => app.requests(GOODS).at(-1)?.query.city_id).toBe('113')
  // After another sort order the list starts at the top again.
  const goods = app.page.locator('.waimai-goods')
  // Scrolls down first; from the top, the check below would pass even if sorting left the list
  // where it was.
  await goods.last().scrollIntoViewIfNeeded()
  await app.tap('价格')
  const topOf = (selector: string) => app.page.locator(selector).first().boundingBox().then(box => box!.y)
  await expect.poll(async () => await topOf('.waimai-goods') - await topOf('.waimai-tools')).toBeGreaterThan(0)
  // Held so that the loading text stays up until it has been seen; a quick answer could remove it
  // before the check.
  const link = app.hold('POST /api/local_service/v1/meituan_waimai/promote')
  await goods.getByText('去推广').first().tap()
  await app.see('加载中')
  link.release()
  await app.see(/^【下单链接】https/)
  await app.tap('复制文案')
  await app.see('复制成功')
})

test('prices may be typed with thousands separators', async () => {
  const app = await openPage(`${PACKAGE}/home/main`, { as: founder })
  await app.tap('筛选')
  await app.tap('最低价')
  // `insertText` enters the whole text at once, as pasting does, while the other field is typed
  // key by key; both ways must cope with the separators.
  await app.page.keyboard.insertText('￥1,000')
  await app.page.getByLabel('最高价').pressSequentially('12,000')
  await app.tap('确认')
  // Cents, as texts of the query: 1,000 yuan × 100 is 100000.
  await expect.poll(() => app.requests(GOODS).at(-1)?.query).toMatchObject({ min_price: '100000', max_price: '1200000' })
})

test('the cities are shown even when the recent ones don\'t arrive', async () => {
  const app = await openPage(`${PACKAGE}/home/main`, { as: founder })
  // Never released, so the hot cities have to appear while this request is still pending.
  app.hold('GET /api/local_service/v1/meituan_waimai/history_city_list')
  await app.tap('杭州市')
  await app.see('热门城市')
})

test('a touched letter is shown large, and lifting the finger goes there', async () => {
  const app = await openPage(`${PACKAGE}/selectCity/main`, { as: founder })
  const letter = app.page.locator('[data-goes="H"]')
  const { x, y, width, height } = (await letter.boundingBox())!
  // A tap would lift the finger at once. Raw touch events keep it down between the two steps, but
  // such a session exists only in Chromium.
  const finger = await app.page.context().newCDPSession(app.page)
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }] })
  await app.page.waitForTimeout(1200)
  await app.page.locator('.city-letter', { hasText: 'H' }).waitFor()
  const part = app.page.locator('[data-anchor="H"]')
  // Measured before the finger lifts, so that the scrolling caused by lifting shows as a smaller
  // y.
  const before = (await part.boundingBox())!.y
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await expect.poll(async () => (await part.boundingBox())!.y).toBeLessThan(before)
  await app.page.locator('.city-letter').waitFor({ state: 'detached' })
})

test('pasted links become the user\'s own; too many are refused', async () => {
  const app = await openPage(`${PACKAGE}/relink/main`, { as: founder })
  // Eleven links, one more than the page accepts.
  await app.type('原链接', Array.from({ length: 11 }, (_, index) => `https://dpurl.example/${index}`).join(' '))
  await app.tap('转换成我的链接')
  await app.see('最多支持10个链接')
  await app.type('原链接', 'https://dpurl.example/1')
  await app.tap('转换成我的链接')
  await expect.poll(() => app.page.getByLabel('转链结果').inputValue()).toBe('https://dpurl.example/1?from=velquarin')
})

test('a late position doesn\'t replace the city chosen by hand, whose short name is saved in the back end', async () => {
  const app = await openPage(`${PACKAGE}/home/main?reload=true`, { as: founder })
  await app.page.context().grantPermissions(['geolocation'])
  await app.page.context().setGeolocation({ latitude: 29.87, longitude: 121.54 })
  // Holds the name of the position back until a city has been chosen. The choice raises the
  // store's `choices`, by which `locate` notices that its result has come too late.
  const { release } = await app.hold('GET /api/geocoder')
  await app.page.reload()
  // Either text may be there, depending on how far locating has got.
  await app.tap(/正在定位|杭州市/)
  await app.type('请输入城市名', '延边')
  await app.tap('延边')
  await expect.poll(() => app.requests('POST /api/local_service/v1/waimai/add_search').at(-1)?.body).toMatchObject({ content: '延边' })
  release()
  await app.see('延边朝鲜族自治州')
  // Nothing on the page tells that the late answer was ignored. Without this pause the next check
  // could pass before the answer has been handled.
  await app.page.waitForTimeout(500)
  await app.dontSee('宁波市')
})

test('a user in a city without takeaway reads so, and chooses another city', async () => {
  const app = await openPage(`${PACKAGE}/home/main?reload=true`, { as: founder })
  await app.page.context().grantPermissions(['geolocation'])
  await app.page.context().setGeolocation({ latitude: 38.85, longitude: 105.73 })
  // Status '0' is needed: with any other the city name counts as unknown, and the fallback would
  // choose a city that has goods. A name that the list doesn't have keeps an empty id instead.
  await app.answer('GET /api/geocoder', { status: '0', result: { addressComponent: { city: '阿拉善盟' } } })
  await app.page.reload()
  await app.see('该城市暂无商品')
  await app.tap('选择城市')
  await app.tap('长沙')
  await expect.poll(() => app.requests(GOODS).at(-1)?.query.city_id).toBe('113')
})

test('the goods are those of the user\'s own city, also when the profile comes late', async () => {
  const PROFILE = 'GET /zevo/api/common/my_info'
  const app = await openPage(`${PACKAGE}/home/main`, { as: founder })
  await app.answer(PROFILE, { code: 1000, data: { id: founder.id, city: '330200' } })
  const profile = app.hold(PROFILE)
  await app.page.reload()
  // Seen while the profile is still held, so the page doesn't wait for it; the user's city
  // replaces the first one afterwards.
  await app.see('今日必推')
  profile.release()
  await app.see('宁波市')
})

test('a user who goes to the settings to allow the position isn\'t left without a city', async () => {
  const app = await openPage(`${PACKAGE}/home/main?reload=true`, { as: founder, phoneSetup: { permissions: { location: false } } })
  await app.tap('去开启')
  // The fallback starts before the question about the settings, so a city is found even if the
  // user comes back without allowing anything.
  await app.dontSee('正在定位...')
  await app.see(/^预估返/)
})

test('cities that can\'t be loaded are asked for again', async () => {
  let isDown = true
  const app = await openPage(`${PACKAGE}/queryGoods/subMain?q=`, { as: founder })
  // A function, so that the same endpoint can fail first and recover later without being set
  // again.
  await app.answer('GET /api/local_service/v1/meituan_waimai/city_list', () => isDown ? { status: 500 } : { code: 0, http: 200, data: { all: [{ city_id: 7, name: '杭州市', alias: '杭州' }] } })
  await app.page.reload()
  await app.see('加载失败')
  isDown = false
  await app.tap('重试')
  // The current city kept its name through the failure; only the retry, which looks that name up
  // in the loaded list, gives it the id 7.
  await expect.poll(() => app.requests(GOODS).at(-1)?.query.city_id).toBe('7')
})

test('a search is sorted from the highest, and the other way round after a second tap', async () => {
  const app = await openPage(`${PACKAGE}/queryGoods/subMain?q=`, { as: founder })
  await app.see('去推广')
  for (const order of ['desc', 'asc']) {
    await app.tap('价格')
    await expect.poll(() => app.requests(GOODS).at(-1)?.query).toMatchObject({ order_key: 'sell_price', order_value: order })
  }
})

test('the income of one platform is never shown for another; a failure can be retried', async () => {
  const app = await openPage(`${PACKAGE}/order-page/main`, { as: founder })
  const SUMMARY = 'GET /api/local_service/v1/meituan_waimai/order_summary'
  const summary = { code: 0, http: 200, data: { order_count: 7, valid_order_count: 5, valid_profit: 1484, settle_profit: 672 } }
  await app.answer(SUMMARY, summary)
  await app.page.reload()
  await app.see('14.84')
  // The second platform fails on purpose: no new figures arrive to cover the old ones, so 14.84
  // (1484 cents) disappears only if the page clears it.
  await app.answer('GET /api/local_service/v1/eleme_waimai/order_summary', { status: 500 })
  await app.tap('饿了么')
  await app.see('加载失败')
  await app.dontSee('14.84')
  const figures = app.page.locator('.income-figures dd')
  // `allTextContents` doesn't wait, so it relies on the checks above having seen the failure
  // first.
  expect((await figures.allTextContents()).map(figure => figure.trim())).toEqual(['--', '--', '--', '--'])
  await app.answerAsUsual()
  await app.tap('重试')
  await expect.poll(() => figures.filter({ hasText: '--' }).count()).toBe(0)
  await app.answer(SUMMARY, summary)
  await app.tap('美团外卖')
  await app.see('14.84')
})

test('a user who doesn\'t follow the service account is shown its code', async () => {
  const app = await openPage(`${PACKAGE}/order-page/main`, { as: staffWithoutCommission })
  await app.tap('关注')
  await app.page.getByRole('dialog').getByRole('img').first().waitFor()
})

test('the best of several links is shared', () => {
  const offer = (link_type: number, result = `link ${link_type}`) => ({ link_type, result })
  // Type 2 wins although it comes last. When its result is a refusal in words, type 5 takes its
  // place, and an empty result counts as no link.
  expect(meituanLink([offer(1), offer(5), offer(2)])!.text).toBe('【推广链接】link 2')
  expect(meituanLink([offer(1), offer(5), offer(2, '当前物料不支持此链接类型')])!.text).toBe('【团口令】link 5')
  expect(meituanLink([offer(2, '')])).toBeUndefined()
  expect(eleLink(readEleOffer('{"taobao_word":"口令"}'))!.text).toBe('【淘口令】口令')
  // An empty text is what the back end gives for an activity that can't be promoted. 'null' is
  // valid JSON but holds no offer, so it must not throw either.
  expect(['', 'no json', 'null'].map(readEleOffer).map(eleLink)).toEqual([undefined, undefined, undefined])
})

test('cities by name and letter, prices as typed, states of orders', async () => {
  const cities = await spell(['广州市', '长沙市', '成都市', '3区'].map((name, index) => ({ city_id: index + 1, name, alias: name.replace('市', '') })))
  // 长沙 and 成都 share C, which comes before G although 广州 was given first; '3区' starts with no
  // letter and goes last.
  expect(byLetter(cities).map(({ letter }) => letter)).toEqual(['C', 'G', '#'])
  const store = useWaimaiLocationStore(createPinia())
  // With a filled list `loadCities` sends no request, so the lookups below need no back end.
  store.allCities = cities
  // '成都' finds '成都市', the third city. The empty name must find none, although every name contains
  // an empty text.
  expect([findCities(cities, 'CS')[0]!.alias, (await store.cityNamed('成都')).city_id, (await store.cityNamed('')).city_id]).toEqual(['长沙', 3, ''])
  // 30 and 10 yuan are swapped and become cents. 0 sets no bound, and `toEqual` treats undefined
  // bounds like absent ones; 2.5 is refused because only whole yuan are read.
  expect([priceRange('30', '10'), priceRange('0', ''), priceRange('2.5', '')]).toEqual([{ min: 1000, max: 3000 }, {}, undefined])
  expect(tagsOf({ status: 3, order_item_status: 5 }, 2, false).map(({ text }) => text)).toEqual(['售后退款', '已收货'])
  expect(tagsOf({ status: 107 }, 1, false)[0]!.text).toBe('已结算')
  // One second past the 24 days: rule 2 has closed, while another rule or none stays open.
  expect([{ profit_rule_id: 2, profit_time: 100 }, { profit_rule_id: 1 }, {}].map(rule => isUpgradeOpen(rule, 100 + 24 * 86_400 + 1))).toEqual([false, true, true])
})
