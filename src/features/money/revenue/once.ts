interface Once<T> {
  (key: string): Promise<T>
  /** Forgets all answers, so that every key is requested again. */
  forget: () => void
}

/** Requests each key only once, and again after a failure. */
export function once<T>(ask: (key: string) => Promise<T>): Once<T> {
  const asked = new Map<string, Promise<T>>()
  function answerOf(key: string) {
    const known = asked.get(key)
    if (known)
      return known
    const answer = ask(key)
    asked.set(key, answer)
    answer.catch(() => asked.get(key) === answer && asked.delete(key))
    return answer
  }
  return Object.assign(answerOf, { forget: () => asked.clear() })
}
