/*
 * Sends requests straight to the sandbox's Hono app, without a network port, and checks status,
 * headers and body. `ask` turns a test's wishes into cookies and a login token, and `json` reads
 * the answer. The `world` cookie selects the data a request works on, and changes to a world last
 * from one request to the next. Tests therefore name a world of their own where leftovers would
 * matter, and the others share the world "test".
 */
import type { Answers, Endpoint } from './answers'
import type { Sent, Shape } from './takes'
import { expect, test } from 'vitest'
import { sandbox } from './server'
import { thinned } from './sparse'
import { CHECK_ONLY, commaList, day, flag, id, int, listOf, MISFIT, misfitOf, text, words } from './takes'
import { founder, founderWithoutAccounts, newcomer, SMS_CODE, staff, staffOnBrokerage, staffWithoutCommission } from './world/people'
import { upgradableOf, upgradeInShowcase } from './world/showcases'
import { worldOf } from './world/world'

interface Ask { as?: { id: number } | string, world?: string, faults?: string, sparse?: boolean, slow?: boolean, body?: object }

/**
 * A person becomes a token such as `demo-1001-test`, from which the server reads the id; a string
 * is sent as it is, and without `as` there is no authorization header. The body goes out without a
 * JSON content type, because the server reads anything that isn't multipart as JSON.
 */
const ask = (endpoint: string, { as, world = 'test', faults, sparse, slow, body }: Ask = {}) => {
  // Only the first two parts count, so a path with an unencoded space would be cut off there.
  const [method, path] = endpoint.split(' ') as [string, string]
  const token = typeof as === 'object' ? `demo-${as.id}-test` : as
  return sandbox.request(path, {
    method,
    body: body && JSON.stringify(body),
    headers: { cookie: `world=${world}${faults ? `; faults=${faults}` : ''}${sparse ? '; sparse=1' : ''}${slow ? '; slow=1' : ''}`, ...token && { authorization: `bearer ${token}` } },
  })
}
/**
 * Drops the HTTP status; tests that care about it call `ask` themselves.
 */
const json = async (endpoint: string, how?: Ask) => (await (await ask(endpoint, how)).json()) as { code: number, data: Record<string, unknown> }

const GUEST = undefined
const MY_INFO = 'GET /zevo/api/common/my_info'
const LOGIN = 'POST /zevo/api/login'
const BY_PHONE = 'POST /zevo/api/login/login_phone'

// Each row has a name, the endpoint, the login, the body, the HTTP status and a part of the
// answer. Many refusals arrive with HTTP status 200 and show only in `code`. Person 9 isn't in the
// world and an id is registered on the fly only if it has 11 digits, hence 401; person 1019 is
// still found but marked as deleted, which is checked before the login and gives 4002.
test.each<[string, string, { id: number } | string | undefined, object | undefined, number, object]>([
  ['v2', 'GET /zevo/api/v1/applet/get_version', GUEST, undefined, 200, { code: 1000, msg: 'ok', data: { version: 2 } }],
  ['v3', 'GET /api/user/v1/auth/check_access?phone=13900000000', GUEST, undefined, 200, { code: 0, http: 200, data: { allow: true } }],
  ['merchants', 'GET /zentrova/v1/activity_user/info', founder, undefined, 200, { code: 0, msg: 'ok', data: { platform_id: 8 } }],
  ['merchants refuse', 'GET /zentrova/v1/activity_user/activity_detail?id=9', founder, undefined, 200, { code: 404, msg: '活动不存在', data: null }],
  ['no login', MY_INFO, GUEST, undefined, 401, { message: '登录信息已过期，请重新登录' }],
  ['nobody\'s login', MY_INFO, 'demo-9-x', undefined, 401, {}],
  ['a login of somebody who left', MY_INFO, { id: 1019 }, undefined, 200, { code: 4002 }],
  ['unknown account', LOGIN, GUEST, { username: 'x', password: 'x' }, 200, { code: 4015, msg: '账号不存在' }],
  ['wrong password', LOGIN, GUEST, { username: founder.phone, password: 'x' }, 200, { code: 5002, msg: '用户名或密码错误' }],
  ['wrong SMS code', BY_PHONE, GUEST, { phone: founder.phone, code: '1' }, 200, { msg: '验证码错误' }],
  ['code for a phone without account', 'POST /zevo/api/login/update_pwd_code', GUEST, { phone: '13900000000', scene: 'login' }, 200, { code: 5528 }],
  ['WeChat that we know', 'POST /zevo/api/v1/app_login/wx', GUEST, { wx_code: 'wx1' }, 200, { code: 1000 }],
  ['WeChat that we don\'t', 'POST /zevo/api/v1/app_login/wx', GUEST, { wx_code: 'wx2' }, 200, { code: 5098, data: { union_id: 'union-wx2', open_id: 'open-wx2' } }],
  ['v3 refuses', 'GET /api/store/v1/task/get?taskId=1', founder, undefined, 200, { code: 404, http: 400 }],
  ['odd values', 'POST /api/kuaishou_account/v1/account/list', founder, { page: {}, page_size: 'many', expires_in: [] }, 200, { code: 400, http: 400, data: null }],
])('answers in the way of its API: %s', async (_name, endpoint, as, body, status, answer) => {
  const response = await ask(endpoint, { as, body })
  expect(response.status).toBe(status)
  // Compares only the listed fields, so `{}` in the table leaves the status as the one thing
  // checked.
  expect(await response.json()).toMatchObject(answer)
})

