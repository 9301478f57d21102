/*
 * Drives the sheet that adds goods to showcases in a browser page, from ticking accounts to the
 * request and its reported result. Each test sets the back end's answers by endpoint, taps through
 * the page, then checks the visible text and the recorded requests. Answers that opening the sheet
 * loads are set first; those for adding can change between two taps.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const TAB = 'pages/inspection/main'
const ALL = 'POST /api/douyin_account/v1/account/all'
const ROWS = 'GET /zevo/v3/site_info/get_site_list'
const CAPACITY = 'POST /api/store/v1/store/author_store_product_capacity'
const HINTS = 'POST /api/store/v1/store/get_selection_upgrade_opportunity'
const ADD = 'POST /api/store/v1/store/add'
const TASK = 'GET /api/store/v1/task/get'
const GAINS = 'POST /api/store/v1/store/diff_commission'
const ok = (data: object) => ({ code: 0, http: 200, data })

/**
 * The author id is ten times the account's id, so account 2 is author 20 in the answers about
 * capacity and gains. `more` comes last to override the usable defaults.
 */
const account = (id: number, more: object = {}) => ({ site_info_id: id, author_id: String(id * 10), nick_name: `账号${id}`, auth_status: 1, follower_count: 12345, ...more })
const task = (succeed: number, failed: number) => ok({ status: 2, operation: 1, succeed_count: succeed, failed_count: failed, result_items: [
  { operation: 1, succeed_count: succeed, failed_count: failed },
  { operation: 2, succeed_count: succeed, failed_count: 0 },
] })

/** Opens the sheet for a product, as a user with these accounts. */
async function openSheet(accounts: ReturnType<typeof account>[], full: number[] = []) {
  // `goodsEntry` falls back to this stored id when the product's text names no sharer, hence
  // `push_admin_id: 77` below.
  const app = await openPage(TAB, { as: founder, storage: { shareUserId: 77 } })
  await app.answer(ALL, ok(accounts))
  await app.answer(ROWS, (request) => {
    const word = new URL(request.url).searchParams.get('keywords') ?? ''
    const found = accounts.filter(({ nick_name }) => nick_name.includes(word))
    return { code: 1000, data: { list: found.map(row => ({ info_base: row })), total: found.length } }
  })
  // With `is_full` false, the count of 1000 alone has to mark the showcase as full.
  await app.answer(CAPACITY, ok({ list: full.map(id => ({ author_id: id * 10, is_full: false, total_product_count: 1000 })) }))
  await app.answer(GAINS, ok({ total_product: 0 }))
  await app.tap('加橱窗')
  await app.see('账号1')
  return app
}

test('of a few accounts those with room are ticked from the start; a plain success is only a toast', async () => {
  // Two accounts are usable, within the limit of three for ticking in advance. Account 2 then
  // drops out as full, which leaves account 1 ticked out of three listed.
  const app = await openSheet([account(1), account(2), account(3, { auth_status: 2, open_expires_in: 0 })], [2])
  await app.see('已选（1/3）')
  await app.see('橱窗已经满啦，先清理再上架')
  await app.see('授权异常')
  await app.see('粉丝数：1.23W')
  await app.answer(ADD, ok({ task_id: '5' }))
  await app.answer(TASK, task(1, 0))
  await app.tap('确定')
  await app.see('添加橱窗成功')
  await app.dontSee('选择抖音号')
  const body = app.requests(ADD)[0]?.body
  // One item only, for account 1. The product's id comes from the page's own data, so just its
  // form is checked.
  expect(body).toEqual({
    add_card: true,
    position: 4,
    item: [{ activity_goods_id: expect.stringMatching(/^\d+$/), site_info_id: 1, extra: { share_id: 0, channel: 0, subject_id: 0, push_admin_id: 77 } }],
  })
})

