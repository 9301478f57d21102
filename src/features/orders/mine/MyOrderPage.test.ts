/*
 * Drives the cooperation order page in a browser by its visible labels, and checks what it shows
 * and the bodies of the requests it sends. Each test opens a page of its own, as a person who
 * decides which accounts and orders there are. Request counts run from that opening, so a step
 * added to or taken from a test shifts the counts expected after it.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { accounts } from '../../../../sandbox/world/accounts'
import { founder, founderWithoutAccounts, staffWithoutCommission } from '../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForZevo/my-order/main'
const DOUYIN = '/api/douyin_institution_order/v1/author_cooperation_order'
const KUAISHOU = '/api/kuaishou_order/v1/talent_cooperation_order'

const open = (as: { id: number } = founder) => openPage(PAGE, { as })
type App = Awaited<ReturnType<typeof open>>

/**
 * Waits until exactly `count` requests have gone to the endpoint, the first load included, and
 * gives the newest body. Without the wait a test could read the body of the request before.
 */
const lastBody = async (app: App, endpoint: `POST ${string}`, count: number) => {
  await expect.poll(() => app.requests(endpoint).length).toBe(count)
  return app.requests(endpoint).at(-1)!.body
}
/**
 * Reads the first `strong` in the button whose name starts with `name`. Text that isn't a plain
 * number, such as "1,234", gives NaN.
 */
const figure = async (app: App, name: string) =>
  Number((await app.page.getByRole('button', { name: new RegExp(`^${name}`) }).locator('strong').first().textContent())?.trim())
/** Buttons are searched only in the sheet, because the page behind it has buttons with the same names. */
const choose = (app: App, name: RegExp) => app.page.getByRole('dialog').getByRole('button', { name }).or(app.page.getByRole('checkbox', { name })).or(app.page.getByRole('radio', { name })).first().tap()
const sortBy = (app: App, name: string) => app.page.getByRole('columnheader', { name }).getByRole('button').tap()
const toKuaishou = async (app: App) => {
  await app.tap('切换平台')
  await app.tap('快手达人')
}

test('the totals are those of the orders below them, on all pages', async () => {
  const app = await open()
  await app.tap('昨天')
  await app.see(/付款$/)
  const count = await figure(app, '全部单数')
  const cards = app.page.getByRole('article')
  // More cards load as the end of the list comes into view. Going to the first and then to the
  // last card moves the page on each try, until the total is reached.
  await expect.poll(async () => {
    await cards.first().scrollIntoViewIfNeeded()
    await cards.last().scrollIntoViewIfNeeded()
    return cards.count()
  }, { timeout: 10_000 }).toBe(count)
  await app.see('暂时没有更多内容了~')
  // The first figure of a Douyin card is the amount paid; its currency sign has to go before
  // `Number` can read it.
  const amounts = await cards.locator('dl > :first-child dd').allTextContents()
  const sales = amounts.reduce((sum, amount) => sum + Number(amount.replace('￥', '')), 0)
  expect(sales).toBeCloseTo(await figure(app, '全部销售额'))
})

test('a change of the filters reloads both the totals and the orders', async () => {
  const app = await open()
  await app.see(/付款$/)
  await app.tap('订单状态')
  await app.tap('退款/退货')
  expect(await lastBody(app, `POST ${DOUYIN}/summary`, 2)).toMatchObject({ order_status: 2 })
  await app.tap('付款时间')
  await app.tap('结算时间')
  // The opening, the status and the time type make three requests. The earlier status is kept, and
  // the empty cursor starts the list at its first page again.
  expect(await lastBody(app, `POST ${DOUYIN}/list`, 3)).toMatchObject({ order_status: 2, time_type: 2, cursor: '' })
})

test('up to ten Douyin accounts can be chosen, and stay chosen during a search', async () => {
  const app = await open()
  await app.see(/付款$/)
  const chip = app.page.locator('button', { hasText: /^账号$/ }).and(app.page.locator(':not([role=tab])'))
  await chip.tap()
  await choose(app, /橙子的厨房/)
  await app.type('请输入账号昵称/抖音号搜索', '禾木')
  // The search has taken effect once this account is gone. The first choice must still reach the
  // request below, though its name lacks the searched word.
  await app.page.getByRole('checkbox', { name: /橙子二号店/ }).waitFor({ state: 'hidden' })
  await choose(app, /禾木家常菜/)
  await app.tap('确定')
  await app.see('已选2个账号')
  expect(await lastBody(app, `POST ${DOUYIN}/list`, 2)).toMatchObject({ author_ids: [expect.stringMatching(/^\d+$/), expect.stringMatching(/^\d+$/)] })
})

