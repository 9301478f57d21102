import { mkdir } from 'node:fs/promises'
import process from 'node:process'
import { parseArgs } from 'node:util'
import { createServer } from 'vite'
import { people } from '../sandbox/world/people'
import { launchBrowser, openPhone } from '../test/browser'
import { findChromium } from './chromium'

const { values, positionals: routes } = parseArgs({ allowPositionals: true, options: {
  /** The name of a demo user, or "none". */
  as: { type: 'string', default: 'founder' },
  device: { type: 'string', default: 'android' },
  width: { type: 'string' },
  /** The user's text size, such as 1.3. */
  text: { type: 'string' },
  /** The name of a control to tap before the screenshot; may be given several times. */
  tap: { type: 'string', multiple: true, default: [] },
  /** How far to scroll down, in px. */
  scroll: { type: 'string' },
  /** Shows the whole page, as on a very long phone. */
  full: { type: 'boolean' },
  /** How long to wait before the screenshot, in ms. */
  wait: { type: 'string', default: '600' },
  faults: { type: 'string' },
  /** The back end leaves out all fields that are empty. */
  sparse: { type: 'boolean' },
  /** Answers are delayed, as on a real network. */
  slow: { type: 'boolean' },
  out: { type: 'string' },
} })
const person = people[values.as as keyof typeof people]
if (!routes.length || (!person && values.as !== 'none')) {
  console.log(`npm run look -- ROUTE [ROUTE …] [--as ${Object.keys(people).join('|')}|none] [--device android|iphone|desktop] [--width 320] [--text 1.3] [--tap 文字] [--scroll 300] [--full] [--wait 600] [--faults 7] [--sparse] [--slow] [--out file.png]`)
  process.exit(1)
}

const server = await createServer({ server: { port: 0, hmr: false, ws: false }, logLevel: 'warn' })
await server.listen()
const browser = await launchBrowser(findChromium())
await mkdir('shots', { recursive: true })

await Promise.all(routes.map(async (route) => {
  const { page } = await openPhone(browser, server.resolvedUrls!.local[0]!, {
    as: person,
    device: values.device as 'android',
    width: values.width ? Number(values.width) : undefined,
    faults: values.faults,
    sparse: values.sparse,
    slow: values.slow,
  })
  page.on('pageerror', error => console.error(`${route}: ${error.stack}`))
  await page.goto(`${server.resolvedUrls!.local[0]}#/${route.replace(/^\//, '')}`)
  await page.waitForFunction(() => performance.getEntriesByType('mark').some(mark => mark.name.startsWith('page-shown:')))
  if (values.text)
    await page.addStyleTag({ content: `#app { -webkit-text-size-adjust: ${Number(values.text) * 100}% !important }` })
  await page.waitForLoadState('networkidle')
  for (const text of values.tap) {
    await page.getByRole('button', { name: text }).or(page.getByText(text)).filter({ visible: true }).first().tap({ timeout: 5000 }).catch(() => {
      console.error(`${route}: "${text}" can't be tapped`)
      process.exitCode = 1
    })
  }
  if (values.full) {
    const more = await page.locator('.page:visible .page-body').last().evaluate(body => body.scrollHeight - body.clientHeight)
    const { width, height } = page.viewportSize()!
    await page.setViewportSize({ width, height: height + more })
  }
  if (values.scroll)
    await page.locator('.page:visible .page-body').last().evaluate((body, way) => body.scrollBy(0, way), Number(values.scroll))
  await page.waitForTimeout(Number(values.wait))
  const file = values.out ?? `shots/${route.split('?')[0]!.replace(/\//g, '_')}.png`
  await page.screenshot({ path: file })
  console.log(file)
}))

await browser.close()
await server.close()
