// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'

/**
 * The fields the checks read from an uploaded event. `properties` is still JSON text here, so the
 * checks compare it as text or parse it first.
 */
interface Sent { event: string, session_id: string, page_path: string, ts_client: number, properties: string }
/**
 * A number is the HTTP status the collector answers with, and such a batch isn't counted. With
 * 'answer lost' the batch is counted, but the sender sees a failed request.
 */
type Network = 'up' | 'down' | 'answer lost' | number

/** The events that the collector has counted; it recognises a repeated batch by its id. */
const counted: Sent[] = []
/**
 * Each attempt to upload, also those that fail: the entry is made before `network` decides the
 * outcome.
 */
const uploads: { id: string, isRetry: boolean, events: Sent[], headers: Headers }[] = []
const knownBatches = new Set<string>()
let network: Network = 'up'
let config: object = {}
/** How long an upload takes, in ms. */
let delay = 0

// Plays the collector. Requests for the config get their answer at once and leave no trace in
// `uploads`, so the tests can count uploads alone.
vi.stubGlobal('fetch', async (address: string, { headers, body }: { headers: Headers, body: string }) => {
  if (address.endsWith('/sdk/config'))
    return new Response(JSON.stringify({ code: 0, http: 200, data: config }))
  const { events } = JSON.parse(body) as { events: Sent[] }
  const id = headers.get('D-Batch-Id')!
  uploads.push({ id, isRetry: headers.get('D-Batch-Retry') === '1', events, headers })
  // Read before the wait, so an upload meets the network as it was when it began, even if a test
  // changes `network` meanwhile.
  const state = network
  if (delay)
    await new Promise(resolve => setTimeout(resolve, delay))
  if (state === 'down')
    throw new TypeError('Failed to fetch')
  if (typeof state === 'number')
    return new Response('{}', { status: state })
  // A batch that got a status above never reaches this point, so its id stays unknown and a later
  // repeat still counts. After a lost answer the id is known, and the repeat adds nothing.
  if (!knownBatches.has(id))
    counted.push(...events)
  knownBatches.add(id)
  if (state === 'answer lost')
    throw new TypeError('Failed to fetch')
  return new Response('{}')
})

type Front = typeof import('./tracker')
let front: Front
/**
 * Looks up `front` at each call, because `start` replaces it; a tracker held in a variable would
 * belong to the stopped instance.
 */
const tracker = () => front.getTracker()
/**
 * The async variant also lets promises settle between timers, which uploads need because they
 * await `fetch`.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const names = (events: Sent[]) => events.map(({ event }) => event)
const kept = () => storage.get<{ buf: Sent[] }>('vqr_track_queue')?.buf ?? []

/** Starts the app again; the old instance stops. */
async function start() {
  const now = Date.now()
  vi.clearAllTimers() // this also resets the clock
  vi.setSystemTime(now)
  // The next import builds new modules with empty variables, while localStorage stays as it was.
  // That is what a restart leaves to the app.
  vi.resetModules()
  front = await import('./tracker')
  await front.startTracking()
  await pass(0)
}

/**
 * Tracks name0, name1 and so on. The calls are made without a pause, so one run of `workOff` hands
 * them all over during `pass(0)`.
 */
async function trackMany(count: number, name = 'e') {
  for (let index = 0; index < count; index++)
    tracker().track(`${name}${index}`)
  await pass(0)
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-01T08:00:00Z') })
  localStorage.clear()
  counted.length = 0
  uploads.length = 0
  network = 'up'
  config = {}
  delay = 0
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers()
})

test('events before the module has loaded keep their time, order and page', async () => {
  vi.resetModules()
  front = await import('./tracker')
  const begin = Date.now()
  tracker().trackPage({ route: 'a', options: { tab: '2' } }, 'show')
  await pass(700)
  tracker().track('tap')
  await pass(5000)
  // The tracker loads 5.7 s after the page view, so the times expected below can only come from
  // the moment that `tell` noted with each call.
  await front.startTracking()
  tracker().onBackground()
  await pass(0)
  expect(counted).toMatchObject([
    { event: 'page_view', page_path: 'a?tab=2', ts_client: begin },
    { event: 'tap', page_path: 'a?tab=2', ts_client: begin + 700 },
  ])
})

test('a tap only stores the event; a full queue is sent at once, a shorter one after 30 s', async () => {
  await start()
  // Spied on only after `start`, whose own writes would otherwise count, and restored before time
  // moves on and the queue may be stored.
  const write = vi.spyOn(Storage.prototype, 'setItem')
  tracker().track('tap')
  expect(write).not.toHaveBeenCalled()
  write.mockRestore()
  await pass(29_900)
  expect(uploads).toEqual([])
  await pass(100)
  expect(names(counted)).toEqual(['tap'])
  await trackMany(30)
  expect(counted).toHaveLength(31)
})

