// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, expect, test, vi } from 'vitest'
import { LoginTokenStore } from '@/core/login/login-token'
import { getWechatOpenid } from '@/core/sharing/wechat'
import { useWalletStore } from '@/features/money/wallet/wallet-store'
import * as accounts from '@/trade/accounts/accounts'
import * as points from '@/trade/coins/points'
import * as merchant from '@/trade/community/merchant'
import { getConfigAdPages } from '@/trade/operator/configured'
import * as orders from '@/trade/orders/orders'
import * as notifications from '@/trade/people/notifications'
import { getCustomerService } from '@/trade/people/service'
import { fetchMyInfo } from '@/trade/people/user'
import * as wallet from '@/trade/people/wallet'
import * as showcase from '@/trade/showcases/showcase'
import * as cleanup from '@/trade/showcases/showcase-cleanup'
import * as products from '@/trade/showcases/showcase-goods'
import { sandbox } from './server'
import { MISFIT } from './takes'
import { founder } from './world/people'

// Connects the app's own request code to the sandbox in memory: whatever the readers fetch is
// answered by the server module without a network. The tests therefore check both sides of the
// interface together.
beforeAll(() => {
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    // Only the path and query matter, so any host will do, but the address must be absolute
    // because URL throws on a relative one.
    const { pathname, search } = new URL(address)
    // Method, headers and body pass through unchanged. The signal is left out, so the app can't
    // abort a request here.
    const answer = await sandbox.request(pathname + search, { ...init, signal: undefined })
    // The sandbox reports parameters that don't fit in this header. The check is soft, so the test
    // goes on to its own expectations and reports both, and a failure shows the decoded text of
    // the header in place of "fits".
    expect.soft(decodeURIComponent(answer.headers.get(MISFIT) ?? 'fits')).toBe('fits')
    return answer
  })
  // Stores are used here without a mounted app, so Pinia has to be made active by hand before the
  // first one is opened.
  setActivePinia(createPinia())
  // All tests run as the founder, whose id is part of the token. The first row below relies on it,
  // and so do the wallet's accounts, which need a company.
  LoginTokenStore.saveLoginToken('bearer', `demo-${founder.id}-test`)
})

/**
 * Matches a list with at least one entry that isn't null or undefined, so an empty list fails.
 */
const some = expect.arrayContaining([expect.anything()])
/**
 * Converts first, so an amount that arrives as a string, like "700", passes as well.
 */
const positive = expect.toSatisfy((value: unknown) => Number(value) > 0, 'above 0')
const site = { site_info_id: 70_001 }
const author_id = ['8880000']

/** The app's readers understand the answers of the demo world. */
test.each<[string, () => unknown, object]>([
  ['fetchMyInfo', fetchMyInfo, { id: founder.id, company_category_top3: some }],
  ['getCustomerService', () => getCustomerService(207), { qrcode_url: expect.stringContaining('207') }],
  ['getConfigAdPages', () => getConfigAdPages({ id: '3' }), { list: expect.any(Array) }],
  ['getWechatOpenid', async () => ({ openid: await getWechatOpenid() }), { openid: 'open-wx1' }],

  ['fetchSiteList', () => accounts.fetchSiteList({ page: 1, scope: 'info_base,account_auth_status' }), { total: positive, list: expect.arrayContaining([expect.objectContaining({ ...site, auth_status: 1 })]) }],
  ['fetchSiteList, flat', () => accounts.fetchSiteList({ page: 1 }), { list: expect.arrayContaining([expect.objectContaining({ ...site, label: some })]) }],
  ['listJingxuanAccounts', () => accounts.listJingxuanAccounts({ page: 1, paginate: 5, open_auth_status: -1 }), { list: some }],
  ['getJingxuanAccountDetail', () => accounts.getJingxuanAccountDetail(70_001), { data: { nick_name: '橙子的厨房' } }],
  ['getDouyinAccountList', () => accounts.getDouyinAccountList({ page: 1, paginate: 5 }), { data: some, current_page: 1, next_page: true }],
  ['getDouyinUidList', accounts.getDouyinUidList, some],
  ['getCompassSampleSiteList', () => accounts.getCompassSampleSiteList({ type: 1, activity_goods_id: '410000' }), expect.arrayContaining([expect.objectContaining({ error_sub_code: 6016 })])],
  ['getStoreReplaceSiteList', () => accounts.getStoreReplaceSiteList({ keywords: '厨房' }), { data: [expect.objectContaining(site)] }],
  ['getSliceSiteList', () => accounts.getSliceSiteList({ have_bound: 1 }), some],
  ['getAttributeLabel', () => accounts.getAttributeLabel(), { code: 1000, data: some }],
  ['listKuaishouAccounts', () => accounts.listKuaishouAccounts({ page: 1, page_method: 2, page_size: 10, expires_in: '', group_id: -1, label: -1, user_id: -1, word_q: '' }), { list: some, total: 3 }],
  ['fetchAccountException', () => accounts.fetchAccountException({ platform: 8 }), some],
  ['getKuaishouAuthExpire', accounts.getKuaishouAuthExpire, { expire_num: positive, expire_list: some }],
  ['getWeixinAuthExpire', accounts.getWeixinAuthExpire, { total_num: 3, expire_list: some }],
  ['updateJingxuanCollectionData', () => accounts.updateJingxuanCollectionData({ site_id: 70_001, start_time: '2026-01-01', end_time: '2026-01-02', type: 'pay_time', status: 0, get_status: 1, radio: 1 }), { code: 1000 }],

  ['getIndexFilterList', orders.getIndexFilterList, { all_user_list: some }],
  ['listOperators', orders.listOperators, some],
  ['getWeixinFilterOptions', orders.getWeixinFilterOptions, { order_status: some, commission_order_status: some, channel: some }],
  ['getFireworkHelp', orders.getFireworkHelp, { has_help: true }],
  ['convertProductUrl', () => orders.convertProductUrl({ url: 'https://a.example/1', terminal: 1, position: '商品详情页复制链接', product_id: '1', user_id: '1' }), { data: { promotion_url: expect.stringMatching(/^https:\/\/a\.example\/1\?/) } }],

  ['getPointOverview', points.getPointOverview, { point: positive }],
  ['getDailyTasks', points.getDailyTasks, { list: some }],
  ['getLotteryActivity', points.getLotteryActivity, { activity_list: expect.arrayContaining([expect.objectContaining({ prize_list: some, draw_options: expect.arrayContaining([{ draw_type: points.LotteryDrawType.Ten, draw_count: 10, cost_gold: positive }]) })]) }],
  ['getMerchantActivityDetail', () => merchant.getMerchantActivityDetail({ id: 8 }), { data: { name: expect.any(String), quota_items: some, plans: some } }],
  ['getMerchantActivityTask', () => merchant.getMerchantActivityTask(), { data: { id: '8' } }],

  ['getStoreBaseConfig', showcase.getStoreBaseConfig, { one_click_upgrade_display_status: 1 }],
  ['listStoreProducts', () => products.listStoreProducts({ author_id, query: '', cursor: '', page_size: 3, only_high_rate: true, is_update: false }), { next_cursor: '3', list: expect.arrayContaining([expect.objectContaining({ is_can_replace: true, author: expect.objectContaining({ id: author_id[0] }) })]) }],
  ['getCleanSuggestOverview', cleanup.getCleanSuggestOverview, { suggest_product_count: positive, failed_task_type: 0 }],
  ['getCompanyCleanStatus', cleanup.getCompanyCleanStatus, { author_ids: [] }],

  ['getWalletOverview', () => wallet.getWalletOverview(), { balance: positive }],
  ['getIncomeOverview', wallet.getIncomeOverview, { cumulative_income: positive }],
  ['getFaceAuthReminder', wallet.getFaceAuthReminder, { face_auth_state: 3 }],
])('%s', async (_name, request, answer) => {
  // The result is wrapped in an object because toMatchObject compares objects, while some rows
  // expect a plain list or a matcher such as `some`. Fields that a row doesn't name are ignored,
  // and await accepts requests that return a value directly.
  expect({ answer: await request() }).toMatchObject({ answer })
})

