// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { useSystemStore } from '@/trade/operator/review-mode'
import { useGlobalStore } from '@/trade/platforms/global'
import PlatformSelector from './PlatformSelector.vue'

const request = vi.hoisted(() => vi.fn(() => Promise.resolve()))
vi.mock('@/core/requests/request', () => ({ requestV2: request }))

let pinia: ReturnType<typeof createPinia>
const chosen = vi.fn()
const button = (name: string) => [...document.querySelectorAll('button')].find(found => (found.getAttribute('aria-label') ?? found.textContent?.trim()) === name)

function show(props: object) {
  document.body.innerHTML = '<div id="app"></div><div id="app-overlays"></div>'
  createApp(() => h(PlatformSelector, { ...props, onChange: chosen })).use(pinia).mount('#app')
}

async function choose(name: string) {
  button('切换平台')!.click()
  await nextTick()
  button(name)!.click()
  await nextTick()
  await nextTick()
}

beforeEach(() => {
  pinia = createPinia()
  setActivePinia(pinia)
  vi.clearAllMocks()
  LoginTokenStore.accessToken = 'x'
})
afterEach(() => LoginTokenStore.accessToken = '')

test.each<[string, object, boolean, { platform: number, saved: number }]>([
  ['becomes the user\'s default', {}, true, { platform: 1, saved: 1 }],
  ['counts for this device where the page wants that', { setLocalPid: true }, true, { platform: 1, saved: 0 }],
  ['counts for this device while nobody is logged in', {}, false, { platform: 1, saved: 0 }],
  ['is the page\'s own business', { localOnly: true }, true, { platform: 8, saved: 0 }],
])('another platform %s', async (_name, props, loggedIn, { platform, saved }) => {
  LoginTokenStore.accessToken = loggedIn ? 'x' : ''
  show(props)
  await choose('快手达人')
  expect(chosen.mock.calls).toEqual([[1]])
  expect(useGlobalStore().platformId).toBe(platform)
  expect(request).toHaveBeenCalledTimes(saved)
})

test('the current platform changes nothing, hidden ones can\'t be chosen', async () => {
  show({ value: 1, hidePlatefroms: [9, 10] })
  await choose('快手达人')
  expect(chosen).not.toHaveBeenCalled()
  button('切换平台')!.click()
  await nextTick()
  expect([...document.querySelectorAll('[aria-pressed]')].map(option => `${option.textContent?.trim()} ${option.getAttribute('aria-pressed')}`)).toEqual(['抖音达人 false', '快手达人 true'])
})

test('the reviewers of app stores see no switch', async () => {
  useSystemStore().isChecking = true
  show({})
  expect(button('切换平台')).toBeUndefined()
})
