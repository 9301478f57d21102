import type { Browser, Locator } from 'playwright-core'
import type { Visit } from './browser'
import type { PageMap } from '@/runtime/types'
import { availableParallelism } from 'node:os'
import { expect, inject, onTestFinished, test } from 'vitest'
import { founder } from '../sandbox/world/people'
import { launchBrowser, openPhone, watchErrors } from './browser'

const features = import.meta.glob<PageMap>('../src/features/**/pages.ts', { eager: true, import: 'default' })
const built = Object.values(features).flatMap(pages => Object.keys(pages))
/** They only hold a place for their code. */
const emptyOnPurpose = ['subpackages/packageForAsyncForECommerce/demo/main']
/** Pages that show nothing without being told what. */
const queries: Partial<Record<string, string>> = {
  'subpackages/packageFormine/edit-mine-info/main': '?page_type=account-setting',
  'subpackages/packageFormine/feedback-preview/main': '?src=/images/shop/1.png',
}
/** What a page asks about that was opened without its query. */
const BARE = /: [\w[\].]+ is (?:""|"0"|0|missing)(?:,|$)/
/** More than there are processors: a page mostly waits for answers. */
const AT_ONCE = 2 * availableParallelism()

/** Some pages load their content when they know what it is. */
async function showsSomething(body: Locator): Promise<boolean> {
  for (let tries = 20; tries; tries--) {
    if (await body.evaluate(body => body.textContent.trim() !== '' || !!body.querySelector('img, svg, canvas, iframe, video, input')))
      return true
    await body.page().waitForTimeout(500)
  }
  return false
}

/** What is wrong with a page. Each has a phone of its own, so that the same seed always brings it the same faults. */
async function flawsOf(browser: Browser, route: string, visit: Visit): Promise<string[]> {
  const { context, page } = await openPhone(browser, inject('appUrl'), visit)
  const flaws = watchErrors(page)
  try {
    await page.goto(`${inject('appUrl')}#/${route}${queries[route] ?? ''}`)
    await page.waitForFunction(() => performance.getEntriesByType('mark').some(mark => mark.name.startsWith('page-shown:')))
    // A page that never stops asking is looked at all the same.
    await page.waitForLoadState('networkidle', { timeout: 5000 }).catch(() => {})
    const body = page.locator('.page:visible .page-body').last()
    if (await body.getByText('页面出了点问题').count())
      flaws.push('could not be drawn')
    else if (!emptyOnPurpose.includes(route) && !await showsSomething(body))
      flaws.push('is blank')
  }
  catch (failure) {
    flaws.push(String(failure))
  }
  context.close().catch(() => {})
  return flaws.filter(flaw => !BARE.test(flaw)).map(flaw => `${route}: ${flaw}`)
}

test('no page is built twice', () => {
  expect(built).toEqual([...new Set(built)])
})

test.each<[string, Visit]>([
  ['logged in', { as: founder }],
  ['logged out', {}],
  ['logged in, with a bad network', { as: founder, faults: 7 }],
  ['logged out, with a bad network', { faults: 8 }],
])('%s, every page shows something and handles its errors', async (_name, visit) => {
  const browser = await launchBrowser(inject('chromium'))
  onTestFinished(() => browser.close())
  const left = [...built]
  const flaws: string[] = []
  await Promise.all(Array.from({ length: AT_ONCE }, async () => {
    for (let route = left.shift(); route; route = left.shift())
      flaws.push(...await flawsOf(browser, route, visit))
  }))
  expect(flaws).toEqual([])
}, 900_000)
