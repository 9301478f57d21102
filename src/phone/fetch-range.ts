import { isNative, isNativeIos } from './native'

/** The timeout, in ms, of the phone's own client, which delivers an answer only as a whole. */
const SILENCE = 60_000

function bytesOf(base64: string): Uint8Array<ArrayBuffer> {
  const letters = atob(base64)
  const bytes = new Uint8Array(letters.length)
  for (let at = 0; at < letters.length; at++)
    bytes[at] = letters.charCodeAt(at)
  return bytes
}

/**
 * Like `fetch` for a part of a file. On Android, requests of the web view pass through the app's own server, which
 * returns only the requested part. The web view takes this part for the whole file and skips its beginning, so the part
 * must come over the bridge.
 */
export async function fetchRange(url: string, range: string, signal: AbortSignal): Promise<Response> {
  if (!isNative || isNativeIos)
    return fetch(url, { signal, headers: { range } })
  const { CapacitorHttp } = await import('@capacitor/core')
  const stopped = new Promise<never>((_, reject) => {
    const stop = () => reject(new Error('stopped'))
    if (signal.aborted)
      stop()
    signal.addEventListener('abort', stop, { once: true })
  })
  const answer = CapacitorHttp.get({ url, headers: { range }, responseType: 'blob', connectTimeout: SILENCE, readTimeout: SILENCE })
  const { status, headers, data } = await Promise.race([stopped, answer])
  // Only a successful answer is base64.
  const isFile = status >= 200 && status < 300 && typeof data === 'string'
  return new Response(isFile ? bytesOf(data) : '', { status, headers })
}