/** A parameter for each kind of value. */
const asked: Shape = { page: int, 'author_id?': listOf(id), 'item?': listOf({ id, 'count?': int }), 'days?': commaList(day), 'type?': [1, 2], 'remark?': text, 'search?': words, 'is_all?': flag }

// `undefined` means that the request is accepted. A query or form carries only text, so `'1'` is a
// whole number there but a misfit in a JSON body. The message names the exact place, as in
// `author_id[1]`. The row with `JSON.parse` shows an id that a plain parse has already rounded to
// 7345678901234568000.
test.each<[Sent, string | undefined]>([
  [{ body: { page: 1, author_id: ['7345678901234567890', 12], item: [{ id: 'a', count: 2 }], type: 2, is_all: false } }, undefined],
  [{ query: { page: '1', author_id: '["12",13]', item: '[{"id":5}]', days: '2026-01-01,2026-01-31', type: '2', remark: '', is_all: 'true' } }, undefined],
  [{ query: { page: '1', author_id: ['12', '13'] }, form: { remark: 'x' } }, undefined],
  [{ body: {} }, 'page is missing'],
  [{ body: { page: '1' } }, 'page is "1", not a whole number'],
  [{ query: { page: 'NaN' } }, 'page is "NaN", not a whole number'],
  [{ body: { page: 1, size: 10 } }, 'size is unknown here'],
  [{ body: { page: 1, author_id: '12' } }, 'author_id is "12", not a list'],
  [{ body: JSON.parse('{ "page": 1, "author_id": ["1", 7345678901234567890] }') as object }, 'author_id[1] is 7345678901234568000, not a whole id'],
  [{ body: { page: 1, item: [{ id: 1, count: '2' }] } }, 'item[0].count is "2", not a whole number'],
  [{ body: { page: 1, type: '2' } }, 'type is "2", none of 2 choices: is "2", not 1, is "2", not 2'],
  [{ query: { page: '1', days: '2026-01-01,2026-1-31' } }, 'days is "2026-1-31", not a day like 2026-01-31'],
  [{ query: { page: '1', remark: 'undefined' } }, 'remark is "undefined", not a text'],
  [{ query: { page: '1', search: 'null' } }, undefined],
  [{ query: { page: '1', search: '[object Object]' } }, 'search is "[object Object]", not words'],
])('a request has exactly the declared parameters: %j', (sent, misfit) => {
  expect(misfitOf(asked, sent as Sent)).toBe(misfit)
})

