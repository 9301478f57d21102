import { isNative, isNativeIos } from './native'

export interface HttpRequest {
  url: string
  method?: string
  headers?: Record<string, string>
  /** Undefined is left out; objects travel as JSON. */
  query?: Record<string, unknown>
  /** Sent as JSON. */
  body?: unknown
  form?: FormData
  /** ms; for a file, without anything of it having moved. */
  timeout?: number
  /** How much was sent, from 0 to 1; the installed app doesn't tell. */
  onProgress?: (fraction: number) => void
}

/** Any answer, whatever its status. */
export interface HttpResponse {
  statusCode: number
  /** Parsed when it is JSON, else the text. */
  data: unknown
  /** By their names in lower case. */
  headers: Record<string, string>
}

export interface HttpTask {
  /** Rejects with an `HttpFailure`, and only when there was no answer. */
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

/** Ids may need 64 bits: those that would lose digits as numbers become texts. */
const withExactIds = (json: string) => /\d{16}/.test(json)
  ? json.replace(/"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.e+-]*/gi, part => /^-?\d{16,}$/.test(part) && !Number.isSafeInteger(Number(part)) ? `"${part}"` : part)
  : json

/** A private character, which no typed text contains. */
const DIGITS = '\uE000'

/** An integer of up to 64 bits in a JSON body, with all its digits; what is none is 0. */
export const integer = (value: string | number) => ({ toJSON: () => /^-?\d+$/.test(String(value)) ? `${DIGITS}${value}` : 0 })

const jsonOf = (body: unknown) => JSON.stringify(body)?.replace(new RegExp(`"${DIGITS}(-?\\d+)"`, 'g'), '$1')

interface Bridge { onmessage: ((message: { data: string }) => void) | null }

/**
 * Answers to anything but GET reach the installed app through its bridge, as parts of a message that is parsed before
 * `fetch` makes a text of them again. On iPhones no message can be had whole: there ids beyond 2^53 must be texts in
 * the answers to POST.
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

/** Android's client keeps one byte of each character in a file's name; of some, "上" say, it makes the end of the line. */
function withPlainNames(form: FormData): FormData {
  const plain = new FormData()
  form.forEach((value, name) => value instanceof File ? plain.append(name, value, encodeURI(value.name)) : plain.append(name, value))
  return plain
}

type Content = FormData | string | undefined

async function carry({ url, method = 'GET', query, onProgress, ...request }: HttpRequest, content: Content, signal: AbortSignal): Promise<HttpResponse> {
  const headers = new Headers(request.headers)
  headers.delete('cookie') // the browser's own business
  if (content instanceof FormData)
    headers.delete('content-type') // whoever writes the form out names its boundary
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
  // In the installed app, Capacitor lets `fetch` go through the phone's own client, which knows no CORS.
  const answer = await fetch(address, { ...sent, body })
  return { statusCode: answer.status, data: parse(await answer.text()), headers: Object.fromEntries(answer.headers) }
}

const USUAL_PATIENCE = 60_000
/** The slowest upload to wait for where progress isn't reported, in bytes per ms. */
const SLOWEST = 50

/** From so many bytes on, a body is watched as it moves, as forms with files are: it may hold a file, too. */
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
