import type { Browser, Locator } from 'playwright-core'
import type { Phone, Visit } from './browser'
import type { Asked, Endpoint, Reply } from './traffic'
import { Buffer } from 'node:buffer'
import { setTimeout as sleep } from 'node:timers/promises'
import { expect, inject, onTestFinished, vi } from 'vitest'
import { galleryRoutes, routes } from '@/app/routes'
import { CHECK_ONLY, MISFIT } from '../sandbox/takes'
import { launchBrowser, noteMisfit, openPhone, watchErrors } from './browser'
import { watchTraffic } from './traffic'

/** Closes with the process, which runs all test files in turn. */
let browser: Promise<Browser> | undefined

/** A picture of a single pixel. */
const picture = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64')

const known = new Set([...routes, ...galleryRoutes].map(({ path }) => path))

const textOf = (text: string | RegExp) => typeof text === 'string' ? text : text.source
const roles = ['button', 'link', 'tab', 'checkbox', 'radio', 'switch', 'option', 'menuitem', 'textbox'] as const

/** Elements under a sheet can't be reached. */
const inSight = (target: Locator) => target.filter({ visible: true }).locator('reachable=yes').first()

/** Rows get their true height as they come into sight, which moves the target of a jump. People who scroll there never see that. */
const bringIntoSight = (target: Locator) => target.evaluate(async (element) => {
  const { top, bottom } = element.getBoundingClientRect()
  if (top >= 0 && bottom <= innerHeight)
    return
  element.scrollIntoView({ block: 'center' })
  for (let frame = 0; frame < 6; frame++)
    await new Promise(requestAnimationFrame)
})

/** Checks more often than Playwright, which soon waits half a second between its checks. */
async function appears(target: Locator) {
  for (const end = Date.now() + 20_000; Date.now() < end; await sleep(50)) {
    if (await target.count())
      return
  }
  throw new Error('It did not appear within 20 seconds.')
}

/** Records each toast. When a test fails because another toast was expected, this one is no longer visible. */
function noteToasts() {
  const toasts: string[] = []
  Object.assign(window, { toasts })
  new MutationObserver(changes => changes.forEach(({ target, addedNodes }) => {
    if ((target as Element).className === 'toast-place')
      addedNodes.forEach(node => node instanceof Element && toasts.push(node.textContent!.trim()))
  })).observe(document, { subtree: true, childList: true })
}

interface WatchedPhone extends Phone {
  errors: string[]
  traffic: Awaited<ReturnType<typeof watchTraffic>>
}

/**
 * Tests tap faster than users, and the app ignores the second half of a double tap. A click elsewhere before each tap
 * prevents that, unless the test has set `tapsTwice`.
 */
function forgetTaps() {
  addEventListener('pointerdown', () => {
    if (!('tapsTwice' in window))
      dispatchEvent(new MouseEvent('click', { detail: 1, clientX: -1000 }))
  }, true)
}

/** Phones with the usual settings, left by earlier tests for reuse. */
const idle: WatchedPhone[] = []
const isUsual = ({ device, width, time }: Visit) => !device && !width && !time

async function takePhone(visit: Visit): Promise<WatchedPhone> {
  const used = isUsual(visit) && idle.pop()
  if (used) {
    await used.startAnew(visit)
    used.errors.length = 0
    used.traffic.forget()
    return used
  }
  browser ??= launchBrowser(inject('chromium'))
  const phone = await openPhone(await browser, inject('appUrl'), visit)
  phone.page.setDefaultTimeout(20_000)
  await phone.page.addInitScript(forgetTaps)
  await phone.page.addInitScript(noteToasts)
  return { ...phone, errors: watchErrors(phone.page), traffic: await watchTraffic(phone.page, phone.devtools) }
}

