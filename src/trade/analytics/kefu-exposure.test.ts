/*
 * Checks when `useKefuExposureTrack` reports, by changing a dialog's state and comparing the calls
 * to the mocked trackers in order. The effect scope owns the watcher, as no component is mounted.
 */
import { expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import { useKefuExposureTrack } from './kefu-exposure'

const told: string[] = []
// Vitest hoists this mock above the imports, so `told` may only be read inside the returned
// functions.
vi.mock('./kefu-tracking', () => Object.fromEntries(['Expose', 'Click', 'Close'].map(name =>
  [`trackKefu${name}`, (position: number, entry: string) => told.push(`${name} ${position} ${entry}`)])))

test('a QR code is reported once each time that it is really visible', () => {
  const dialog = reactive({ visible: false, ready: false })
  const { onKefuClose, onQrcodeLongpress } = effectScope().run(() =>
    useKefuExposureTrack({ position: () => 261, entry: 'popup', visible: () => dialog.visible, ready: () => dialog.ready }))!
  const happened = (...steps: (() => unknown)[]) => {
    told.length = 0
    steps.forEach(step => step())
    return told.join(', ')
  }
  const show = () => dialog.visible = true
  const hide = () => dialog.visible = false

  expect(happened(show, onKefuClose, hide)).toBe('') // closed before its picture had loaded
  expect(happened(show, () => dialog.ready = true, onKefuClose, hide)).toBe('Expose 261 popup, Close 261 popup')
  // Losing and regaining the picture while the dialog stays open isn't a second exposure.
  expect(happened(show, () => dialog.ready = false, () => dialog.ready = true)).toBe('Expose 261 popup')
  expect(happened(hide, onQrcodeLongpress)).toBe('Click 261 popup')
})
