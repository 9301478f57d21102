/** A connection without data for this long, in ms, is dead. */
const SILENCE = 60_000

/** The signal for a transfer that ends when it falls silent, or when its caller stops it. */
export function endAtSilence(stopped?: AbortSignal) {
  const connection = new AbortController()
  const hangUp = () => connection.abort()
  if (stopped?.aborted)
    hangUp()
  stopped?.addEventListener('abort', hangUp)
  let silence = setTimeout(hangUp, SILENCE)
  return {
    signal: connection.signal,
    /** Something has come. */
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
