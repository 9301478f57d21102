/*
 * Browser tests of the app's start and of what can interrupt it: waiting updates, damaged storage,
 * notifications, a missing network and expired logins. Each opens the app through openPage, with
 * the user, stored values and phone behaviour it needs, and then checks the page reached, the
 * requests sent or the calls made to the phone. Changed answers and init scripts are set before
 * the reload or step that has to meet them. Tests that move the clock pass `time` or install the
 * clock themselves.
 */
import process from 'node:process'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../sandbox/world/people'

const ACCESS = 'GET /api/user/v1/user/user_access_log'
const SET_PLATFORM = 'POST /zevo/api/v1/set_default_platform'
const GET_PLATFORM = 'GET /zevo/api/v1/get_default_platform'

test('a guest starts with the goods, a seller with the orders; both see five tabs', async () => {
  const guest = await openPage('')
  await guest.at('pages/inspection/main')
  await guest.tap('我的')
  await guest.at('pages/mine/main')

  const seller = await openPage('', { as: founder })
  await seller.at('pages/index/main')
  expect(await seller.page.locator('.custom-tab-bar').getByRole('tab').allInnerTexts()).toEqual(['带货', '发现', '订单', '工具', '我的'])
  await expect.poll(() => seller.requests(ACCESS).length).toBe(1)
})

test('a user who comes back to the open app the next day is counted as active on that day, too', async () => {
  const app = await openPage('pages/mine/main', { as: founder, time: new Date() })
  const comeBack = () => app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(() => app.requests(ACCESS).length).toBe(1)
  // Still the day of the report made at the start, so reportAccess must send nothing. An extra
  // report here would push the final count past 2.
  await comeBack()
  // 24 hours on. reportAccess compares calendar days, not the time passed, so the stored report no
  // longer counts.
  await app.clock.setSystemTime(Date.now() + 86_400_000)
  await comeBack()
  await expect.poll(() => app.requests(ACCESS).length).toBe(2)
  await comeBack()
  expect(app.requests(ACCESS)).toHaveLength(2)
})

test('a guest who opens the orders is sent to the goods', async () => {
  const app = await openPage('pages/index/main?app_platform_id=9')
  await app.at('pages/inspection/main')
  // knowUserAndPlatform loads the default platform just for a logged-in user; a guest at the
  // orders is relaunched to the goods instead.
  expect(app.requests(GET_PLATFORM)).toEqual([])
})

test('the platform of a launch link is used on this device only', async () => {
  const app = await openPage('pages/index/main?app_platform_id=9', { as: founder })
  // startOnline reports the access after user and platform are settled. Once this request is
  // there, the empty lists below prove that the platform was neither loaded nor saved, rather than
  // not yet.
  await expect.poll(() => app.requests(ACCESS).length).toBe(1)
  expect([app.requests(GET_PLATFORM), app.requests(SET_PLATFORM)]).toEqual([[], []])
})

test('in review the discovery tab disappears', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.see('发现')
  await app.answer('GET /zevo/api/v1/applet/get_version', { code: 1000, data: { version: 1 } })
  await app.tap('工具')
  await app.dontSee('发现')
  // Without this, a tab bar that vanished as a whole would pass, too.
  expect(await app.page.getByRole('tab').count()).toBeGreaterThan(3)
})

test('a waiting update is installed and the app restarts; nothing else runs', async () => {
  const app = await openPage('', { as: founder, storage: { WGTFilePath: '/updates/a.wgt' } })
  // The exact list also fixes the order, installation before restart, and rules out other calls.
  // No WGTTakenBy is stored, which launchApp accepts as a package for this version.
  await expect.poll(() => app.phone.calls()).toEqual([
    { name: 'installPackage', args: [{ path: '/updates/a.wgt', silent: true }] },
    { name: 'restart', args: [] },
  ])
  expect(await app.page.evaluate(() => localStorage.getItem('WGTFilePath'))).toBeNull()
  // launchApp returns true before it follows the network, so startOnline and its requests don't
  // run.
  expect(app.requests('GET /zevo/api/v1/applet/get_version')).toEqual([])
})