// The times show waits of 2, 4 and 8 s, then 30 s. 400 and 401 aren't repeated, 429 and 500 are
// given up after the fourth attempt, and only an unreachable network keeps the events.
test.each<[Network, number[], string]>([
  ['up', [0], 'nothing'],
  [400, [0], 'nothing'],
  [401, [0], 'nothing'],
  [429, [0, 2000, 6000, 14_000], 'nothing'],
  [500, [0, 2000, 6000, 14_000], 'nothing'],
  ['down', [0, 2000, 6000, 14_000, 44_000], 'everything'],
])('network %s: sent at %j ms under one id, then %s is kept', async (state, times, remains) => {
  network = state
  await start()
  const begin = Date.now()
  await trackMany(30)
  // Starts with 0 because the first upload already happens inside `trackMany`, before the loop
  // looks. Later ones are noted in steps of 100 ms.
  const sentAt = [0]
  while (Date.now() < begin + 60_000) {
    await pass(100)
    while (sentAt.length < uploads.length)
      sentAt.push(Date.now() - begin)
  }
  expect(sentAt).toEqual(times)
  // One id for all attempts is what lets the collector recognise a repeat; a new id per attempt
  // would count the events twice.
  expect(new Set(uploads.map(({ id }) => id)).size).toBe(1)
  expect(uploads.map(({ isRetry }) => isRetry)).toEqual(times.map((_, index) => index > 0))
  expect(kept()).toHaveLength(remains === 'nothing' ? 0 : 30)
})

test('after lost answers, restarts and a lost network, every event is counted once and in order', async () => {
  await start()
  network = 'answer lost'
  await trackMany(35, 'a')
  // The collector has counted a batch that the app believes lost. The new instance has to repeat
  // it under its old id, or its events would appear twice in `counted`.
  await start()
  network = 'down'
  await trackMany(40, 'b')
  await pass(120_000)
  await start()
  network = 503
  await trackMany(20, 'c')
  await pass(3000)
  network = 'up'
  await pass(60_000)
  const all = (count: number, name: string) => Array.from({ length: count }, (_, index) => `${name}${index}`)
  expect(names(counted)).toEqual([...all(35, 'a'), ...all(40, 'b'), ...all(20, 'c')])
  expect(kept()).toEqual([])
  expect(uploads.every(({ events }) => events.length <= 50)).toBe(true)
})

test('a queue that overflows during an upload sends nothing twice and loses only the oldest events', async () => {
  await start()
  // Keeps the first upload, with the 30 a-events, under way while the b-events arrive. 30 + 190 is
  // 20 above 200, so the 20 oldest, a0 to a19, leave the queue; they still count, as they are in
  // the batch already sent. When the answer comes, no b-event may be removed in their place.
  delay = 5000
  await trackMany(30, 'a')
  await trackMany(190, 'b') // 20 too many
  expect(uploads).toHaveLength(1)
  await pass(60_000)
  expect(names(counted)).toEqual([...Array.from({ length: 30 }, (_, index) => `a${index}`), ...Array.from({ length: 190 }, (_, index) => `b${index}`)])
})

test.each<[string, unknown, number]>([
  ['a list of events, as it once was', [{ event: 'old' }], 1],
  ['a batch longer than the queue', { buf: [{ event: 'old' }], pending: { id: 'x', len: 2, sent: true } }, 1],
  ['anything else', { buf: 'x' }, 0],
])('kept by an earlier run: %s', async (_, value, readable) => {
  // Stored before `start`, so that the new instance finds it as the leftover of an earlier run.
  storage.set('vqr_track_queue', value)
  await start()
  await trackMany(1, 'new')
  tracker().onBackground()
  await pass(0)
  // Exactly one upload, and no retry: a stored batch of 2 events can't be repeated when only 1 is
  // there, though it was marked as sent.
  expect(uploads).toMatchObject([{ isRetry: false }])
  expect(names(counted)).toEqual([...readable ? ['old'] : [], 'new0'])
})

const MINUTE = 60_000
// The pairs mark the limits: exactly 30 minutes of silence or 5 in the background keep the
// session, 1 ms more ends it.
test.each<[string, boolean, (tell: Front['getTracker']) => Promise<unknown> | void]>([
  ['30 minutes without a word', false, () => pass(30 * MINUTE)],
  ['more than 30 minutes', true, () => pass(30 * MINUTE + 1)],
  ['5 minutes in the background', false, async (tell) => { tell().onBackground(); await pass(5 * MINUTE); tell().onForeground() }],
  ['more than 5 minutes in the background', true, async (tell) => { tell().onBackground(); await pass(5 * MINUTE + 1); tell().onForeground() }],
  ['a restart', false, start],
  ['a restart after a long time in the background', true, async (tell) => { tell().onBackground(); await pass(6 * MINUTE); await start() }],
  ['the same user again', false, tell => tell().identify('7', '1')],
  ['another user', true, tell => tell().identify('8')],
  ['the end of the log-in', true, async () => {
    // Imported here to get the instance that belongs to the running tracker. An import at the top
    // would date from before `resetModules` and tell its events to another bus.
    const { LoginTokenStore } = await import('../login/login-token')
    LoginTokenStore.saveLoginToken('bearer', 'x')
    LoginTokenStore.clearLoginToken()
  }],
])('%s: a new session is %s', async (_, isNew, happens) => {
  await start()
  tracker().identify('7')
  await trackMany(1)
  await happens(front.getTracker)
  await trackMany(1)
  tracker().onBackground()
  await pass(0)
  expect(new Set(counted.map(({ session_id }) => session_id)).size).toBe(isNew ? 2 : 1)
  // Whatever ends the session, the anonymous id stays the same.
  expect(new Set(counted.map(event => (event as unknown as { anonymous_id: string }).anonymous_id)).size).toBe(1)
})

