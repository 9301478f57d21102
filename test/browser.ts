import type { Browser, BrowserContext, CDPSession, Disposable, Page } from 'playwright-core'
import type { Person } from '../sandbox/world/people'
import { chromium, selectors } from 'playwright-core'
import { MISFIT } from '../sandbox/takes'

export interface Visit {
  /** The logged-in user; none by default. */
  as?: Pick<Person, 'id'>
  device?: 'android' | 'iphone' | 'desktop'
  /** The width of the screen, in px. */
  width?: number
  /** The initial content of the app's storage. */
  storage?: Record<string, unknown>
  /** The answers of the simulated phone, see `src/phone/stand-in.ts`. */
  phoneSetup?: object
  /** A seed: a part of all answers is late, damaged or missing. */
  faults?: string | number
  /** The back end leaves out all fields that are empty, see `sandbox/sparse.ts`. */
  sparse?: boolean
  /** Delays each answer by 150 to 1500 ms, always the same for the same request. Another number gives other delays. */
  slow?: boolean | number
  /** The clock starts at this time, and `app.clock` moves it. It can't be set later: the page would show 1970 for a moment. */
  time?: Date
}

const userAgents = {
  android: 'Mozilla/5.0 (Linux; Android 13; Demo Phone) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0 Mobile Safari/537.36',
  iphone: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
  desktop: 'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0 Safari/537.36',
}

export const launchBrowser = (executablePath: string): Promise<Browser> =>
  chromium.launch({ executablePath, args: ['--disable-quic', '--disable-sync', '--disable-background-networking'] })

/**
 * Keeps only elements that a user can reach: not in a disabled part of the page, in a toast of an earlier step, or in
 * texts for screen readers only. Given as text, because compilers add a helper for function names that the page lacks.
 */
await selectors.register('reachable', { content: `({
  queryAll: element => element.closest('[inert], [data-told], .announcements') ? [] : [element],
  query: element => element.closest('[inert], [data-told], .announcements') ? null : element,
})` })

let lastWorld = 0

export interface Phone {
  context: BrowserContext
  page: Page
  devtools: CDPSession
  /** Resets the phone, so that it looks like a new one. This is twice as fast as opening one. */
  startAnew: (visit?: Visit) => Promise<void>
}

/** Opens a phone with its own storage, cookies and demo data. */
export async function openPhone(browser: Browser, appUrl: string, visit: Visit = {}): Promise<Phone> {
  const { device = 'android', width = device === 'desktop' ? 1280 : 375, time } = visit
  const context = await browser.newContext({
    viewport: { width, height: device === 'desktop' ? 900 : 812 },
    deviceScaleFactor: 2,
    hasTouch: device !== 'desktop',
    isMobile: device !== 'desktop',
    userAgent: userAgents[device],
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    reducedMotion: 'reduce',
  })
  if (time)
    await context.clock.install({ time })

  let preparation: Disposable | undefined
  async function enterNewWorld({ as, storage = {}, phoneSetup, faults, sparse, slow }: Visit) {
    const cookies = {
      world: `${process.pid}-${++lastWorld}`,
      ...faults && { faults: String(faults) },
      ...sparse && { sparse: '1' },
      ...slow && { slow: String(Number(slow)) },
    }
    await context.addCookies(Object.entries(cookies).map(([name, value]) => ({ name, value, url: appUrl })))
    const stored = {
      ...as && { 'UserLoginTools-Token': { tokenType: 'bearer', accessToken: `demo-${as.id}-test` } },
      ...storage,
    }
    await preparation?.dispose()
    preparation = await context.addInitScript(([stored, phoneSetup]) => {
      if (window !== window.top || location.protocol === 'about:')
        return
      // Only once for each set of demo data, so that the app's changes remain after a reload.
      const world = /world=[^;]+/.exec(document.cookie)![0]
      if (sessionStorage.getItem('test-began') !== world) {
        localStorage.clear()
        sessionStorage.clear()
        sessionStorage.setItem('test-began', world)
        for (const [key, value] of Object.entries(stored as object))
          localStorage.setItem(key, JSON.stringify(value))
      }
      if (phoneSetup)
        Object.assign(window, { phoneSetup })
    }, [stored, phoneSetup] as const)
  }

  await enterNewWorld(visit)
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  async function startAnew(next = visit) {
    await page.goto('about:blank')
    await Promise.all([
      devtools.send('Page.resetNavigationHistory'),
      devtools.send('Storage.clearDataForOrigin', { origin: new URL(appUrl).origin, storageTypes: 'indexeddb' }),
      context.clearCookies(),
    ])
    await enterNewWorld(next)
  }
  return { context, page, devtools, startAnew }
}

/** Collects errors that the app doesn't handle, and requests that the back end doesn't accept. */
export function watchErrors(page: Page): string[] {
  const errors: string[] = []
  page.on('pageerror', error => errors.push(error.stack || String(error)))
  // In a built app, Vue only logs errors of components. Messages without arguments come from the browser, for example about
  // a failed request; those of Vite are about its websocket, which tests don't use.
  page.on('console', message => message.type() === 'error' && message.args().length && !message.location().url.includes('/@vite/') && errors.push(message.text()))
  page.on('response', answer => noteMisfit(answer.headers()[MISFIT], errors))
  return errors
}

export function noteMisfit(header: string | null | undefined, errors: string[]): void {
  const misfit = header && decodeURIComponent(header)
  if (misfit && !errors.includes(misfit))
    errors.push(misfit)
}
