import type { Browser, Locator, Page, Request, Route } from 'playwright-core'
import type { Phone, Visit } from './browser'
import { Buffer } from 'node:buffer'
import { setTimeout as sleep } from 'node:timers/promises'
import { expect, inject, onTestFinished, vi } from 'vitest'
import { CHECK_ONLY, MISFIT } from '../sandbox/takes'
import { launchBrowser, noteMisfit, openPhone, watchErrors } from './browser'

/** It ends with the process, which runs one file after the other. */
let browser: Promise<Browser> | undefined

/** "POST /api/…"; a path may end in "*". */
type Endpoint = string
/** `status`: an HTTP failure. "fail": no answer at all. Else the whole body. */
type Reply = 'fail' | { status: number } | object

/** A single dot. */
const picture = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64')

const textOf = (text: string | RegExp) => typeof text === 'string' ? text : text.source
const roles = ['button', 'link', 'tab', 'checkbox', 'radio', 'switch', 'option', 'menuitem', 'textbox'] as const

/** What lies under a sheet can't be reached. */
const inSight = (target: Locator) => target.filter({ visible: true }).locator('reachable=yes').first()

function bodyOf(request: Request): unknown {
  try {
    return request.postDataJSON()
  }
  catch {
    return request.postData()
  }
}

/** Playwright itself looks every half second after the first tries. */
async function appears(target: Locator) {
  for (const end = Date.now() + 12_000; Date.now() < end; await sleep(50)) {
    if (await target.count())
      return
  }
  throw new Error('It did not appear within 12 seconds.')
}

/** Somebody who uses the app waits for what it is loading. A test that acts sooner meets the page now before an answer, now after it. */
function watchTraffic(page: Page) {
  const underWay = new Set<Request>()
  const isAwaited = (request: Request) => ['document', 'script', 'stylesheet', 'fetch', 'xhr'].includes(request.resourceType())
  const expectNothingOf = (request: Request) => underWay.delete(request)
  page.on('request', (request) => {
    if (request.isNavigationRequest() && request.frame() === page.mainFrame())
      underWay.clear()
    if (isAwaited(request))
      underWay.add(request)
  })
  page.on('requestfinished', expectNothingOf)
  page.on('requestfailed', expectNothingOf)
  /** Nothing is loading, and what came is on the screen. An answer that a test delays by itself is not waited for long. */
  async function settled() {
    const end = Date.now() + 2000
    do {
      while (underWay.size && Date.now() < end)
        await sleep(10)
      // A page that is just going takes the answer with it.
      await page.evaluate(() => {}).catch(() => {})
    } while (underWay.size && Date.now() < end)
  }
  return { settled, expectNothingOf }
}

interface WatchedPhone extends Phone, ReturnType<typeof watchTraffic> {
  errors: string[]
  /** What the app has asked. */
  sent: Request[]
}

/** Phones as most tests want them, left by tests that are over. */
const idle: WatchedPhone[] = []
const isUsual = ({ device, width, time }: Visit) => !device && !width && !time

async function takePhone(visit: Visit): Promise<WatchedPhone> {
  const used = isUsual(visit) && idle.pop()
  if (used) {
    await used.startAnew(visit)
    used.errors.length = used.sent.length = 0
    return used
  }
  browser ??= launchBrowser(inject('chromium'))
  const phone = await openPhone(await browser, inject('appUrl'), visit)
  phone.page.setDefaultTimeout(12_000)
  const sent: Request[] = []
  phone.page.on('request', request => sent.push(request))
  return { ...phone, errors: watchErrors(phone.page), sent, ...watchTraffic(phone.page) }
}