test('an update downloaded by an older version of the app doesn\'t replace a newer one', async () => {
  const app = await openPage('pages/mine/main', { as: founder, storage: { WGTFilePath: '/updates/a.wgt', WGTTakenBy: '0.9.9' } })
  await app.see('我的金币')
  expect(await app.phone.calls('installPackage')).toEqual([])
  // The path is removed although nothing was installed: launchApp deletes it before it compares
  // the versions.
  expect(await app.page.evaluate(() => localStorage.getItem('WGTFilePath'))).toBeNull()
})

test('an installation that never ends is given up, and not tried again', async () => {
  const app = await openPage('', { time: new Date(), storage: { WGTFilePath: '/updates/a.wgt' }, phoneSetup: { installHangs: true } })
  // The time limit is set in the same step that starts loading the installer. Once the call is
  // seen, the timer exists and the clock may be moved.
  await expect.poll(() => app.phone.calls('installPackage')).toHaveLength(1)
  expect(await app.page.evaluate(() => localStorage.getItem('WGTFilePath'))).toBeNull()
  // Just past LONGEST_INSTALLATION, 30,000 ms. The race then rejects, the failure is logged, and
  // restartApp runs all the same.
  await app.clock.runFor(31_000)
  await expect.poll(() => app.phone.calls('restart')).toHaveLength(1)
})

// Four texts that parse, to an object, a list, a string and a number, and one that doesn't parse
// at all.
test.each(['{}', '[null]', '"x"', '7', '{"broken'])('the app starts even if every stored value is damaged: %s', async (damaged) => {
  const app = await openPage('pages/index/main', { as: founder })
  // An init script works from the next document on, so the app first opens with whole storage and
  // meets the damage at the reload.
  await app.page.addInitScript((damaged) => {
    // These two accept any text. Vue's developer tools store their own keys, which aren't the app's.
    const whole = new Set(['UserLoginTools-Token', 'WGTFilePath'])
    // Taken before they are replaced; the new methods would otherwise call themselves without end.
    const { getItem, setItem, removeItem } = Storage.prototype
    Object.assign(Storage.prototype, {
      getItem(this: Storage, key: string) {
        // A key that was never stored gives the damaged text as well, not null.
        return this === sessionStorage || whole.has(key) || key.startsWith('__VUE_DEVTOOLS') ? getItem.call(this, key) : damaged
      },
      setItem(this: Storage, key: string, value: string) {
        // What the app has written itself is read back as it is from now on, until the next
        // document starts with a new set.
        whole.add(key)
        setItem.call(this, key, value)
      },
      removeItem(this: Storage, key: string) {
        whole.add(key)
        removeItem.call(this, key)
      },
    })
  }, damaged)
  await app.page.reload()
  await app.see('全部销售额')
  // With no usable record for the user, reportAccess compares 'Invalid Date' with today, finds
  // them different and reports.
  await expect.poll(() => app.requests(ACCESS)).not.toEqual([])
  // By address, as popups may cover the tabs.
  for (const route of ['inspection', 'monetization', 'tools', 'mine'].map(tab => `pages/${tab}/main`)) {
    await app.page.evaluate((route) => { location.hash = `#/${route}` }, route)
    await app.at(route)
  }
})

test.runIf(process.env.TEST_BUILD)('in the built app, a script inside a text doesn\'t run', async () => {
  const { page } = await openPage('pages/mine/main')
  const hasRun = await page.evaluate(async () => {
    document.body.insertAdjacentHTML('beforeend', '<img src="/nowhere.png" onerror="window.hasRun = true">')
    // The listener is added in the same task as the image, before its error can arrive. The inline
    // handler was registered earlier and would run first, so its effect would be visible once this
    // resolves.
    await new Promise(resolve => document.querySelector('img[src="/nowhere.png"]')!.addEventListener('error', resolve))
    return 'hasRun' in window
  })
  expect(hasRun).toBe(false)
})

