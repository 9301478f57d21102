import type { RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Browser, Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { gzipSync } from 'node:zlib'
import vue from '@vitejs/plugin-vue'
import { build, preview } from 'vite'
import { founder } from '../sandbox/world/people'
import { launchBrowser, openPhone } from '../test/browser'
import { LENGTHS, measureList, pageAfterTap } from './bench-lists'
import { findChromium } from './chromium'

/** A cheap phone on a middling line. */
const SLOWDOWN = 4
const LINE = { offline: false, latency: 60, downloadThroughput: 9e6 / 8, uploadThroughput: 9e6 / 8 }
const RUNS = 7
/** Filling a list takes a while. */
const LIST_RUNS = 3

const folder = await mkdtemp(join(tmpdir(), 'velquarin-bench-'))
const appFolder = join(folder, 'app')
const emptyFolder = join(folder, 'empty')

/** The least that the same tools make: a page with one word. */
async function buildEmptyPage() {
  const root = join(process.cwd(), 'node_modules/.bench')
  await mkdir(root, { recursive: true })
  await writeFile(join(root, 'index.html'), '<!doctype html><meta name="viewport" content="width=device-width"><div id="app"></div><script type="module" src="./main.ts"></script>')
  await writeFile(join(root, 'main.ts'), 'import { createApp } from "vue"\nimport Page from "./Page.vue"\ncreateApp(Page).mount("#app")\nperformance.mark("page-shown:empty")')
  await writeFile(join(root, 'Page.vue'), '<template><p>velquarin</p></template>')
  await build({ configFile: false, root, plugins: [vue()], logLevel: 'error', build: { outDir: emptyFolder, emptyOutDir: true } })
}

/** Serves built files as a web server does: compressed, and cached by nobody. */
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
  return { url: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`, close: () => server.close() }
}

/** An installed app has its scripts with it: there only the processor is slow. */
async function slowPhone(browser: Browser, url: string, isInstalled = false) {
  const { context, page } = await openPhone(browser, url, { as: founder })
  const device = await context.newCDPSession(page)
  await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await device.send('Network.enable')
  if (!isInstalled)
    await device.send('Network.emulateNetworkConditions', LINE)
  return { context, page }
}

/** The orders tab: when its totals stand, and what the back end is asked until then and in all. Few open the app for the first time. */
async function totals(browser: Browser, url: string, again: boolean) {
  const { context, page } = await slowPhone(browser, url)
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
  await page.waitForTimeout(5000)
  await context.close()
  return { time, first, all: asked }
}

const marked = (page: Page, name: string) => page.waitForFunction(name => performance.getEntriesByName(name)[0]?.startTime, `page-shown:${name}`).then(mark => mark.jsonValue())
const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!

/** From nothing to the first page, and what of scripts that took. */
async function coldStart(browser: Browser, url: string, shown: string, isInstalled = false) {
  const { context, page } = await slowPhone(browser, url, isInstalled)
  let bytes = 0
  const scripts: Promise<void>[] = []
  page.on('requestfinished', request => request.resourceType() === 'script' && scripts.push(request.sizes().then(({ responseBodySize }) => { bytes += responseBodySize }, () => {})))
  await page.goto(url, { waitUntil: 'commit' })
  const time = await marked(page, shown)
  await Promise.all(scripts)
  await context.close()
  return { time: time!, bytes }
}

/** From the finger to the shown page; the second time its code is there. */
async function pushes(browser: Browser, url: string) {
  const { context, page } = await slowPhone(browser, url)
  await page.goto(`${url}#/subpackages/packageForUser/login-home/main`)
  await page.waitForLoadState('networkidle')
  const tap = async () => {
    const time = await pageAfterTap(page.getByRole('button', { name: '账号密码登录' }))
    await page.goBack()
    await page.waitForTimeout(300)
    return time
  }
  const times = [await tap(), await tap()]
  await context.close()
  return times
}

await Promise.all([build({ logLevel: 'error', build: { outDir: appFolder, emptyOutDir: true } }), buildEmptyPage()])
const backEnd = await preview({ logLevel: 'error', build: { outDir: appFolder }, preview: { port: 0, host: '127.0.0.1' } })
const app = await serve(appFolder, backEnd.resolvedUrls!.local[0]!.replace(/\/$/, ''))
const empty = await serve(emptyFolder)
const browser = await launchBrowser(findChromium())

type Start = Awaited<ReturnType<typeof coldStart>>
const starts = { app: [] as Start[], empty: [] as Start[], installed: [] as Start[], emptyInstalled: [] as Start[] }
const taps: number[][] = []
const orders: { time: number, first: number, all: number }[] = []
const firstOrders: typeof orders = []
for (let run = 0; run < RUNS; run++) {
  starts.empty.push(await coldStart(browser, empty.url, 'empty'))
  starts.app.push(await coldStart(browser, app.url, 'pages/index/main'))
  starts.emptyInstalled.push(await coldStart(browser, empty.url, 'empty', true))
  starts.installed.push(await coldStart(browser, app.url, 'pages/index/main', true))
  taps.push(await pushes(browser, app.url))
  firstOrders.push(await totals(browser, app.url, false))
  orders.push(await totals(browser, app.url, true))
}

const lists: Record<string, object> = {}
for (const [view, isTable] of [['cards', false], ['a table', true]] as const) {
  const runs: Awaited<ReturnType<typeof measureList>>[] = []
  for (let run = 0; run < LIST_RUNS; run++)
    runs.push(await measureList(browser, app.url, isTable, SLOWDOWN))
  LENGTHS.forEach((rows, place) => {
    const of = (name: keyof typeof runs[number][number]) => Math.round(median(runs.map(run => run[place]![name] ?? 0)))
    lists[`${rows} rows as ${view}`] = {
      'a frame of a fling, 19 of 20': of('frame'),
      'next page': of('next'),
      'a row\'s details': of('open'),
      ...!isTable && { 'all names hidden': of('eye') },
    }
  })
}

const row = (runs: Start[]) => ({ ms: Math.round(median(runs.map(run => run.time))), 'kB of script, gzip': Math.round(median(runs.map(run => run.bytes)) / 100) / 10 })
const asked = (runs: typeof orders) => ({ ms: Math.round(median(runs.map(({ time }) => time))), 'requests until then': median(runs.map(({ first }) => first)), 'in all': median(runs.map(({ all }) => all)) })
const emptyPage = row(starts.empty)
console.log(`Processor ${SLOWDOWN} times slower, 9 Mbit/s, 60 ms latency; median of ${RUNS} runs`)
console.table({
  'empty Vue page, cold': emptyPage,
  'first tab page, cold': { ...row(starts.app), aim: `${2 * emptyPage.ms} ms, 90 kB` },
  'empty Vue page, installed': { ms: row(starts.emptyInstalled).ms },
  'first tab page, installed': { ms: row(starts.installed).ms },
  'order totals, cold, on a phone that was never used': asked(firstOrders),
  'order totals, cold, opened again': { ...asked(orders), aim: `${Math.round(3.5 * emptyPage.ms)} ms` },
  'tap to a new page, its code not loaded yet': { ms: Math.round(median(taps.map(([first]) => first!))) },
  'tap to a new page': { ms: Math.round(median(taps.map(([, second]) => second!))) },
})
console.log(`Long lists, in ms; median of ${LIST_RUNS} runs`)
console.table(lists)

await browser.close()
await backEnd.close()
app.close()
empty.close()
await rm(folder, { recursive: true })
process.exit()
