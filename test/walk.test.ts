import type { Browser, Locator, Page } from 'playwright-core'
import type { Visit } from './browser'
import type { PageMap } from '@/runtime/types'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import process from 'node:process'
import { expect, inject, onTestFinished, test } from 'vitest'
import { goods } from '../sandbox/world/goods'
import { poolOf } from '../sandbox/world/live-streams'
import { materials } from '../sandbox/world/materials'
import { founder } from '../sandbox/world/people'
import { boundStreamer } from '../sandbox/world/slices'
import { launchBrowser, openPhone, watchErrors } from './browser'

const features = import.meta.glob<PageMap>('../src/features/**/pages.ts', { eager: true, import: 'default' })
const built = Object.values(features).flatMap(pages => Object.keys(pages))
const [product] = goods
const material = materials.find(({ opensAt, hasPictures, hasVideos }) => opensAt < Date.now() && hasPictures && hasVideos)
/** Pages that are empty on purpose: they only make their code available. */
const emptyOnPurpose = ['subpackages/packageForAsyncForECommerce/demo/main']
/** New demo data contains no showcase task and no script for the teleprompter, so these pages have nothing to show. */
const aboutNothing = ['subpackages/packageForRank/operation-log/detail/main', 'subpackages/packageForWorkBox/autocue-xfsz/main']
/** The queries of pages that show a single item, with ids from the demo data. */
const queries: Partial<Record<string, string>> = {
  'subpackages/packageFormine/edit-mine-info/main': 'page_type=account-setting',
  'subpackages/packageFormine/feedback-preview/main': 'src=/images/shop/1.png',
  'subpackages/packageForAccountList/defthand/detail': 'id=70014',
  'subpackages/packageForAccountList/douYin/detail': 'id=70001',
  'subpackages/packageForAccountList/weixin-detail/main': 'id=70019',
  'subpackages/packageForActivity/activity-campaign-detail/main': 'campaign_id=9001',
  'subpackages/packageForActivity/activity-sell-king-goods/main': 'activity_id=8',
  'subpackages/packageForActivity/activity-video-seeding-detail/main': 'activity_id=3',
  'subpackages/packageForActivity/activity-video-seeding-task-detail/main': 'task_id=500',
  'subpackages/packageForActivity/theme-detail/main': 'id=101',
  'subpackages/packageForCommunity/circle-detail/main': 'id=302',
  'subpackages/packageForKsZevo/zevo-goods-detail/main': `activity_id=${product!.activityGoodsId}&product_id=${product!.id}&pre_activity_id=0`,
  'subpackages/packageForWxZevo/zevo-goods-detail/main': `product_id=${product!.id}&plan_id=1&sub_item_id=${product!.activityGoodsId}`,
  'subpackages/packageForRank/selection-detail/main': `activity_goods_id=${product!.activityGoodsId}`,
  'subpackages/packageForLearningCenter/payment/main': 'courseId=1',
  'subpackages/packageForLiveSlice/material-download/main': `author_id=${boundStreamer.id}&product_id=${poolOf(boundStreamer)[2]!.id}`,
  'subpackages/packageForMaterial/hot-video-info/main': `material_id=1&aweme_id=73${product!.id.slice(2, 14)}0`,
  'subpackages/packageForMaterial/material-detail/main': `id=${material!.id}`,
  'subpackages/packageForPromotion/account/detail': 'platform=6&account_id=90001',
  'subpackages/packageForPromotion/submit-backfill-alias/main': 'id=503',
  'subpackages/packageForPromotion/submit-backfill-anchor/main': 'id=502&rtbId=41',
  'subpackages/packageForRank/operation-log/detail/main': 'task_id=880001',
  'subpackages/packageForRank/shop-details/main': 'shop_id=5002',
  'subpackages/packageForSample/sample-detail/main': 'id=506',
  'subpackages/packageForToolbox/idea-creator-detail/main': 'id=9108',
  'subpackages/packageForWorkBox/autocue-xfsz/main': 'id=1',
  'subpackages/packageForZevo/share-recommendation/main': 'share_id=12&channel=3',
  'subpackages/packageForfunct/experts-detail/main': 'companyId=601&rankType=17',
  'subpackages/packageForfunct/rank-record/main': 'companyId=601',
  'subpackages/packageForfunct/talent-page/main': 'siteId=70001&companyId=601',
}
/** More than the number of processors, as pages mostly wait for answers. */
const AT_ONCE = 2 * availableParallelism()

/** Some pages load their content only after a first request. */
async function showsSomething(body: Locator): Promise<boolean> {
  for (let tries = 20; tries; tries--) {
    if (await body.evaluate(body => body.textContent.trim() !== '' || !!body.querySelector('img, svg, canvas, iframe, video, input')))
      return true
    await body.page().waitForTimeout(500)
  }
  return false
}

/** All style files of the built app. Without a build, styles can't be compared. */
const buildFolder = join(process.env.TEST_BUILD ?? '', 'assets')
const styles = existsSync(buildFolder)
  ? readdirSync(buildFolder).filter(file => file.endsWith('.css')).map(file => [file, readFileSync(join(buildFolder, file), 'utf8')] as const)
  : []

/**
 * A page must look the same, whichever pages were opened before. Lists elements that change when the styles of all other
 * pages are added.
 */
