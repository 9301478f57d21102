/** A connection counts as dead after this time without data, in ms. */
const SILENCE = 60_000

/** The signal aborts when no more data arrives, or when the caller stops the transfer. */
export function endAtSilence(stopped?: AbortSignal) {
  const connection = new AbortController()
  const hangUp = () => connection.abort()
  if (stopped?.aborted)
    hangUp()
  stopped?.addEventListener('abort', hangUp)
  let silence = setTimeout(hangUp, SILENCE)
  return {
    signal: connection.signal,
    /** Call it whenever data arrives. */
    heard() {
      clearTimeout(silence)
      silence = setTimeout(hangUp, SILENCE)
    },
    close() {
      clearTimeout(silence)
      stopped?.removeEventListener('abort', hangUp)
    },
  }
}
