/**
 * Large files, fetched piece by piece. What has arrived stays on the phone until `forgetDownload`, so that a stop, a
 * lost network or a restart of the app costs no more than the last piece.
 */

interface Piece {
  bytes: ArrayBuffer
  /** Of the whole file; 0: the server doesn't tell. */
  total: number
}

/** Held in memory before it is written away. */
const PIECE = 2 * 1024 * 1024
/** A connection that brings nothing for so long, in ms, is dead. */
const SILENCE = 30_000
/** In a row, without a byte in between. */
const TRIES = 3

// --- What is kept -----------------------------------------------------------------------------

const settled = <T>(request: IDBRequest<T>) => new Promise<T>((resolve, reject) => {
  request.onsuccess = () => resolve(request.result)
  request.onerror = () => reject(request.error ?? new Error('the phone\'s storage failed'))
})

let opening: Promise<IDBDatabase> | undefined
function database(): Promise<IDBDatabase> {
  if (!opening) {
    const request = indexedDB.open('downloads', 1)
    request.onupgradeneeded = () => request.result.createObjectStore('pieces')
    opening = settled(request)
    opening.catch(() => opening = undefined)
  }
  return opening
}

const pieces = async (mode: IDBTransactionMode = 'readonly') => (await database()).transaction('pieces', mode).objectStore('pieces')
/** Pieces lie under [id, place]; a list sorts behind every number. */
const allOf = (id: string) => IDBKeyRange.bound([id], [id, []])

async function readPieces(id: string, see: (piece: Piece) => void): Promise<void> {
  const request = (await pieces()).openCursor(allOf(id))
  await new Promise<void>((resolve, reject) => {
    request.onerror = () => reject(request.error ?? new Error('the phone\'s storage failed'))
    request.onsuccess = () => {
      const cursor = request.result
      if (!cursor)
        return resolve()
      see(cursor.value as Piece)
      cursor.continue()
    }
  })
}

async function kept(id: string) {
  const found = { received: 0, total: 0, count: 0 }
  await readPieces(id, ({ bytes, total }) => {
    found.received += bytes.byteLength
    found.total = total
    found.count++
  })
  return found
}

const removePieces = async (id: string) => void await settled((await pieces('readwrite')).delete(allOf(id)))

/** Downloads at work, by id: a stopped one still puts away what it holds. */
const busy = new Map<string, Promise<unknown>>()

export async function forgetDownload(id: string): Promise<void> {
  await busy.get(id)
  await removePieces(id)
}

export async function forgetAllDownloads(): Promise<void> {
  await Promise.all(busy.values())
  await settled((await pieces('readwrite')).clear())
}

// --- Fetching ---------------------------------------------------------------------------------

interface Download {
  /** Under which its pieces are kept. */
  id: string
  url: string
  signal: AbortSignal
  /** Both in bytes; a `total` of 0 is unknown. */
  onProgress: (received: number, total: number) => void
}

/** The server's answer is no such file; asking again is of no use. */
class Refused extends Error {}

/** Whether the answer goes on where the kept pieces end, and how long the whole file is. */
function placeOf(answer: Response, received: number) {
  const [, start, whole] = /^bytes (\d+)-\d+\/(\d+)/.exec(answer.headers.get('content-range') ?? '') ?? []
  return answer.status === 206
    ? { continues: Number(start) === received, total: Number(whole ?? 0) }
    : { continues: received === 0, total: Number(answer.headers.get('content-length') ?? 0) }
}

/** Fetches what is missing, until the file is whole or the connection breaks. */
async function fetchRest({ id, url, signal, onProgress }: Download): Promise<void> {
  let { received, total, count } = await kept(id)
  if (received && received === total)
    return onProgress(received, total)

  const connection = new AbortController()
  const hangUp = () => connection.abort()
  signal.addEventListener('abort', hangUp)
  let silence = setTimeout(hangUp, SILENCE)
  let waiting: Uint8Array[] = []
  let size = 0

  async function keep() {
    if (!size)
      return
    const bytes = await new Blob(waiting as BlobPart[]).arrayBuffer()
    waiting = []
    size = 0
    await settled((await pieces('readwrite')).put({ bytes, total } satisfies Piece, [id, count++]))
  }

  try {
    const answer = await fetch(url, { signal: connection.signal, headers: received ? { range: `bytes=${received}-` } : {} })
    if (answer.status === 416) {
      // Nothing follows: it was whole already, or it is another file by now.
      if (Number(/\/(\d+)$/.exec(answer.headers.get('content-range') ?? '')?.[1]) === received)
        return
      await removePieces(id)
      throw new Error('the file has changed')
    }
    // Networks that want a log-in answer everything with a page of theirs.
    if (!answer.ok || !answer.body || /^(?:text|image)\/|json|xml/.test(answer.headers.get('content-type') ?? ''))
      throw new Refused(`download answered ${answer.status}`)
    const place = placeOf(answer, received)
    if (!place.continues || (received && place.total !== total)) {
      await removePieces(id)
      received = 0
      count = 0
      // Without the whole file from its start there is nothing to go on with.
      if (answer.status === 206)
        throw new Error('the file has changed')
    }
    total = place.total
    const reader = answer.body.getReader()
    for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
      clearTimeout(silence)
      silence = setTimeout(hangUp, SILENCE)
      waiting.push(chunk.value)
      size += chunk.value.length
      received += chunk.value.length
      onProgress(received, total)
      if (size >= PIECE)
        await keep()
    }
    if (!received || received < total)
      throw new Error('the connection ended early')
  }
  finally {
    clearTimeout(silence)
    signal.removeEventListener('abort', hangUp)
    await keep()
  }
}

/** Tries again where the connection broke, as long as each try brings something. */
async function fetchAll({ onProgress, ...download }: Download): Promise<void> {
  let most = 0
  for (let tries = 1; tries <= TRIES; tries++) {
    try {
      return await fetchRest({
        ...download,
        onProgress(received, total) {
          if (received > most)
            tries = 1
          most = Math.max(most, received)
          onProgress(received, total)
        },
      })
    }
    catch (reason) {
      if (download.signal.aborted || reason instanceof Refused || tries === TRIES)
        throw reason
      await new Promise(resolve => setTimeout(resolve, 1000 * tries))
      if (download.signal.aborted)
        throw reason
    }
  }
}

async function fetchWhole(download: Download): Promise<Blob> {
  await fetchAll(download)
  // Each piece leaves the app's memory before the next is read.
  const parts: Blob[] = []
  let whole = 0
  await readPieces(download.id, ({ bytes, total }) => {
    parts.push(new Blob([bytes]))
    whole = total
  })
  const file = new Blob(parts, { type: 'video/mp4' })
  if (!file.size || file.size < whole)
    throw new Error('a part of the file is missing')
  return file
}

/** The whole file, or a rejection: never a part of it. A stopped one goes on where it was when it is asked for again. */
export function downloadFile(download: Download): Promise<Blob> {
  const { id } = download
  const file = Promise.resolve(busy.get(id)).then(() => fetchWhole(download))
  const end = file.then(() => {}, () => {})
  busy.set(id, end)
  void end.then(() => busy.get(id) === end && busy.delete(id))
  return file
}
