import { isNative, isNativeIos } from './native'

export interface HttpRequest {
  url: string
  method?: string
  headers?: Record<string, string>
  /** Undefined values are left out; objects are sent as JSON. */
  query?: Record<string, unknown>
  /** Sent as JSON. */
  body?: unknown
  form?: FormData
  /** In ms. For files, the time without any progress. */
  timeout?: number
  /** The sent part, from 0 to 1; not called in the installed app. */
  onProgress?: (fraction: number) => void
}

/** Any answer, even with an error status. */
export interface HttpResponse {
  statusCode: number
  /** Parsed if it is JSON, otherwise the text. */
  data: unknown
  /** The names are in lower case. */
  headers: Record<string, string>
}

export interface HttpTask {
  /** Rejects only when there was no answer, with an `HttpFailure`. */
  response: Promise<HttpResponse>
  abort: () => void
}

export class HttpFailure extends Error {
  override name = 'HttpFailure'
  readonly errMsg: string

  constructor(reason: string) {
    super(`request:fail ${reason}`)
    this.errMsg = this.message
  }
}

function addressOf(url: string, query: Record<string, unknown> = {}): string {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : String(value)].map(encodeURIComponent).join('='))
  return pairs.length ? `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}` : url
}

/** Ids may need 64 bits. Those that would lose digits as numbers are read as texts. */
const withExactIds = (json: string) => /\d{16}/.test(json)
  ? json.replace(/"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.e+-]*/gi, part => /^-?\d{16,}$/.test(part) && !Number.isSafeInteger(Number(part)) ? `"${part}"` : part)
  : json

/** A character for private use, which typed texts never contain. */
const DIGITS = '\uE000'

/** Writes an integer of up to 64 bits into a JSON body with all its digits; anything else becomes 0. */
export const integer = (value: string | number) => ({ toJSON: () => /^-?\d+$/.test(String(value)) ? `${DIGITS}${value}` : 0 })

const jsonOf = (body: unknown) => JSON.stringify(body)?.replace(new RegExp(`"${DIGITS}(-?\\d+)"`, 'g'), '$1')

interface Bridge { onmessage: ((message: { data: string }) => void) | null }

/**
 * In the installed app, answers to all methods but GET come as part of a bridge message. It is parsed before `fetch`
 * sees it, so large ids must be protected earlier, here. On iPhones this isn't possible: there, ids beyond 2^53 must be
 * texts in answers to POST.
 */
export function keepIdsExact(bridge: Bridge | undefined): void {
  const receive = bridge?.onmessage
  if (receive)
    bridge.onmessage = message => receive.call(bridge, message.data.includes('"CapacitorHttp"') ? { data: withExactIds(message.data) } : message)
}
keepIdsExact((globalThis as { androidBridge?: Bridge }).androidBridge)

function parse(text: string): unknown {
  try {
    return JSON.parse(withExactIds(text)) as unknown
  }
  catch {
    return text
  }
}

/**
 * Android's client keeps only one byte of each character in a file name; for some characters, such as "上", that byte is
 * a line break.
 */
function withPlainNames(form: FormData): FormData {
  const plain = new FormData()
  form.forEach((value, name) => value instanceof File ? plain.append(name, value, encodeURI(value.name)) : plain.append(name, value))
  return plain
}

type Content = FormData | string | undefined

async function carry({ url, method = 'GET', query, onProgress, ...request }: HttpRequest, content: Content, signal: AbortSignal): Promise<HttpResponse> {
  const headers = new Headers(request.headers)
  headers.delete('cookie') // browsers set it themselves
  if (content instanceof FormData)
    headers.delete('content-type') // set with the boundary when the form is sent
  else if (content !== undefined && !headers.has('content-type'))
    headers.set('content-type', 'application/json')

  const address = addressOf(url, query)
  const body = content instanceof FormData && isNative && !isNativeIos ? withPlainNames(content) : content
  const sent = { method, headers, signal }
  if (body && onProgress) {
    const { upload } = await import('./upload')
    const answer = await upload(address, { ...sent, body }, onProgress)
    return { ...answer, data: parse(answer.data) }
  }
  // In the installed app, Capacitor sends this through the phone's own client, which has no CORS.
  const answer = await fetch(address, { ...sent, body })
  return { statusCode: answer.status, data: parse(await answer.text()), headers: Object.fromEntries(answer.headers) }
}

const USUAL_PATIENCE = 60_000
/** The lowest speed to wait for when no progress is reported, in bytes per ms. */
const SLOWEST = 50

/** Above this size, in bytes, the progress of every body is watched, as it may contain a file. */
const LARGE = 100_000

function sizeOf(content: Content): number {
  let bytes = 0
  if (content instanceof FormData)
    content.forEach((value) => { bytes += value instanceof File ? value.size : 0 })
  return typeof content === 'string' ? content.length : bytes
}

export function send(request: HttpRequest): HttpTask {
  const controller = new AbortController()
  let stop!: (reason: string) => void
  const stopped = new Promise<never>((_, reject) => {
    stop = (reason) => {
      reject(new HttpFailure(reason))
      controller.abort()
    }
  })
  const { form, body, onProgress, timeout = USUAL_PATIENCE } = request
  const content = form ?? jsonOf(body)
  const size = sizeOf(content)
  const isWatched = !isNative && (!!onProgress || size > LARGE)
  let timer: ReturnType<typeof setTimeout>
  function wait(ms: number) {
    clearTimeout(timer)
    timer = setTimeout(() => stop('timeout'), ms)
  }
  wait(isWatched ? timeout : timeout + size / SLOWEST)
  function hear(fraction: number) {
    wait(timeout)
    onProgress?.(fraction)
  }
  const answered = carry({ ...request, onProgress: isWatched ? hear : undefined }, content, controller.signal).catch((reason: unknown) => {
    throw new HttpFailure(reason instanceof Error ? reason.message : String(reason))
  })
  return {
    response: Promise.race([stopped, answered]).finally(() => clearTimeout(timer)),
    abort: () => stop('abort'),
  }
}
