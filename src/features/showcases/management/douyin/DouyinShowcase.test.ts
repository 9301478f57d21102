/*
 * Drives the Douyin showcase page in a browser and checks what the user sees as well as the
 * requests the page sends. Answers of the back end are replaced or held back for a test, and the
 * last recorded request is polled because it leaves some time after the tap. An answer that must
 * apply to the first load is set while another page is open, and a push link then opens the
 * showcases; otherwise the page is reloaded after the answer was set. The tab in the link picks
 * the list.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWorkBox/shopwindow-increase/main'
const REPLACE = 'POST /api/store/v1/store/replace'

test('goods that could earn more are chosen at first, and upgraded together', async () => {
  const app = await openPage(PAGE, { as: founder })
  // The link names no tab, so the page itself has to arrive at the goods that can be upgraded.
  await app.see(/升级后预估多赚/)
  await app.tap(/^一键升级/)
  await app.tap('仅本次升级')
  await expect.poll(() => app.requests(REPLACE).at(-1)?.body).toMatchObject({ is_all: true, exclude_item: [], keep_high_commission: false })
})

test('an upgrade of everything shows the number of products, or none when the counts are missing', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  // The counts fail before the page opens, so the tab shows dashes. The number in the question
  // below is still there, which proves that it doesn't come from these counts.
  await app.answer('POST /api/store/v1/store/total', 'fail')
  await app.phone.fire('pushClick', { jumplink: `/${PAGE}?tab=1` })
  await app.see('(--/--)')
  await app.see(/升级后预估多赚/)
  await app.tap(/^一键升级/)
  await app.see('本次有269个商品可进行升级')
  await app.tap('关闭')

  // Counts from before the last upgrade.
  await app.answer('POST /api/store/v1/store/total', { code: 0, http: 200, data: { total: [{ type: 2, count: 400 }] } })
  await app.tap(/^全部/)
  await app.tap(/^可升级/)
  await app.see(/升级后预估多赚/)
  // The tab follows the outdated count of 400, while the question keeps to 269.
  await app.see('(400/400)')
  await app.tap(/^一键升级/)
  await app.see('本次有269个商品可进行升级')
  await app.tap('关闭')

  // Changing the ticks makes the page ask for the possible earnings again. That request now fails,
  // so the old number no longer fits and the question must do without one.
  await app.answer('POST /api/store/v1/store/diff_commission', 'fail')
  await app.page.locator('.product-card').first().getByRole('checkbox').tap()
  await app.dontSee(/升级后预估多赚/)
  await app.tap(/^一键升级/)
  await app.see('本次将升级所选的全部商品')
})

test('counts that failed once are loaded again; until then the white list shows no number', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  const TOTAL = 'POST /api/store/v1/store/total'
  const item = (id: number) => ({ white_list_id: id, product: { product_id: id, title: `商品${id}号` }, author: {} })
  // Ten products and a next cursor mean that more may follow, so the number of loaded products
  // can't stand in for the missing total.
  await app.answer('POST /api/store/v1/store/white_list_product_list', { code: 0, http: 200, data: { list: Array.from({ length: 10 }, (_, index) => item(index + 1)), next_cursor: '10' } })
  await app.answer(TOTAL, 'fail')
  await app.phone.fire('pushClick', { jumplink: `/${PAGE}?tab=5` })
  await app.see('(0/--)')
  await app.answer(TOTAL, { code: 0, http: 200, data: { total: [{ type: 6, count: 48 }] } })
  // Nothing is tapped between the two answers: the page has to ask again by itself. The white list
  // is tab 5 in the link but type 6 in the counts.
  await app.see('(0/48)')
})

test('a white list that refuses a product keeps the question open', async () => {
  const app = await openPage(`${PAGE}?tab=0`, { as: founder })
  // The request itself succeeds, and only success_num tells that nothing was added. The empty
  // second reason is dropped when the reasons are joined, so no separator trails behind the first.
  await app.answer('POST /api/store/v1/store/add_white_list_product', { code: 0, http: 200, data: { success_num: 0, fail_reason: ['商品已下架', ''] } })
  await app.tap('加入白名单')
  await app.tap('确定')
  await app.see('商品已下架')
  await app.see('确认将所选商品加入白名单？')
})

test('unticked products and those on the white list are left out of the upgrade of everything, even after the list was reloaded', async () => {
  const app = await openPage(`${PAGE}?tab=1`, { as: founder })
  const cards = app.page.locator('.product-card')
  const tick = (place: number) => cards.nth(place).getByRole('checkbox')
  // One page of the list holds 15 products. Waiting for it ensures that the scrolling below starts
  // from a full first page.
  await expect.poll(() => cards.count()).toBe(15)
  await cards.last().scrollIntoViewIfNeeded()
  await app.page.mouse.wheel(0, 3000)
  await expect.poll(() => cards.count()).toBeGreaterThan(15)
  // Places count from 0, so this is the 17th product, which is on the second page. It has to be
  // one that a reload of the first page doesn't bring back.
  await tick(16).tap()
  // 269 products can be upgraded, less the one just unticked.
  await app.see('268')
  // After another page the list keeps its place, and the showcases aren't synchronised again.
  await app.tap('升佣记录')
  await app.at('subpackages/packageForWorkBox/up-log/main')
  await app.phone.fire('backKey')
  await app.at(PAGE)
  // Two pages of 15 are loaded, so the next request continues at cursor 30. A list that had
  // started anew after the return would send another cursor.
  await app.page.locator('.page-body').last().evaluate(body => body.scrollTo(0, body.scrollHeight))
  await expect.poll(() => app.requests('POST /api/store/v1/store/list').at(-1)?.body).toMatchObject({ cursor: '30', is_update: false })

  // The label identifies the first product, so that its replacement by another one can be noticed
  // after the reload.
  const listed = await tick(0).getAttribute('aria-label')
  await cards.first().getByRole('button', { name: '加入白名单' }).tap()
  await app.tap('确定')
  // Back to one page: the unticked product is no longer loaded, yet its exclusion has to survive.
  await expect.poll(() => cards.count()).toBe(15)
  expect(await tick(0).getAttribute('aria-label')).not.toBe(listed)
  // The product on the white list leaves the total, 269 - 1 = 268, and the unticked one leaves the
  // ticked number, 268 - 1 = 267.
  await app.see('(267/268)')

  await app.tap('删除')
  // Unlike the upgrade, a removal covers only the loaded products, and the question has to say so.
  await app.see('确定删除已加载的15个商品？')
  await app.tap('取消')
  await app.tap(/^一键升级/)
  await app.tap('仅本次升级')
  // One entry is the unticked product, the other the one added to the white list. Empty objects
  // match any entry, but the length of the list must be exactly two.
  await expect.poll(() => app.requests(REPLACE).at(-1)?.body).toMatchObject({ is_all: true, exclude_item: [{}, {}] })
})

test('ids are sent back with their original type; only the white list takes a product\'s id as a text', async () => {
  const LIST = 'POST /api/store/v1/store/list'
  const WHITE_LIST = 'POST /api/store/v1/store/add_white_list_product'
  const app = await openPage('pages/mine/main', { as: founder })
  // The account's id is a number here, while other tests send it as a text; the page must return
  // whichever it received.
  await app.answer('GET /zevo/v3/store_replace/get_site_list', { code: 1000, data: [{ site_info_id: 1, author_id: 71, nick_name: '账号1' }] })
  await app.answer(LIST, { code: 0, http: 200, data: { list: [
    { product: { product_id: 81, title: '电饭煲' }, author: { id: 71 }, is_can_replace: true },
    { product: { product_id: 82, title: '电水壶' }, author: { id: 71 }, is_can_replace: true, is_white_list: true, cos_ratio: 1250, sales: { order_cnt_30d: '1.2w' } },
  ] } })
  // With no success the question stays open, which is why it is cancelled further down.
  await app.answer(WHITE_LIST, { code: 0, http: 200, data: { success_num: 0 } })
  await app.phone.fire('pushClick', { jumplink: `/${PAGE}?tab=0` })
  await app.tap('升级')
  await app.tap('仅本次升级')
  // Matching doesn't convert types, so '81' in place of 81 would fail here.
  await expect.poll(() => app.requests(REPLACE).at(-1)?.body).toMatchObject({ item: [{ author_id: 71, product_id: 81 }] })
  expect(app.requests(LIST).at(-1)!.body).toMatchObject({ author_id: [71] })
  await app.tap('加入白名单')
  await app.tap('确定')
  // The comparison is exact: the account's id stays a number inside a list, and only the product's
  // id has become a text.
  await expect.poll(() => app.requests(WHITE_LIST).at(-1)?.body).toEqual({ author_id: [71], product_id: '81' })

  // Products that can't be upgraded show their earnings, and the figure opens their orders.
  await app.tap('取消')
  // The ratio comes in hundredths of a percent: 1250 / 100 = 12.5.
  await app.see('佣金 12.5%')
  await app.tap(/1\.2w/)
  await app.at('subpackages/packageForAsyncForDIZE/order-detail/main?platform_id=8&detail_type=goods&goods_id=82')
})

test('a link to an account that can\'t be used shows the others, which can be searched', async () => {
  // No account has this id, so none is chosen at first and the button invites the user to choose.
  const app = await openPage(`${PAGE}?tab=0&site_info_id=999999`, { as: founder })
  await app.page.locator('main').getByRole('button', { name: '选择抖音号' }).tap()
  const all = app.page.getByRole('dialog').getByRole('checkbox', { name: /全选/ })
  const rows = app.page.getByRole('dialog').locator('.account-choice')
  await expect.poll(() => rows.count()).toBeGreaterThan(5)
  const count = await all.textContent()
  await app.type('请输入账号昵称/抖音号搜索', '橙子的厨房')
  await expect.poll(() => rows.count()).toBe(1)
  // The label of the choice of all keeps its text during a search, although only one row is left.
  expect(await all.textContent()).toBe(count)
  await all.tap()
  await app.tap('确定')
  await expect.poll(() => app.page.locator('.product-card').count()).toBeGreaterThan(0)
})

test('a switch that failed to load says so, and can be loaded again', async () => {
  const app = await openPage(`${PAGE}?tab=0`, { as: founder })
  const CONFIG = 'GET /api/store/v1/store/get_base_config'
  await app.answer(CONFIG, 'fail')
  // The settings had already arrived when the page was opened, so only a new load meets the
  // failure.
  await app.page.reload()
  await app.see('设置加载失败')
  // A switch without known settings would claim a state, so none may be shown.
  expect(await app.page.getByRole('switch').count()).toBe(0)
  await app.answer(CONFIG, { code: 0, http: 200, data: { auto_commission_open: 1, auto_clean_status: 2 } })
  await app.tap('重试')
  await expect.poll(() => app.page.getByRole('switch', { checked: true }).count()).toBe(2)
  // Only the switch on that page completes the coin task for newcomers.
  await app.tap(/^自动橱窗升佣设置/)
  await app.at('subpackages/packageForWorkBox/shopwindow-increase-auto-setting/main')
})

test('a switch used before the settings have loaded keeps its state, and the others load', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer('GET /api/store/v1/store/manual_commission_auto_guide', { code: 0, http: 200, data: { show: true, manual_commission_count: 4 } })
  const config = await app.hold('GET /api/store/v1/store/get_base_config')
  await app.phone.fire('pushClick', { jumplink: `/${PAGE}?tab=0` })
  // The settings are still held back, so this switch is used before the page knows its real state.
  await app.page.getByRole('button', { name: '开启自动升级' }).tap()
  const switches = () => app.page.getByRole('switch', { includeHidden: true }).evaluateAll(all => all.map(one => one.getAttribute('aria-checked')))
  await expect.poll(switches).toEqual(['true'])
  config.release()
  // The late answer brings the two other switches and must not turn the first one back.
  await expect.poll(switches).toEqual(['true', 'false', 'true'])
})

test('a guest who wants to choose accounts is led to the log-in', async () => {
  const app = await openPage(PAGE)
  await app.tap(/选择抖音号/)
  await app.at('subpackages/packageForUser/login-home/main')
  // Without a log-in the loading of accounts ends before any request.
  expect(app.requests('GET /zevo/v3/store_replace/get_site_list')).toEqual([])
})

test('whoever wants to choose accounts before they have loaded finds them ticked', async () => {
  const app = await openPage(`${PAGE}?tab=0`, { as: founder })
  const sites = await app.hold('GET /zevo/v3/store_replace/get_site_list')
  await app.page.reload()
  // The tap isn't awaited, since the accounts it needs are held back until further down; awaiting
  // it here could block the test.
  const opened = app.page.getByRole('button', { name: '选择抖音号' }).tap()
  await app.see('升佣记录')
  // Gives the tap time to reach the page before the accounts arrive.
  await app.page.waitForTimeout(300)
  sites.release()
  await opened
  await expect.poll(() => app.page.getByRole('dialog').getByRole('checkbox', { checked: true }).count()).toBeGreaterThan(5)
})

test('an account that is linked from the picker can be chosen at once, and no other choice is lost', async () => {
  const SITES = 'GET /zevo/v3/store_replace/get_site_list'
  const app = await openPage(`${PAGE}?tab=0`, { as: founder })
  await app.answer('POST /api/store/v1/store/diff_commission', 'fail')
  const site = (id: number, more = {}) => ({ site_info_id: id, author_id: String(id), nick_name: `账号${id}`, estimate_rebate: 5, open_expires_in: 99, ...more })
  // The back end leaves out a remaining time of 0. Since accounts 1 and 2 send 99, its absence
  // here counts as an ended authorisation.
  const ended = site(3, { open_expires_in: undefined })
  // The search finds only the ended account, so no remaining time is in that answer. The page has
  // to remember from the full list that such times are sent.
  await app.answer(SITES, ({ url }) => ({ code: 1000, data: new URL(url).searchParams.get('keywords') ? [ended] : [site(1), site(2), ended] }))
  await app.page.reload()
  await app.tap(/选择抖音号/)
  // The possible earnings of these are unknown.
  await app.see('--')
  await app.dontSee('商品均是最高佣')
  await app.tap('账号2')
  await app.tap('确定')
  await app.tap(/选择抖音号/)
  await app.type('请输入账号昵称/抖音号搜索', '账号3')
  await expect.poll(() => app.requests(SITES).at(-1)!.query).toMatchObject({ keywords: '账号3' })
  // From now on account 3 has a remaining time, as after a successful authorisation.
  await app.answer(SITES, { code: 1000, data: [site(1), site(2), site(3)] })
  await app.tap('更新授权')
  await app.page.getByRole('dialog', { name: '授权结果' }).getByRole('button', { name: '关闭' }).tap()
  const ticked = (name: string) => app.page.getByRole('checkbox', { name, exact: true }).getAttribute('aria-checked')
  await app.tap('账号3')
  // Account 2 was unticked and confirmed earlier, and the reload of the sheet must not tick it
  // again.
  expect([await ticked('账号1'), await ticked('账号2'), await ticked('账号3')]).toEqual(['true', 'false', 'true'])
  await app.tap('确定')
  await expect.poll(() => (app.requests('POST /api/store/v1/store/list').at(-1)!.body as { author_id: string[] }).author_id).toEqual(['1', '3'])
})

test.each([
  ['抖音', '', 'GET /zevo/v3/store_replace/get_site_list', { code: 1000, data: [] }, '暂无账号，无法获取橱窗商品列表'],
  ['快手', '?platform=kuaishou', 'POST /api/kuaishou_account/v1/account/list', { code: 0, http: 200, data: { list: [], total: 0 } }, '暂无授权账号'],
  ['视频号', '?platform=weixin', 'GET /api/weixin_talent_saas/v1/account/auth_expire', { code: 0, http: 200, data: { total_num: 0 } }, '您还没有授权带货达人橱窗账号'],
] as const)('%s: pulling down removes accounts that were unlinked elsewhere', async (_name, query, accounts, none, text) => {
  const app = await openPage(PAGE + query, { as: founder })
  // A price shows that the products have loaded, so the accounts vanish from a page that was
  // already using them.
  await app.see(/￥|¥/)
  await app.answer(accounts, none)
  // The gesture needs a finger that moves step by step, which a plain tap can't do; the DevTools
  // protocol of Chromium can send it.
  const finger = await app.page.context().newCDPSession(app.page)
  // The finger moves down by 200 pixels. The end of a touch has no points, so the rest of its
  // entry is an empty list.
  for (const [type, ...touchPoints] of [['touchStart', { x: 180, y: 300 }], ['touchMove', { x: 180, y: 400 }], ['touchMove', { x: 180, y: 500 }], ['touchEnd']] as const)
    await finger.send('Input.dispatchTouchEvent', { type, touchPoints: [...touchPoints] })
  await app.see(text)
})

test('idle products are loaded again once their account is authorised', async () => {
  const LIST = 'POST /api/store/v1/store/clean_suggest_products'
  const app = await openPage('pages/mine/main', { as: founder })
  // An auth_status of 2 marks the account's authorisation as broken, so the row offers to repair
  // it instead of cleaning.
  await app.answer(LIST, { code: 0, http: 200, data: { list: [{ snapshot_id: '7', auth_status: 2, clean_reason: 2 }], next_cursor: '' } })
  await app.phone.fire('pushClick', { jumplink: `/${PAGE}?tab=4` })
  await app.tap('授权异常 ›')
  await app.see(/授权成功！/)
  // Ends the replaced answer, so that the next load of the list brings products that can be
  // cleaned.
  await app.answerAsUsual()
  await app.tap('关闭')
  await app.dontSee('授权异常 ›')
  await app.see('立即清理')
})

test('a product that is being upgraded says so at once and only once, and the notice can be closed', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer('POST /api/store/v1/store/list', { code: 0, http: 200, data: { next_cursor: '', list: [{ product: { product_id: 81, title: '电饭煲' }, author: { id: 71 }, is_can_replace: true, replace_status: 1 }] } })
  await app.phone.fire('pushClick', { jumplink: `/${PAGE}?tab=0` })
  await app.see('电饭煲')
  // The notice has to appear while this request is still open.
  const profile = await app.hold('GET /zevo/api/common/my_info')
  // Both clicks happen in one go, before the page can react to the first, as with a hasty double
  // tap.
  await app.page.getByRole('button', { name: '升级中 电饭煲' }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  await app.see('链接升级中')
  profile.release()
  await app.tap('关闭')
  // A second notice from the other click, or one opened by the late profile, would still be
  // visible here.
  await app.dontSee('链接升级中')
})

test('a limited account can be chosen after its link was added, and the ticks stay', async () => {
  const SITES = 'GET /zevo/v3/store_replace/get_site_list'
  const site = (id: number, author_id = String(id)) => ({ site_info_id: id, author_id, nick_name: `账号${id}`, open_expires_in: 99 })
  const app = await openPage(`${PAGE}?tab=0`, { as: founder })
  // An author_id of '0' isn't above 0, so account 3 counts as limited.
  await app.answer(SITES, { code: 1000, data: [site(1), site(2), site(3, '0')] })
  await app.page.reload()
  await app.tap(/选择抖音号/)
  await app.tap('账号2')
  await app.tap(/账号受限/)
  await app.tap('去补充抖音主页链接')
  await app.at('subpackages/packageForAccountList/douYin/update-link?siteId=3')
  await app.answer(SITES, { code: 1000, data: [site(1), site(2), site(3)] })
  await app.phone.fire('backKey')
  await app.at(PAGE)
  await app.dontSee(/账号受限 /)
  const ticked = () => app.page.getByRole('checkbox', { name: /^账号\d/ }).evaluateAll(rows => rows.map(row => row.getAttribute('aria-checked')))
  // Account 1 keeps its tick and account 2 stays unticked. Account 3 can be ticked now, but that
  // is left to the user.
  await expect.poll(ticked).toEqual(['true', 'false', 'false'])
})

test('the search is hidden for idle products, which it can\'t filter; it comes back on the other tabs', async () => {
  const app = await openPage(`${PAGE}?tab=0`, { as: founder })
  // Only visible fields count, because the search may stay in the page while it is hidden.
  const word = app.page.getByPlaceholder('请输入商品信息').filter({ visible: true })
  await app.type('请输入商品信息', '衣')
  await app.tap(/^僵尸品/)
  await app.see('一键清理')
  expect(await word.count()).toBe(0)
  // The other tabs count all their products meanwhile.
  await expect.poll(() => app.requests('POST /api/store/v1/store/total').at(-1)?.body).toMatchObject({ query: '' })
  await app.tap(/^全部/)
  // The word was merely set aside: it returns to the field, and the next list is filtered by it
  // again.
  expect(await word.inputValue()).toBe('衣')
  await expect.poll(() => app.requests('POST /api/store/v1/store/list').at(-1)?.body).toMatchObject({ query: '衣' })
})

test('goods are shown before their counts, which then open the goods that could earn more', async () => {
  const app = await openPage(PAGE, { as: founder })
  // Holding the counts back makes the order certain: the goods must be there first.
  const counts = await app.hold('POST /api/store/v1/store/total')
  // These only mark some of the goods.
  await app.hold('GET /api/store/v1/store/company_commission_reduce_products')
  await app.page.reload()
  const selected = () => app.page.getByRole('tab', { selected: true }).textContent()
  await expect.poll(() => app.page.locator('.product-card').count()).toBe(15)
  // Without counts the page can't know whether anything could earn more, so it starts with all
  // products.
  expect(await selected()).toMatch('全部')
  counts.release()
  await expect.poll(selected).toMatch('可升级')
})
