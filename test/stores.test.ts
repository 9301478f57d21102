// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { endWithUser, forgetUser, forgetWithUser, isUserHere } from '@/core/login/user-bound'
import { useAccountGuideStore } from '@/features/goods/shared/account-guide'
import { useOrderZsStore } from '@/features/orders/home/order-home-store'
import { storage } from '@/phone/storage'
import { useSystemStore } from '@/trade/operator/review-mode'
import { useUserStore } from '@/trade/people/user'
import { useGlobalStore } from '@/trade/platforms/global'
import { findSelectionPlatform, platformFromQuery, useSelectionPlatformStore } from '@/trade/platforms/selection-platform'
import { useShopwindowStore } from '@/trade/showcases/shopwindow'

/**
 * Answers by path. They stay from one test to the next, so a test must set those it depends on. A
 * path without an entry gets a successful reply that has no `data`.
 */
const answers: Record<string, unknown> = {}
const asked: string[] = []
// A promise delays the reply until the test resolves it. A `Response` is sent as it is, but
// cloned, because a body can be read only once. Other values are wrapped as successful data, with
// code 0 for paths that start with `/api` and code 1000 for the rest, such as
// `/zevo/api/common/my_info`.
vi.stubGlobal('fetch', (address: string) => {
  const { pathname } = new URL(address)
  asked.push(pathname)
  const given = answers[pathname]
  const reply = (data: unknown) => new Response(JSON.stringify({ code: pathname.startsWith('/api') ? 0 : 1000, http: 200, data }))
  return given instanceof Promise ? given.then(reply) : Promise.resolve(given instanceof Response ? given.clone() : reply(given))
})

const MY_INFO = '/zevo/api/common/my_info'

// Each test starts logged in with token `a`, but without a profile. The token is saved after the
// user is forgotten and the storage is cleared, so that neither step can undo the login.
beforeEach(() => {
  setActivePinia(createPinia())
  forgetUser()
  localStorage.clear()
  asked.length = 0
  LoginTokenStore.saveLoginToken('bearer', 'a')
})

// What counts is the id in the profile: loading id 1 twice forgets nothing, while id 2 runs the
// `forgetWithUser` callbacks once.
test('a user who logs in again keeps their data; another user gets none of it', async () => {
  const user = useUserStore()
  const forgotten = vi.fn()
  forgetWithUser(forgotten)
  answers[MY_INFO] = { id: 1, nickname: '小林', permissions: [3], company_id: 9 }
  await user.loadUserInfo()
  await user.loadUserInfo()
  expect(forgotten).not.toHaveBeenCalled()

  // A value in a different store, to show that the change of user resets more than the profile.
  useShopwindowStore().hasHighTotalData.totalAuthor = 4
  LoginTokenStore.saveLoginToken('bearer', 'b')
  answers[MY_INFO] = { id: 2, nickname: '小周' }
  await user.loadUserInfo()
  expect(forgotten).toHaveBeenCalledOnce()
  // The second answer has only an id and a nickname. The other fields must fall back to their
  // defaults, not keep user 1's `permissions` of `[3]` and `company_id` of 9.
  expect(user.userInfo).toMatchObject({ id: 2, nickname: '小周', permissions: [], company_id: 0, account_role: 1, bind_wechat: true, isUserInfoReady: true })
  expect(useShopwindowStore().hasHighTotalData.totalAuthor).toBe(0)
})

test('a profile that arrives after the logout is ignored', async () => {
  let arrive = (_: object) => {}
  // The promise runs its function at once, so `arrive` already resolves this answer when the
  // request is sent. That allows the logout to happen while the request is under way.
  answers[MY_INFO] = new Promise(resolve => arrive = resolve)
  const loading = useUserStore().loadUserInfo()
  LoginTokenStore.clearLoginToken()
  arrive({ id: 1 })
  await loading
  expect(useUserStore().id).toBe(0)
})

// Two kinds of callbacks are compared: those of `forgetWithUser` run as soon as the login is
// removed, those of `endWithUser` only when a different user is known to have come.
test('the profile is removed with the login; background work waits until the next user is known', async () => {
  const user = useUserStore()
  const [forgotten, ended] = [vi.fn(), vi.fn()]
  forgetWithUser(forgotten)
  endWithUser(ended)
  answers[MY_INFO] = { id: 1, is_company_user: 1 }
  await user.loadUserInfo()
  expect(isUserHere()).toBe(true)

  LoginTokenStore.clearLoginToken()
  expect(user.userInfo).toMatchObject({ id: 0, is_company_user: 0, isUserInfoReady: false })
  expect([forgotten.mock.calls.length, ended.mock.calls.length, isUserHere()]).toEqual([1, 0, false])

  const back: number[] = []
  onTestFinished(appEvents.on('userBack', () => back.push(user.id)))
  LoginTokenStore.saveLoginToken('bearer', 'b')
  // A new token alone doesn't say whose it is, so nobody counts as here until the profile has
  // arrived.
  expect(isUserHere()).toBe(false)
  await user.loadUserInfo()
  // User 1 has returned: `userBack` is sent once, when the id is already set, and the work isn't
  // ended.
  expect([ended.mock.calls.length, isUserHere(), back]).toEqual([0, true, [1]])

  // Another user logs in without a logout before.
  LoginTokenStore.saveLoginToken('bearer', 'c')
  // Replacing the token removes the old profile at once, before the next one is requested.
  expect(user.id).toBe(0)
  answers[MY_INFO] = { id: 2 }
  await user.loadUserInfo()
  expect([ended.mock.calls.length, isUserHere(), user.id, back]).toEqual([1, true, 2, [1]])
})