// The HTTP status stays 200 and the refusal is in the body's `code` and `http`. The reason for the
// test also travels in the `MISFIT` header, URI-encoded since header values can't hold arbitrary
// characters, so it has to be decoded before matching.
test('a request with wrong parameters is refused in the form of its API, and the test is told', async () => {
  const response = await ask('POST /api/user_point/v1/sign/user_sign_reminder_edit', { as: founder, body: { open: '1' } })
  expect([response.status, await response.json()]).toMatchObject([200, { code: 400, http: 400 }])
  expect(decodeURIComponent(response.headers.get(MISFIT)!)).toMatch(/^POST \/api\/user_point\/v1\/sign\/user_sign_reminder_edit: open is "1"/)
})

test.each<[string, string]>([
  ['7345678901234567890', ''],
  ['"7345678901234567890"', 'author_id is "7345678901234567890", not a whole number with all its digits'],
  // The same id after it was converted to a number.
  ['7345678901234568000', 'author_id is "7345678901234568000n", not a whole number with all its digits'],
])('a whole number of 64 bits must arrive as it is: %s', async (author_id, misfit) => {
  // The body is written as text because a JavaScript number can't hold this id: it would be
  // rounded before `JSON.stringify` saw it. The server's own JSON reader keeps unquoted whole
  // numbers beyond 2^53 as a `bigint`, while a quoted id remains a string and is refused.
  const body = `{ "order_value": "desc", "order_value2": "desc", "sale_status": 2, "page_method": 2, "page_size": 20, "presell_type": 88, "author_id": ${author_id}, "add_card": true, "site_info_id": [] }`
  // With `CHECK_ONLY` the server checks the parameters and stops before it runs the answer, so no
  // login is needed.
  const response = await sandbox.request('/api/slice/v1/product/activity_product_add_store', { method: 'POST', body, headers: { [CHECK_ONLY]: '1' } })
  // The header reads "endpoint: reason", and this endpoint ends in "store", so the split leaves
  // the reason. Without the header both fallbacks lead to an empty string, which stands for an
  // accepted request.
  expect(decodeURIComponent(response.headers.get(MISFIT) ?? '').split('store: ')[1] ?? '').toBe(misfit)
})

test('in the sparse mode an answer has as few fields as possible', async () => {
  // `shop` goes because of `lacks`, `remark`, `tags` and `next_cursor` because they are empty, and
  // `total` stays through `keeps`. Figures become text before empty fields are dropped, so sales
  // of 0 survive as "--", and 12800 / 10000 = 1.28 is rounded to "1.3w".
  expect(thinned({ total: 0, list: [{ id: 1, remark: '', tags: [], shop: { name: 'a' }, sales: 12_800 }, { id: 2, sales: 0 }], next_cursor: '' }, { lacks: ['shop'], shown: ['sales'], keeps: ['total'] }))
    .toEqual({ total: 0, list: [{ id: 1, sales: '1.3w' }, { id: 2, sales: '--' }] })
  // When nothing is left of the data, `data` itself becomes null.
  expect(await json('GET /api/user_point/v1/sign/is_sign', { as: newcomer, sparse: true })).toEqual({ code: 0, http: 200, message: 'ok', data: null })
})

// The count belongs to the whole server and not to a world, so it is 1 only as long as no other
// test here asks for this endpoint.
test('an endpoint without an answer is easy to find', async () => {
  expect((await ask('POST /api/nowhere/v1/list', { as: founder })).status).toBe(404)
  expect(await json('GET /__sandbox/missing')).toMatchObject({ 'POST /api/nowhere/v1/list': 1 })
})

// The server merges all features into one object, where a second answer for an endpoint would
// silently replace the first. Comparing the list of keys with its own set shows such a duplicate
// by name.
test('no endpoint is answered in two files', () => {
  const features = Object.values(import.meta.glob<Answers>('./features/*/*.ts', { eager: true, import: 'default' }))
  const endpoints = features.flatMap(feature => Object.keys(feature) as Endpoint[])
  expect(endpoints).toEqual([...new Set(endpoints)])
})

