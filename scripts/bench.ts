import type { RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Figures } from './bench-lists'
import { Buffer } from 'node:buffer'
import { rmSync } from 'node:fs'
import { mkdir, mkdtemp, readFile, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { gzipSync } from 'node:zlib'
import vue from '@vitejs/plugin-vue'
import { build, preview } from 'vite'
import { founder } from '../sandbox/world/people'
import { launchBrowser, openPhone } from '../test/browser'
import { measureList, pageAfterTap } from './bench-lists'
import { findChromium } from './chromium'

/** Simulates a cheap phone on a mobile network of medium speed. */
const SLOWDOWN = 4
const LINE = { offline: false, latency: 60, downloadThroughput: 9e6 / 8, uploadThroughput: 9e6 / 8 }
/** The number of runs for each measure; fewer when there isn't enough time. */
const RUNS = 7
/** The longest time for all measures, in ms. */
const LONGEST = 240_000
/** The longest time for one run of a measure, in ms. */
const PATIENCE = 90_000

const folder = await mkdtemp(join(tmpdir(), 'velquarin-bench-'))
process.on('exit', () => rmSync(folder, { recursive: true, force: true }))
const appFolder = join(folder, 'app')
const emptyFolder = join(folder, 'empty')

/** Builds the smallest page that is possible with the same tools, for comparison. */
async function buildEmptyPage() {
  const root = join(process.cwd(), 'node_modules/.bench')
  await mkdir(root, { recursive: true })
  await writeFile(join(root, 'index.html'), '<!doctype html><meta name="viewport" content="width=device-width"><div id="app"></div><script type="module" src="./main.ts"></script>')
  await writeFile(join(root, 'main.ts'), 'import { createApp } from "vue"\nimport Page from "./Page.vue"\ncreateApp(Page).mount("#app")\nperformance.mark("page-shown:empty")')
  await writeFile(join(root, 'Page.vue'), '<template><p>velquarin</p></template>')
  await build({ configFile: false, root, plugins: [vue()], logLevel: 'error', build: { outDir: emptyFolder, emptyOutDir: true } })
}

/** Serves built files like a web server: compressed, but without caching. */
async function serve(root: string, backEnd?: string) {
  const types: Record<string, string> = { html: 'text/html', js: 'text/javascript', css: 'text/css', svg: 'image/svg+xml', png: 'image/png' }
  const answer: RequestListener = async (request, response) => {
    const path = new URL(request.url!, 'http://app').pathname
    const file = await readFile(join(root, path === '/' ? 'index.html' : path)).catch(() => undefined)
    if (file) {
      const type = types[path === '/' ? 'html' : path.split('.').pop()!] ?? 'text/plain'
      return response.writeHead(200, { 'content-type': type, 'content-encoding': 'gzip', 'cache-control': 'no-store' }).end(gzipSync(file))
    }
    const passed = backEnd && await fetch(backEnd + request.url, {
      method: request.method,
      headers: Object.fromEntries(['authorization', 'content-type', 'cookie'].map(name => [name, String(request.headers[name] ?? '')])),
      body: request.method === 'POST' ? await buffer(request) : undefined,
    })
    response.writeHead(passed ? passed.status : 404, { 'content-type': 'application/json' }).end(passed ? Buffer.from(await passed.arrayBuffer()) : '')
  }
  const server = createServer((request, response) => void Promise.resolve(answer(request, response)).catch(() => response.destroy()))
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`
}

const timeLeft = () => LONGEST - performance.now()

/** Ends the whole program when `work` fails or takes too long. */
async function orEnd<T>(name: string, work: Promise<T>): Promise<T> {
  const patience = Math.min(PATIENCE, timeLeft())
  let timer: NodeJS.Timeout | undefined
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(`it didn't come within ${Math.round(patience / 1000)} seconds`)), patience)
  })
  try {
    return await Promise.race([work, late])
  }
  catch (failure) {
    console.error(`\n${name}: ${(failure as Error).message}`)
    process.exit(1)
  }
  finally {
    clearTimeout(timer)
  }
}

console.log(`Processor ${SLOWDOWN} times slower, 9 Mbit/s, 60 ms latency. All figures are medians.
Aims, and what was reached on a desktop processor in December 2026: 90 kB of scripts for the first tab page (91), which an
installed app shows after 350 ms (336); the order totals after 700 ms when opened again (698); 2000 rows as fast as 100.
`)
await orEnd('The build', Promise.all([build({ logLevel: 'error', build: { outDir: appFolder, emptyOutDir: true } }), buildEmptyPage()]))
const backEnd = await preview({ logLevel: 'error', build: { outDir: appFolder }, preview: { port: 0, host: '127.0.0.1' } })
const url = await serve(appFolder, backEnd.resolvedUrls!.local[0]!.replace(/\/$/, ''))
const emptyUrl = await serve(emptyFolder)
const browser = await launchBrowser(findChromium())

