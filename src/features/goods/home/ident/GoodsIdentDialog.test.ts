/*
 * Checks the dialog for a product whose Douyin link was copied, from the clipboard to the
 * product's page. `arriveWith` fills the clipboard on another page and then moves to the goods
 * tab; the tests follow the requests and the dialog from there. They cover the repeated start, a
 * dialog that has to wait, and texts without a fitting link.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const TAB = 'pages/inspection/main'
const IDENTIFY = 'POST /zevo/premium_center/v1/goods_identify/url'
const ELSEWHERE = 'subpackages/packageForZevo/selection-search/main'

/**
 * The clipboard must be filled before the goods tab opens, because it is read just once each time
 * the app is opened.
 */
async function arriveWith(copied: string) {
  const app = await openPage(ELSEWHERE, { as: founder })
  // The dialog opens late, after the goods and other popups.
  app.page.setDefaultTimeout(15_000)
  // Without these permissions the browser may refuse the page's access to the clipboard.
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.page.evaluate(text => navigator.clipboard.writeText(text), copied)
  await app.page.evaluate((tab) => { location.hash = `#/${tab}` }, TAB)
  return app
}

test('a copied video leads to its product, and is looked up only once', async () => {
  const copied = '7.43 复制打开抖音，看看 https://v.douyin.com/video/iRNBho6u/ 好用的台灯'
  const app = await arriveWith(copied)
  await app.see('未能识别商品，为你推荐相似品')
  await app.see('提取素材')
  // Only the address is sent, without the words around it: the space after it ends the match.
  await expect.poll(() => app.requests(IDENTIFY).map(({ body }) => body)).toEqual([{ q: 'https://v.douyin.com/video/iRNBho6u/' }])
  await app.tap('查看详情')
  await app.at('subpackages/packageForRank/selection-detail/main')

  // At the next start the link is still in the clipboard.
  await app.page.goBack()
  await app.at(TAB)
  const SWITCH = 'GET /zevo/api/v1/push_setting/info'
  // Counted before the reload, so that the wait below can tell the new start's request from
  // earlier ones.
  const asked = app.requests(SWITCH).length
  await app.page.reload()
  await expect.poll(() => app.requests(SWITCH).length, { timeout: 15_000 }).toBeGreaterThan(asked)
  // A request that should not come can't be waited for, so a short pause gives it time to show up.
  await app.page.waitForTimeout(300)
  await expect.poll(() => app.requests(IDENTIFY)).toHaveLength(1)
  // The link is still there, so it was the remembered link that prevented a second lookup, not an
  // empty clipboard.
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toBe(copied)
})

test('a product that waits for another popup is still shown after a look at another tab', async () => {
  const app = await arriveWith('https://v.douyin.com/video/iRNBho6u/')
  const ads = app.hold('GET /api/developer/v1/config_ad/get_pages')
  // The lookup has to be done before the tab is left; only then is it a found product that waits.
  await expect.poll(() => app.requests(IDENTIFY), { timeout: 15_000 }).toHaveLength(1)
  await app.tap('订单')
  await app.at('pages/index/main')
  await app.tap('带货')
  await app.at(TAB)
  // Released after the return, so the dialog can't have been shown before the tab was left.
  ads.release()
  await app.see('未能识别商品，为你推荐相似品')
})

test('links to other sites are ignored', async () => {
  // The word douyin stands outside the address here, and only addresses are searched for it.
  const app = await arriveWith('https://shop.example/item/1 和 douyin 里的一样')
  // The request for the setting shows that the check has started; without it, the missing lookup
  // would prove nothing.
  await expect.poll(() => app.requests('GET /zevo/api/v1/push_setting/info').length, { timeout: 15_000 }).toBe(1)
  await app.page.waitForTimeout(300)
  expect(app.requests(IDENTIFY)).toEqual([])
})
