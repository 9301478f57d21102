// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import { useSystemStore } from '@/trade/operator/review-mode'
import PlatformSelector from './PlatformSelector.vue'

let pinia: ReturnType<typeof createPinia>
const chosen = vi.fn()
/**
 * Finds a button by its aria-label, or by its trimmed text when it has no label; undefined if
 * there is none.
 */
const button = (name: string) => [...document.querySelectorAll('button')].find(found => (found.getAttribute('aria-label') ?? found.textContent?.trim()) === name)

function show(props: { value: number, hidePlatefroms?: number[] }) {
  // Rebuilding the body keeps the buttons of an earlier test out of the queries.
  document.body.innerHTML = '<div id="app"></div><div id="app-overlays"></div>'
  createApp(() => h(PlatformSelector, { ...props, onChange: chosen })).use(pinia).mount('#app')
}

/**
 * The options exist only after the switch is open and rendered, hence the tick between the two
 * clicks.
 */
async function choose(name: string) {
  button('切换平台')!.click()
  await nextTick()
  button(name)!.click()
  await nextTick()
  await nextTick()
}

beforeEach(() => {
  // The active pinia and the one given to the app must be the same, or `isChecking`, set outside
  // the component, wouldn't reach it.
  pinia = createPinia()
  setActivePinia(pinia)
  vi.clearAllMocks()
})

test('another platform is reported to the page', async () => {
  show({ value: 8 })
  await choose('快手达人')
  expect(chosen.mock.calls).toEqual([[1]])
})

test('the current platform changes nothing, hidden ones can\'t be chosen', async () => {
  show({ value: 1, hidePlatefroms: [9, 10] })
  await choose('快手达人')
  expect(chosen).not.toHaveBeenCalled()
  button('切换平台')!.click()
  await nextTick()
  // With 9 and 10 hidden two options remain, and the current one is marked as pressed.
  expect([...document.querySelectorAll('[aria-pressed]')].map(option => `${option.textContent?.trim()} ${option.getAttribute('aria-pressed')}`)).toEqual(['抖音达人 false', '快手达人 true'])
})

test('the reviewers of app stores see no switch', async () => {
  useSystemStore().isChecking = true
  show({ value: 8 })
  expect(button('切换平台')).toBeUndefined()
})