test('the back key on a tab leaves the app, which stays as it is', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.see('我的')
  await app.phone.fire('backKey')
  await expect.poll(() => app.phone.calls('leave')).toHaveLength(1)
  await app.at('pages/mine/main')
})

test('a tapped notification opens its page; if it starts the app, the entry page opens it', async () => {
  const app = await openPage('pages/index/main', { as: founder })
  await app.see('全部销售额')
  await app.phone.fire('pushClick', { jumplink: 'subpackages/packageForWallet/my-wallet/main?from=push' })
  await app.at('subpackages/packageForWallet/my-wallet/main?from=push')
  await app.page.goBack()
  // Going back shows that the notification's page was opened on top of the orders, not in their
  // place.
  await app.at('pages/index/main')

  const fresh = { 'app-push-pending-jumplink': { jumplink: '/pages/mine/main', createdAt: Date.now() } }
  await (await openPage('', { as: founder, storage: fresh })).at('pages/mine/main')
  // A link that has waited 31 seconds no longer counts, and the user gets the usual first page.
  const old = { 'app-push-pending-jumplink': { jumplink: '/pages/mine/main', createdAt: Date.now() - 31_000 } }
  await (await openPage('', { as: founder, storage: old })).at('pages/index/main')
})

test('a notification opens the app even if its page is unknown in this version, or the first tab is still loading', async () => {
  const link = { 'app-push-pending-jumplink': { jumplink: '/pages/next/main', createdAt: Date.now() } }
  const app = await openPage('', { as: founder, storage: link })
  await app.see('当前版本不支持该页面，请更新后查看')
  await app.at('pages/index/main')
  await app.phone.fire('pushClick', { jumplink: 'pages/next/main' })
  await app.see('当前版本不支持该页面，请更新后查看')

  let bringTab = () => {}
  // A promise's executor runs at once, so bringTab is the real resolve before the route below can
  // need it.
  const tabComes = new Promise<void>(resolve => bringTab = resolve)
  // In the built app, the page's code is part of the orders' file.
  await app.page.route(/\/(?:OrderTabPage\.vue|orders-[^/]+\.js)/, async (route) => {
    await tabComes
    await route.fallback()
  })
  // Without the '#' part, the address loads the document anew at the entry page. 'commit' returns
  // early, as the orders' code is being held back.
  await app.page.goto(app.page.url().split('#')[0]!, { waitUntil: 'commit' })
  // Makes sure that the notification comes while the tab is still loading.
  await app.page.getByRole('progressbar', { name: '正在打开页面' }).waitFor()
  await app.phone.fire('pushClick', { jumplink: 'pages/mine/main' })
  bringTab()
  await app.at('pages/mine/main')
})

test('the orders don\'t wait for the default platform longer than two seconds', async () => {
  const app = await openPage('pages/index/main', { as: founder })
  await app.see('全部销售额')
  // Never released, so the orders depend on inTime to give up waiting and let isPlatformReady
  // become true.
  await app.hold(GET_PLATFORM)
  await app.page.reload()
  // An amount such as 1,234.50, which shows that figures have come and not just their labels.
  await app.see(/^[\d,]+\.\d\d$/)
})

test('offline, an iPhone\'s entry page says so, and goes on once the network is there', async () => {
  const { page, see, at } = await openPage('', { device: 'iphone' })
  await at('pages/inspection/main')
  // Offline until `window.online` exists, so the test can bring the network back without another
  // reload.
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { get: () => 'online' in window }))
  await page.clock.install()
  await page.goto(page.url().split('#')[0]!)
  await page.clock.runFor(5000)
  await see('请开启网络后重试')
  await page.evaluate(() => {
    // Set before the event, so that a listener that reads navigator.onLine already gets true.
    Object.assign(window, { online: true })
    dispatchEvent(new Event('online'))
  })
  await page.clock.runFor(1000)
  await at('pages/inspection/main')
})