/** In an installed app, all scripts are on the phone, so only its processor is slow. */
async function slowPhone(isInstalled = false) {
  const { context, page } = await openPhone(browser, url, { as: founder })
  const device = await context.newCDPSession(page)
  await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await device.send('Network.enable')
  if (!isInstalled)
    await device.send('Network.emulateNetworkConditions', LINE)
  return { context, page, device }
}

/** Opens the app without any cache, and measures the time to the first page. */
async function coldStart(url: string, shown: string, isInstalled = false): Promise<Figures> {
  const { context, page, device } = await slowPhone(isInstalled)
  await device.send('Performance.enable')
  await page.goto(url, { waitUntil: 'commit' })
  // Not with Playwright's own functions, as their scripts would run during the start and slow it down.
  const { result } = await device.send('Runtime.evaluate', { awaitPromise: true, returnByValue: true, expression: `new Promise(resolve =>
    new PerformanceObserver((list) => {
      const [mark] = list.getEntriesByName('page-shown:${shown}')
      if (mark)
        resolve(mark.startTime)
    }).observe({ type: 'mark', buffered: true }))` })
  const { metrics } = await device.send('Performance.getMetrics')
  await context.close()
  return { ms: result.value as number, 'ms of work': 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value }
}

/** The size of the scripts that index.html loads: nothing is shown before they have arrived. */
async function firstScripts(folder: string): Promise<Figures> {
  const names = (await readFile(join(folder, 'index.html'), 'utf8')).match(/assets\/[^"]+\.js/g)!
  const files = await Promise.all(names.map(name => readFile(join(folder, name))))
  return { 'kB, compressed': files.reduce((sum, file) => sum + gzipSync(file).length, 0) / 1000 }
}

/**
 * The time until the totals on the orders tab are shown, with the number of requests until then and in all. `again` is
 * the usual case: the app was opened before.
 */
async function totals(again: boolean): Promise<Figures> {
  const { context, page } = await slowPhone()
  if (again) {
    await page.goto(url)
    await page.waitForSelector('.overview strong')
    await page.waitForLoadState('networkidle')
    await page.goto('about:blank')
  }
  let asked = 0
  page.on('request', request => asked += /\/(?:zevo|api)\//.test(request.url()) ? 1 : 0)
  await page.goto(url, { waitUntil: 'commit' })
  await page.waitForFunction(() => document.querySelector('.overview strong'))
  const [time, first] = [await page.evaluate(() => performance.now()), asked]
  await page.waitForTimeout(4000)
  await context.close()
  return { ms: time, 'requests until then': first, 'in all': asked }
}

/** The time from a tap until the new page is shown: at first with loading its code, then without. */
async function pushes(): Promise<Figures> {
  const { context, page } = await slowPhone()
  await page.goto(`${url}#/subpackages/packageForUser/login-home/main`)
  await page.waitForLoadState('networkidle')
  const tap = async () => {
    const time = await pageAfterTap(page.getByRole('button', { name: '账号密码登录' }))
    await page.goBack()
    await page.waitForTimeout(300)
    return time
  }
  const figures = { 'ms the first time': await tap(), 'ms once its code is there': await tap() }
  await context.close()
  return figures
}

const measures: Record<string, () => Promise<Figures>> = {
  'Scripts of an empty Vue page': () => firstScripts(emptyFolder),
  'Scripts of the first tab page': () => firstScripts(appFolder),
  'Empty Vue page, cold': () => coldStart(emptyUrl, 'empty'),
  'First tab page, cold': () => coldStart(url, 'pages/index/main'),
  'Empty Vue page, installed': () => coldStart(emptyUrl, 'empty', true),
  'First tab page, installed': () => coldStart(url, 'pages/index/main', true),
  'Order totals, cold, on a phone that was never used': () => totals(false),
  'Order totals, cold, opened again': () => totals(true),
  'Tap to a new page': pushes,
  'List of 100 and of 2000 cards': () => measureList(browser, url, false, SLOWDOWN),
  'Table of 100 and of 2000 rows': () => measureList(browser, url, true, SLOWDOWN),
}

const median = (values: number[]) => Number(values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!.toPrecision(3))

let waiting = Object.keys(measures).length
for (const [name, measure] of Object.entries(measures)) {
  // Only half of this measure's share, as the later measures take longer.
  const end = performance.now() + timeLeft() / waiting-- / 2
  const runs: Figures[] = []
  let longest = 0
  while (!runs.length || (runs.length < RUNS && performance.now() + longest < end)) {
    const start = performance.now()
    runs.push(await orEnd(name, measure()))
    longest = Math.max(longest, performance.now() - start)
  }
  const lines = Object.keys(runs[0]!).map((what) => {
    const found = runs.map(run => [run[what]!].flat())
    return `${found[0]!.map((_, place) => median(found.map(values => values[place]!))).join(' and ')} ${what}`
  })
  console.log(`${name}: ${lines.join(', ')}`)
}
process.exit()