test('a changed notification setting is kept', async () => {
  // Each call sends a single setting. The burst and silent values expected below were never sent,
  // which shows that a save leaves the others alone, and the 0 that was sent has to come back as
  // false.
  await notifications.openPushBurst({ week_open: 0 })
  await notifications.setStoreOpenPush({ store_open: 0 })
  expect(await notifications.fetchPushSettingInfo()).toMatchObject({ week_open: false, store_open: false, burst_open: true, silent_start: 22 })
})

test('a better paid version of a product comes with the id that opens it', async () => {
  // A page of one row is enough, as only the first product is followed through the steps below.
  const { list: [first] } = await products.listStoreProducts({ author_id, query: '', cursor: '', page_size: 1, only_high_rate: true, is_update: false })
  const { product_id } = first!
  const { item, commission_rate } = await products.fetchReplaceProductDetail({ product_id })
  // The detail must offer a higher rate than the product's current one, or replacing it would gain
  // nothing.
  expect(commission_rate).toBeGreaterThan(item[0]!.cos_ratio!)
  // The id recorded for opening must be the one that the list already gave for this product.
  // toEqual also rejects any additional field with a value.
  expect(await products.addLowCommissionRecord({ product_id, open_id: 'open-70001' })).toEqual({ activity_goods_id: first!.activity_goods_id })
})

test('idle products are removed and no longer suggested', async () => {
  // The same author and reason go into both counts and the task, so the two totals are comparable.
  const wanted = { author_id, clean_reason: 3 }
  const { total } = await cleanup.getCleanSuggestProductTotal(wanted)
  const { task_ids } = await cleanup.submitCleanSuggestTask({ clean_mode: 2, ...wanted })
  // The total is checked to be above 0 first, so there is something to remove. One author leads to
  // one task.
  expect([total > 0, task_ids.length]).toEqual([true, 1])
  // More than half must be gone, but not all: of 10 suggestions at most 4 may remain.
  expect((await cleanup.getCleanSuggestProductTotal(wanted)).total).toBeLessThan(total / 2)
})

test('the wallet reads its rules and accounts', async () => {
  const store = useWalletStore()
  // The three loads run side by side, so none may depend on another having finished.
  await Promise.all([store.getWalletRuleV2(), store.loadWalletAccountV2(), store.getWalletDataV2()])
  // The store converts what it receives: the sandbox's minimum of 1000 becomes 10, and of the real
  // name only the first character stays readable. The two accounts are those that the sandbox
  // gives to a user with a company.
  expect([store.walletRules.withdraw_amount_min, store.realInfo.realnameDIM, store.walletAccountList.length]).toEqual([10, '陈**', 2])
})
