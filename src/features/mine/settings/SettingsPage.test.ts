/*
 * Checks the settings page through a running app: logging out, the permission to read the
 * clipboard, and installing an update. The tests look beyond the page at the phone's storage, the
 * recorded requests and the calls to the phone, since much of what matters here isn't visible on
 * the screen. Several steps build on the state left by the step before, so their order matters.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const PAGE = 'subpackages/packageFormine/edit-mine-info/main'
const SETTINGS = `${PAGE}?page_type=account-setting`
const LOGOUT = 'GET /zevo/api/logout'

test('logging out removes the user\'s data from the phone, even when the back end doesn\'t answer', async () => {
  // This key has to survive the logout, whereas the search stored beside it belongs to the user
  // and has to go.
  const kept = 'packageForAsyncForDIZE-OrderHomePage-isNewStyle'
  const app = await openPage(SETTINGS, { as: founder, storage: { [kept]: true, 'a-search-of-mine': '口红' } })
  await app.answer(LOGOUT, 'fail')
  // An earlier logout of another user hasn't reached the back end either.
  await app.page.evaluate(() => localStorage.setItem('UserLoginTools-Ended', '["bearer of-another"]'))
  await app.tap('退出登录')
  await app.at('pages/inspection/main?platform_id=8')
  const stored = await app.page.evaluate(() => ({ ...localStorage }))
  // Local storage holds strings, so the stored `true` comes back as 'true'.
  expect(stored).toMatchObject({ [kept]: 'true' })
  expect(stored).not.toHaveProperty('a-search-of-mine')
  expect(stored).not.toHaveProperty('UserLoginTools-Token')
  const ended = () => app.requests(LOGOUT).map(({ headers }) => headers.authorization).sort()
  // The token left from the earlier logout and that of the present user. Both lists are sorted
  // because the order of the requests doesn't matter.
  const both = ['bearer of-another', `bearer demo-${founder.id}-test`].sort()
  await expect.poll(ended).toEqual(both)
  await app.tap('我的')
  await app.see('请登录')

  await app.answerAsUsual()
  // Back online, the app repeats the logouts that failed. The stored list disappears once they
  // have succeeded.
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await expect.poll(() => app.page.evaluate(() => localStorage.getItem('UserLoginTools-Ended'))).toBeNull()
  // Each token has now been sent twice: once in vain and once successfully.
  await expect.poll(ended).toEqual([...both, ...both].sort())
})

const SWITCHES = 'GET /zevo/api/v1/push_setting/info'

test('the clipboard is read only while the user allows it', async () => {
  const app = await openPage(SETTINGS, { as: founder })
  const isOn = () => app.page.getByRole('switch', { name: '商品识别' }).getAttribute('aria-checked')
  await expect.poll(isOn).toBe('true')
  await app.tap('商品识别')
  await app.tap('暂不关闭')
  // Declining the question changes nothing, and the count of requests further down shows that
  // nothing was sent either.
  expect(await isOn()).toBe('true')
  await app.answer('POST /zevo/api/v1/push_setting/open_goods_identify', { code: 5, msg: '操作太频繁' })
  await app.tap('商品识别')
  await app.tap('确认关闭')
  await app.see('操作太频繁')
  expect(await isOn()).toBe('true')
  await app.answerAsUsual()
  await app.tap('商品识别')
  await app.tap('确认关闭')
  await app.see('关闭成功')
  expect(await isOn()).toBe('false')
  await app.tap('商品识别')
  await app.tap('不同意')
  await app.see('关闭成功')
  // The refused request, the one that switched recognition off, and one for 不同意: declining the
  // consent is sent to the back end as well.
  expect(app.requests('POST /zevo/api/v1/push_setting/open_goods_identify')).toHaveLength(3)
  expect(await isOn()).toBe('false')

  // An answer to a request from before the change must be ignored.
  await app.answer(SWITCHES, { code: 1000, data: { goods_identify_open: 0 } })
  // Holds the answer back, so that it arrives after the user's change although it was requested
  // before.
  const late = await app.hold(SWITCHES)
  const asked = app.requests(SWITCHES).length
  // The user switches to another app and back.
  for (const hidden of [true, false]) {
    await app.page.evaluate((hidden) => {
      // `document.hidden` can't be assigned, so a property of the document itself covers it. The
      // browser sends no event for that, hence the one dispatched by hand.
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, hidden)
  }
  // The request has to be under way before the switch is tapped, or its answer wouldn't be an
  // outdated one.
  await expect.poll(() => app.requests(SWITCHES).length).toBeGreaterThan(asked)
  await app.tap('商品识别')
  await app.tap('同意授权')
  await app.see('开启成功')
  late.release()
  await app.see('商品识别')
  expect(await isOn()).toBe('true')
})

test('a downloaded package is installed by a restart', async () => {
  const app = await openPage(SETTINGS, { as: founder })
  await app.tap(/版本更新/)
  await app.see('已是最新版本')
  // The stored value is JSON, so the path has quotes of its own inside the string.
  await app.page.evaluate(() => localStorage.setItem('WGTFilePath', '"/updates/a.wgt"'))
  await app.tap(/版本更新/)
  await app.see('正在重启更新……')
  await expect.poll(() => app.phone.calls('restart')).toHaveLength(1)
})
