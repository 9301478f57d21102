/** What a page can do without holds it up no longer, in ms. */
const SIDE_PATIENCE = 2000

/** The answer to a question beside the matter: nothing when it fails, or isn't there in time. */
export const inTime = <T>(answer: Promise<T>): Promise<T | undefined> => Promise.race([
  answer.catch(() => undefined),
  new Promise<undefined>(resolve => setTimeout(resolve, SIDE_PATIENCE)),
])

/** Where nobody looks at the app, nothing is drawn; in ms. */
const LONGEST_FRAME = 300

/** What was changed until now can be seen: what nobody waits for begins after it. */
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

/** How long an immediate run holds off the next one, by the runs so far in the same second. */
const gapAfter = (runs: number) => runs > 15 ? 300 : runs > 10 ? 100 : runs > 5 ? 50 : 10

let locked = false
let trailing: ReturnType<typeof setTimeout> | undefined
let runs = 0
let windowStart = Date.now()
let gap = 0

/** Thins out what a page does while it scrolls: at once, ever more rarely, and once more when the scrolling has stopped. */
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
