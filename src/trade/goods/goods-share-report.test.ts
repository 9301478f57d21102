// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetUser } from '@/core/login/user-bound'
import { useGoodsShareReportStore } from './goods-share-report'

const LIST = '/api/track/v1/event/list'
const REPORT = '/api/track/v1/event/report'
const sent: { pathname: string, body?: string }[] = []
/**
 * Each test sets its own `answer`; it isn't reset between tests.
 */
let answer = (_: string): unknown => ({})
vi.stubGlobal('fetch', async (address: string, { body }: { body?: string }) => {
  const { pathname } = new URL(address)
  sent.push({ pathname, body })
  return new Response(JSON.stringify({ code: 0, http: 200, data: await answer(pathname) }))
})
const asked = (path: string) => sent.filter(({ pathname }) => pathname === path)

beforeEach(() => {
  setActivePinia(createPinia())
  // Emptied in place, because the stubbed `fetch` and `asked` both use this same array.
  sent.length = 0
  LoginTokenStore.saveLoginToken('bearer', 'a')
})

test('only events in the back end\'s list are reported; the list is loaded once for each login', async () => {
  answer = path => path === LIST ? { list: [{ event_id: 'e1', point: { tag: '/pages/index/main', point: 'tap' } }] } : {}
  const shares = useGoodsShareReportStore()
  // The three calls overlap and must share one request for the list. "e2" isn't in that list, so
  // only "e1" is reported.
  await Promise.all([shares.loadEvents(), shares.reportEvent({ eventId: 'e1', productId: '7' }), shares.reportEvent({ eventId: 'e2' })])
  expect(asked(LIST)).toHaveLength(1)
  expect(asked(REPORT).map(({ body }) => JSON.parse(body!) as unknown)).toMatchObject([{ event: [{ event_id: 'e1', data_id: '7', url: '', stack_paylode: '' }] }])
  // Forgetting the user empties the store, so the next call has to ask for the list again.
  forgetUser()
  await shares.loadEvents()
  expect(asked(LIST)).toHaveLength(2)
})

test('a failed report has no effect on the user', async () => {
  // Loading the list fails already, before any report could be sent.
  answer = () => { throw new Error('offline') }
  await expect(useGoodsShareReportStore().reportEvent({ eventId: 'e1' })).resolves.toBeUndefined()
})

test('a share code that arrives after the logout is ignored', async () => {
  let arrive = (_: object) => {}
  answer = () => new Promise(resolve => arrive = resolve)
  const shares = useGoodsShareReportStore()
  const loading = shares.loadShareCode().catch(() => {})
  // Waits until the request is out. Before that, `arrive` is still the empty function, and calling
  // it would leave `loading` pending for ever.
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  LoginTokenStore.clearLoginToken()
  forgetUser()
  arrive({ share_code: 'mine' })
  await loading
  // Only the stored code matters here; whether the request itself was rejected is ignored above.
  expect(shares.userShareCode).toBe('')
})
