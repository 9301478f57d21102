import { isNative, isNativeIos } from './native'
import { endAtSilence } from './silence'

interface Pick {
  /** As an input's `accept`, e.g. "image/*". */
  accept?: string
  multiple?: boolean
  /** Opens the camera at once. */
  capture?: boolean
}

/**
 * Web views that know `linear()` fire "cancel" when the picker closes without a file. Only in older ones does a touch
 * of the page end the wait: iPhones take seconds to hand over a long video.
 */
const tellsOfTurningBack = () => CSS.supports('transition-timing-function', 'linear(0, 1)')
/** Touches this soon after the picker has closed don't count, in ms: the file may still come. */
const ARRIVAL = 1000

/** The files that the person picks, none when they turn back. */
export function pickFiles({ accept = '', multiple = false, capture = false }: Pick = {}): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
  if (capture)
    input.capture = 'environment'
  document.body.append(input) // Safari forgets a detached one
  return new Promise<File[]>((resolve) => {
    let closed = performance.now()
    const close = () => { closed = performance.now() }
    const touch = () => performance.now() - closed >= ARRIVAL && end()
    function end() {
      removeEventListener('focus', close)
      removeEventListener('pointerdown', touch, true)
      input.remove()
      resolve([...input.files ?? []])
    }
    input.onchange = input.oncancel = end
    if (!tellsOfTurningBack()) {
      addEventListener('focus', close)
      addEventListener('pointerdown', touch, true)
    }
    input.click()
  })
}

interface Download {
  url: string
  /** From 0 to 1, where the server tells the size. */
  onProgress?: (fraction: number) => void
  signal?: AbortSignal
}

/** Sends none of the app's own headers. Rejects when the connection falls silent. */
export async function download({ url, onProgress = () => {}, signal }: Download): Promise<Blob> {
  const connection = endAtSilence(signal)
  try {
    // iPhones hand an answer over once it is whole, and give up a silent connection by themselves.
    const answer = await fetch(url, { signal: isNativeIos ? signal : connection.signal })
    if (!answer.ok)
      throw new Error(`download answered ${answer.status}`)
    if (!answer.body)
      return await answer.blob()
    const total = Number(answer.headers.get('content-length'))
    const reader = answer.body.getReader()
    const chunks: BlobPart[] = []
    let received = 0
    for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
      connection.heard()
      chunks.push(chunk.value)
      received += chunk.value.length
      // A compressed answer is longer than it said.
      if (total)
        onProgress(Math.min(received / total, 1))
    }
    return new Blob(chunks, { type: answer.headers.get('content-type') ?? '' })
  }
  finally {
    connection.close()
  }
}

/** Above this, the phone's bridge gets a file in pieces. A multiple of 3, so that their base64 texts join. */
const PIECE = 3 * 1024 * 1024

export const base64Of = (part: Blob) => new Promise<string>((resolve, reject) => {
  const reader = new FileReader()
  reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '')
  reader.onerror = () => reject(reader.error ?? new Error('unreadable file'))
  reader.readAsDataURL(part)
})

/**
 * Keeps a file where native plugins and later runs find it, until the phone runs out of room; resolves with its URI.
 * A browser keeps nothing.
 */
export async function saveFile(file: Blob, path: string): Promise<string> {
  if (!isNative)
    return path
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const directory = Directory.Cache
  const { uri } = await Filesystem.writeFile({ path, directory, data: await base64Of(file.slice(0, PIECE)), recursive: true })
  for (let start = PIECE; start < file.size; start += PIECE)
    await Filesystem.appendFile({ path, directory, data: await base64Of(file.slice(start, start + PIECE)) })
  return uri
}

/** As a download of the browser. */
export function saveInBrowser(file: Blob, name: string): void {
  const href = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href, download: name }).click()
  // Some browsers read it a moment later.
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}

/** With all that lies in it; a missing one is no failure. */
export async function removeFolder(name: string): Promise<void> {
  if (!isNative)
    return
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  await Filesystem.rmdir({ path: name, directory: Directory.Cache, recursive: true }).catch(() => {})
}