// The logout empties the filter for both users, but `[7]` comes back if user 1 returns. The date
// range chosen as a guest is newer than user 1's `yesterday`, so `week` stays in both cases.
test.each([[1, [7]], [2, []]])('after the login of user 1 has ended, user %i finds these accounts chosen: %j', async (id, chosen) => {
  const user = useUserStore()
  answers[MY_INFO] = { id: 1 }
  await user.loadUserInfo()
  const orders = useOrderZsStore()
  orders.setHomeFilterDateRange({ rangeType: 'yesterday' })
  orders.patchFilter('homeOrderFilterKS', { account_ids: [7] })
  LoginTokenStore.clearLoginToken()
  expect(orders.homeOrderFilterKS.account_ids).toEqual([])
  // Chosen as a guest, before the login.
  orders.setHomeFilterDateRange({ rangeType: 'week' })

  LoginTokenStore.saveLoginToken('bearer', 'b')
  answers[MY_INFO] = { id }
  await user.loadUserInfo()
  expect([orders.homeOrderFilterKS.account_ids, orders.homeFilterDateRange.rangeType]).toEqual([chosen, 'week'])
})

// The failed request is the first in `asked`, and the three calls at the same time add only one,
// which makes 2. After the logout the number stays at 2, as a guest's call returns `undefined`
// without asking.
test('callers at the same time share one request for the profile; it is repeated after a failure, and never sent for guests', async () => {
  const user = useUserStore()
  answers[MY_INFO] = new Response('{}', { status: 500 })
  expect(await user.whoIsHere()).toBeUndefined()
  answers[MY_INFO] = { id: 1, company_id: 9 }
  const [, first, second] = await Promise.all([user.loadUserInfo(), user.whoIsHere(), user.whoIsHere()])
  expect([first?.company_id, second?.company_id, asked.length]).toEqual([9, 9, 2])
  LoginTokenStore.clearLoginToken()
  expect([await user.whoIsHere(), asked.length]).toEqual([undefined, 2])
})

// After a 401 the profile isn't marked as ready; after a 500 it is, although nothing was loaded.
test.each([[401, false], [500, true]])('a profile refused with HTTP %i lets screens continue: %s', async (status, ready) => {
  answers[MY_INFO] = new Response('{}', { status })
  await useUserStore().loadUserInfo()
  expect(useUserStore().isUserInfoReady).toBe(ready)
})

// The version may be text or a number, and one that isn't numeric leaves review mode off. As
// `asked` is emptied in each round, the 1 also shows that a later call asks again instead of
// keeping the earlier result.
test('review mode: calls at the same time share one request; it is on only while this build is newer', async () => {
  const system = useSystemStore()
  for (const [version, isChecking] of [['1', true], [2, false], ['x', false]]) {
    answers['/zevo/api/v1/applet/get_version'] = { version }
    asked.length = 0
    await Promise.all([system.loadCheckStatus(), system.loadCheckStatus()])
    expect([asked.length, system.isChecking]).toEqual([1, isChecking])
  }
})

test('platforms are found by key, then by id, then by tab', () => {
  // Keys match in any case, and numbers may be given as text: `WeiXin` gives `weixin`, and both 1
  // and `'2'` give `kuaishou`.
  expect([1, '2', 3, 8, 'WeiXin', 'TAOBAO', undefined].map(value => findSelectionPlatform(value)?.key))
    .toEqual(['kuaishou', 'kuaishou', 'weixin', 'douyin', 'weixin', undefined, undefined])
  // The tab counts only if `platform` is empty. An unknown name such as `x` gives no platform,
  // even with a valid tab beside it.
  expect([{ platform: 'DouYin' }, { platform_id: '8' }, { platform: 'x', platform_tab: '2' }, { platform: '', platform_tab: '2' }, {}].map(query => platformFromQuery(query)))
    .toEqual(['douyin', 'douyin', undefined, 'kuaishou', undefined])
})

