// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { hideUser } from '@/core/login/user-bound'
import { createPage, pageKey } from '@/runtime/page'
import { useGlobalStore } from '@/trade/platforms/global'
import { brokenAccounts, loadBrokenAccounts } from './broken-accounts'
import FilterDateBar from './filters/FilterDateBar.vue'
import { useOrderZsStore } from './order-home-store'

/**
 * vi.mock is lifted above the imports, so the list its factory writes to must be created by
 * vi.hoisted to exist in time. Each entry resolves one pending request, in the order the requests
 * were made.
 */
const asked = vi.hoisted(() => [] as ((accounts: { name: string }[]) => void)[])
vi.mock('@/trade/accounts/accounts', () => ({ fetchAccountException: () => new Promise(answer => asked.push(answer)) }))

// Nothing is awaited after hideUser, so the range must return to today synchronously. The bar is
// mounted first, with stubs for scrollTo and ResizeObserver because jsdom lacks them.
test('the next user starts with today', () => {
  Element.prototype.scrollTo = () => {}
  vi.stubGlobal('ResizeObserver', class { observe() {} disconnect() {} })
  const pinia = createPinia()
  const page = createPage({ path: 'pages/index/main', style: { navigationBar: {} } }, '/pages/index/main', {})
  createApp(FilterDateBar).use(pinia).provide(pageKey, page).mount(document.createElement('div'))
  const orders = useOrderZsStore()
  orders.setHomeFilterDateRange({ rangeType: 'all' })
  expect(orders.homeFilterDateRange.rangeType, 'all times have no days either').toBe('all')
  hideUser()
  expect(orders.homeFilterDateRange).toMatchObject({ rangeType: 'today', startDate: expect.stringMatching(/^\d{4}-/) })
})

// The second load answers first and gives a total of 1. hideUser then outdates the third load as
// well, so the late answers of loads one and three are both dropped.
test('the next user never sees the previous user\'s broken accounts, even if they load late', async () => {
  setActivePinia(createPinia())
  useGlobalStore().platformId = 8
  LoginTokenStore.accessToken = 'x'
  const [first, second] = [loadBrokenAccounts(), loadBrokenAccounts()]
  asked[1]!([{ name: '橙子' }])
  await second
  expect(brokenAccounts.total).toBe(1)
  const late = loadBrokenAccounts()
  hideUser()
  asked[0]!([{ name: '橙子' }])
  asked[2]!([{ name: '橙子' }])
  await Promise.all([first, late])
  expect(brokenAccounts).toMatchObject({ list: [], total: 0 })
})
