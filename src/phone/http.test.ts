/*
 * Sends requests through `send` and compares what comes back. Most go to a local server that
 * echoes path, headers and body as JSON, so that a test sees what really went out; a few paths
 * answer with a fixed text, an error status or nothing at all. The last tests replace `upload` and
 * the clock instead, to play minutes of slow sending without a network.
 */
import type { AddressInfo } from 'node:net'
import { createServer } from 'node:http'
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { HttpFailure, integer, send } from './http'
import { upload } from './upload'

// Until a test gives it an implementation, the mock returns undefined. Small bodies without
// `onProgress` go through `fetch` and don't reach it.
vi.mock('./upload')
afterEach(() => void vi.useRealTimers())

/**
 * In "/ids", `id` is beyond 2^53 and must become a text, while `old` also has 16 digits but fits
 * into a number and stays one. The digits in `note` follow an escaped quote, so they are still
 * inside a string and must not get quotes of their own.
 */
const bodies: Record<string, string> = { '/text': 'plain words', '/number': '7', '/empty': '', '/ids': '{"id":7390000000000000001,"old":3637376358334020,"note":"a \\" :7390000000000000001,","rate":0.1234567890123456}' }

/** Returns the request, except for a few paths; "/silence" never answers, "/half" never ends. */
const server = createServer(async (request, response) => {
  const path = request.url ?? ''
  let received = ''
  for await (const chunk of request)
    received += chunk
  if (path === '/half')
    response.write('{"a"')
  else if (path !== '/silence')
    response.writeHead(path === '/broken' ? 500 : 200, { 'X-Trace': 't1' }).end(bodies[path] ?? JSON.stringify({ path, headers: request.headers, received }))
})
let host = ''
beforeAll(async () => {
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  host = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => {
  server.closeAllConnections()
  server.close()
})

const get = (path: string, more = {}) => send({ url: host + path, ...more })

test.each([
  ['/a', { word: '中 &=', page: 1, none: undefined }, '/a?word=%E4%B8%AD%20%26%3D&page=1'],
  ['/a?b=1', { list: [1, 'x'], sort: { by: 'time' } }, '/a?b=1&list=%5B1%2C%22x%22%5D&sort=%7B%22by%22%3A%22time%22%7D'],
  ['/a', { none: undefined }, '/a'],
  ['/a', { no: false, zero: 0, empty: '' }, '/a?no=false&zero=0&empty='],
])('%s with the query %o', async (path, query, asked) => {
  expect((await get(path, { query }).response).data).toMatchObject({ path: asked })
})

test('a body is sent as JSON, without a cookie header', async () => {
  const { data } = await get('/a', { method: 'POST', body: { name: '名', id: integer('7390000000000000001'), none: integer('') }, headers: { cookie: 'a=b', 'D-Client-Key': 'k' } }).response
  expect(data).toMatchObject({ received: '{"name":"名","id":7390000000000000001,"none":0}', headers: { 'content-type': 'application/json', 'd-client-key': 'k' } })
  expect(data).not.toHaveProperty('headers.cookie')
})

test('a form always sets its own content type', async () => {
  const form = new FormData()
  form.set('phone', '13800000000')
  const { data } = await get('/a', { method: 'POST', form, headers: { 'Content-Type': 'multipart/form-data' } }).response
  const { headers, received } = data as { headers: Record<string, string>, received: string }
  // The type given above has no boundary. The one in the received header must be the one that
  // separates the parts of the body.
  expect(received).toContain(headers['content-type']?.split('boundary=')[1])
  expect(received).toContain('13800000000')
})

test.each([
  ['/text', 200, 'plain words'],
  ['/number', 200, 7],
  ['/empty', 200, ''],
  ['/ids', 200, { id: '7390000000000000001', old: 3637376358334020, note: 'a " :7390000000000000001,', rate: 0.1234567890123456 }],
  ['/broken', 500, { path: '/broken' }],
])('%s resolves with its status and data', async (path, statusCode, data) => {
  const answer = await get(path).response
  expect(answer).toMatchObject({ statusCode, headers: { 'x-trace': 't1' } })
  expect(answer.data).toEqual(typeof data === 'object' ? expect.objectContaining(data) : data)
})

// "/silence" leaves `fetch` itself pending, "/half" only the reading of the body; the timeout has
// to cover both.
test.each(['/silence', '/half'])('%s runs out of time', async (path) => {
  const failure: unknown = await get(path, { timeout: 100 }).response.catch((reason: unknown) => reason)
  expect(failure).toBeInstanceOf(HttpFailure)
  expect(failure).toHaveProperty('errMsg', 'request:fail timeout')
})

test('an aborted request says so; an abort after the answer changes nothing', async () => {
  const waiting = get('/silence')
  waiting.abort()
  await expect(waiting.response).rejects.toHaveProperty('errMsg', 'request:fail abort')

  // Once the answer has won the race in `send`, the rejection caused by a later abort has no
  // effect on `response`.
  const answered = get('/text')
  await answered.response
  answered.abort()
  expect(await answered.response).toHaveProperty('data', 'plain words')
})

test('an unreachable server gives a reason', async () => {
  await expect(send({ url: 'http://127.0.0.1:1/' }).response).rejects.toHaveProperty('errMsg', expect.stringMatching(/^request:fail \S/))
})

const MINUTE = 60_000
const form = new FormData()
// 200,000 bytes are more than `LARGE`, so `send` watches the progress and uses `upload` although
// no `onProgress` is given.
form.append('file', new File([new Uint8Array(200_000)], 'clip.mp4'))
// Six parts at 54 s each take 324 s, but every report restarts the timer of 60 s, so the answer
// arrives. At 66 s each, the timer ends before the first report.
test.each([
  ['a form that still moves after five minutes', { form }, 0.9 * MINUTE, 'stored'],
  ['a file in JSON that still moves after five minutes', { body: { file: 'A'.repeat(200_000) } }, 0.9 * MINUTE, 'stored'],
  ['a form that has stopped moving for a minute', { form }, 1.1 * MINUTE, 'request:fail timeout'],
])('%s', async (_, content, pause, end) => {
  vi.useFakeTimers()
  vi.mocked(upload).mockImplementation(async (_url, _sent, tell) => {
    for (let part = 1; part <= 6; part++) {
      await new Promise(resolve => setTimeout(resolve, pause))
      tell(part / 6)
    }
    return { statusCode: 200, data: 'stored', headers: {} }
  })
  const ended = send({ url: host, method: 'POST', ...content }).response.then(({ data }) => data, (failure: HttpFailure) => failure.errMsg)
  await vi.advanceTimersByTimeAsync(7 * MINUTE)
  expect(await ended).toBe(end)
})