test('offline, an Android phone says so over the first tab', async () => {
  const { page, see, at } = await openPage('pages/index/main', { as: founder, time: new Date() })
  await at('pages/index/main')
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { get: () => false }))
  await page.reload()
  await see('请开启网络后重试')
  // It stays until the network is there.
  await page.clock.runFor(4000)
  expect(await page.locator('.order-lost').textContent()).toContain('请开启网络后重试')
  expect(await page.getByText('服务器又开小差了').count()).toBe(0)
})

test('an expired login leads to the login page, and from there back to where the user was', async () => {
  const WALLET = 'subpackages/packageForWallet/my-wallet/main?tab=2'
  const MY_INFO = 'GET /zevo/api/common/my_info'
  const app = await openPage(WALLET, { as: founder })
  await app.see('可提现余额（元）')
  await app.answer(MY_INFO, { status: 401 })
  await app.page.reload()
  await app.see('登录信息已过期，请重新登录')
  await app.at('subpackages/packageForUser/login-home/main')

  // The answer must be good again before the login, or the new login would meet the 401 as well.
  await app.answer(MY_INFO, { code: 1000, data: { id: founder.id } })
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  await app.at(WALLET)
  // The page stands alone in the stack again, as before.
  await app.phone.fire('backKey')
  await app.at('pages/index/main')
})

test('a user who leaves the login page is a guest; their clips go on when they log in again', async () => {
  const MY_INFO = 'GET /zevo/api/common/my_info'
  const CLIPS = 'POST /api/slice/v1/live_period/batch_clip_task_query'
  // A clip still in progress makes the app ask for its state, which gives the test a request to
  // count.
  const clip = { id: 'c1', name: '剪辑', state: '剪辑中', isClip: true, query_time: 0 }
  const operation = 'lumetra-operation-v1:prod:601:1001'
  const app = await openPage('pages/mine/main', { as: founder, time: new Date(), storage: { 'live-slice-tasks': [clip], [operation]: { step: 'sync' } } })
  await app.see('累计结算收益（元）')
  await expect.poll(() => app.requests(CLIPS).length).toBeGreaterThan(0)
  const identity = () => app.page.evaluate(() => localStorage.getItem('vqr_track_identity') ?? '')
  await expect.poll(identity).toContain(String(founder.id))

  await app.answer(MY_INFO, { status: 401 })
  await app.answer(CLIPS, { status: 401 })
  await app.at('subpackages/packageForUser/login-home/main')
  // The count at logout. It must stay the same while the user is a guest, even after four more
  // seconds, and grow again after the login.
  const asked = app.requests(CLIPS).length
  // Kept, as the same user finishes this change after logging in again.
  expect(await app.page.evaluate(key => localStorage.getItem(key), operation)).toContain('sync')
  await app.page.goBack()
  await app.at('pages/mine/main')
  await app.see('请登录')
  expect(await app.page.getByText('累计结算收益（元）').count()).toBe(0)
  await app.tap('带货')
  await app.at('pages/inspection/main')
  await app.clock.runFor(4000)
  // Checked a second time, as a request refused in the meantime would have led back to the login
  // page.
  await app.at('pages/inspection/main')
  expect(app.requests(CLIPS).length).toBe(asked)

  await app.answer(MY_INFO, { code: 1000, data: { id: founder.id, company_id: 7 } })
  await app.answer(CLIPS, { code: 0, http: 200, data: { list: [] } })
  await app.tap('去登录')
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  // The clip was kept through the time as a guest, so asking goes on without the user starting it
  // again.
  await expect.poll(() => app.requests(CLIPS).length).toBeGreaterThan(asked)
  await expect.poll(identity).toContain(String(founder.id))
})
