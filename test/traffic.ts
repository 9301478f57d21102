import type { CDPSession, Page, Request } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { setTimeout as sleep } from 'node:timers/promises'

/** Such as "POST /api/…"; a path may end in "*". */
export type Endpoint = string
/** `status`: an HTTP error. "fail": no answer. Any other object is the body of the answer. */
export type Reply = 'fail' | { status: number } | object

export interface Asked {
  method: string
  url: string
  query: Record<string, string>
  headers: Record<string, string>
  text?: string
  /** Parsed if it is JSON, otherwise the text. */
  body: unknown
}

function readBody(text?: string): unknown {
  try {
    return JSON.parse(text ?? 'null')
  }
  catch {
    return text
  }
}

function matches(endpoint: Endpoint, { method, url }: Pick<Asked, 'method' | 'url'>): boolean {
  const [wanted, path = ''] = endpoint.split(' ')
  const { pathname } = new URL(url)
  return method === wanted && (path.endsWith('*') ? pathname.startsWith(path.slice(0, -1)) : pathname === path)
}

/**
 * Passes all requests between the app and the back end through the test, which may answer them itself. Playwright's own
 * routes would switch off the browser's cache, and miss requests while they are being set up.
 */
export async function watchTraffic(page: Page, devtools: CDPSession) {
  const asked: Asked[] = []
  /** The latest ones come first. A function without a reply leaves the request to the next one, and at last to the back end. */
  const answers: { endpoint: Endpoint, reply: (request: Asked) => Reply | undefined | Promise<undefined> }[] = []
  const held = new Set<Endpoint>()

  async function replyTo(request: Asked): Promise<Reply | undefined> {
    for (const { reply } of answers.filter(({ endpoint }) => matches(endpoint, request))) {
      const given = await reply(request)
      if (given)
        return given
    }
  }

  devtools.on('Fetch.requestPaused', async ({ requestId, request: { method, url, headers: sentHeaders, postData } }) => {
    const headers = Object.fromEntries(Object.entries(sentHeaders).map(([name, value]) => [name.toLowerCase(), value]))
    const request = { method, url, query: Object.fromEntries(new URL(url).searchParams), headers, text: postData, body: readBody(postData) }
    asked.push(request)
    const reply = await replyTo(request)
    const isFailure = typeof reply === 'object' && 'status' in reply && Object.keys(reply).length === 1
    const carriedOut = !reply
      ? devtools.send('Fetch.continueRequest', { requestId })
      : reply === 'fail'
        ? devtools.send('Fetch.failRequest', { requestId, errorReason: 'Failed' })
        : devtools.send('Fetch.fulfillRequest', {
            requestId,
            responseCode: isFailure ? Number(reply.status) : 200,
            responseHeaders: [{ name: 'Content-Type', value: 'application/json' }, { name: 'Access-Control-Allow-Origin', value: '*' }],
            body: Buffer.from(JSON.stringify(isFailure ? {} : reply)).toString('base64'),
          })
    // The page may be closed by now.
    await carriedOut.catch(() => {})
  })
  await devtools.send('Fetch.enable', { patterns: ['XHR', 'Fetch', 'Ping'].map(resourceType => ({ resourceType: resourceType as 'XHR' })) })

  const underWay = new Set<Request>()
  page.on('request', (request) => {
    if (request.isNavigationRequest() && request.frame() === page.mainFrame())
      underWay.clear()
    if (['document', 'script', 'stylesheet', 'fetch', 'xhr'].includes(request.resourceType()))
      underWay.add(request)
  })
  page.on('requestfinished', request => underWay.delete(request))
  page.on('requestfailed', request => underWay.delete(request))
  const isLoading = () => [...underWay].some(request => ![...held].some(endpoint => matches(endpoint, { method: request.method(), url: request.url() })))

  return {
    /**
     * Waits until all requests have finished and their results are on the screen, as a user would. A test that acts
     * earlier sometimes finds the old content, sometimes the new. Answers that the test itself delays are only waited
     * for briefly.
     */
    async settled() {
      const end = Date.now() + 2000
      do {
        while (isLoading() && Date.now() < end)
          await sleep(10)
        // When the page is closing, this call fails.
        await page.evaluate(() => {}).catch(() => {})
      } while (isLoading() && Date.now() < end)
    },
    answer: (endpoint: Endpoint, reply: (request: Asked) => Reply) => void answers.unshift({ endpoint, reply }),
    /** Holds back the answers of an endpoint until `release` is called. */
    hold(endpoint: Endpoint) {
      let release = () => {}
      const released = new Promise<undefined>(resolve => release = () => {
        held.delete(endpoint)
        resolve(undefined)
      })
      answers.unshift({ endpoint, reply: () => released })
      held.add(endpoint)
      return { release }
    },
    requests: (endpoint: Endpoint) => asked.filter(request => matches(endpoint, request)),
    answerAsUsual() {
      answers.length = 0
    },
    /** Prepares for the next test. */
    forget() {
      answers.length = asked.length = 0
      held.clear()
    },
  }
}
