// @vitest-environment jsdom
import type { RequestOptions } from './request'
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'
import { modals, showModal, showToast, toastText } from '@/runtime/feedback'
import { watchTaps } from '@/runtime/taps'
import { LoginTokenStore } from '../login/login-token'
import { listOf, number, record } from './answer'
import { wasTold } from './refusal'
import { rawRequest, requestPoster, requestV2, requestV3 } from './request'

const OOPS = '服务器又开小差了，请稍后再试'
const EXPIRED = '登录信息已过期，请重新登录'
const DELETED = '此用户已注销，请重新注册登录'

const goLogin = vi.spyOn(LoginTokenStore, 'goLogin').mockReturnValue(true)
const fetched = vi.fn<(address: string, request: RequestInit) => Promise<Response>>()
// The real request code runs down to `fetch`, where each test decides what the back end answers.
vi.stubGlobal('fetch', fetched)

/**
 * A text as the body is encoded too, so "<html>" arrives as a string without a `code`.
 */
const answer = (status: number, body: unknown) => new Response(JSON.stringify(body), { status })
const sent = (call = 0) => {
  const [address, request] = fetched.mock.calls[call]!
  return { address, headers: new Headers(request.headers), body: request.body }
}

beforeEach(() => {
  vi.useFakeTimers()
  // `mockReset` also drops answers left over from the test before; `mockClear` only forgets the
  // calls, so `goLogin` stays replaced.
  fetched.mockReset()
  goLogin.mockClear()
  localStorage.clear()
  LoginTokenStore.saveLoginToken('bearer', 'mine')
  toastText.value = ''
  return () => vi.useRealTimers()
})

const quiet = { ignoreDefaultErrorToast: true } as const

// The columns are name, options, HTTP status, body and expectation. For example, `http: 503`
// inside an answer at HTTP 200 decides nothing, so it rejects as status 500 even when quiet. A 401
// shows its toast even when quiet, but the login page follows only if the request carried the
// present token.
test.each<[string, Partial<RequestOptions>, number, unknown, { resolves?: unknown, rejects?: unknown, toast: string, relogin?: boolean }]>([
  ['v2 success', {}, 200, { code: 1000, data: 5 }, { resolves: 5, toast: '' }],
  ['v2 refused', {}, 200, { code: 7, msg: '余额不足' }, { rejects: { code: 7 }, toast: '余额不足' }],
  ['v2 refused without a text', {}, 200, { code: 7 }, { rejects: { code: 7 }, toast: OOPS }],
  ['v2 refused, quiet', quiet, 200, { code: 7, msg: '余额不足' }, { resolves: { code: 7 }, toast: '' }],
  ['v2 refused in words for developers', {}, 200, { code: 7, msg: 'rpc error: code = Unknown' }, { rejects: { code: 7 }, toast: OOPS }],
  ['v2 refused with a list of nothing', { ...quiet, read: listOf(number) }, 200, { code: 7, data: [] }, { resolves: { code: 7, data: undefined }, toast: '' }],
  ['a page instead of an answer', {}, 200, '<html>', { rejects: { statusCode: 500 }, toast: OOPS }],
  ['half an answer, quiet', quiet, 200, {}, { rejects: { statusCode: 500 }, toast: '' }],
  ['a failure inside the back end, quiet', quiet, 200, { code: 7, http: 503, msg: '系统繁忙' }, { rejects: { statusCode: 500 }, toast: '' }],
  ['HTTP 500', {}, 500, { message: '维护中' }, { rejects: { statusCode: 500 }, toast: '维护中' }],
  ['HTTP 500, quiet', quiet, 500, {}, { rejects: { statusCode: 500 }, toast: '' }],
  ['HTTP 401, quiet', quiet, 401, {}, { rejects: { statusCode: 401 }, toast: EXPIRED, relogin: true }],
  ['HTTP 401 of a question that named no login', { payload: { isTokenNotRequired: true } }, 401, {}, { rejects: { statusCode: 401 }, toast: EXPIRED }],
  ['a deleted user', {}, 200, { code: 4002, msg: 'x' }, { rejects: { statusCode: 200 }, toast: DELETED, relogin: true }],
])('%s', async (_name, options, status, body, expected) => {
  fetched.mockResolvedValue(answer(status, body))
  // Keeps apart how the request ended: one that resolves instead of rejecting lacks the expected
  // key and fails the match.
  const outcome = await requestV2({ ...options, url: '/zevo/x' }).then(resolves => ({ resolves }), (rejects: unknown) => ({ rejects }))
  expect(outcome).toMatchObject('rejects' in expected ? { rejects: expected.rejects } : { resolves: expected.resolves })
  expect(toastText.value).toBe(expected.toast)
  // The login page opens 1.5 s after the refusal, so an earlier look would miss it.
  vi.advanceTimersByTime(1500)
  expect(goLogin).toHaveBeenCalledTimes(expected.relogin ? 1 : 0)
})

