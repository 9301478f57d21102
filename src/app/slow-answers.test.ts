/*
 * Browser tests of what the user sees while answers of the back end are late or missing. The first
 * three share one path: open the orders, set an answer, hold it, reload so that the page asks for
 * it again, act as the user, then release it and check what the page makes of it. The hold must
 * come before the reload, as the page asks while it starts. The last two check the words shown to
 * a guest and after a failed purchase.
 */
import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { founder } from '../../sandbox/world/people'

const PLATFORM = 'GET /zevo/api/v1/get_default_platform'
const CONFIG = 'GET /zevo/api/order_config/list'
const SAVE_CONFIG = 'POST /zevo/api/order_config/update'
const STYLE_GUIDE = 'packageForAsyncForDIZE-OrderHomePage-NewStyleGuide-isGuide'
const LOGIN = 'subpackages/packageForUser/login-home/main'

const openOrders = () => openPage('pages/index/main', { as: founder, storage: quietOrders() })

test('the platform stays under the user\'s hands when the default one comes late', async () => {
  const app = await openOrders()
  await app.see('订单ID')
  await app.answer(PLATFORM, { code: 1000, data: { platform: 1 } })
  const late = app.hold(PLATFORM)
  await app.page.reload()
  await app.see('订单ID')
  await app.tap('近7天')
  await app.see('订单ID')
  late.release()
  // A request that must not come can't be polled for, as the list is empty from the start. The
  // wait gives the released answer time to do harm.
  await app.page.waitForTimeout(500)
  expect(app.requests('POST /api/kuaishou_order/v1/order/get_stat_list')).toEqual([])
  expect(await app.page.getByRole('tab', { name: '近7天' }).first().getAttribute('aria-selected')).toBe('true')
})

test('the default platform still counts after the user has closed a dialog that opened by itself', async () => {
  // Spread first, so that `false` wins over a value that quietOrders() may hold for this key.
  const app = await openPage('pages/index/main', { as: founder, storage: { ...quietOrders(), [STYLE_GUIDE]: false } })
  await app.answer(PLATFORM, { code: 1000, data: { platform: 1 } })
  const late = app.hold(PLATFORM)
  await app.page.reload()
  await app.tap('我知道了')
  await app.see('订单ID')
  late.release()
  // The same request that the test above forbids: closing a dialog isn't a choice of platform, so
  // the late answer still applies.
  await expect.poll(() => app.requests('POST /api/kuaishou_order/v1/order/get_stat_list').length).toBeGreaterThan(0)
})

test('the table\'s columns can\'t be changed before the saved ones are known', async () => {
  const app = await openOrders()
  await app.see('订单ID')
  await app.answer(CONFIG, { code: 1000, data: { common: { is_show_filter: '1', data_show_style: 'list' }, customer: { dy: { fields: ['order_sales', 'order_cnt', 'commission'] }, ks: { fields: [] }, tb: { fields: [] }, wx: { fields: [] } } } })
  const late = app.hold(CONFIG)
  await app.page.reload()
  await app.see('订单ID')
  await app.tap('商品')
  await app.tap('筛选')
  await app.tap('切换视图')
  await app.tap('字段')
  // Released with the columns' dialog already open, so the ticks have to follow an answer that
  // comes in under it. Three saved fields give three ticks; without the first, order_sales,
  // 'order_cnt,commission' is left to save.
  late.release()
  const ticked = app.page.getByRole('dialog').getByRole('checkbox', { checked: true })
  await expect.poll(() => ticked.count()).toBe(3)
  await ticked.first().tap()
  await app.tap('确认')
  // Saves without show_fields give undefined, which find(Boolean) skips, so the poll goes on until
  // the columns are saved.
  await expect.poll(() => app.requests(SAVE_CONFIG).map(({ body }) => (body as { show_fields?: string }).show_fields).find(Boolean)).toBe('order_cnt,commission')
})

test('a guest is asked to log in, not told that a login has expired or that loading failed', async () => {
  const app = await openPage('pages/tools/main')
  for (const route of ['subpackages/packageForSample/sample-manage/main', 'subpackages/packageForLiveSlice/live-list/main', 'subpackages/packageForspecial/address-manage/main']) {
    await app.page.evaluate(route => location.hash = `#/${route}`, route)
    await app.at(route)
    await app.see('登录后可查看')
    expect(await app.page.getByText(/过期|加载失败/).filter({ visible: true }).count(), route).toBe(0)
  }
  await app.tap('去登录')
  await app.at(LOGIN)
})

test('a busy back end is no refusal: what was paid for isn\'t offered again', async () => {
  const app = await openPage('subpackages/packageForIntegrationCenter/integration-shop/main?canBuy=1', { as: founder })
  // The exchange is done, but its answer says that something took too long.
  await app.page.route('**/shopping/exchange', async (route) => {
    // Awaited before the answer is replaced, so that the purchase is complete when the page hears
    // of the failure.
    await route.fetch()
    await route.fulfill({ status: 500, json: { message: 'rpc error: code = DeadlineExceeded' } })
  })
  await app.tap('立即兑换')
  await app.tap('确认')
  await app.see('兑换结果待确认')
})
