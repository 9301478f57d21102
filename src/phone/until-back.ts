import { onBackground, onForeground } from './lifecycle'

/** How long another app may take to open; in ms. */
const OPENING = 3000
/** How long to wait for another app's answer after the user is back, in ms. */
const MOMENT = 1500

/** Another app's answer; undefined when the user comes back without one. */
export async function untilBack<T>(answer: Promise<T>): Promise<T | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let giveUp = () => {}
  const unanswered = new Promise<undefined>(resolve => giveUp = () => resolve(undefined))
  const stopWatching = [
    onForeground(() => {
      clearTimeout(timer)
      timer = setTimeout(giveUp, MOMENT)
    }),
    onBackground(() => clearTimeout(timer)),
  ]
  try {
    return await Promise.race([answer, unanswered])
  }
  finally {
    clearTimeout(timer)
    stopWatching.forEach(stop => stop())
  }
}

/** Resolves when the other app has opened; rejects when it can't. */
export async function untilGone(answer: Promise<unknown>): Promise<void> {
  let stopWatching = () => {}
  const gone = new Promise<void>((resolve) => {
    stopWatching = onBackground(resolve)
    setTimeout(resolve, OPENING)
  })
  await Promise.race([answer, gone]).finally(stopWatching)
}
