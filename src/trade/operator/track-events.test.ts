// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'

const sent: unknown[] = []
// One request can carry several events, so their lists are joined into one.
vi.stubGlobal('fetch', async (_address: string, { body }: { body: string }) => {
  sent.push(...(JSON.parse(body) as { event: unknown[] }).event)
  return new Response(JSON.stringify({ code: 0, http: 200 }))
})

beforeEach(() => {
  sent.length = 0
  // The settings must be evaluated anew for each case, which is why the modules are imported
  // inside the test, after the variables are stubbed.
  vi.resetModules()
  // Vitest runs the returned function after each test.
  return () => vi.unstubAllEnvs()
})

test.each<[string, Record<string, string>, string[]]>([
  ['nothing', { VITE_API_V3_BASE: 'https://api.example' }, []],
  ['the id that it gave', { VITE_API_V3_BASE: 'https://api.example', VITE_REVENUE_EVENT_ID: 'given' }, ['given']],
  ['its name, as the local one', {}, ['REVENUE_EVENT_ID']],
])('a back end is told of an event: %s', async (_what, env, ids) => {
  Object.entries(env).forEach(([name, value]) => vi.stubEnv(name, value))
  const { revenueEventId } = await import('@/settings')
  const { reportTrackEvents } = await import('./track-events')
  await reportTrackEvents([{ event_id: revenueEventId, event_time: 1767196800 }])
  // The time is given as a number but must arrive as text.
  expect(sent).toEqual(ids.map(event_id => ({ event_id, event_time: '1767196800' })))
})
