import type { Browser, Locator, Request, Route } from 'playwright-core'
import type { Visit } from './browser'
import { Buffer } from 'node:buffer'
import { afterAll, expect, inject, onTestFinished } from 'vitest'
import { launchBrowser, openPhone } from './browser'

let browser: Promise<Browser> | undefined
afterAll(async () => (await browser)?.close())

/** "POST /api/…"; a path may end in "*". */
type Endpoint = string
/** `status`: an HTTP failure. "fail": no answer at all. Else the whole body. */
type Reply = 'fail' | { status: number } | object

/** A single dot. */
const picture = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64')

const textOf = (text: string | RegExp) => typeof text === 'string' ? text : text.source
const roles = ['button', 'link', 'tab', 'checkbox', 'radio', 'switch', 'option', 'menuitem', 'textbox'] as const

/** Opens the app on a page, in a phone of its own, and hands over what a person does with it. */
export async function openPage(route: string, visit: Visit = {}) {
  const appUrl = inject('appUrl')
  browser ??= launchBrowser(inject('chromium'))
  const { context, page } = await openPhone(await browser, appUrl, visit)
  page.setDefaultTimeout(5000)

  const errors: string[] = []
  const sent: Request[] = []
  page.on('pageerror', error => errors.push(error.stack ?? error.message))
  page.on('request', request => sent.push(request))

  function matches(endpoint: Endpoint, request: Request) {
    const [method, path = ''] = endpoint.split(' ')
    const { pathname } = new URL(request.url())
    return request.method() === method && (path.endsWith('*') ? pathname.startsWith(path.slice(0, -1)) : pathname === path)
  }
  const intercept = (endpoint: Endpoint, handle: (route: Route) => Promise<void>) =>
    page.route(() => true, route => matches(endpoint, route.request()) ? handle(route) : route.fallback())

  const app = {
    page,
    /** What the app failed to handle. A test that provokes it empties the list; any other fails. */
    errors,

    /** By the control's name, else by its text. */
    async tap(name: string | RegExp) {
      const exact = typeof name === 'string'
      const controls = roles.map(role => page.getByRole(role, { name, exact }))
      await act(controls.reduce((found, next) => found.or(next)).or(page.getByText(name, { exact })), name, target => target.tap())
    },
    /** Taps what asks for a picture, and picks one. */
    async choosePicture(name: string | RegExp) {
      const [chooser] = await Promise.all([page.waitForEvent('filechooser'), app.tap(name)])
      await chooser.setFiles({ name: 'picture.png', mimeType: 'image/png', buffer: picture })
    },
    type: (field: string | RegExp, text: string) => act(page.getByPlaceholder(field).or(page.getByLabel(field)), field, target => target.fill(text)),
    see: (text: string | RegExp) => act(page.getByText(text), text, target => target.waitFor()),
    async dontSee(text: string | RegExp) {
      await page.getByText(text).filter({ visible: true }).first().waitFor({ state: 'hidden' })
    },
    /** Waits until the app stands on this route, with this query where one is given. */
    at: (address: string) => page.waitForFunction((address) => {
      const front = [...document.querySelectorAll<HTMLElement>('.page')].findLast(({ offsetParent }) => offsetParent)
      return front?.dataset.route === address.split('?')[0] && location.hash.startsWith(`#/${address}`)
    }, address),

    /** From now on the back end gives this answer. */
    async answer(endpoint: Endpoint, reply: Reply | ((request: Request) => Reply)) {
      await intercept(endpoint, async (route) => {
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
        await released
        await route.continue()
      })
      return { release }
    },
    /** What the app asked of an endpoint so far. */
    requests: (endpoint: Endpoint) => sent.filter(request => matches(endpoint, request)).map((request) => {
      const url = new URL(request.url())
      return { query: Object.fromEntries(url.searchParams), body: request.postDataJSON() as unknown, headers: request.headers() }
    }),

    phone: {
      calls: (name?: string) => page.evaluate(name => window.phone!.calls.filter(call => !name || call.name === name), name),
      fire: (name: 'pushClick' | 'miniProgramReturn' | 'backKey' | 'share', payload?: object) =>
        page.evaluate(([name, payload]) => window.phone!.fire(name, payload as never), [name, payload] as const),
    },
  }

  async function act(target: Locator, name: string | RegExp, action: (target: Locator) => Promise<unknown>) {
    try {
      await action(target.filter({ visible: true }).first())
    }
    catch (failure) {
      const shown = (await page.locator('body').ariaSnapshot()).replace(/\s+/g, ' ').slice(0, 600)
      throw new Error(`"${textOf(name)}" was not there. On the screen: ${shown}`, { cause: failure })
    }
  }

  onTestFinished(async () => {
    await context.close()
    expect(errors, 'errors that the app didn\'t handle').toEqual([])
  })
  await page.goto(`${appUrl}#/${route}`)
  return app
}