// "abc" hashes to 6354.
test.each<[string, object, string[]]>([
  ['no rules', {}, ['a', 'b']],
  ['a share that holds this phone', { sample_rate: 6355 }, ['a', 'b']],
  ['a share that doesn\'t', { sample_rate: 6354 }, []],
  ['only listed events', { event_allowlist: ['a'] }, ['a']],
  ['an event on both lists', { event_allowlist: ['a', 'b'], event_blocklist: ['a'] }, ['b']],
  ['broken rules', { sample_rate: '0', event_allowlist: 'b', page_biz_line_map: '{' }, ['a', 'b']],
])('the collector asks for %s', async (_, rules, expected) => {
  // Fixes the id, and with it the hash. A rate of 6355 includes 6354 and a rate of 6354 doesn't,
  // so the hash must be below the rate. Rules of the wrong type are ignored: the text '0' shuts
  // nobody out.
  storage.set('vqr_track_aid', 'abc')
  config = { version: 1, ...rules }
  await start()
  tracker().track('a')
  tracker().track('b')
  tracker().onBackground()
  await pass(0)
  expect(names(counted)).toEqual(expected)
})

test('the collector sets the queue\'s limits and the business lines; the same version changes nothing, even after a restart', async () => {
  config = { version: 2, max_batch: 2, flush_interval_ms: 999, page_biz_line_map: '{"pages/index":"order"}' }
  await start()
  // If this limit of 50 took effect, the two events below would stay in the queue. They are sent
  // because the 2 from the first run still holds.
  config = { version: 2, max_batch: 50 }
  await start()
  tracker().trackPage({ route: 'pages/index/main', options: {} }, 'show')
  await pass(0)
  expect(uploads).toEqual([])
  tracker().track('second')
  await pass(0)
  expect(counted).toMatchObject([{ biz_line: 'order' }, { biz_line: 'order' }])
})

test('an event carries its context', async () => {
  await start()
  tracker().register({ share_trace_id: 't', kept: 1 })
  tracker().setContext({ scene: '1001' })
  // `undefined` doesn't hide the registered `kept: 1`, whereas `null` is sent as a value.
  tracker().track('a', { goods_ids: [12, '34'], target_platform: 'douyin', kept: undefined, none: null })
  // Properties this long are replaced by '{}' as a whole, registered ones included; the event
  // itself and its `goods_ids` still arrive.
  tracker().track('b', { goods_ids: [1], long: 'x'.repeat(8192) })
  tracker().clearRegister(['share_trace_id'])
  tracker().track('c', { goods_ids: [] })
  tracker().onBackground()
  await pass(0)
  expect(counted).toMatchObject([
    { goods_ids: ['12', '34'], target_platform: 'douyin', scene: '1001', properties: '{"share_trace_id":"t","kept":1,"none":null}' },
    { goods_ids: ['1'], properties: '{}' },
    { properties: '{"kept":1}' },
  ])
  expect(counted[2]).not.toHaveProperty('goods_ids')
})

test('page views name the page before, and how the page was left', async () => {
  await start()
  const a = { route: 'a', options: { code: 'invite' } }
  const form = { route: 'form', options: { channel: '5' } }
  // Page a is left twice: returning from the background is a resume, returning from the form is a
  // new entry with the form as its referrer.
  const steps = [[a, 'show'], [a, 'background'], [a, 'show'], [a, 'cover'], [form, 'show'], [form, 'close'], [a, 'show'], [a, 'close']] as const
  for (const [page, change] of steps) {
    tracker().trackPage(page, change)
    await pass(100)
  }
  tracker().onBackground()
  await pass(0)
  const told = counted.map(({ page_path, properties, ...event }) => [page_path, (event as unknown as { referrer_page: string }).referrer_page, ...Object.values(JSON.parse(properties) as object)].join(' '))
  // Two spaces in a row stand for an empty referrer. Each 100 is the time since the page last came
  // into view, so the second one doesn't include the first.
  expect(told).toEqual([
    'a?code=invite  enter',
    'a?code=invite  100 hide',
    'a?code=invite  resume',
    'a?code=invite  100 route',
    'form?channel=5 a enter',
    'form?channel=5 a 100 close',
    'a?code=invite form enter',
    'a?code=invite form 100 close',
  ])
  expect(localStorage.getItem('vqr_track_queue')! + JSON.stringify(uploads)).not.toMatch(/13800000000|1234/)
})
