import type { Browser, BrowserContext, CDPSession, Disposable, Page } from 'playwright-core'
import type { Person } from '../sandbox/world/people'
import { chromium, selectors } from 'playwright-core'
import { MISFIT } from '../sandbox/takes'

export interface Visit {
  /** Who is logged in; nobody by default. */
  as?: Pick<Person, 'id'>
  device?: 'android' | 'iphone' | 'desktop'
  /** Of the screen, in px. */
  width?: number
  /** What the app finds in its storage. */
  storage?: Record<string, unknown>
  /** How the phone's stand-in answers, see `src/phone/stand-in.ts`. */
  phoneSetup?: object
  /** A seed: a share of all answers comes late, broken or not at all. */
  faults?: string | number
  /** The back end says no more than it must: what is empty is left out, see `sandbox/sparse.ts`. */
  sparse?: boolean
  /** Each answer takes its time, 150 to 1500 ms, always the same for the same request; with another number, another time. */
  slow?: boolean | number
  /** The clock begins here, and `app.clock` moves it. Put in on a running page, it would show 1970 for a moment. */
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
 * Of what has been found: what isn't in a part of the page that is shut off, nor in a toast that told of an earlier step,
 * nor told to ears alone.
 * As a text, since tools that compile it name its functions.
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
  /** The same phone, as if it were another one of its kind: that is twice as fast as a new one. */
  startAnew: (visit?: Visit) => Promise<void>
}

/** A phone of its own: storage, cookies and the sandbox's world are nobody else's. */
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
      // Only once in each world: what the app changes must outlive a reload.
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

/** What the app failed to handle or asked in a way that the back end doesn't take, from now on. */
export function watchErrors(page: Page): string[] {
  const errors: string[] = []
  page.on('pageerror', error => errors.push(error.stack || String(error)))
  // In a built app Vue only logs what a component throws. The browser's own reports, of a failed request say, have no arguments;
  // Vite's are about the websocket that tests do without.
  page.on('console', message => message.type() === 'error' && message.args().length && !message.location().url.includes('/@vite/') && errors.push(message.text()))
  page.on('response', answer => noteMisfit(answer.headers()[MISFIT], errors))
  return errors
}

export function noteMisfit(header: string | null | undefined, errors: string[]): void {
  const misfit = header && decodeURIComponent(header)
  if (misfit && !errors.includes(misfit))
    errors.push(misfit)
}
