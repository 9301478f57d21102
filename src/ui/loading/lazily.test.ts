// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { createApp, h, shallowRef } from 'vue'
import { startNewerRelease } from '@/core/updates/web-release'
import { lazily } from './lazily'

// Always `true`, so after each failed load `lazily` waits for a tap instead of trying again after
// 2 seconds.
vi.mock('@/core/updates/web-release', () => ({ startNewerRelease: vi.fn(async () => true) }))

test('after the user has declined a newer release, only the same control asks again, even in another row', async () => {
  const load = vi.fn().mockRejectedValue(new Error('gone with its release'))
  const Dialog = lazily(load)
  const isWanted = shallowRef(false)
  document.body.innerHTML = '<div id="app"></div>'
  // Both row buttons have the same text and differ only in their label, so they count as the same
  // control.
  createApp(() => [
    ...['row 1', 'row 2'].map(name => h('button', { 'aria-label': `添加 ${name}`, onClick: () => { isWanted.value = true } }, '添加')),
    h('button', '保存'),
    isWanted.value ? h(Dialog) : null,
  ]).mount('#app')
  const [first, second, other] = document.querySelectorAll('button')
  async function tap(control: HTMLElement | undefined) {
    control!.click()
    // Lets the failed load reach the point where it listens for the next tap; an earlier tap would
    // be missed.
    await new Promise(resolve => setTimeout(resolve))
  }

  await tap(first)
  await tap(other)
  await tap(document.body)
  // Neither the other button nor the bare page matches the control that opened the dialog, so no
  // new attempt was made.
  expect(startNewerRelease).toHaveBeenCalledTimes(1)
  await tap(second)
  expect(startNewerRelease).toHaveBeenCalledTimes(2)
  load.mockResolvedValue({ __esModule: true, default: () => h('p', 'here') })
  await tap(first)
  expect(document.body.textContent).toContain('here')
})