// The first login in world a creates the user and the second finds them. World b gets only the
// token, yet still knows the phone number: an 11-digit id in a token that matches nobody is
// registered on the spot, here without a company.
test('users who register by SMS code stay registered', async () => {
  const phone = '13912345678'
  const login = async (world: string) => (await json(BY_PHONE, { world, body: { phone, code: SMS_CODE } })).data
  const first = await login('a')
  expect([first.is_register, (await login('a')).is_register]).toEqual([true, false])
  // World b has never seen them, as after a restart.
  expect(await json(MY_INFO, { world: 'b', as: first.access_token as string })).toMatchObject({ data: { phone, company_id: 0 } })
})

// World a gets another default platform, the review setting and a new password for `staff`. `seen`
// reads all three back, the last by logging in with the old password: 5002 in world a, 1000 in
// world b.
test('a change in one world isn\'t seen in another', async () => {
  await ask('POST /zevo/api/v1/set_default_platform', { world: 'a', as: founder, body: { platform: 9 } })
  await ask('GET /__sandbox/world?underReview=1', { world: 'a' })
  await ask('POST /zevo/api/login/updatePwd', { world: 'a', body: { phone: staff.phone, code: SMS_CODE, password: 'another-1', password_confirmation: 'another-1' } })
  const seen = async (world: string) => [
    (await json('GET /zevo/api/v1/get_default_platform', { world, as: founder })).data.platform,
    (await json('GET /zevo/api/v1/applet/get_version', { world })).data.version,
    (await json(LOGIN, { world, body: { username: staff.username, password: staff.password } })).code,
  ]
  expect(await seen('a')).toEqual([9, 1, 5002])
  expect(await seen('b')).toEqual([8, 2, 1000])
})

// Each row renames the company again before it looks, so a row also passes when it is run alone.
// The name is searched in the whole answer as text, whichever field holds it.
test.each<[string, string, object?]>([
  ['the profile', MY_INFO],
  ['the team', 'GET /api/user/v2/company/get_company_info'],
  ['an invitation', 'GET /zevo/api/v1/user/get_invite_info?invite_code=TEAM601'],
  ['the rankings\' profile', 'POST /zevo/api/applet/personal/get_rank_config', { from: '2' }],
  ['a ranking', 'GET /zevo/api/v1/rank/rank_list?rank_type=13&rank_date=2026-05-30'],
  ['its own standing', 'POST /zevo/api/v1/rank/my_rank_list_total', { company_id: founder.company_id }],
  ['the community', `POST /api/social_media/v1/search/user`, { keyword: founder.nickname, page_size: 20 }],
])('a renamed company has its new name everywhere: %s', async (_place, endpoint, body) => {
  const world = 'renamed'
  await ask('POST /zevo/api/applet/personal/update_rank_config', { as: founder, world, body: { updateField: 'name', updateContent: '青橙严选' } })
  expect(JSON.stringify(await json(endpoint, { as: founder, world, body }))).toContain('青橙严选')
})

test('an upgraded product is no longer offered for an upgrade', async () => {
  // This is the same world object that requests with the cookie `world=upgraded` work on, so the
  // direct change below shows up in the next answer.
  const world = worldOf('upgraded')
  const account = world.accounts[0]!
  const offered = async () => (await json(`GET /zevo/account/v1/jingxuan/account_detail?site_info_id=${account.id}`, { as: founder, world: 'upgraded' })).data.total_product
  // Taken before the upgrade, so its length remains the number to compare with. The account needs
  // at least one upgradable product.
  const better = upgradableOf(world, account)
  expect(await offered()).toBe(better.length)
  upgradeInShowcase(world, account, better[0]!)
  expect(await offered()).toBe(better.length - 1)
})

