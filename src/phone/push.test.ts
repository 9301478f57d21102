/*
 * Fires `pushClick` on the simulated phone and checks what a listener of `onPushMessage` receives.
 */
import type { PushMessage } from './push'
import { beforeAll, expect, test, vi } from 'vitest'

let onPushMessage: typeof import('./push').onPushMessage
beforeAll(async () => {
  vi.stubGlobal('window', {}) // a browser
  ;({ onPushMessage } = await import('./push'))
})

const link = { jumplink: 'pages/mine/main' }
test.each<[string, PushMessage | typeof link, PushMessage]>([
  ['a bare payload is a tap', link, { type: 'click', data: { payload: link } }],
  ['a whole message stays as it is', { type: 'receive', data: { payload: link } }, { type: 'receive', data: { payload: link } }],
])('%s', async (_, played, heard) => {
  const listener = vi.fn()
  const stop = onPushMessage(listener)
  await window.phone?.fire('pushClick', played)
  stop()
  expect(listener.mock.calls).toEqual([[heard]])
})

test('a tap that started the app is stored until there is a listener', async () => {
  // Not awaited yet: `fire` waits for a listener, so awaiting it before `onPushMessage` would
  // never end.
  const played = window.phone?.fire('pushClick', link)
  const listener = vi.fn()
  onPushMessage(listener)
  await played
  expect(listener).toHaveBeenCalledTimes(1)
})
