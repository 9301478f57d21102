import { isNative, isNativeIos } from './native'
import { endAtSilence } from './silence'

interface Pick {
  /** Like the `accept` of a file input, e.g. "image/*". */
  accept?: string
  multiple?: boolean
}

/**
 * Web views that support `linear()` also fire "cancel" when the picker closes without a file. In older ones, the next
 * touch of the page counts as a cancel. Not in newer ones, as iPhones take seconds to deliver a long video.
 */
const tellsOfTurningBack = () => CSS.supports('transition-timing-function', 'linear(0, 1)')
/** Touches within this time after the picker has closed are ignored, in ms: the file may still arrive. */
const ARRIVAL = 1000

/** Resolves with the chosen files, or an empty list when the user cancels. */
export function pickFiles({ accept = '', multiple = false }: Pick = {}): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
  document.body.append(input) // Safari drops an input that isn't in the page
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
  /** From 0 to 1; only called when the server sends the size. */
  onProgress?: (fraction: number) => void
  signal?: AbortSignal
}

/** Some services send an error text with a success status, and public networks their login page. */
const isErrorText = ({ headers }: Response) => /^(?:application\/json|text\/)/.test(headers.get('content-type') ?? '')

/** For files other than texts. Sends none of the app's own headers. Rejects when no more data arrives. */
export async function download({ url, onProgress = () => {}, signal }: Download): Promise<Blob> {
  const connection = endAtSilence(signal)
  try {
    // iPhones deliver an answer only when it is complete, and stop a dead connection by themselves.
    const answer = await fetch(url, { signal: isNativeIos ? signal : connection.signal })
    if (!answer.ok || isErrorText(answer))
      throw new Error(`download answered ${answer.status} ${answer.headers.get('content-type')}`)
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
      // A compressed answer is longer than its content length.
      if (total)
        onProgress(Math.min(received / total, 1))
    }
    return new Blob(chunks, { type: answer.headers.get('content-type') ?? '' })
  }
  finally {
    connection.close()
  }
}

/** Larger files cross the phone's bridge in pieces. A multiple of 3, so that the pieces' base64 texts can be joined. */
const PIECE = 3 * 1024 * 1024

export const base64Of = (part: Blob) => new Promise<string>((resolve, reject) => {
  const reader = new FileReader()
  reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '')
  reader.onerror = () => reject(reader.error ?? new Error('unreadable file'))
  reader.readAsDataURL(part)
})

/**
 * Stores a file where native plugins and later runs can read it; the phone may delete it when it needs space. Resolves
 * with its URI. In a browser, nothing is stored.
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

/** Downloads the file. */
export function saveInBrowser(file: Blob, name: string): void {
  const href = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href, download: name }).click()
  // Some browsers read the address only a moment later.
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}

/** Removes a folder with its content; it may be missing. */
export async function removeFolder(name: string): Promise<void> {
  if (!isNative)
    return
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  await Filesystem.rmdir({ path: name, directory: Directory.Cache, recursive: true }).catch(() => {})
}
