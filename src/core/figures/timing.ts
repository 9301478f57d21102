/** The longest time, in ms, that a page waits for optional data. */
const SIDE_PATIENCE = 2000

/** For optional data: undefined when the request fails or takes too long. */
export const inTime = <T>(answer: Promise<T>): Promise<T | undefined> => Promise.race([
  answer.catch(() => undefined),
  new Promise<undefined>(resolve => setTimeout(resolve, SIDE_PATIENCE)),
])

/** In the background no frame is drawn, so continue after this time, in ms. */
const LONGEST_FRAME = 300

/** Resolves when all changes so far are visible. */
export const drawn = (): Promise<void> => new Promise((resolve) => {
  requestAnimationFrame(() => setTimeout(resolve))
  setTimeout(resolve, LONGEST_FRAME)
})

/** Runs the last of a burst of calls, `wait` ms after it. With `immediate` the very first call runs at once. */
export function debounce<This, Args extends unknown[]>(fn: (this: This, ...args: Args) => void, wait = 200, immediate = false) {
  const delay = Math.trunc(Math.abs(wait))
  let timer: ReturnType<typeof setTimeout> | undefined
  let isFirst = true
  return function (this: This, ...args: Args): void {
    clearTimeout(timer)
    if (immediate && isFirst)
      fn.apply(this, args)
    else
      timer = setTimeout(() => fn.apply(this, args), delay)
    isFirst = false
  }
}

/** The pause after a run, in ms: longer after many runs in the same second. */
const gapAfter = (runs: number) => runs > 15 ? 300 : runs > 10 ? 100 : runs > 5 ? 50 : 10

let locked = false
let trailing: ReturnType<typeof setTimeout> | undefined
let runs = 0
let windowStart = Date.now()
let gap = 0

/**
 * Runs `callback` at once unless it ran just before, and again 10 ms after the last call. At 60 Hz, scroll events are
 * further apart than that, so each one runs it.
 */
export function throttleScroll(callback: () => void): void {
  clearTimeout(trailing)
  if (Date.now() - windowStart > 1000) {
    runs = 0
    gap = 0
    windowStart = Date.now()
  }
  if (!locked) {
    locked = true
    callback()
    setTimeout(() => {
      locked = false
      gap = gapAfter(++runs)
    }, gap)
  }
  trailing = setTimeout(callback, 10)
}