/** Opens a page of the app on a phone that no other test is using. Returns the actions of a user. */
export async function openPage(route: string, visit: Visit = {}) {
  const [path = ''] = route.split('?')
  // The app then starts with its first page, as it does without an address.
  if (path && !known.has(path))
    throw new Error(`There is no page "${path}" in src/app/routes.ts.`)
  const appUrl = inject('appUrl')
  const phone = await takePhone(visit)
  const { context, page, errors, traffic } = phone
  const { settled } = traffic
  /** These changes remain on the phone after the test, so it can't be reused. */
  const lastingChanges = [
    ...(['addInitScript', 'setViewportSize', 'setDefaultTimeout'] as const).map(name => vi.spyOn(page, name)),
    ...(['grantPermissions', 'newCDPSession', 'setGeolocation', 'setOffline'] as const).map(name => vi.spyOn(context, name)),
    ...(['install', 'setFixedTime', 'setSystemTime'] as const).map(name => vi.spyOn(page.clock, name)),
  ]

  /** Checks that the test's own answers fit their endpoints. */
  const checks: Promise<void>[] = []
  async function checkForm({ url, method, headers: { 'content-type': type = '' }, text: body }: Asked) {
    // The browser doesn't give access to the content of uploaded files.
    if (!url.startsWith(appUrl) || type.includes('multipart'))
      return
    const answer = await fetch(url, { method, headers: { 'content-type': type, [CHECK_ONLY]: '1' }, body })
    noteMisfit(answer.headers.get(MISFIT), errors)
  }

  const app = {
    page,
    clock: page.clock,
    /** Errors that the app didn't handle. They fail the test; if a test causes one on purpose, it must empty the list. */
    errors,

    /** Finds a control by its name, or else by its text. */
    tap: (name: string | RegExp) => step('tap', name, async () => {
      const options = { name, exact: typeof name === 'string' }
      const control = roles.map(role => page.getByRole(role, options)).reduce((found, next) => found.or(next))
      const text = page.getByText(name, options)
      await settled()
      await appears(inSight(control.or(text)))
      // A heading often has the same text as the button below it.
      const target = inSight(await inSight(control).count() ? control : text)
      // Marks the present toasts as old, as the next one may have the same text.
      await page.locator('.toast-place > *').evaluateAll(toasts => toasts.forEach(toast => toast.setAttribute('data-told', '')))
      await bringIntoSight(target)
      await (visit.device === 'desktop' ? target.click() : target.tap())
    }),
    /** Taps a control that asks for a picture, and chooses one. */
    async choosePicture(name: string | RegExp) {
      const [chooser] = await Promise.all([page.waitForEvent('filechooser'), app.tap(name)])
      await chooser.setFiles({ name: 'picture.png', mimeType: 'image/png', buffer: picture })
    },
    type: (field: string | RegExp, text: string) => step('fill', field, async () => {
      await settled()
      await inSight(page.getByPlaceholder(field).or(page.getByLabel(field))).fill(text)
    }),
    /** Also waits for everything that loads at the same time, so that the test can check it next. */
    see: (text: string | RegExp) => step('see', text, async () => {
      await appears(inSight(page.getByText(text)))
      await settled()
    }),
    dontSee: (text: string | RegExp) => step('get rid of', text, () => inSight(page.getByText(text)).waitFor({ state: 'hidden' })),
    /** Waits until the app shows this route, with this query if one is given. */
    at: (address: string) => step('reach', address, () => page.waitForFunction((address) => {
      const front = [...document.querySelectorAll<HTMLElement>('.page:not([inert])')].at(-1)
      return front?.dataset.route === address.split('?')[0] && location.hash.startsWith(`#/${address}`)
    }, address)),

    /** Sets the back end's answer from now on. Requests that are already running aren't affected. */
    async answer(endpoint: Endpoint, reply: Reply | ((request: Asked) => Reply)) {
      await settled()
      traffic.answer(endpoint, (request) => {
        checks.push(checkForm(request))
        return typeof reply === 'function' ? (reply as (request: Asked) => Reply)(request) : reply
      })
    },
    /** Removes all answers that the test has set. */
    async answerAsUsual() {
      traffic.answerAsUsual()
      await page.unrouteAll()
    },
    hold: traffic.hold,
    /** All requests to an endpoint so far. */
    requests: traffic.requests,

    phone: {
      calls: (name?: string) => page.evaluate(name => window.phone!.calls.filter(call => !name || call.name === name), name),
      fire: (name: 'pushClick' | 'miniProgramReturn' | 'backKey' | 'share', payload?: object) =>
        page.evaluate(([name, payload]) => window.phone!.fire(name, payload as never), [name, payload] as const),
    },
  }

  /** The error of a failed step includes the text on the screen. */
  async function step(verb: string, what: string | RegExp, action: () => Promise<unknown>) {
    try {
      await action()
    }
    catch (failure) {
      const shown = (await page.locator('body').ariaSnapshot()).replace(/\s+/g, ' ')
      const toasts = await page.evaluate(() => (window as unknown as { toasts: string[] }).toasts.slice(-5).join(' · ')).catch(() => '')
      const short = shown.length > 800 ? `${shown.slice(0, 500)} … ${shown.slice(-300)}` : shown
      throw new Error(`Could not ${verb} "${textOf(what)}". On the screen, at ${new URL(page.url()).hash}: ${short}${toasts && ` Toasts meanwhile: ${toasts}`}`, { cause: failure })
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
      // Not awaited: when a phone is closed between two pages, Chromium needs ten seconds.
      context.close().catch(() => {})
    }
    await Promise.all(checks)
    expect(errors, 'errors that the app didn\'t handle, and requests that the back end doesn\'t take').toEqual([])
  })
  await page.goto(`${appUrl}#/${route}`)
  return app
}
