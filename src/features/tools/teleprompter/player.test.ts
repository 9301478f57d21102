/*
 * Tests the player without a page: fake timers stand in for the clock, a fixed number for the
 * measured distance, and plain objects for touch events. The default speed of 3 px a tick is
 * behind the expected offsets.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useAutocuePlayer } from './player'
import { defaultSettings } from './settings'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The scope is needed because the player registers its clean-up with `onScopeDispose`.
 */
const playerOf = (more: object, furthest: number) =>
  effectScope().run(() => useAutocuePlayer(() => ({ ...defaultSettings, content: '', ...more }), () => furthest))!
const finger = (clientY: number) => ({ changedTouches: [{ clientY }], preventDefault() {} }) as unknown as TouchEvent

test('after the countdown the text moves to its end; a tap starts it again', () => {
  const player = playerOf({ countdown: 2 }, 20)
  player.tap()
  vi.advanceTimersByTime(1900)
  expect([player.countdown.value, player.offset.value]).toEqual([1, 0])
  vi.advanceTimersByTime(300)
  // The countdown ends at 2000 ms; the ticks at 2100 and 2200 move 3 px each.
  expect(player.offset.value).toBe(6)
  player.tap()
  vi.advanceTimersByTime(5000)
  expect([player.isPlaying.value, player.offset.value]).toEqual([false, 6])
  player.tap()
  // The countdown runs again for 2 s, then five ticks would lead from 6 to 21, which ends at 20.
  vi.advanceTimersByTime(5000)
  expect([player.isFinished.value, player.offset.value]).toEqual([true, 20])
  player.tap()
  expect([player.isFinished.value, player.offset.value, player.countdown.value]).toEqual([false, 0, 2])
})

test('a drag moves the text and isn\'t a tap; a text that fits the screen ends at once', () => {
  const player = playerOf({ countdown: 0 }, 100)
  player.touch.touchstart(finger(50))
  player.touch.touchmove(finger(20))
  player.touch.touchend()
  // Browsers may send a click after a drag; this one must not start the text.
  player.tap()
  expect([player.offset.value, player.isPlaying.value]).toEqual([30, false])
  const short = playerOf({}, 0)
  short.tap()
  expect([short.isFinished.value, short.isPlaying.value]).toEqual([true, false])
})
