import { fetchRange } from './fetch-range'
import { NoRoom } from './no-room'
import { endAtSilence } from './silence'

/**
 * Downloads large files in pieces. The pieces stay on the phone until `forgetDownload`, so that after a stop, a lost
 * network or a restart only the last piece is loaded again.
 */

interface Piece {
  bytes: ArrayBuffer
  /** The size of the whole file; 0 when unknown. */
  total: number
}

/** Small, because on phones an answer arrives as a whole or not at all. */
const PIECE = 1024 * 1024
/** The number of tries in a row that bring no data. */
const TRIES = 3

// --- Storage ----------------------------------------------------------------------------------

const settled = <T>(request: IDBRequest<T>) => new Promise<T>((resolve, reject) => {
  request.onsuccess = () => resolve(request.result)
  request.onerror = () => reject(request.error ?? new Error('the phone\'s storage failed'))
})

let opening: Promise<IDBDatabase> | undefined
function database(): Promise<IDBDatabase> {
  if (!opening) {
    const request = indexedDB.open('downloads', 1)
    request.onupgradeneeded = () => request.result.createObjectStore('pieces')
    opening = settled(request).catch(() => {
      // On a full phone, web views fail to open it without giving this reason.
      throw new NoRoom()
    })
    const openAnew = () => { opening = undefined }
    // Web views also close the database after a failed write.
    opening.then(opened => opened.onclose = openAnew, openAnew)
  }
  return opening
}

const pieces = async (mode: IDBTransactionMode = 'readonly') => (await database()).transaction('pieces', mode).objectStore('pieces')
/** The key of a piece is [id, start]. In IndexedDB, a list sorts after every number, so this range covers all pieces. */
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
  const found = { received: 0, total: 0 }
  await readPieces(id, ({ bytes, total }) => {
    found.received += bytes.byteLength
    found.total = total
  })
  return found
}

/** A full phone may accept the piece at first, and refuse it only when the transaction ends. */
async function keepPiece(id: string, { start, ...piece }: Piece & { start: number }): Promise<void> {
  const store = await pieces('readwrite')
  store.put(piece, [id, start])
  await new Promise<void>((resolve, reject) => {
    store.transaction.oncomplete = () => resolve()
    store.transaction.onabort = () => reject(new NoRoom())
  })
}

const removePieces = async (id: string) => void await settled((await pieces('readwrite')).delete(allOf(id)))

/** Running downloads, by id. A stopped one still stores its last piece. */
const busy = new Map<string, Promise<unknown>>()

export async function forgetDownload(id: string): Promise<void> {
  await busy.get(id)
  await removePieces(id)
}

export async function forgetAllDownloads(): Promise<void> {
  await Promise.all(busy.values())
  await settled((await pieces('readwrite')).clear())
}

// --- Download ---------------------------------------------------------------------------------

interface Download {
  /** The key under which the pieces are stored. */
  id: string
  url: string
  signal: AbortSignal
  /** Both in bytes; a `total` of 0 means unknown. The first call reports what was stored before. */
  onProgress: (received: number, total: number) => void
}

/** The answer isn't the file, so trying again is useless. */
class Refused extends Error {}

/** Reads until the answer ends or the connection breaks; rejects when nothing has arrived. */
async function readPart(answer: Response, onBytes: (size: number) => void): Promise<{ bytes: ArrayBuffer, isCut: boolean }> {
  const reader = answer.body!.getReader()
  const chunks: BlobPart[] = []
  let size = 0
  let isCut = false
  try {
    for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
      chunks.push(chunk.value)
      size += chunk.value.length
      onBytes(size)
    }
  }
  catch {
    isCut = true
  }
  if (!size)
    throw new Error('the connection brought nothing')
  return { bytes: await new Blob(chunks).arrayBuffer(), isCut }
}

/**
 * Returns the piece that starts at `wanted`, or the whole file if the server doesn't support ranges. Undefined at the
 * end of the file.
 */
async function fetchPiece(wanted: number, { url, signal, onProgress }: Download): Promise<Piece & { start: number } | undefined> {
  const connection = endAtSilence(signal)
  try {
    const answer = await fetchRange(url, `bytes=${wanted}-${wanted + PIECE - 1}`, connection.signal)
    if (answer.status === 416 && wanted)
      return
    // The server is busy, so the usual tries follow.
    if (answer.status >= 500)
      throw new Error(`download answered ${answer.status}`)
    // Networks with a login page answer every request with that page.
    if (!answer.ok || !answer.body || /^(?:text|image)\/|json|xml/.test(answer.headers.get('content-type') ?? ''))
      throw new Refused(`download answered ${answer.status}`)

    const isPiece = answer.status === 206
    const [, from, whole] = /^bytes (\d+)-\d+\/(\d+)/.exec(answer.headers.get('content-range') ?? '') ?? []
    const start = isPiece ? Number(from ?? wanted) : 0
    const total = Number((isPiece ? whole : answer.headers.get('content-length')) ?? 0)
    const { bytes, isCut } = await readPart(answer, (size) => {
      connection.heard()
      onProgress(start + size, total)
    })
    return { start, bytes, total: isPiece || isCut ? total : bytes.byteLength }
  }
  finally {
    connection.close()
  }
}

/** Downloads the missing pieces. */
async function fetchRest(download: Download): Promise<void> {
  const { id, signal, onProgress } = download
  let { received, total } = await kept(id)
  onProgress(received, total)
  while (!received || received !== total) {
    if (signal.aborted)
      throw new Error('stopped')
    const piece = await fetchPiece(received, download)
    if (!piece && !total)
      return
    if (!piece || (received && (piece.start !== received || piece.total !== total))) {
      await removePieces(id)
      throw new Error('the file has changed')
    }
    total = piece.total
    received += piece.bytes.byteLength
    await keepPiece(id, piece)
  }
}

/** Tries again after a broken connection, as long as new data arrives. */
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
      if (download.signal.aborted || reason instanceof Refused || reason instanceof NoRoom || tries === TRIES)
        throw reason
      await new Promise(resolve => setTimeout(resolve, 1000 * tries))
      if (download.signal.aborted)
        throw reason
    }
  }
}

async function fetchWhole(download: Download): Promise<Blob> {
  await fetchAll(download)
  // Each piece goes into a blob, so that only one at a time is in the app's memory.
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

/** Resolves only with the whole file. A stopped download continues where it stopped when it is requested again. */
export function downloadFile(download: Download): Promise<Blob> {
  const { id } = download
  const file = Promise.resolve(busy.get(id)).then(() => fetchWhole(download))
  const end = file.then(() => {}, () => {})
  busy.set(id, end)
  void end.then(() => busy.get(id) === end && busy.delete(id))
  return file
}
