import type { Browser, Locator, Page } from 'playwright-core'
import { founder } from '../sandbox/world/people'
import { openPhone } from '../test/browser'
import { quietOrders } from '../test/quiet-orders'

/** The results of one run, by their names; for lists, one value for each length. */
export type Figures = Record<string, number | number[]>

/** A short and a long list; both should take the same time. */
const LENGTHS = [100, 2000]
const PAGE = 20

/** The time from a tap until the new page is shown. */
export const pageAfterTap = (button: Locator) => button.evaluate(button => new Promise<number>((resolve) => {
  performance.clearMarks()
  const start = performance.now()
  new PerformanceObserver((list, observer) => {
    observer.disconnect()
    resolve(list.getEntries()[0]!.startTime - start)
  }).observe({ type: 'mark' });
  (button as HTMLElement).click()
}))

interface Row { trade_id?: string, product_info?: { product_id: string } }

/**
 * The app leaves out rows with a known id, so each row gets its own. The first row keeps its ids, as its details are
 * found by them.
 */
const withOwnIds = ({ trade_id, product_info, ...row }: Row, place: number): Row => ({
  ...row,
  trade_id: trade_id && `${trade_id}${place || ''}`,
  product_info: product_info && { ...product_info, product_id: `${product_info.product_id}${place || ''}` },
})

/** Opens Taobao's list on the orders tab, which shows no ads or dialogs. The rows of the first page are repeated on all others. */
async function openList(browser: Browser, url: string, isTable: boolean) {
  const { context, page } = await openPhone(browser, url, { as: founder, storage: quietOrders() })
  const answers = new Map<string, { data: { list: Row[] } }>()
  await page.route(/\/(?:statistics|ranking)_list$/, async (route) => {
    const path = route.request().url()
    if (!answers.has(path))
      answers.set(path, await (await route.fetch()).json() as { data: { list: Row[] } })
    const { data: { list }, ...answer } = answers.get(path)!
    const start = ((route.request().postDataJSON() as { page: number }).page - 1) * PAGE
    const rows = Array.from({ length: PAGE }, (_, row) => withOwnIds(list[row % list.length]!, start + row))
    await route.fulfill({ json: { ...answer, data: { list: rows, total: 1e6 } } })
  })
  // Just after midnight, today has hardly any orders.
  const now = Math.floor(Date.now() / 1000)
  await page.goto(`${url}#/pages/index/main?app_platform_id=9&order_date_start=${now - 7 * 86_400}&order_date_end=${now}`)
  await page.locator('.order-card').first().waitFor()
  // Waits for the requests that the tab sends after its rows have loaded.
  await page.waitForTimeout(3000)
  if (isTable) {
    await page.getByRole('tab', { name: '商品' }).tap()
    await page.getByRole('button', { name: '筛选' }).tap()
    await page.getByRole('button', { name: '切换视图' }).tap()
    await page.locator('.custom-table').waitFor()
  }
  return { context, page }
}

/** The time from the end of the list until so many further pages are shown. */
const nextPages = (page: Page, count = 1) => page.evaluate(async (count) => {
  const start = performance.now()
  const body = document.querySelector('.page-body')!
  const chunks = body.getElementsByClassName('row-chunk')
  const wanted = chunks.length + count
  while (chunks.length < wanted) {
    body.scrollTo(0, body.scrollHeight)
    await new Promise(requestAnimationFrame)
  }
  await new Promise(requestAnimationFrame)
  return performance.now() - start
}, count)

/** Scrolls at 3600 px per second, and returns the longest time of a frame, without the slowest 5 %. */
const fling = (page: Page) => page.evaluate(async () => {
  const body = document.querySelector('.page-body')!
  const frames: number[] = []
  let last = await new Promise<number>(requestAnimationFrame)
  while (frames.length < 80) {
    body.scrollBy(0, -60)
    const now = await new Promise<number>(requestAnimationFrame)
    frames.push(now - last)
    last = now
  }
  return frames.sort((a, b) => a - b)[75]!
})

/** The time from a tap on the eye icon until the names are hidden or shown. */
const flipEye = (page: Page) => page.locator('.eye-button').first().evaluate(async (eye) => {
  const start = performance.now();
  (eye as HTMLElement).click()
  await new Promise(requestAnimationFrame)
  // The frame has been drawn when this resolves.
  await new Promise(resolve => setTimeout(resolve))
  return performance.now() - start
})

async function openRow(page: Page, isTable: boolean) {
  const time = await pageAfterTap(page.locator(isTable ? '.rank-cell' : '.order-card-goods').first())
  await page.goBack()
  await page.waitForTimeout(500)
  return time
}

export async function measureList(browser: Browser, url: string, isTable: boolean, slowdown: number): Promise<Figures> {
  const { context, page } = await openList(browser, url, isTable)
  const device = await context.newCDPSession(page)
  // Loads the code of the detail page before measuring.
  await openRow(page, isTable)
  const figures: Record<string, number[]> = {}
  for (const rows of LENGTHS) {
    await device.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    await nextPages(page, rows / PAGE - await page.locator('.row-chunk').count())
    await device.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    await nextPages(page)
    const found = {
      'ms to the next page': await nextPages(page),
      'ms for 19 of 20 frames of a fling': await fling(page),
      ...!isTable && { 'ms until all names are hidden': await flipEye(page) },
      'ms to a row\'s details': await openRow(page, isTable),
    }
    Object.entries(found).forEach(([what, time]) => (figures[what] ??= []).push(time))
  }
  await context.close()
  return figures
}
