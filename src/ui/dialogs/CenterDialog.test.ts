// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest'
import { createApp, h, nextTick, shallowRef } from 'vue'
import { topOverlay } from '@/runtime/overlays'
import CenterDialog from './CenterDialog.vue'

const find = (selector: string) => document.querySelector<HTMLElement>(selector)!

beforeEach(() => {
  document.body.innerHTML = '<div id="app"></div><div id="app-overlays"></div>'
})

// The ways out are functions because their elements exist only once the dialog is mounted.
test.each([
  ['the back key', () => topOverlay()!.dismiss(), []],
  ['a tap beside it', () => find('.overlay-mask').click(), []],
  ['its closing mark', () => find('[aria-label="关闭"]').click(), []],
  ['its button', () => find('.modal-button').click(), ['一个月不提醒']],
])('%s closes the dialog; only the button is an answer', async (_way, leave, answers) => {
  // The dialog doesn't hide itself: it asks through `update:modelValue`, and this ref decides.
  const shown = shallowRef(true)
  const given: string[] = []
  const app = createApp(() => h(CenterDialog, {
    modelValue: shown.value,
    mask: 'close',
    closable: true,
    cancelText: '一个月不提醒',
    'onUpdate:modelValue': (value?: boolean) => { shown.value = !!value },
    onCancel: () => { given.push('一个月不提醒') },
  }))
  app.mount('#app')
  await nextTick()
  leave()
  // Read without waiting for a tick, so both events have to come during the tap itself. A cancel
  // event from any of the first three ways would show up as an answer.
  expect([shown.value, given]).toEqual([false, answers])
  // Removes the dialog before the next case replaces the document under it.
  app.unmount()
})