/** Opens the app on a page, in a phone that nobody else uses meanwhile, and hands over what a person does with it. */
export async function openPage(route: string, visit: Visit = {}) {
  const appUrl = inject('appUrl')
  const phone = await takePhone(visit)
  const { context, page, errors, sent, settled, expectNothingOf } = phone
  /** What a test does by these outlives its page: nobody uses the phone after it. */
  const lastingChanges = [
    ...(['addInitScript', 'setViewportSize', 'setDefaultTimeout'] as const).map(name => vi.spyOn(page, name)),
    ...(['grantPermissions', 'newCDPSession', 'setGeolocation', 'setOffline'] as const).map(name => vi.spyOn(context, name)),
    ...(['install', 'setFixedTime', 'setSystemTime'] as const).map(name => vi.spyOn(page.clock, name)),
  ]

  /** What a test answers by itself must fit its endpoint like all else. */
  const checks: Promise<void>[] = []
  async function checkForm(request: Request) {
    const { 'content-type': type = '' } = request.headers()
    const body = request.postDataBuffer()
    // The browser keeps what files hold to itself.
    if (!request.url().startsWith(appUrl) || type.includes('multipart'))
      return
    const answer = await fetch(request.url(), { method: request.method(), headers: { 'content-type': type, [CHECK_ONLY]: '1' }, body: body && new Uint8Array(body) })
    noteMisfit(answer.headers.get(MISFIT), errors)
  }

  function matches(endpoint: Endpoint, request: Request) {
    const [method, path = ''] = endpoint.split(' ')
    const { pathname } = new URL(request.url())
    return request.method() === method && (path.endsWith('*') ? pathname.startsWith(path.slice(0, -1)) : pathname === path)
  }
  const intercept = (endpoint: Endpoint, handle: (route: Route) => Promise<void>) =>
    page.route(() => true, route => matches(endpoint, route.request()) ? handle(route) : route.fallback())

  const app = {
    page,
    clock: page.clock,
    /** What the app failed to handle. A test that provokes it empties the list; any other fails. */
    errors,

    /** By the control's name, else by its text. */
    tap: (name: string | RegExp) => step('tap', name, async () => {
      const options = { name, exact: typeof name === 'string' }
      const control = roles.map(role => page.getByRole(role, options)).reduce((found, next) => found.or(next))
      const text = page.getByText(name, options)
      await settled()
      await appears(inSight(control.or(text)))
      // A title often says the same as the button below it.
      const target = inSight(await inSight(control).count() ? control : text)
      await (visit.device === 'desktop' ? target.click() : target.tap())
    }),
    /** Taps what asks for a picture, and picks one. */
    async choosePicture(name: string | RegExp) {
      const [chooser] = await Promise.all([page.waitForEvent('filechooser'), app.tap(name)])
      await chooser.setFiles({ name: 'picture.png', mimeType: 'image/png', buffer: picture })
    },
    type: (field: string | RegExp, text: string) => step('fill', field, async () => {
      await settled()
      await inSight(page.getByPlaceholder(field).or(page.getByLabel(field))).fill(text)
    }),
    /** And what comes along with it: a test may count it, or look at the rest. */
    see: (text: string | RegExp) => step('see', text, async () => {
      await appears(inSight(page.getByText(text)))
      await settled()
    }),
    dontSee: (text: string | RegExp) => step('get rid of', text, () => inSight(page.getByText(text)).waitFor({ state: 'hidden' })),
    /** Waits until the app stands on this route, with this query where one is given. */
    at: (address: string) => step('reach', address, () => page.waitForFunction((address) => {
      const front = [...document.querySelectorAll<HTMLElement>('.page')].findLast(({ offsetParent }) => offsetParent)
      return front?.dataset.route === address.split('?')[0] && location.hash.startsWith(`#/${address}`)
    }, address)),

    /** From now on the back end gives this answer; what the app has asked already gets the earlier one. */
    async answer(endpoint: Endpoint, reply: Reply | ((request: Request) => Reply)) {
      await settled()
      await intercept(endpoint, async (route) => {
        checks.push(checkForm(route.request()))
        const given = typeof reply === 'function' ? (reply as (request: Request) => Reply)(route.request()) : reply
        if (given === 'fail')
          await route.abort()
        else if ('status' in given && Object.keys(given).length === 1)
          await route.fulfill({ status: Number(given.status), json: {} })
        else
          await route.fulfill({ json: given })
      })
    },
    /** The answers wait until `release`. */
    async hold(endpoint: Endpoint) {
      let release = () => {}
      const released = new Promise<void>(resolve => release = resolve)
      await intercept(endpoint, async (route) => {
        expectNothingOf(route.request())
        await released
        await route.fallback()
      })
      return { release }
    },
    /** What the app asked of an endpoint so far. */
    requests: (endpoint: Endpoint) => sent.filter(request => matches(endpoint, request)).map((request) => {
      const url = new URL(request.url())
      return { url: url.href, query: Object.fromEntries(url.searchParams), body: bodyOf(request), headers: request.headers() }
    }),

    phone: {
      calls: (name?: string) => page.evaluate(name => window.phone!.calls.filter(call => !name || call.name === name), name),
      fire: (name: 'pushClick' | 'miniProgramReturn' | 'backKey' | 'share', payload?: object) =>
        page.evaluate(([name, payload]) => window.phone!.fire(name, payload as never), [name, payload] as const),
    },
  }

  /** A failed step says what is on the screen instead. */
  async function step(verb: string, what: string | RegExp, action: () => Promise<unknown>) {
    try {
      await action()
    }
    catch (failure) {
      const shown = (await page.locator('body').ariaSnapshot()).replace(/\s+/g, ' ')
      const short = shown.length > 800 ? `${shown.slice(0, 500)} … ${shown.slice(-300)}` : shown
      throw new Error(`Could not ${verb} "${textOf(what)}". On the screen, at ${new URL(page.url()).hash}: ${short}`, { cause: failure })
    }
  }

  onTestFinished(async ({ task }) => {
    const isAsBefore = task.result?.state !== 'fail' && lastingChanges.every(({ mock }) => !mock.calls.length)
    lastingChanges.forEach(change => change.mockRestore())
    if (isAsBefore && isUsual(visit) && context.pages().length === 1) {
      await page.unrouteAll()
      idle.push(phone)
    }
    else {
      // Nobody waits for it: a phone that is closed between two pages takes Chromium ten seconds.
      context.close().catch(() => {})
    }
    await Promise.all(checks)
    expect(errors, 'errors that the app didn\'t handle, and requests that the back end doesn\'t take').toEqual([])
  })
  await page.goto(`${appUrl}#/${route}`)
  return app
}