const changedByStyles = (page: Page): Promise<string[]> => page.evaluate(async (styles) => {
  const rest = () => new Promise(resolve => setTimeout(resolve, 100))
  const front = [...document.querySelectorAll<HTMLElement>('.page:not([inert])')].at(-1)
  const look = () => new Map([...front?.querySelectorAll('*') ?? []].map((element) => {
    const { x, y, width, height } = element.getBoundingClientRect()
    const { color, backgroundColor } = getComputedStyle(element)
    return [element, [...[x, y, width, height].map(Math.round), color, backgroundColor].join(' ')]
  }))
  for (const animation of document.getAnimations())
    animation.pause()
  const present = new Set([...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')].map(({ href }) => href.split('/').pop()))
  const others = Object.assign(document.createElement('style'), { textContent: styles.filter(([file]) => !present.has(file)).map(([, text]) => text).join('\n') })
  const before = look()
  document.head.append(others)
  await rest()
  const between = look()
  others.remove()
  await rest()
  const after = look()
  return [...before]
    // An element that doesn't change back when the styles are removed is animated.
    .filter(([element, seen]) => after.get(element) === seen && between.has(element) && between.get(element) !== seen)
    .slice(0, 3)
    .map(([element, seen]) => `other pages' styles change <${element.localName} class="${element.getAttribute('class')}"> from ${seen} to ${between.get(element)}`)
}, styles)

/** The height of the phone's own bars, in px: the status bar above and the navigation buttons below. */
const bars = { top: 24, bottom: 48 }

/** Lists texts and controls that the phone's bars cover, after scrolling everything to its end. */
const hiddenByBars = (page: Page): Promise<string[]> => page.evaluate(({ top, bottom }) => {
  const front = [...document.querySelectorAll<HTMLElement>('.page:not([inert])')].at(-1)
  if (!front)
    return []
  const find = (bar: string, from: number, to: number) => [...front.querySelectorAll<HTMLElement>('*')].flatMap((element) => {
    const isTapped = element.matches('button, a, input, textarea, [role=button], [role=tab]')
    const texts = [...element.childNodes].filter(({ nodeType, textContent }) => nodeType === Node.TEXT_NODE && textContent?.trim())
    const range = new Range()
    const areas = texts.flatMap((text) => {
      range.selectNodeContents(text)
      return [...range.getClientRects()]
    })
    return [...areas, ...isTapped ? [element.getBoundingClientRect()] : []].some(({ left, width, top, height }) => {
      const [x, y] = [left + width / 2, top + height / 2]
      return height && y > from && y < to && element.contains(document.elementFromPoint(x, y))
    })
      ? [`<${element.localName} class="${element.className}"> "${element.textContent.trim().slice(0, 20)}" lies below the phone's ${bar}`]
      : []
  })
  const above = find('clock', 0, top)
  for (const element of front.querySelectorAll('*')) {
    if (element.scrollHeight > element.clientHeight)
      element.scrollTop = element.scrollHeight
  }
  return [...above, ...find('buttons', innerHeight - bottom, innerHeight)].slice(0, 4)
}, bars)

/** Lists everything that is wrong with a page. */
async function flawsOf(page: Page, route: string, visit: Visit): Promise<string[]> {
  const isPlain = visit.as && !visit.sparse && !visit.faults
  const flaws: string[] = []
  try {
    await page.goto(`${inject('appUrl')}#/${route}?${queries[route] ?? ''}`)
    await page.waitForFunction(() => performance.getEntriesByType('mark').some(mark => mark.name.startsWith('page-shown:')))
    // Some pages never stop sending requests; they are checked, too.
    await page.waitForLoadState('networkidle', { timeout: 5000 }).catch(() => {})
    const body = page.locator('.page:visible .page-body').last()
    if (await body.getByText('页面出了点问题').count())
      flaws.push('could not be drawn')
    else if (!emptyOnPurpose.includes(route) && !await showsSomething(body))
      flaws.push('is blank')
    // For guests there is nothing to load, so they may see this text.
    else if (visit.as && !visit.faults && !aboutNothing.includes(route) && await body.getByText('加载失败').filter({ visible: true }).count())
      flaws.push('says that it couldn\'t be loaded')
    if (isPlain)
      flaws.push(...await changedByStyles(page), ...await hiddenByBars(page))
  }
  catch (failure) {
    flaws.push(String(failure))
  }
  return flaws
}

/** Visits pages until none is left. Each one gets new demo data, so that the same seed always causes the same faults. */
async function walk(browser: Browser, left: string[], visit: Visit): Promise<string[]> {
  const { page, devtools, startAnew } = await openPhone(browser, inject('appUrl'), visit)
  await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: bars })
  const errors = watchErrors(page)
  const flaws: string[] = []
  for (let route = left.shift(); route; route = left.shift()) {
    const found = await flawsOf(page, route, visit)
    flaws.push(...[...errors, ...found].map(flaw => `${route}: ${flaw}`))
    await startAnew()
    errors.length = 0
  }
  return flaws
}

test('no route has two pages', () => {
  expect(built).toEqual([...new Set(built)])
})

test.each<[string, Visit]>([
  ['logged in', { as: founder }],
  ['logged in, with answers that say no more than they must', { as: founder, sparse: true }],
  ['logged out', {}],
  ['logged in, with a bad network', { as: founder, faults: 7 }],
  ['logged out, with a bad network', { faults: 8 }],
])('%s, every page shows something and handles its errors', async (_name, visit) => {
  const browser = await launchBrowser(inject('chromium'))
  onTestFinished(() => browser.close())
  const left = [...built]
  const flaws = await Promise.all(Array.from({ length: AT_ONCE }, () => walk(browser, left, visit)))
  expect(flaws.flat()).toEqual([])
}, 900_000)
