import type { Reader } from './answer'
import type { HttpResponse, HttpTask } from '@/phone/http'
import type { ToastOptions } from '@/runtime/feedback'
import type { Page } from '@/runtime/page'
import { HttpFailure, send } from '@/phone/http'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { showToast } from '@/runtime/feedback'
import { frontPage } from '@/runtime/navigation'
import { isTapHandled } from '@/runtime/taps'
import { apiV2Base, apiV3Base, appClientKey, appIdAndroid, appIdIos, imageBaseUrl, legacyApiBase, merchantApiBase, posterViewBaseUrl } from '@/settings'
import { countAsForUsers, LoginTokenStore, mayOfferLogin, scheduleRelogin } from '../login/login-token'
import { askedUntilBack, withinLogin } from '../login/within-login'
import { askFirstQuestions, keepFirstQuestion, takeFirstAnswer } from './first-questions'
import { isAccepted, isForUsers, markTold, refusalText, Refused, wasTold } from './refusal'

export interface RequestOptions<T = unknown> {
  /** The path below the API's host; for `rawRequest` the whole address. */
  url: string
  /**
   * The query of a GET or DELETE, otherwise the body: JSON, or a form. With `isTokenNotRequired`, which is sent along,
   * the request has no login token.
   */
  payload?: object
  header?: Record<string, string>
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** In ms. */
  timeout?: number
  /** The caller shows the error; `requestV2` then returns the whole answer. */
  ignoreDefaultErrorToast?: boolean
  /** For requests that the first page waits for: they are stored under this name, and the next start sends them early. */
  first?: 'user' | 'platform' | 'totals' | 'rows'
  /** Converts the answer's `data` into its type; the request fails when this fails. */
  read?: Reader<T>
  /** For `rawRequest`: every answer has a `code`. One that decides nothing then counts as HTTP 500. */
  hasCode?: boolean
}

/** After a refusal, `data` holds what could be read, or undefined. */
export interface V2Envelope<T = unknown> { code: number, msg?: string, message?: string, data?: T }
interface V3Envelope { code?: number, http?: number, data?: unknown }

/** Receives the running request at once, to abort it. */
export type OnTask = (task: HttpTask) => void

/** The back end took too long, but the network works. */
export const isTimeout = (failure: unknown): boolean => failure instanceof HttpFailure && failure.errMsg === 'request:fail timeout'

const USER_DELETED = 4002

const apiBases = [apiV2Base, apiV3Base, legacyApiBase, merchantApiBase, posterViewBaseUrl]
const isApi = (url: string) => apiBases.some(base => url.startsWith(`${base}/`)) && !url.startsWith(`${imageBaseUrl}/`)

/** Cached, as it never changes during a run. */
let system: ReturnType<typeof getSystemInfo> | undefined

export function applyCommonHeaders(headers: Record<string, string>, withAuthorization = true): Record<string, string> {
  system ??= getSystemInfo()
  if (withAuthorization)
    headers.Authorization = LoginTokenStore.getHttpAuthorization()
  Object.assign(headers, {
    terminal: 'app',
    'Mini-Version': '040',
    cookie: '',
    'D-Client-Key': appClientKey,
  })
  if (system.platform !== 'web') {
    headers['APP-ID'] = system.platform === 'android' ? appIdAndroid : appIdIos
    headers['APP-TYPE'] = system.platform === 'android' ? '1' : '2'
  }
  return Object.assign(headers, {
    'APP-VERSION': system.appVersion,
    'APP-CHANNEL': system.channel || 'moren',
    'MACHINE-ID': system.deviceId,
    'APP-INSTALL-ID': storage.get<string>('appInstallId') ?? '',
  })
}

export const withCommonHeaders = (headers: Record<string, string> = {}, withAuthorization = true) =>
  applyCommonHeaders({ ...headers }, withAuthorization)

/** Shown when the back end gives no reason. */
export const SERVER_TROUBLE = '服务器又开小差了，请稍后再试'

/** `rank`: by default that of an automatic request. */
export function showRequestErrorToast(text = '', rank: ToastOptions['rank'] = 'unasked'): void {
  showToast(isForUsers(text) ? text : SERVER_TROUBLE, { rank })
}

