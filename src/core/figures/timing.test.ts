/*
 * Replays bursts of calls on a fake clock, so that each delay can be checked to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { debounce, throttleScroll } from './timing'

beforeEach(() => { vi.useFakeTimers() })
afterEach(() => { vi.useRealTimers() })

test('only the last of many quick calls runs; "immediate" concerns only the very first call', () => {
  const calls: string[] = []
  // The wait becomes 200: the sign and the fraction are dropped.
  const run = debounce((name: string) => calls.push(name), -200.7, true)
  run('first')
  expect(calls).toEqual(['first'])
  run('second')
  vi.advanceTimersByTime(50)
  run('third')
  vi.advanceTimersByTime(199)
  expect(calls).toEqual(['first'])
  vi.advanceTimersByTime(1)
  expect(calls).toEqual(['first', 'third'])
})

test('a scroll handler runs at once, then less and less often, and once more at the end', () => {
  // The throttle's state belongs to the module. Going past its one-second window makes the first
  // call reset the counters, and the 900 ms loop then stays within one window.
  vi.advanceTimersByTime(2000)
  const runs: number[] = []
  const start = Date.now()
  for (let time = 0; time < 900; time += 5) {
    throttleScroll(() => runs.push(Date.now() - start))
    vi.advanceTimersByTime(5)
  }
  const gaps = runs.slice(1).map((time, index) => time - runs[index]!)
  expect([...new Set(gaps)]).toEqual([5, 10, 50, 100])
  const before = runs.length
  // Calls 5 ms apart kept cancelling the 10 ms trailing timer; now it can fire.
  vi.advanceTimersByTime(10)
  expect(runs.length).toBe(before + 1)
})
