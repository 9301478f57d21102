/** Asks once for each key; after a failure again. */
export function once<T>(ask: (key: string) => Promise<T>): (key: string) => Promise<T> {
  const asked = new Map<string, Promise<T>>()
  return (key) => {
    const known = asked.get(key)
    if (known)
      return known
    const answer = ask(key)
    asked.set(key, answer)
    answer.catch(() => asked.delete(key))
    return answer
  }
}