test('each demo user has their own role', async () => {
  const seen = async (as: { id: number }) => {
    const { account_role, is_founder, brokerage_off, brokerage_rate } = (await json(MY_INFO, { as })).data
    return [account_role, is_founder, brokerage_off, brokerage_rate, (await json('GET /zevo/account/v1/jingxuan/account_list?page=1', { as })).data.total]
  }
  // The rows follow the order of the people in the list, whichever request ends first. The columns
  // are role, founder, `brokerage_off`, rate and the number of accounts the person sees.
  expect(await Promise.all([founder, staff, staffOnBrokerage, staffWithoutCommission, newcomer, founderWithoutAccounts].map(seen))).toEqual([
    [3, 1, 1, 100, 13],
    [2, 0, 1, 100, 7],
    [1, 0, 1, 40, 1],
    [1, 0, 2, 0, 1],
    [1, 0, 1, 100, 0],
    [3, 1, 1, 100, 0],
  ])
})

// The answer to the add request only names a task. Its first state must be read right away, while
// it is still at status 1 with nothing done; the poll then repeats the question for up to 3
// seconds until the task reaches status 2, with one success and one failure.
test('goods are added to a showcase by a task that takes some time', async () => {
  const body = { add_card: false, item: [{ activity_goods_id: '410000', site_info_id: 70_001 }, { activity_goods_id: '410000', site_info_id: 70_004 }] }
  const { task_id } = (await json('POST /api/store/v1/store/add', { as: founder, body })).data
  const state = async () => (await json(`GET /api/store/v1/task/get?taskId=${task_id as string}`, { as: founder })).data
  expect(await state()).toMatchObject({ status: 1, succeed_count: 0 })
  // The second account's authorisation has ended.
  await expect.poll(state, { timeout: 3000 }).toMatchObject({ status: 2, succeed_count: 1, failed_count: 1 })
})

// `state` gives the coins and the uses left. The exchange is awaited before the state in the same
// array, so the order of the two matters. Tier 2 costs 900 coins and leaves 10 uses; without coins
// the exchange is refused with 5814 and both figures stay at zero.
test('coins buy uses of every tool, also of one that was never opened', async () => {
  const TOOLS = '/api/creative_assistant/v1/tools/'
  const state = async (as: { id: number }) => [
    (await json('GET /api/user_point/v1/user_point/overview', { as })).data.point,
    (await json(`POST ${TOOLS}usage_total`, { as, body: { source: 'hot_notes' } })).data.package_remaining_num,
  ]
  const exchange = (as: { id: number }) => json(`POST ${TOOLS}exchange_package`, { as, body: { tier: 2 } })
  const [coins] = await state(founder)
  expect([await exchange(founder), await state(founder)]).toMatchObject([{ code: 0 }, [Number(coins) - 900, '10']])
  expect([await exchange(founderWithoutAccounts), await state(founderWithoutAccounts)]).toMatchObject([{ code: 5814 }, [0, '0']])
})

test('an estimate leaves out excluded products; the counts of the shelves ignore the search', async () => {
  const estimate = async (exclude_item?: object[]) => (await json('POST /api/store/v1/store/diff_commission', { as: founder, body: { author_id: ['8880000'], exclude_item } })).data.total_product
  const { list: [row] } = (await json('POST /api/store/v1/store/list', { as: founder, body: { query: '', cursor: '', author_id: ['8880000'], page_size: 1, is_update: false, only_high_rate: true } })).data as { list: { product: { product_id: string } }[] }
  // The product comes from the same showcase as the estimate, so excluding it must lower the total
  // by exactly one.
  expect(await estimate([{ author_id: '8880000', product_id: row!.product.product_id }])).toBe(Number(await estimate()) - 1)

  const shelf = async (q: string) => (await json('POST /api/kuaishou_product_channel/v1/selection/shelf_item_list', { as: founder, body: { kuaishou_uid: ['1880481'], tab: 2, q, cursor: '', page_size: 50 } })).data
  const whole = await shelf('')
  // Shows that the shelf has goods, so the empty list below is the work of the search. The word
  // "null" is a permitted search text that matches nothing here, while `total` stays that of the
  // whole shelf.
  expect(whole.list).not.toEqual([])
  expect(await shelf('null')).toMatchObject({ list: [], total: whole.total })
})