test('a late answer doesn\'t replace that of a newer request', async () => {
  const app = await open()
  await app.see(/付款$/)
  const [today, orders] = [await figure(app, '全部单数'), await app.page.getByRole('article').count()]
  let release = () => {}
  const released = new Promise<void>(resolve => release = resolve)
  // Holds back only ranges of several days: 近30天 runs from 30 days ago to yesterday, while 今天
  // starts and ends on the same day.
  await app.page.route(new RegExp(`${DOUYIN}/(summary|list)`), async (route) => {
    const { start_date, end_date } = route.request().postDataJSON() as { start_date: string, end_date: string }
    if (start_date !== end_date)
      await released
    await route.fallback()
  })
  await app.tap('近30天')
  // The slow requests must be under way before the newer ones start, or no answer would come late.
  await lastBody(app, `POST ${DOUYIN}/list`, 2)
  await app.tap('今天')
  await app.see(/付款$/)
  const late = app.page.waitForResponse(response => response.url().endsWith('/summary'))
  release()
  await late
  // A replacement that must not happen can't be waited for, so the page gets a moment in which it
  // would show.
  await app.page.waitForTimeout(200)
  expect([await figure(app, '全部单数'), await app.page.getByRole('article').count()]).toEqual([today, orders])
})

test('products and accounts are ranked as cards or as a table, whose look is kept', async () => {
  const app = await open()
  await app.tap('近30天')
  await app.tap('商品')
  await app.see('销售总额倒序')
  await app.tap('切换视图')
  await sortBy(app, '全部单数')
  expect(await lastBody(app, `POST ${DOUYIN}/product_rank`, 2)).toMatchObject({ sort_key: 'all_count', sort_direction: 'desc' })
  const table = app.page.locator('.custom-table-body')
  await table.evaluate((body) => { body.scrollLeft = 120 })
  // Holding the answer back lets the test see the table vanish. The next table is a new element,
  // so its scroll position has to be restored.
  const next = app.hold(`POST ${DOUYIN}/product_rank`)
  // A real tap may first scroll the button into view and so change the 120 pixels under test; a
  // dispatched event doesn't scroll.
  await app.page.getByRole('columnheader', { name: '全部单数' }).getByRole('button').dispatchEvent('click')
  await table.waitFor({ state: 'detached' })
  next.release()
  expect(await lastBody(app, `POST ${DOUYIN}/product_rank`, 3)).toMatchObject({ sort_direction: 'asc' })
  // The tapped column stays visible.
  await expect.poll(() => table.evaluate(({ scrollLeft }) => scrollLeft)).toBe(120)

  await app.tap('字段')
  const sheet = app.page.getByRole('dialog')
  // Each tap takes one figure away until the last is refused. That leaves 已作废金币 as the only column
  // besides product and price.
  for (const chip of await sheet.getByRole('checkbox').all())
    await chip.tap()
  await app.see('至少选择一项指标')
  await sheet.getByRole('button', { name: '确认' }).tap()
  await expect.poll(() => app.page.getByRole('columnheader').allTextContents()).toEqual(['商品', '价格', '已作废金币'].map(name => expect.stringContaining(name) as string))

  await app.tap('切换视图')
  // The cards are in descending order again, although the table was last sorted ascending.
  // Confirming the fields has no request of its own in this count.
  expect(await lastBody(app, `POST ${DOUYIN}/product_rank`, 4)).toMatchObject({ sort_key: 'all_count', sort_direction: 'desc' })
})

test.each([
  ['ordinary staff', staffWithoutCommission, '普通员工不可查看', ''],
  ['somebody without accounts', founderWithoutAccounts, '授权账号可查看和velquarin的合作订单', '去授权'],
])('%s read why there are no orders', async (_, person, text, action) => {
  const app = await open(person)
  await app.see(text)
  expect(await app.page.getByRole('button', { name: /^去/ }).allTextContents()).toEqual(action ? [expect.stringContaining(action)] : [])
  // A missing right or account is no failure, so there is nothing to retry.
  await app.dontSee('点击重试')
  await app.tap('商品')
  await app.see(text)
})

test('failed parts say so and can be loaded again', async () => {
  const app = await open()
  let isBroken = true
  // `isBroken` is read at each request, so the same route lets later ones through. The failure is
  // told in the JSON body; the HTTP status stays 200.
  await app.page.route(new RegExp(`${DOUYIN}/(summary|list)`), route => isBroken ? route.fulfill({ json: { code: 9, http: 500 } }) : route.fallback())
  await app.tap('近30天')
  await app.see('汇总读取失败，请重试')
  await app.see('订单读取失败，请重试')
  await app.dontSee('暂时没有更多内容了~')
  isBroken = false
  await app.page.getByRole('button', { name: /汇总读取失败/ }).tap()
  await app.page.getByRole('button', { name: /订单读取失败/ }).tap()
  await app.see(/付款$/)
  await app.dontSee('点击重试')
})

