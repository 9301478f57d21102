import { onBackground, onForeground } from './lifecycle'

/** How long another app may take to open; in ms. */
const OPENING = 3000
/** Another app's answer arrives with the person, or shortly after them; in ms. */
const MOMENT = 1500

/** What another app answers. Some never do, the person just comes back: then the wait ends with nothing. */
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

/** Rejects when the other app doesn't open; its answer comes much later. */
export async function untilGone(answer: Promise<unknown>): Promise<void> {
  let stopWatching = () => {}
  const gone = new Promise<void>((resolve) => {
    stopWatching = onBackground(resolve)
    setTimeout(resolve, OPENING)
  })
  await Promise.race([answer, gone]).finally(stopWatching)
}