test('a refused add keeps the sheet and the choice; failures are counted and can be looked at', async () => {
  // Four usable accounts are more than `MOST_PRESELECTED`, so nothing is ticked at first.
  const app = await openSheet([1, 2, 3, 4].map(id => account(id)))
  await app.see('全选（0/4）')
  await app.tap('确定')
  await app.see('请先选择抖音号')
  await app.tap(/^全选/)
  await app.answer(ADD, { code: 1203, http: 200, message: '商品已下架' })
  await app.tap('确定')
  await app.see('商品已下架')
  // Unlike the refusal above, this leaves open whether the goods were added, so the user reads
  // that the result is unconfirmed.
  await app.answer(ADD, 'fail')
  await app.tap('确定')
  await app.see('添加橱窗结果待确认')
  await app.tap('知道了')
  await app.see('已选（4/4）')

  await app.answer(ADD, ok({ task_id: '6' }))
  await app.answer(TASK, task(3, 1))
  await app.tap('确定')
  await app.see('操作结果')
  await app.see(/添加橱窗：成功\s*3\s*条\s*，失败\s*1\s*条/)
  await app.tap('查看失败明细')
  await app.see('操作结果明细')
})

test('goods that were sent without getting a task: the user is told, and nothing is asked for on and on', async () => {
  const app = await openSheet([account(1)])
  await app.answer(ADD, ok({}))
  await app.tap('确定')
  await app.see('数据异常，请稍后后重试')
  await app.dontSee('选择抖音号')
  expect(app.requests(TASK)).toEqual([])
})

test('a search keeps what is chosen, and the count of all accounts', async () => {
  const app = await openSheet([1, 2, 3, 14].map(id => account(id)))
  await app.tap('账号2')
  await app.type('请输入账号昵称/抖音号搜索', '账号1')
  // `账号1` also matches `账号14`, so two rows remain and the ticked account 2 is hidden. Its tick
  // still counts: 2 of 4, not of the 2 found.
  await app.dontSee('账号3')
  await app.tap('账号14')
  await app.see('已选（2/4）')
  await app.type('请输入账号昵称/抖音号搜索', '没有')
  await app.see('未搜索到结果')

  await app.tap('关闭')
  // Opening again may load the list once. A second request would mean that clearing the old search
  // word had started a search of its own.
  const before = app.requests(ROWS).length
  await app.tap('加橱窗')
  await app.see('账号3')
  // Longer than the pause after which a search starts.
  await app.page.waitForTimeout(500)
  expect(app.requests(ROWS)).toHaveLength(before + 1)
})

test('a profile that loads late keeps the sheet and its ticks, and reloads the accounts', async () => {
  const app = await openPage(TAB)
  // Held before the reload, so that the page runs with a token but no profile until `release`.
  const profile = await app.hold('GET /zevo/api/common/my_info')
  await app.page.evaluate(id => localStorage.setItem('UserLoginTools-Token', JSON.stringify({ tokenType: 'bearer', accessToken: `demo-${id}-test` })), founder.id)
  await app.page.reload()
  await app.tap('加橱窗')
  await app.see('橙子的厨房')
  await app.tap('橙子的厨房')
  const asked = app.requests(ROWS).length
  profile.release()
  await expect.poll(() => app.requests(ROWS).length).toBe(asked + 1)
  await app.tap('确定')
  await app.dontSee('选择抖音号')
  await expect.poll(() => app.requests(ADD).map(({ body }) => (body as { item: object[] }).item.length)).toEqual([1])
})

test('never more than a hundred accounts', async () => {
  const app = await openSheet(Array.from({ length: 120 }, (_, index) => account(index + 1)))
  await app.tap(/^全选/)
  await app.see('最多支持100个抖音号')
  await app.see('已选（100/120）')
  // The first toast must be gone, or it would satisfy the next check for the same text.
  await app.dontSee('最多支持100个抖音号')
  await app.page.getByRole('checkbox', { name: '账号120' }).tap()
  await app.see('最多支持100个抖音号')
  await app.see('已选（100/120）')
  await app.page.getByRole('checkbox', { name: '账号100', exact: true }).tap()
  await app.see('已选（99/120）')
})