test('on Kuaishou the whole history can be chosen, and one account by its own id', async () => {
  const app = await open()
  const account = accounts.find(({ nickname }) => nickname === '橙子家常菜')!
  await toKuaishou(app)
  await app.tap('全部')
  expect(await lastBody(app, `POST ${KUAISHOU}/get_overview`, 2)).toMatchObject({ dates: [] })
  await app.tap('账号')
  await app.see('授权异常')
  await choose(app, /橙子家常菜/)
  await app.tap('确定')
  // The list was asked for on the switch to Kuaishou, on 全部 and on the choice of the account.
  expect(await lastBody(app, `POST ${KUAISHOU}/get_list`, 3)).toMatchObject({ account_ids: [account.uid] })
  await app.tap('切换平台')
  await app.tap('抖音达人')
  await expect.poll(() => app.page.getByRole('tab', { name: '今天' }).getAttribute('aria-selected')).toBe('true')
  expect(app.requests('POST /zevo/api/v1/set_default_platform'), 'the app\'s own platform stays').toHaveLength(0)
})

test('a seller who chose Kuaishou goods starts on Kuaishou, and reads that no account is linked', async () => {
  const app = await openPage('pages/app-start/main', { as: founderWithoutAccounts })
  await app.answer('GET /zevo/api/common/my_info', { code: 1000, data: { id: founderWithoutAccounts.id, platform_tab: 2, brokerage_off: 1, brokerage_rate: 100 } })
  // A change of the hash alone wouldn't load the document again. The added query does, so the app
  // starts anew and reads the answer set above.
  await app.page.goto(`${app.page.url().split('#')[0]}?again#/${PAGE}`)
  await app.see('暂无快手授权账号~')
})

test('the chosen figures survive each switch between cards and table, also on a bad network', async () => {
  const SAVE = `POST ${DOUYIN}/field_config_save` as const
  const look = { show_fields: ['order_sales', 'commission_amount'], data_show_style: 'card' }
  const app = await open()
  let isBroken = true
  await app.answer(`POST ${DOUYIN}/field_config_get`, () => isBroken ? { status: 500 } : { code: 0, http: 200, data: look })
  await app.tap('商品')
  await app.see('销售总额倒序')
  await app.tap('切换视图')
  await app.see('展示方式保存失败')
  // While the saved figures are unknown, saving the new look could overwrite them, so nothing may
  // be sent.
  expect(app.requests(SAVE)).toEqual([])
  isBroken = false
  await app.tap('字段')
  await expect.poll(() => app.page.getByRole('dialog').getByRole('checkbox', { checked: true }).count()).toBe(2)
  await app.page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap()
  // Product, price and the two saved figures make four columns.
  await expect.poll(() => app.page.getByRole('columnheader').count()).toBe(4)
  await app.tap('切换视图')
  expect(await lastBody(app, SAVE, 1)).toMatchObject(look)
})

test('the head of a table stays visible', async () => {
  const app = await open()
  await app.tap('近30天')
  await app.tap('商品')
  await app.tap('切换视图')
  const head = app.page.getByRole('columnheader', { name: '商品' })
  await head.waitFor()
  await app.page.mouse.move(180, 600)
  await app.page.mouse.wheel(0, 900)
  // Finds the topmost element at a point inside the head's box. A head that is covered or scrolled
  // off the screen gives another element or null, and `contains(null)` is false, so being in the
  // document isn't enough.
  await expect.poll(() => head.evaluate((element) => {
    const { x, y, height } = element.getBoundingClientRect()
    return element.contains(document.elementFromPoint(x + 20, y + height / 2))
  })).toBe(true)
})

test('a user who comes back finds the same orders in the same place, with new ones above', async () => {
  let news = 0
  const app = await openPage(PAGE, { as: founder })
  await app.answer(`POST ${DOUYIN}/list`, ({ body }) => {
    const start = Number((body as { cursor: string }).cursor || 0)
    // Numbers fall from 900 + `news`: the first page holds 900 to 881, and after three new orders
    // 903 to 884, which moves 第890单 from place 10 to 13.
    const items = Array.from({ length: 20 }, (_, place) => {
      const number = 900 + news - start - place
      return { order_id: `no${number}`, order_status: 1, pay_time: 1_780_000_000, pay_amount: '100', product: { title: `第${number}单` } }
    })
    return { code: 0, http: 200, data: { items, has_more: true, next_cursor: String(start + 20), empty_reason: '' } }
  })
  await app.tap('昨天')
  const order = app.page.getByText('第890单')
  await order.evaluate(element => element.scrollIntoView({ block: 'center' }))
  const top = () => order.evaluate(element => Math.round(element.getBoundingClientRect().top))
  const before = await top()
  news = 3
  await app.phone.fire('pushClick', { jumplink: 'subpackages/packageFormine/rank-methods/main' })
  await app.see('上榜攻略')
  await app.phone.fire('backKey')
  // The newest order lies above the visible part, so it need only be attached. It proves that the
  // list was read again before the positions are compared.
  await app.page.getByText('第903单').waitFor({ state: 'attached' })
  expect(await top()).toBe(before)
})