/** Call it when the request begins: it depends on whether a tap is being handled. */
const rankOfFailure = (): ToastOptions['rank'] => isTapHandled() ? 'usual' : 'unasked'

const recordOf = (value: unknown) => (typeof value === 'object' && value ? value : {}) as Record<string, unknown>

/** Half an answer, a gateway's page with HTTP 200, or a back end that broke down: none of them is a refusal. */
function decidesNothing(body: unknown): boolean {
  const { code, http } = recordOf(body)
  return code === undefined || Number(http) >= 500
}

interface Asker {
  /** The login when the request was sent. */
  login: string
  /** The login token that the request carried. */
  authorization?: string
  page?: Page
}

/**
 * Only a refusal of the present login counts. A request without a token shows the reason, but doesn't end the login.
 */
function refuseLogin(text: string, { login, authorization = '', page }: Asker, isGone = false): void {
  if (login !== LoginTokenStore.getHttpAuthorization())
    return
  if (!login)
    countAsForUsers(page)
  // A guest who has declined the login isn't told again.
  if (login || mayOfferLogin(page))
    showToast(text, { rank: 'last' })
  if (authorization === login)
    scheduleRelogin(page, { isGone })
}

/** Sends the first page's requests ahead. The page uses the answers if it asks the same within 10 s. */
export function askAgainAtStart(): void {
  if (LoginTokenStore.getLoginStatus())
    askFirstQuestions(LoginTokenStore.getHttpAuthorization(), isApi, ({ url, method, payload }) => send({ url, method: method as 'GET', headers: withCommonHeaders(), ...method === 'GET' ? { query: { ...payload } } : { body: payload } }))
}

function start(options: RequestOptions, headers: Record<string, string>, onTask?: OnTask): Promise<HttpResponse> {
  const { url, payload = {}, method = 'GET', timeout, first } = options
  if (first) {
    const early = takeFirstAnswer({ url, method, payload }, headers.Authorization ?? '')
    keepFirstQuestion(first, { url, method, payload })
    if (early) {
      onTask?.(early)
      return withinLogin(early.response)
    }
  }
  const carried = method === 'GET' || method === 'DELETE' ? { query: { ...payload } } : payload instanceof FormData ? { form: payload } : { body: payload }
  const task = send({ url, method, headers, timeout, ...carried })
  onTask?.(task)
  return headers.Authorization ? withinLogin(task.response) : task.response
}

/** Resolves with the answer's body; rejects with the response, or with the failure when there was none. */
export const rawRequest = (options: RequestOptions, onTask?: OnTask): Promise<unknown> => askedUntilBack(() => sendOnce(options, onTask))

async function sendOnce(options: RequestOptions, onTask?: OnTask): Promise<unknown> {
  const { header = {}, payload, url, ignoreDefaultErrorToast } = options
  const rank = rankOfFailure()
  const headers = isApi(url) ? withCommonHeaders(header, !recordOf(payload).isTokenNotRequired) : header
  const asker: Asker = { login: LoginTokenStore.getHttpAuthorization(), authorization: headers.Authorization, page: frontPage() }
  let response: HttpResponse
  try {
    response = await start(options, headers, onTask)
  }
  catch (failure) {
    if (wasTold(failure))
      throw failure
    const aborted = failure instanceof HttpFailure && failure.errMsg.startsWith('request:fail abort')
    if (!aborted && !ignoreDefaultErrorToast)
      showRequestErrorToast(globalThis.navigator?.onLine === false ? '请开启网络后重试' : '', rank)
    throw aborted || !ignoreDefaultErrorToast ? markTold(failure) : failure
  }
  if (options.hasCode && response.statusCode === 200 && decidesNothing(response.data))
    response = { ...response, statusCode: 500 }
  const { statusCode, data } = response
  if (statusCode === USER_DELETED || (statusCode === 200 && recordOf(data).code === USER_DELETED))
    refuseLogin('此用户已注销，请重新注册登录', asker, true)
  else if (statusCode === 401)
    // A guest has no login that could have ended.
    refuseLogin(asker.login ? '登录信息已过期，请重新登录' : '请先登录', asker)
  else if (statusCode === 200)
    return data
  else if (ignoreDefaultErrorToast)
    throw response
  else
    showRequestErrorToast(refusalText(response), rank)
  throw markTold(response)
}