test('the goods selection starts with the user\'s last choice, and follows the order platform', () => {
  const selection = useSelectionPlatformStore()
  storage.set('velquarin-selection-platform', 'weixin')
  // The stored `weixin` wins over the argument 2, which would mean `kuaishou`. The choice is also
  // written to `zevo-home-showTab`.
  expect([selection.initialize(2), selection.initializedSource, storage.get('zevo-home-showTab')]).toEqual(['weixin', 'cache', 'weixin'])

  const orders = useGlobalStore()
  // From here on the two stores follow each other: `kuaishou` sets the order platform to 1, and
  // order platform 8 selects `douyin`. Only a change that comes from the orders alters
  // `initializedSource`.
  selection.installLegacyAdapter()
  selection.setPlatform('kuaishou')
  expect([orders.platformId, selection.initializedSource]).toEqual([1, 'cache'])
  orders.setPlatformIdLocal(9) // there is no goods selection for this platform
  expect(selection.platformKey).toBe('kuaishou')
  orders.setPlatformIdLocal(8)
  expect([selection.platformKey, selection.initializedSource]).toEqual(['douyin', 'legacy-cache'])
})

test('without an earlier choice, the profile\'s tab is used, even if it arrives late', () => {
  const selection = useSelectionPlatformStore()
  // `douyin` is only provisional, so the first tab given may still replace it. After that the
  // choice is settled, and `'3'` changes nothing.
  expect([selection.initialize(), selection.initialize('2'), selection.initialize('3')]).toEqual(['douyin', 'kuaishou', 'kuaishou'])
})

test('columns and filters are stored for each platform and field', async () => {
  const orders = useOrderZsStore()
  answers['/zevo/api/order_config/list'] = { customer: { dy: { fields: ['order_cnt'] } }, common: { data_show_style: 'list' } }
  await orders.loadOrderRankConfig()
  orders.setOrderTableShowFileds({ 1: ['commission'] })
  // Setting the columns of platform 1 keeps those loaded for platform 8; platforms without columns
  // have an empty list.
  expect(orders.orderTableShowFileds).toEqual({ 1: ['commission'], 8: ['order_cnt'], 9: [], 10: [] })

  orders.patchFilter('homeOrderFilterKS', { account_ids: [7] })
  orders.patchFilter('homeOrderFilterKS', { user_ids: [3] })
  expect(orders.homeOrderFilterKS).toEqual({ account_ids: [7], order_status: [], user_ids: [3] })
  // With values, a patch changes only the fields it names; without them, it empties the whole
  // filter.
  orders.patchFilter('homeOrderFilterKS')
  expect(orders.homeOrderFilterKS).toEqual({ account_ids: [], order_status: [], user_ids: [] })
})

test('late answers don\'t replace what the user has chosen meanwhile', async () => {
  const late = (path: string) => {
    let arrive = (_: object) => {}
    answers[path] = new Promise(resolve => arrive = resolve)
    return (answer: object) => arrive(answer)
  }
  const orders = useOrderZsStore()
  const bringConfig = late('/zevo/api/order_config/list')
  const loading = orders.loadOrderRankConfig()
  orders.setHomeFilterBarExtarIsShow(true)
  orders.setOrderTableShowFileds({ 8: ['order_sales'] })
  bringConfig({ customer: { dy: { fields: ['order_cnt'] } }, common: { is_show_filter: '2', data_show_style: 'list' } })
  await loading
  // The answer is applied field by field. The filter bar and the columns were set while it was
  // under way and stay, but the list style was untouched, so `list` is still taken over.
  expect([orders.homeFilterBarExtarIsShow, orders.orderTableShowFileds[8], orders.homeOrderListIsCard]).toEqual([true, ['order_sales'], false])

  const global = useGlobalStore()
  const bringPlatform = late('/zevo/api/v1/get_default_platform')
  const asking = global.loadPlatformId()
  global.setPlatformId(1)
  // The default isn't needed any more.
  expect(global.isPlatformReady).toBe(true)
  // The late default of 9 must not replace the chosen 1.
  bringPlatform({ platform: 9 })
  await asking
  expect(global.platformId).toBe(1)
})

test('a refused request doesn\'t mean that no account is linked', async () => {
  // The refusal comes with HTTP status 200 and is visible only in `code`. It is given as a
  // `Response` so that the fetch stub doesn't wrap it as a success.
  answers['/zevo/account/v1/jingxuan/account_list'] = new Response(JSON.stringify({ code: 500, msg: '系统繁忙', data: null }))
  const guides = useAccountGuideStore()
  await expect(guides.getAccountAuthorizStatus('douyin')).rejects.toMatchObject({ msg: '系统繁忙' })
  // The guide stays hidden, because a failed request leaves open whether an account is linked.
  expect(guides.isGuideShown('douyin')).toBe(false)
})
