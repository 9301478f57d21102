// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { uploadChunkedFile } from './chunked-upload'

// Large bodies are sent by a request that reports its progress.
vi.mock('@/phone/upload', () => ({
  // Passes the request on to fetch, so that the stub below sees the chunks along with all other
  // requests.
  async upload(address: string, sent: RequestInit) {
    const answer = await fetch(address, sent)
    return { statusCode: answer.status, data: await answer.text(), headers: {} }
  },
}))

const MIB = 1024 * 1024
/**
 * 9 MiB make three chunks of 4, 4 and 1 MiB at the default size, and five at half of it.
 */
const upload = { file: new Blob([new Uint8Array(9 * MIB)]), fileName: 'samples/walk.MOV', bucketType: 2, materialType: 0 }

// jsdom's blobs lack this method.
Blob.prototype.arrayBuffer ??= function (this: Blob) {
  return new Promise((resolve) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as ArrayBuffer)
    reader.readAsArrayBuffer(this)
  })
}

interface Sent { path: string, given: Record<string, unknown> }
let sent: Sent[] = []
/**
 * Keyed by the last part of the request's path; an object becomes the data of a successful answer,
 * a number a bare HTTP status.
 */
let answers: Record<string, (given: Record<string, unknown>) => object | number> = {}

beforeEach(() => {
  sent = []
  answers = {
    check_file: () => ({ upload_id: 'session' }),
    upload_chunk_base64: () => ({}),
    merge_chunks: () => ({ final_path: 'https://files.example/walk.mov' }),
  }
  // The faked clock moves on by itself, so the waits of 600 and 1200 ms between attempts end
  // without any test advancing it.
  vi.useFakeTimers({ toFake: ['setTimeout'], shouldAdvanceTime: true, advanceTimeDelta: 500 })
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    const { pathname, searchParams } = new URL(address)
    const path = pathname.split('/').pop()!
    // Requests without a body carry their payload in the query, where every value is a string.
    const given = body ? JSON.parse(String(body)) as Record<string, unknown> : Object.fromEntries(searchParams)
    sent.push({ path, given })
    const answer = answers[path]!(given)
    return typeof answer === 'number' ? new Response('{}', { status: answer }) : Response.json({ code: 0, http: 200, data: answer })
  })
  // Vitest runs a function returned from beforeEach as the cleanup after each test.
  return () => vi.useRealTimers()
})

const chunks = () => sent.filter(({ path }) => path === 'upload_chunk_base64').map(({ given }) => given)

test('chunks that the back end already has aren\'t sent again', async () => {
  answers.check_file = () => ({ upload_id: 'session', uploaded_chunks: [1] })
  const steps: [number, number][] = []
  const address = await uploadChunkedFile({ ...upload, onProgress: (...step) => steps.push(step) })
  expect(address).toBe('https://files.example/walk.mov')
  // Chunk 1 is counted before anything is sent, so the first report is already 1 of 3.
  expect(steps).toEqual([[1, 3], [2, 3], [3, 3]])
  expect(chunks().map(({ chunk_index, chunk_size, total_chunks }) => [chunk_index, chunk_size, total_chunks])).toEqual([[2, 4 * MIB, 3], [3, 4 * MIB, 3]])
  // The last chunk holds only the remaining 9 - 2 * 4 = 1 MiB, though its chunk_size still says 4
  // MiB.
  expect(atob(String(chunks()[1]!.chunk_base64))).toHaveLength(MIB)
  expect(sent.at(-1)!.given.file_name).toMatch(/^samples\/[0-9a-f]{32}\.MOV$/)
})

test('a complete file is neither read nor sent', async () => {
  answers.check_file = () => ({ status: 3, final_path: 'https://files.example/known.mov' })
  expect(await uploadChunkedFile(upload)).toBe('https://files.example/known.mov')
  // The one request is check_file: status 3 together with a final_path ends the upload there.
  expect(sent).toHaveLength(1)
})

test('chunks that are too large are halved once', async () => {
  answers.upload_chunk_base64 = ({ chunk_size }) => chunk_size === 4 * MIB ? 413 : {}
  await uploadChunkedFile(upload)
  // 413 is never retried, so a single chunk of 4 MiB goes out before the five smaller ones.
  expect(chunks().map(({ chunk_size }) => chunk_size)).toEqual([4 * MIB, ...Array.from({ length: 5 }).fill(2 * MIB)])
  // The chunk size is part of the key, so the smaller chunks belong to a new session and can't mix
  // with the old ones.
  const sessions = sent.filter(({ path }) => path === 'check_file').map(({ given }) => given.file_md5)
  expect(new Set(sessions).size).toBe(2)
})

test('a chunk is tried three times, then the failure names it', async () => {
  answers.upload_chunk_base64 = () => 502
  await expect(uploadChunkedFile(upload)).rejects.toThrow('上传第 1/3 片失败：HTTP 502')
  expect(chunks()).toHaveLength(3)
})

test('an ended login ends the upload: nothing is sent again as another user', async () => {
  answers.upload_chunk_base64 = () => 401
  // The failure has to arrive unwrapped: an error with the step's name before it would have lost
  // the statusCode.
  await expect(uploadChunkedFile(upload)).rejects.toMatchObject({ statusCode: 401 })
  expect(chunks()).toHaveLength(1)
})