test('a failure without a tap doesn\'t replace good news, and nothing replaces an expired login', async () => {
  watchTaps()
  const button = document.body.appendChild(document.createElement('button'))
  const fail = (status: number) => {
    fetched.mockResolvedValueOnce(answer(status, {}))
    return requestV2({ url: '/zevo/x' }).catch(() => {})
  }
  // `act` runs inside the click handler, so a request that it starts counts as asked for by the
  // user. The clock moves on both sides of the click, so that toasts before and after it have
  // other times.
  const tap = (act = () => {}) => {
    button.onclick = act
    vi.advanceTimersByTime(1)
    button.click()
    vi.advanceTimersByTime(1)
  }
  tap()
  showToast('操作成功')
  // Started outside a tap, this failure has the rank "unasked" and must leave the success in
  // place.
  await fail(500)
  expect(toastText.value).toBe('操作成功')
  // The user tapped for this request, although another one has succeeded meanwhile.
  let deed: Promise<unknown> | undefined
  // The rank is fixed when the request starts, during the tap. The failure may therefore replace a
  // success that was shown later.
  tap(() => { deed = fail(500) })
  showToast('操作成功')
  await deed
  expect(toastText.value).toBe(OOPS)
  showToast('操作成功')
  // This tap comes after the success was shown, so now even an unasked failure may replace it.
  tap()
  await fail(500)
  expect(toastText.value).toBe(OOPS)
  await fail(401)
  showToast('保存失败，请重试')
  expect(toastText.value).toBe(EXPIRED)
  // The protection of the expired-login toast ends with its display time; after 2 s an ordinary
  // toast gets through again.
  vi.advanceTimersByTime(2000)
  showToast('保存失败，请重试')
  expect(toastText.value).toBe('保存失败，请重试')
  // Long texts stay until they can be read.
  showToast('长'.repeat(70))
  vi.advanceTimersByTime(10_000)
  expect(toastText.value).not.toBe('')
})

test('a v3 refusal rejects with its codes and shows no message; a broken answer never reads as 0', async () => {
  // Success needs both `code` 0 and `http` 200 inside the answer. Here only the code fits, and the
  // error's text joins the two as "500: 0".
  fetched.mockResolvedValueOnce(answer(200, { code: 0, http: 500 }))
  await expect(requestV3({ url: '/api/x' })).rejects.toThrow('500: 0')
  const total = record({ total: number })
  // A total that is present but no number must fail, whereas a missing one, as in the next answer,
  // reads as 0.
  fetched.mockResolvedValueOnce(answer(200, { code: 0, http: 200, data: { total: 'NaN' } }))
  await expect(requestV3({ url: '/api/x', read: total })).rejects.toThrow()
  fetched.mockResolvedValueOnce(answer(200, { code: 0, http: 200, data: {} }))
  await expect(requestV3({ url: '/api/x', read: total })).resolves.toEqual({ total: 0 })
  expect(toastText.value).toBe('')
})

test('a request without an answer shows a message, an aborted one doesn\'t', async () => {
  fetched.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await expect(requestV2({ url: '/zevo/x' })).rejects.toMatchObject({ errMsg: expect.stringContaining('request:fail') as string })
  expect(toastText.value).toBe(OOPS)

  toastText.value = ''
  // This `fetch` never answers; it only rejects once its signal is aborted.
  fetched.mockImplementationOnce((_, { signal }) => new Promise((_resolve, reject) => signal!.addEventListener('abort', () => reject(new Error('aborted')))))
  const aborted = requestV2({ url: '/zevo/x' }, task => task.abort())
  await expect(aborted).rejects.toMatchObject({ errMsg: expect.stringContaining('request:fail abort') as string })
  expect(toastText.value).toBe('')
})

test('several refused logins open one login page, 1.5 s after the last, and keep three keys', async () => {
  storage.set('wallet', 1)
  storage.set('VQR-APP-UseAgreement-ShowTime', '12')
  // Makes a new response for each call, because a body can be read only once.
  fetched.mockImplementation(() => Promise.resolve(answer(401, {})))
  // The refusals come at 0, 1000 and 2000 ms, and the loop ends at 3000. Each one restarts the
  // wait of 1.5 s; otherwise the page would have opened at 1500.
  for (let call = 0; call < 3; call++) {
    await requestV2({ url: '/zevo/x' }).catch(() => {})
    vi.advanceTimersByTime(1000)
  }
  expect(goLogin).not.toHaveBeenCalled()
  // Reaches 3500 ms, which is 1.5 s after the last refusal.
  vi.advanceTimersByTime(500)
  expect(goLogin).toHaveBeenCalledOnce()
  // The wallet goes with the ended login, while the time of the user agreement stays.
  expect(Object.keys(localStorage)).toEqual(['VQR-APP-UseAgreement-ShowTime'])
})

