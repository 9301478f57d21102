import { isNative, isNativeIos } from './native'

/** On the phone's own client, which answers as a whole; in ms. */
const SILENCE = 60_000

function bytesOf(base64: string): Uint8Array<ArrayBuffer> {
  const letters = atob(base64)
  const bytes = new Uint8Array(letters.length)
  for (let at = 0; at < letters.length; at++)
    bytes[at] = letters.charCodeAt(at)
  return bytes
}

/**
 * A part of a file, as `fetch` gives it. Android's web view takes the answers of the app's own server for whole files and
 * skips to where the part begins; but that server passes on what came from outside, where the part is all there is. So
 * parts have to come over the bridge.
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
  // Only a success comes as base64.
  const isFile = status >= 200 && status < 300 && typeof data === 'string'
  return new Response(isFile ? bytesOf(data) : '', { status, headers })
}