// The three requests start together and are timed from one common start. The delay is drawn from
// the cookie's value, the endpoint and the parameters, so both requests for page 1 draw the same
// one.
test('on a slow network the same request always has the same delay, the next page of a list another one', async () => {
  const start = performance.now()
  const [first, again, next] = await Promise.all([1, 1, 2].map(async (page) => {
    await ask(`GET /api/slice/v1/points/transaction_list?page=${page}&page_size=10`, { as: founder, slow: true })
    return performance.now() - start
  })) as [number, number, number]
  expect(first).toBeGreaterThan(149)
  expect(Math.abs(again - first)).toBeLessThan(50)
  // Holds for the delays these exact requests draw. Other parameters or another `slow` value could
  // draw two that lie closer together.
  expect(Math.abs(next - first)).toBeGreaterThan(50)
})

test('a seed always breaks the same third of the answers; logging in always works', async () => {
  // Sends 60 equal requests and keeps their outcomes in the order of sending, so that two runs can
  // be compared one by one. The body is read inside the `try`, so an answer that breaks off midway
  // counts as lost, like a request that fails outright.
  const outcomes = (world: string, faults: string, endpoint: string, how: Ask) => Promise.all(Array.from({ length: 60 }, async () => {
    try {
      const response = await ask(endpoint, { ...how, world, faults })
      return `${response.status} ${await response.text()}`
    }
    catch {
      return 'lost'
    }
  }))
  const version = 'GET /zevo/api/v1/applet/get_version'
  const login = { body: { username: founder.username, password: founder.password } }
  const [first, again, otherSeed, logins, unspared] = await Promise.all([
    outcomes('c', '7', version, {}),
    outcomes('d', '7', version, {}),
    outcomes('d', '8', version, {}),
    outcomes('c', '7', LOGIN, login),
    outcomes('c', '7!', LOGIN, login),
  ])
  expect(again).toEqual(first)
  expect(otherSeed).not.toEqual(first)
  // The reference comes from the world "test" without faults. It matches the intact answers only
  // while both worlds have the same review setting, since the version depends on it.
  const whole = `200 ${await (await ask(version)).text()}`
  const broken = first.filter(outcome => outcome !== whole)
  // A third of 60 is 20, and 11 to 29 broken answers are accepted. At least five different
  // outcomes must be among them.
  expect(broken.length).toBeGreaterThan(10)
  expect(broken.length).toBeLessThan(30)
  expect(new Set(broken).size).toBeGreaterThan(4)

  const isLogin = (outcome: string) => outcome.includes('"access_token":"demo-1001-')
  // Logins are spared under the seed "7", but not once it ends in an exclamation mark.
  expect([logins.every(isLogin), unspared.every(isLogin)]).toEqual([true, false])
}, 20_000)

test('no picture is broken, whatever its path', async () => {
  // Among these are markup characters that would break the SVG if copied into it unescaped, a lone
  // `%E5` that `decodeURIComponent` throws on, and a path without a file name.
  for (const path of ['/images/goods/food/1.png', '/images/avatar/%E6%A9%99.png?w=40&h=40', '/images/avatar/%3Cb%3E&.png', '/images/%E5/qr.jpg', '/poster/x', '/images/']) {
    const response = await ask(`GET ${path}`)
    expect(response.headers.get('content-type')).toBe('image/svg+xml')
    expect(await response.text()).toMatch(/^<svg [^>]+>[\s\S]+<\/svg>$/)
  }
})

test('an uploaded picture is shown as it was sent', async () => {
  const form = new FormData()
  form.append('file', new File(['picture'], 'me.png', { type: 'image/png' }))
  form.append('file_name', 'me.png')
  // `ask` would turn the form into JSON, so the request is made directly. The cookie must name the
  // default world of `ask`, because uploaded files are kept per world and the picture is fetched
  // through `ask` below.
  const sent = await sandbox.request('/api/user/v1/ali_cloud/upload_file', { method: 'POST', body: form, headers: { cookie: 'world=test' } })
  const { data: address } = await sent.json() as { data: string }
  expect(await (await ask(`GET ${address}`)).text()).toBe('picture')
})