test('the end of an old login doesn\'t affect a new one', async () => {
  // Will hold the resolver of the first request, so that the test can deliver its answer after the
  // login has changed.
  let refuse = (_: Response) => {}
  fetched.mockReturnValueOnce(new Promise(resolve => refuse = resolve)).mockResolvedValueOnce(answer(401, {}))
  const late = requestV2({ url: '/zevo/late' }).catch(() => {})
  await requestV2({ url: '/zevo/now' }).catch(() => {})
  LoginTokenStore.saveLoginToken('bearer', 'fresh') // cancels the login page that is due
  // This refusal belongs to "bearer mine", so it must not schedule a login page for "bearer
  // fresh". The toast checked below comes from the second request.
  refuse(answer(401, {}))
  await late
  expect(toastText.value).toBe(EXPIRED)
  vi.advanceTimersByTime(5000)
  expect(goLogin).not.toHaveBeenCalled()
  expect(LoginTokenStore.getHttpAuthorization()).toBe('bearer fresh')
})

test('when the login ends, its requests end without an answer or a message', async () => {
  let arrive = (_: Response) => {}
  fetched.mockReturnValueOnce(new Promise(resolve => arrive = resolve))
  // Turns both endings into plain values: the error's name shows why it ended, and the mark tells
  // callers that there is nothing left to show.
  const publishing = requestV3({ url: '/api/publish', method: 'POST' }).then(() => 'published', (failure: unknown) => [(failure as Error).name, wasTold(failure)])
  LoginTokenStore.saveLoginToken('bearer', 'of a colleague')
  // Settles before the back end has answered: the change of login alone ends the request.
  expect(await publishing).toEqual(['LoginEnded', true])
  arrive(answer(401, {}))
  // The async form also lets promise callbacks run between the timers, so a late effect of the 401
  // would show up.
  await vi.advanceTimersByTimeAsync(5000)
  expect([toastText.value, goLogin.mock.calls.length]).toEqual(['', 0])
})

test('when a login expires, its pages show no more messages or questions', async () => {
  fetched.mockReturnValueOnce(new Promise(() => {})).mockResolvedValueOnce(answer(401, {}))
  // This caller shows its own message on any failure, which must not cover the one about the
  // expired login.
  requestV2({ url: '/zevo/late' }).catch(() => showToast('加载失败'))
  void showModal({ content: '确定删除吗？' })
  await requestV2({ url: '/zevo/now' }).catch(() => {})
  expect(toastText.value).toBe(EXPIRED)
  // Goes just past the 1.5 s after which the login page opens; by then the toast and the open
  // question must be gone.
  await vi.advanceTimersByTimeAsync(1600)
  expect([toastText.value, modals.length]).toEqual(['', 0])
})

test('a guest\'s request that is refused late shows nothing to the user who has logged in meanwhile', async () => {
  LoginTokenStore.clearLoginToken()
  let refuse = (_: Response) => {}
  fetched.mockReturnValueOnce(new Promise(resolve => refuse = resolve))
  const late = requestV2({ url: '/zevo/late' }).catch(() => {})
  LoginTokenStore.saveLoginToken('bearer', 'fresh')
  // A guest's request isn't bound to a login, so its answer still arrives. It is dropped because
  // the login at sending, none, differs from the present one.
  refuse(answer(401, {}))
  await late
  expect(toastText.value).toBe('')
})

test('the back end receives the login token; other hosts don\'t', async () => {
  fetched.mockImplementation(() => Promise.resolve(answer(200, { code: 1000 })))
  // Common headers win over the caller's: `D-Client-Key` is overwritten, while `X-Own` passes.
  // `isTokenNotRequired` leaves out the token but is still sent in the query.
  await requestV2({ url: '/zevo/x', payload: { a: [1], isTokenNotRequired: true }, header: { 'D-Client-Key': 'other', 'X-Own': '1' } })
  await requestV2({ url: '/zevo/x', method: 'POST', payload: { a: 1 } })
  await rawRequest({ url: 'https://elsewhere.example/file.json', header: { 'X-Own': '1' } })
  // The app's own host isn't enough to get the token or the common headers: the address must lie
  // below one of the API bases.
  await rawRequest({ url: `${location.origin}/images/places.json` })
  await requestPoster({ url: '/qr' })

  // An array in the query is sent as JSON: "%5B1%5D" is "[1]".
  expect(new URL(sent(0).address, location.href).search).toBe('?a=%5B1%5D&isTokenNotRequired=true')
  expect(sent(0).headers.has('Authorization')).toBe(false)
  expect([sent(0).headers.get('D-Client-Key'), sent(0).headers.get('X-Own'), sent(0).headers.get('APP-CHANNEL')]).toEqual(['app-velquarin', '1', 'moren'])
  expect([sent(1).headers.get('Authorization'), sent(1).body]).toEqual(['bearer mine', '{"a":1}'])
  expect([...sent(2).headers.keys()]).toEqual(['x-own'])
  expect([...sent(3).headers.keys()]).toEqual([])
  expect([sent(4).address, sent(4).headers.get('Authorization')]).toEqual([`${location.origin}/poster/qr`, 'bearer mine'])
})
