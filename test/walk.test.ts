import type { PageMap } from '@/runtime/types'
import { expect, inject, test } from 'vitest'
import { founder } from '../sandbox/world/people'
import { launchBrowser, openPhone } from './browser'

const features = import.meta.glob<PageMap>('../src/features/*/pages.ts', { eager: true, import: 'default' })
const built = Object.values(features).flatMap(pages => Object.keys(pages))
/** Pages open at a time; each in a tab of the same phone. */
const AT_ONCE = 4

test('no page is built twice', () => {
  expect(built).toEqual([...new Set(built)])
})

test.each([
  ['logged in', { as: founder }],
  ['logged out', {}],
  ['logged in, with a bad network', { as: founder, faults: 7 }],
  ['logged out, with a bad network', { faults: 8 }],
])('%s, every page shows something and handles its errors', async (_name, visit) => {
  const browser = await launchBrowser(inject('chromium'))
  const { context } = await openPhone(browser, inject('appUrl'), visit)
  const broken: string[] = []
  const left = [...built]

  await Promise.all(Array.from({ length: AT_ONCE }, async () => {
    for (let route = left.shift(); route; route = left.shift()) {
      const page = await context.newPage()
      page.on('pageerror', error => broken.push(`${route}: ${error.stack}`))
      await page.goto(`${inject('appUrl')}#/${route}`)
      await page.waitForFunction(() => performance.getEntriesByType('mark').some(mark => mark.name.startsWith('page-shown:')))
      await page.waitForLoadState('networkidle')
      const shown = await page.locator('.page:visible .page-body').evaluate(body => body.textContent.trim() !== '' || !!body.querySelector('img, svg, canvas, iframe, video, input'))
      const fellOver = await page.getByText('页面出了点问题').count()
      if (!shown || fellOver)
        broken.push(`${route}: ${fellOver ? 'could not be drawn' : 'is blank'}`)
      await page.close()
    }
  }))
  await browser.close()
  expect(broken).toEqual([])
}, 120_000)
