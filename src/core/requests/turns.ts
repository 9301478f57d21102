/** Runs at most this many pieces of work at the same time; the others wait for their turn. */
export function createTurns(most: number) {
  let running = 0
  const waiting: (() => void)[] = []

  return async function inTurn<T>(work: () => T | Promise<T>): Promise<T> {
    if (running < most)
      running++
    else
      await new Promise<void>(resolve => waiting.push(resolve))
    try {
      return await work()
    }
    finally {
      const next = waiting.shift()
      if (next)
        next()
      else
        running--
    }
  }
}
