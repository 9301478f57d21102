import type { Visit } from './browser'
import { Buffer } from 'node:buffer'
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { writeFile } from 'node:fs/promises'
import process from 'node:process'
import { setTimeout as sleep } from 'node:timers/promises'

/** The key under which WebDriver returns elements. */
const ELEMENT = 'element-6066-11e4-a52e-4f735466cecf'
const userAgent = 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148'

/**
 * Starts a virtual screen, and on it a driver at port 9500 + its number. They end together with the process that holds
 * their input, even if that crashes.
 */
const programs = `
  Xvfb -displayfd 1 -screen 0 800x1000x24 -nolisten tcp | {
    read screen
    DISPLAY=:$screen WebKitWebDriver --port=$((9500 + screen)) &
    echo $screen
    wait
  } &
  read end
  kill 0`

let lastWorld = 0

/** Simulates an iPhone with its engine: the real WebKit, but with a mouse instead of touch, and at least 447 px wide. */
export async function openWebKit(appUrl: string, route: string, { as, storage }: Pick<Visit, 'as' | 'storage'> = {}) {
  const shell = spawn('sh', ['-c', programs], {
    // A separate process group, so that all processes can be ended together.
    detached: true,
    stdio: ['pipe', 'pipe', 'ignore'],
    // Without a graphics card, composited layers would take twice as long to draw.
    env: { ...process.env, TZ: 'Asia/Shanghai', LANGUAGE: 'zh_CN', NO_AT_BRIDGE: '1', WEBKIT_DISABLE_COMPOSITING_MODE: '1' },
  })
  const [screen] = await once(shell.stdout, 'data')
  const driver = `http://127.0.0.1:${9500 + Number(screen)}`
  while (!await fetch(`${driver}/status`).then(({ ok }) => ok, () => false))
    await sleep(20)

  async function ask<Value>(method: string, path: string, body?: object): Promise<Value> {
    const answer = await fetch(driver + path, { method, body: body && JSON.stringify(body) })
    const { value } = await answer.json() as { value: Value & { error?: string, message?: string } }
    if (!answer.ok)
      throw new Error(`${path.split('/').slice(3).join('/')}: ${value.error}, ${value.message}`)
    return value
  }
  const args = ['--automation', `--user-agent=${userAgent}`]
  const { sessionId } = await ask<{ sessionId: string }>('POST', '/session', { capabilities: { alwaysMatch: { 'webkitgtk:browserOptions': { args } } } })
  const tell = <Value>(method: string, path: string, body?: object) => ask<Value>(method, `/session/${sessionId}/${path}`, body)

  /** Runs a function in the page. Compilers may add a helper for function names, so the page needs one, too. */
  const evaluate = <Args extends unknown[], Value>(action: (...args: Args) => Value, ...args: Args) =>
    tell<Awaited<Value>>('POST', 'execute/sync', { script: `const __name = named => named; return (${action}).apply(null, arguments)`, args })

  async function retry<Value>(step: string, attempt: () => Promise<Value | null>): Promise<Value> {
    let failure: unknown
    for (const end = Date.now() + 20_000; Date.now() < end; await sleep(50)) {
      try {
        const value = await attempt()
        if (value)
          return value
      }
      catch (error) {
        failure = error
      }
    }
    // eslint-disable-next-line unicorn/prefer-dom-node-text-content -- without what is hidden
    const shown = await evaluate(() => `${location.hash}: ${document.body.innerText.replace(/\s+/g, ' ').slice(0, 800)}`)
    throw new Error(`Could not ${step}. On the screen, at ${shown}`, { cause: failure })
  }

  /** Finds an element by its text or name, preferably a visible one. The result is only a reference to the element in the page. */
  const find = (text: string, isWhole: boolean) => evaluate((text, isWhole) => {
    const fits = (words?: string | null) => isWhole ? words?.trim() === text : words?.includes(text)
    const ownText = ({ childNodes }: Element) => [...childNodes].map(node => node instanceof Text ? node.data : '').join('')
    const found = [...document.querySelectorAll<HTMLInputElement>('#app *')].filter(element =>
      [element.textContent, ownText(element), element.ariaLabel, element.placeholder].some(fits)
      && element.checkVisibility({ visibilityProperty: true }) && !element.closest('[inert], .announcements'))
    const controls = found.filter((element, index) => !element.contains(found[index + 1] ?? null)).map(element => element.closest('button, a') ?? element)
    const isInSight = (control: Element) => {
      const { x, y, width, height } = control.getBoundingClientRect()
      return control.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    }
    return controls.find(isInSight) ?? controls[0] ?? null
  }, text, isWhole)

  /** The driver taps a position, so it would miss a moving element. */
  const isStill = (element: Element) => evaluate(async (element) => {
    const place = () => JSON.stringify(element.getBoundingClientRect())
    const before = place()
    await new Promise(resolve => setTimeout(resolve, 100))
    // Tests tap faster than users, and the app ignores the second half of a double tap. A click elsewhere prevents that.
    dispatchEvent(new MouseEvent('click', { detail: 1, clientX: -1000 }))
    return place() === before
  }, element)

  const touch = (text: string, verb: string, body: object = {}) => retry(`${verb} "${text}"`, async () => {
    const element = await find(text, true)
    if (!element || !await isStill(element))
      return null
    try {
      await tell('POST', `element/${(element as unknown as Record<string, string>)[ELEMENT]}/${verb}`, body)
      return true
    }
    catch (failure) {
      // By itself, the driver scrolls only until the element is just visible, which may be under a bar.
      await evaluate(element => element.scrollIntoView({ block: 'center' }), element)
      throw failure
    }
  })

  await tell('POST', 'window/rect', { width: 375, height: 812 })
  // The storage belongs to the host, so it can be filled from any small file there.
  await tell('POST', 'url', { url: `${appUrl}static/app/icon.svg` })
  await evaluate((cookie, stored) => {
    document.cookie = cookie
    for (const [key, value] of Object.entries(stored))
      localStorage.setItem(key, JSON.stringify(value))
  }, `world=webkit-${process.pid}-${++lastWorld}`, {
    ...as && { 'UserLoginTools-Token': { tokenType: 'bearer', accessToken: `demo-${as.id}-test` } },
    ...storage,
  })
  await tell('POST', 'url', { url: `${appUrl}#/${route}` })
  await evaluate(() => {
    const errors: string[] = []
    const note = (error: unknown) => void (error instanceof Error && errors.push(`${error}\n${error.stack}`))
    addEventListener('error', ({ error }) => note(error))
    addEventListener('unhandledrejection', ({ reason }) => note(reason))
    // Errors of components are only logged.
    console.error = note
    Object.assign(window, { errors })
  })

  return {
    evaluate,
    /** Errors that the app hasn't handled since the page was loaded. */
    errors: () => evaluate(() => (window as unknown as { errors: string[] }).errors),
    tap: (text: string) => touch(text, 'click'),
    type: (field: string, text: string) => touch(field, 'value', { text }),
    see: (text: string) => retry(`see "${text}"`, () => find(text, false)),
    /** The browser's own back action, like a swipe from the edge. `history.back()` works differently. */
    back: () => tell('POST', 'back', {}),
    screenshot: async (file: string) => writeFile(file, Buffer.from(await tell<string>('GET', 'screenshot'), 'base64')),
    close: () => void shell.stdin.end(),
  }
}