test('of eight hundred accounts the first page is a part, not all', async () => {
  const app = await openPage(TAB, { as: founder })
  // Three rows arrive out of 800, so ticking all that are loaded must read as mixed, not checked.
  await app.answer(ROWS, { code: 1000, data: { list: [1, 2, 3].map(id => ({ info_base: account(id) })), total: 800 } })
  await app.tap('加橱窗')
  await app.see('账号1')
  await app.tap(/^全选/)
  const all = app.page.getByRole('checkbox', { name: '已选（3/800）' })
  expect(await all.getAttribute('aria-checked')).toBe('mixed')
  expect(await all.locator('.check-all').count()).toBe(0)
  await all.tap()
  await app.see('全选（0/800）')
})

test('sixty products for a hundred accounts go out in parts; the user learns what wasn\'t accepted', async () => {
  const app = await openPage('subpackages/packageForZevo/zevo-car-list/main', { as: founder })
  // 60 products for 100 accounts make 6000 items, which `MOST_SENT` splits into 5000 and 1000.
  const products = Array.from({ length: 60 }, (_, id) => ({ id: id + 100, activity_goods_id: id + 1, product_id: id + 1, title: `商品${id}号`, price: 1990, commission_rate_all: 20, commission_amount: 400, douyin_status: 1, status: 1 }))
  await app.answer('GET /zevo/v2/promotion_cart/list', { code: 1000, data: { list: products, total: 60 } })
  await app.answer(ROWS, { code: 1000, data: { list: Array.from({ length: 100 }, (_, id) => ({ info_base: account(id + 1) })), total: 100 } })
  await app.page.reload()
  await app.see('商品1号')
  await app.tap(/^全选/)
  await app.tap('添加橱窗')
  await app.see('账号1')
  await app.tap(/^全选（/)
  // Read at each request, so a new value changes the answer for the smaller part without
  // registering another one.
  let rest: object = { code: 1203, http: 200, message: '今日添加已达上限' }
  await app.answer(ADD, ({ body }) => (body as { item: object[] }).item.length < 5000 ? rest : ok({ task_id: '7' }))
  await app.answer(TASK, task(5000, 0))
  await app.tap('确定')
  await app.see('已提交5000条，其余1000条未能提交，今日添加已达上限')
  await app.tap('知道了')
  // The drawer shows the result of the accepted parts.
  await app.see('成功：添加橱窗')
  await app.page.getByRole('dialog', { name: '操作成功' }).getByRole('button', { name: '关闭' }).tap()
  // A status 500 isn't a clear refusal, so the message changes from "not submitted" to "unknown".
  // The items are the same as before, so `partSender` continues at 5000.
  rest = { status: 500 }
  await app.tap('确定')
  await app.see(/已提交5000条。网络异常，暂时无法确认其余1000条是否提交/)
  await app.tap('知道了')
  rest = ok({ task_id: '8' })
  await app.tap('确定')
  await app.dontSee('选择抖音号')
  // The first 5000 go out once; both retries send only the last 1000.
  expect(app.requests(ADD).map(({ body }) => (body as { item: object[] }).item.length)).toEqual([5000, 1000, 1000, 1000])
})

test('an account that has the product already shows the gain of adding it again', async () => {
  const app = await openPage(TAB, { as: founder })
  const gain = { known: true, has_higher_commission: true, display_amount_known: true, upgrade_type: 'SELECTION_UPGRADE_TYPE_HIGHER_COMMISSION' }
  await app.answer(ROWS, { code: 1000, data: { list: [account(1), account(2)], total: 2 } })
  // The page decides which products are asked about, so the answer echoes their ids. 1500000
  // millionths are ¥1.5, and a quantity of 10 gives `/十单`.
  await app.answer(HINTS, request => ok({ list: (request.body as { activity_goods_id: string[] }).activity_goods_id.map(activity_goods_id => ({
    activity_goods_id,
    author_list: [{ ...gain, author_id: 10, site_info_id: 1, commission_diff_display_amount_micros: '1500000', display_quantity: 10 }],
  })) }))
  await app.tap('加橱窗')
  await app.see('已有该品，选中升级后可多赚 ¥1.5/十单')
  expect(await app.page.getByText('已有该品').count()).toBe(1)
})