/** Some services send an empty list or record with a refusal. It must not be read as "there are none". */
export const holdsNothing = (data: unknown): boolean => !data || (typeof data === 'object' && !Object.keys(data).length)

function attempt<T>(run: () => T): T | undefined {
  try {
    return run()
  }
  catch {
    return undefined
  }
}

export function requestV2<T>(options: RequestOptions<T> & { ignoreDefaultErrorToast: true }, onTask?: OnTask): Promise<V2Envelope<T>>
export function requestV2<T>(options: RequestOptions<T> & { ignoreDefaultErrorToast?: false }, onTask?: OnTask): Promise<T>
export function requestV2<T>(options: RequestOptions<T>, onTask?: OnTask): Promise<T | V2Envelope<T>>
export async function requestV2<T>(options: RequestOptions<T>, onTask?: OnTask): Promise<T | V2Envelope<T>> {
  const { read, ignoreDefaultErrorToast } = options
  const rank = rankOfFailure()
  const body = await rawRequest({ ...options, url: apiV2Base + options.url, hasCode: true }, onTask)
  const envelope = recordOf(body) as unknown as V2Envelope<T>
  if (isAccepted(envelope)) {
    try {
      const data = read ? read(envelope.data) : envelope.data as T
      return ignoreDefaultErrorToast ? { ...envelope, data } : data
    }
    catch (malformed) {
      if (!ignoreDefaultErrorToast)
        showRequestErrorToast('', rank)
      throw ignoreDefaultErrorToast ? malformed : markTold(malformed)
    }
  }
  if (!ignoreDefaultErrorToast) {
    showRequestErrorToast(refusalText(body), rank)
    throw markTold(body)
  }
  return { ...envelope, data: holdsNothing(envelope.data) ? undefined : read ? attempt(() => read(envelope.data)) : envelope.data }
}

/** As `requestV2`, but without messages: a refusal rejects with the whole answer, and the caller shows the reason. */
export async function askV2<T>(options: RequestOptions<T>, onTask?: OnTask): Promise<T> {
  const envelope = await requestV2<T>({ ...options, ignoreDefaultErrorToast: true }, onTask)
  if (!isAccepted(envelope))
    throw envelope
  return envelope.data as T
}

/** Shows a message when HTTP itself fails. When the answer holds a refusal, the caller must show it, with `tellFailure`. */
export async function requestV3<T>(options: RequestOptions<T>, onTask?: OnTask): Promise<T> {
  const body = await rawRequest({ ...options, url: apiV3Base + options.url }, onTask)
  const envelope: V3Envelope = recordOf(body)
  if (envelope.code !== 0 || envelope.http !== 200)
    throw new Refused(envelope)
  return options.read ? options.read(envelope.data) : envelope.data as T
}

interface LegacyAnswer<T> { code: number, showMsg: string, data?: T }

/** Returns the older API's whole answer, even if it is a refusal; `showMsg` holds the reason. */
export async function requestLegacy<T>({ read, ...options }: RequestOptions<T>): Promise<LegacyAnswer<T>> {
  const { code, showMsg, data } = recordOf(await rawRequest({ ...options, url: legacyApiBase + options.url, hasCode: true }))
  const answer = { code: Number(code), showMsg: typeof showMsg === 'string' ? showMsg : '' }
  return { ...answer, data: read && isAccepted(answer) ? read(data) : data as T }
}

/** For answers of `requestLegacy`: shows the reason of a refusal, and rejects. */
export async function accepted<T>(request: Promise<LegacyAnswer<T>>): Promise<LegacyAnswer<T>> {
  const rank = rankOfFailure()
  const answer = await request
  if (isAccepted(answer))
    return answer
  showRequestErrorToast(answer.showMsg, rank)
  throw markTold(answer)
}

/** Returns the poster service's answer unchanged, whatever its status. */
export const requestPoster = (options: RequestOptions, onTask?: OnTask): Promise<HttpResponse> =>
  start({ ...options, url: posterViewBaseUrl + options.url, timeout: undefined }, withCommonHeaders(options.header), onTask)
