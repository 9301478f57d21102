import type { Visit } from './browser'
import { Buffer } from 'node:buffer'
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { writeFile } from 'node:fs/promises'
import process from 'node:process'
import { setTimeout as sleep } from 'node:timers/promises'

/** The name by which drivers hand elements over. */
const ELEMENT = 'element-6066-11e4-a52e-4f735466cecf'
const userAgent = 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148'

/** A screen, and on it a driver at the port 9500 + its number. All end with the process that holds their input, however it ends. */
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

/** A phone with the engine of iPhones: WebKit itself, but with a mouse for a finger and at least 447 px wide. */
export async function openWebKit(appUrl: string, route: string, { as, storage }: Pick<Visit, 'as' | 'storage'> = {}) {
  const shell = spawn('sh', ['-c', programs], {
    // A process group of its own, to end all at once.
    detached: true,
    stdio: ['pipe', 'pipe', 'ignore'],
    // Without a graphics card, layers of their own take twice as long to draw.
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

  /** Runs in the page. Tools that compile the function may name its parts by a helper. */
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

  /** What has this text or name, rather in sight than further down. Here it is but a name for the element in the page. */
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

  /** The driver taps a place: what moves there would be missed. */
  const isStill = (element: Element) => evaluate(async (element) => {
    const place = () => JSON.stringify(element.getBoundingClientRect())
    const before = place()
    await new Promise(resolve => setTimeout(resolve, 100))
    // Tests tap faster than people, and the app drops the second half of a double tap: after a click elsewhere this is none.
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
      // The driver brings it only just into sight, which may be under a bar.
      await evaluate(element => element.scrollIntoView({ block: 'center' }), element)
      throw failure
    }
  })

  await tell('POST', 'window/rect', { width: 375, height: 812 })
  // The storage belongs to the address: any small file there will do.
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
    // What a component throws is only logged.
    console.error = note
    Object.assign(window, { errors })
  })

  return {
    evaluate,
    /** What the app failed to handle since it stands there. */
    errors: () => evaluate(() => (window as unknown as { errors: string[] }).errors),
    tap: (text: string) => touch(text, 'click'),
    type: (field: string, text: string) => touch(field, 'value', { text }),
    see: (text: string) => retry(`see "${text}"`, () => find(text, false)),
    /** The browser's own way back, as by a swipe from the edge; `history.back()` is another one. */
    back: () => tell('POST', 'back', {}),
    screenshot: async (file: string) => writeFile(file, Buffer.from(await tell<string>('GET', 'screenshot'), 'base64')),
    close: () => void shell.stdin.end(),
  }
}
